import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { AnnouncementPopup, isMaintenance } from "@com/modules/controls/alerts/AnnouncementPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { showTitlePage } from "@com/modules/controls/loading/titlePage.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { isStoreChannel, signsInAtOnce } from "@com/platform/storeChannels.ts";
import { sound, storage } from "@engine";
import { LoginModuleUI } from "@generated/ui/login/LoginModuleUI.ts";
import { ChannelView } from "./ChannelView.ts";
import { LoginAccountView } from "./LoginAccountView.ts";
import type { LoginModel } from "./LoginModel.ts";
import type { ChannelData } from "./ServerListModel.ts";

/** The login screen. Fires "Start_Game_Event" when the player wants to enter. */
export class LoginView extends LoginModuleUI<null, { Start_Game_Event: [] }> {
  declare readonly model: LoginModel;
  /** False while a sign-in is under way, which Enter must not start twice. */
  isClick = true;

  constructor() {
    super();
    showTitlePage(this);
    this.vText.text = `${GameConfig.Version}.${DataManager.channelJson?.dataset.version ?? ""}(${GameConfig.InternalVersion})`;
    this.AccountButton.visible = !isStoreChannel();
    this.onTap(this.AccountButton, this.onClickAccount);
    this.onTap(this.ChannelButton, this.onClickChannel);
    this.onTap(this.EnterButton, this.onClickEnter);
    this.onTap(this.Feedback, () => openPopup("PersonalFeedbackPopup", 1));
    this.onTap(this.Announcement, this.onClickAnnouncement);
    this.listen(this, "display", this.onDisplay);
    this.listen(this, "undisplay", this.onUndisplay);
  }

  SetSelectChannel(server: ChannelData): void {
    this.SelectChannel.text = server.name;
  }

  setVercode(content: string): void {
    this.VCode.text = content;
  }

  onDisplay(): void {
    for (const timeline of this.#moves()) timeline.play();
    if (signsInAtOnce()) this.#signInAtOnce();
  }

  #signInAtOnce(): void {
    if (this.model.isNoticeDue) {
      this.listenOnce(this.model, "noticeAnswered", this.#signInAtOnce);
      return;
    }
    const isClosed = isMaintenance(DataManager.Notice);
    const hasLeft = storage.get("is_logout") === "1";
    if (!isClosed) storage.set("is_logout", "0");
    if (!isClosed && !hasLeft) this.onClickEnter();
    else if (DataManager.Notice) AnnouncementPopup.Show(DataManager.Notice);
  }

  #moves() {
    return [this.enterAnim, this.windAnim, this.petalAnim];
  }

  onUndisplay(): void {
    for (const timeline of this.#moves()) timeline.stop();
  }

  /** A notice has arrived, perhaps while the game was still loading. */
  showAnnouncement(): void {
    if (!this.onStage) this.listenOnce(this, "display", this.showAnnouncement);
    else if (DataManager.Notice) AnnouncementPopup.Show(DataManager.Notice, this);
  }

  onClickEnter(): void {
    if (DataManager.Notice && isMaintenance(DataManager.Notice)) {
      AnnouncementPopup.Show(DataManager.Notice);
      // It may be over by now.
      this.model.doNotice(this.model.channelData.serverId);
    } else if (!this.isClick) {
      LabelAlert.Show(text("login_dlz"));
    } else {
      this.isClick = false;
      sound.play(GameConfig.getSoundPath("normal_button"));
      this.dispatchEvent("Start_Game_Event");
    }
  }

  onClickAccount(): void {
    LoginAccountView.Show();
  }

  onClickChannel(): void {
    ChannelView.Show();
  }

  onClickAnnouncement(): void {
    if (DataManager.Notice) AnnouncementPopup.Show(DataManager.Notice);
    else LabelAlert.Show(text("login_nonewannoboardlabel"));
  }
}
