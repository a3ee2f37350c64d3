import { CityModuleUI } from "../../../generated/ui/city/CityModuleUI.ts";
import { GoodsItemRender } from "../controls/itemrender/GoodsItemRender.ts";
import { GoodsSelectItemRender } from "../controls/itemrender/GoodsSelectItemRender.ts";

/** Its texts stay as the scene has them, and its lists empty. */
export class CityView extends CityModuleUI {
  constructor() {
    super();
    this.HeroList.itemRender = GoodsSelectItemRender;
    for (const list of [this.EquipList, this.HaloList, this.StoneList]) list.itemRender = GoodsItemRender;
  }
}
