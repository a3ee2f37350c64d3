import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeFightPopupUI } from "@generated/ui/hangupThree/HangupThreeFightPopupUI.ts";
import type { HangupThreeModel } from "../HangupThreeModel.ts";
import { fightRewards, fillWithFloor, powerOf } from "./floorInfo.ts";

/** A floor before its fight: place, story, enemies and rewards. */
export class HangupThreeFightPopup extends HangupThreeFightPopupUI<HangupFloorInfoResponse | null> {
  static readonly #only = new SinglePopup(() => new HangupThreeFightPopup(), {
    keep: true,
    layer: () => LayerManager.top,
  });
  declare readonly model: HangupThreeModel;
  difficulty = 0;

  static Show(model: HangupThreeModel, difficulty: number): HangupThreeFightPopup {
    return HangupThreeFightPopup.#only.show((it) => {
      it.settle(model);
      it.difficulty = difficulty;
    });
  }
  static Hide(): void {
    HangupThreeFightPopup.#only.hide();
  }

  private constructor() {
    super();
    this.onTap(this.Close, HangupThreeFightPopup.Hide);
    this.onTap(this.BtnFight, this.#fight);
    this.listen(this, "display", () => {
      this.listen(this.model, "getHangupFloorInfoEvent", this.#fill);
      this.#fill();
    });
  }

  #fill(): void {
    if (!fillWithFloor(this, this.model)) HangupThreeFightPopup.Hide();
  }

  override commitData(): void {
    const record = this.Data;
    const floor = record && DataManager.getJsonItem("JsonHangup", record.floor);
    if (!record || !floor) return;
    this.TopBg.skin = GameConfig.getSpritePath("Hangup", `background${floor.fire_scene}`, "jpg");
    this.Title.text = StringHelper.unicodeDecode(floor.name);
    this.Desc.text = StringHelper.unicodeDecode(floor.floor_desc);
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
      HangupThreeFightPopup.Hide();
    });
  }
}
