import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { GoodsSelectItemRender } from "@com/modules/controls/items/GoodsSelectItemRender.ts";
import { CityModuleUI } from "@generated/ui/city/CityModuleUI.ts";

/** Its values and lists stay empty. */
export class CityView extends CityModuleUI {
  constructor() {
    super();
    this.HeroList.of(GoodsSelectItemRender);
    for (const list of [this.EquipList, this.HaloList, this.StoneList]) list.of(GoodsItemRender);
  }
}
