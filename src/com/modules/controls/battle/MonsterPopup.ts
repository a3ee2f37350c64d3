import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MonsterPopupUI } from "@generated/ui/controls/battle/MonsterPopupUI.ts";

/** Presents the captain of a boss floor for a moment, before the player meets him. */
export class MonsterPopup extends popup("MonsterPopup", MonsterPopupUI, { effect: false }) {
  /** Does nothing on a floor without a boss. */
  onShow(): void {
    const floor = GlobalModel.instance.isUboThreeModel()?.curFloorValue;
    const id = (floor?.isboss === 1 && floor.heros.find((it) => it.captain === 1)?.id) || 0;
    const hero = DataManager.getJsonItem("JsonHero", id);
    // An empty popup could not be closed.
    if (!hero) {
      this.close();
      return;
    }
    this.layer = null;
    const look = itemLook(new ResourceValue({ bid: ResourceType.HeroBid, id }))!;
    this.HeroBody.skin = GameConfig.getHeroBreandImagePath(hero.model_id);
    this.Name.text = look.name;
    this.LabText.text = hero.info;
    for (const label of [this.Name, this.LabText]) label.color = look.color;
    this.ani1.play();
    this.after(3000, this.close);
  }

  override destroy(): void {
    this.ani1.stop();
    super.destroy();
  }
}
