import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { type CheckBox, sound, storage, ticker } from "@engine";
import { PersonalSettingPopupUI } from "@generated/ui/controls/profile/PersonalSettingPopupUI.ts";

const REDEEMED = 3;

/** Sound, notifications and frame rate, which `GameConfig` restores at the start; exchange codes; the announcement. */
export class PersonalSettingPopup extends popup("PersonalSettingPopup", PersonalSettingPopupUI) {
  constructor() {
    super();
    this.#switches(this.YyChe, "setting_music", (isOn) => (sound.musicMuted = !isOn));
    this.#switches(this.YxChe, "setting_sound", (isOn) => (sound.effectsMuted = !isOn));
    // The next pause reads it.
    this.#switches(this.TsChe, "setting_push");
    this.Radio.selectedIndex = storage.get("setting_radio") === "0" ? 0 : 1;
    this.Radio.selectHandler = (index) => {
      ticker.frameRate = index === 0 ? "mouse" : "fast";
      storage.set("setting_radio", `${index}`);
    };

    this.onTap(this.DhmBuy, this.#redeem);
    this.listen(this.DhmText, "focus", () => (this.DhmText.text = ""));
    this.listen(GlobalModel.instance, "PersonalPlayerEvent", (change) => {
      if (change === REDEEMED) this.DhmText.text = "";
    });

    const notice = DataManager.Notice;
    this.GgText.text = notice?.content;
    this.Pan.refresh();
    this.BtnCheckBoard.disabled = !notice;
    if (notice) this.onTap(this.BtnCheckBoard, () => openPopup("AnnouncementPopup", notice, LayerManager.modal));
  }

  #switches(box: CheckBox, key: string, apply?: (isOn: boolean) => void): void {
    box.selected = storage.get(key) !== "0";
    this.onTap(box, () => {
      storage.set(key, box.selected ? "1" : "0");
      apply?.(box.selected);
    });
  }

  #redeem(): void {
    if (this.DhmText.text) GlobalModel.instance.doPlayerExchange(this.DhmText.text);
    else LabelAlert.Show(text("personal_qsrdhm"));
  }
}
