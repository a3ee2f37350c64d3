import { Module } from "@com/base/Module.ts";
import { PuListController } from "./PuListController.ts";
import { PuListModel } from "./PuListModel.ts";
import { PuListView } from "./PuListView.ts";

/** The hub of the activities. It is part of every start, so its screens and pictures load only when it is opened. */
export class PuListModule extends Module {
  readonly model = new PuListModel();
  readonly view = new PuListView();
  override readonly controller = new PuListController();
}
