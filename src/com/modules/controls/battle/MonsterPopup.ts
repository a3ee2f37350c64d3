import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MonsterPopupUI } from "@generated/ui/controls/battle/MonsterPopupUI.ts";

/** Presents the captain of a boss floor for a moment, before the player meets him. */
export class MonsterPopup extends MonsterPopupUI {
  static #shown: MonsterPopup | null = null;

  /** Does nothing on a floor without a boss. */
  static Show(): void {
    const floor = GlobalModel.instance.isUboThreeModel()?.curFloorValue;
    const captain = floor?.isboss === 1 ? floor.heros.find((it) => it.captain === 1) : undefined;
    // An empty popup could not be closed.
    if (!captain || !DataManager.getJsonItem("JsonHero", captain.id)) return;
    MonsterPopup.Hide();
    MonsterPopup.#shown = new MonsterPopup(captain.id);
    CustomPopUpManager.addDialog(MonsterPopup.#shown, null);
  }

  static Hide(): void {
    const shown = MonsterPopup.#shown;
    MonsterPopup.#shown = null;
    if (shown) CustomPopUpManager.removeDialog(shown, true);
  }

  private constructor(id: number) {
    super();
    const hero = DataManager.getJsonItem("JsonHero", id)!;
    const look = itemLook(new ResourceValue({ bid: ResourceType.HeroBid, id }))!;
    this.HeroBody.skin = GameConfig.getHeroBreandImagePath(hero.model_id);
    this.Name.text = look.name;
    this.LabText.text = StringHelper.unicodeDecode(hero.info);
    for (const label of [this.Name, this.LabText]) label.color = look.color;
    this.ani1.play();
    this.after(3000, MonsterPopup.Hide);
  }

  override destroy(): void {
    this.ani1.stop();
    super.destroy();
  }
}
