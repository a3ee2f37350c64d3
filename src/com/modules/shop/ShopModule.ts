import { Module } from "@com/base/Module.ts";
import { ShopView } from "./ShopView.ts";

/** The shop. Its lists and purchases belong to `GlobalModel`, since other screens buy from them too. */
export class ShopModule extends Module {
  readonly model = null;
  readonly view = new ShopView();
}
