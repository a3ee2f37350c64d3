import { Module } from "@com/base/Module.ts";
import { BagController } from "./BagController.ts";
import { BagView } from "./BagView.ts";

/** What the player owns. The lists are the player's stores, and the requests belong to `GlobalModel`. */
export class BagModule extends Module {
  readonly model = null;
  readonly view = new BagView();
  override readonly controller = new BagController();
}
