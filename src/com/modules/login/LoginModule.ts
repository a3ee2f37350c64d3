import { Module } from "@com/base/Module.ts";
import { LoginController } from "./LoginController.ts";
import { LoginModel } from "./LoginModel.ts";
import { LoginView } from "./LoginView.ts";

type LoginModuleEvents = {
  /** The player is in the game: whoever needs its data asks for it now. */
  StartEnterGameEvent: [];
};

/** The login screen and the way into the game. It stays for the whole run: others ask it for servers and accounts. */
export class LoginModule extends Module<LoginModel, LoginView, LoginController, LoginModuleEvents> {
  constructor() {
    // Its files came with the first ones.
    super("Login");
  }

  override initialize(): void {
    this.model = new LoginModel();
    this.view = new LoginView();
    this.controller = new LoginController();
    super.initialize();
  }
}

declare module "@com/manager/ModuleName.ts" {
  interface Modules {
    Login: LoginModule;
  }
}
