import { Module } from "@com/base/Module.ts";
import { UnionController } from "./UnionController.ts";
import { UnionModel } from "./UnionModel.ts";
import { UnionView } from "./UnionView.ts";

/** Where a player without a guild finds or founds one. */
export class UnionModule extends Module {
  readonly model = new UnionModel();
  readonly view = new UnionView();
  override readonly controller = new UnionController();
}
