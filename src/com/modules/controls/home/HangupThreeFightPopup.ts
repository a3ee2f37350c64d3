import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeFightPopupUI } from "@generated/ui/controls/home/HangupThreeFightPopupUI.ts";
import { fightRewards, fillWithFloor, powerOf } from "./floorInfo.ts";

/** A floor before its fight: place, story, enemies and rewards. */
export class HangupThreeFightPopup extends popup(
  "HangupThreeFightPopup",
  HangupThreeFightPopupUI<HangupFloorInfoResponse | null>,
  { module: settings.home, layer: "top", keep: true },
) {
  difficulty = 0;

  constructor() {
    super();
    this.onTap(this.BtnFight, this.#fight);
    this.listen(this.model, "getHangupFloorInfoEvent", this.#fill);
  }

  onShow(difficulty: number): void {
    this.difficulty = difficulty;
    this.#fill();
  }

  #fill(): void {
    if (!fillWithFloor(this, this.model)) this.close();
  }

  override commitData(): void {
    const record = this.Data;
    const floor = record && DataManager.getJsonItem("JsonHangup", record.floor);
    if (!record || !floor) return;
    this.TopBg.skin = GameConfig.getSpritePath("Hangup", `background${floor.fire_scene}`, "jpg");
    this.Ground.skin = GameConfig.getBackgroundImagePath(`battle${floor.fire_scene}`, "jpg");
    this.Title.text = floor.name;
    this.Desc.text = floor.floor_desc;
    this.Name.text = record.nickname;
    this.Opponent.model = record.fashionId;
    this.Opponent.play();
    this.TotalAbility.text = text("hangup_prebattlenumlabel") + powerOf(record);
    const rewards = fightRewards(record.floor, this.difficulty);
    this.ItemRewardImg.visible = rewards !== "";
    this.ItemLabel.visible = rewards !== "";
    this.Rewards.setData(null, rewards);
    const count = record.heros.length;
    [this.Anim1, this.Anim2, this.Anim3, this.Anim4, this.Anim5, this.Anim6].forEach((figure, i) => {
      figure.model = DataManager.getJsonItem("JsonHero", record.heros[i]?.id ?? 0)?.model_id ?? 0;
      figure.play();
      // Rows of three; a shorter one stands in the middle, and a single one is drawn larger.
      const row = Math.floor(i / 3);
      const inRow = Math.min(3, count - 3 * row);
      figure.scale = count > 3 ? 1 : 1.5;
      figure.pos(270 + 170 * ((i % 3) - (inRow - 1) / 2), count > 3 ? 120 + 125 * row : 205);
    });
  }

  #fight(): void {
    const { floor = 0 } = this.Data ?? {};
    HeroFightSelectPopup.Show((heroes) => {
      this.model.doHangupFloorFight(floor, this.difficulty, BattleHelper.getFightHeroListStr(heroes));
      this.close();
    });
  }
}
