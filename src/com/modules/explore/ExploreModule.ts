import { Module } from "@com/base/Module.ts";
import { ExploreModel } from "./ExploreModel.ts";
import { ExploreView } from "./ExploreView.ts";

/** Spends attempts that come back with time for rewards that the server draws. */
export class ExploreModule extends Module {
  readonly model = new ExploreModel();
  readonly view = new ExploreView();
}
