import { Module } from "@com/base/Module.ts";
import { CreateCharacterController } from "./CreateCharacterController.ts";
import { CreateCharacterModel } from "./CreateCharacterModel.ts";
import { CreateCharacterView } from "./CreateCharacterView.ts";

/** Leads a new player to a character, once on each server. */
export class CreateCharacterModule extends Module {
  readonly model = new CreateCharacterModel();
  readonly view = new CreateCharacterView();
  override readonly controller = new CreateCharacterController();
  override readonly opens = { as: "full", toggle: false } as const;
}
