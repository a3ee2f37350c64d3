import { Module } from "@com/base/Module.ts";
import { MysteriousShopModel } from "./MysteriousShopModel.ts";
import { MysteriousShopView } from "./MysteriousShopView.ts";

/** The mysterious merchant, a tab of the trade hub. */
export class MysteriousShopModule extends Module {
  readonly model = new MysteriousShopModel();
  readonly view = new MysteriousShopView();
}
