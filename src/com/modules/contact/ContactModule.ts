import { Module } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ContactView } from "./ContactView.ts";

/** The hub of chat, mail and friends. */
export class ContactModule extends Module {
  readonly model = null;
  readonly view = new ContactView();
  override readonly opens = { as: "popup", layer: LayerManager.modal } as const;
}
