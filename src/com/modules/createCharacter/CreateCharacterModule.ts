import { Module } from "@com/base/Module.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CreateCharacterController } from "./CreateCharacterController.ts";
import { CreateCharacterModel } from "./CreateCharacterModel.ts";
import { CreateCharacterView } from "./CreateCharacterView.ts";

/** Leads a new player to a character, once on each server. */
export class CreateCharacterModule extends Module<
  CreateCharacterModel,
  CreateCharacterView,
  CreateCharacterController
> {
  constructor() {
    super("CreateCharacter", { scenes: ["CreateCharacter"] });
  }

  override initialize(): void {
    this.model = new CreateCharacterModel();
    this.view = new CreateCharacterView();
    this.controller = new CreateCharacterController();
    super.initialize();
    ModuleManager.openByView(this.view, { as: "full", toggle: false });
  }
}

declare module "@com/manager/ModuleName.ts" {
  interface Modules {
    CreateCharacter: CreateCharacterModule;
  }
}
