import { Module } from "@com/base/Module.ts";
import { PassModel } from "./PassModel.ts";
import { PassView } from "./PassView.ts";

/** The battle pass: a free and a super reward every five player levels. */
export class PassModule extends Module {
  readonly model = new PassModel();
  readonly view = new PassView();
}
