import { Module } from "@com/base/Module.ts";
import { LoginController } from "./LoginController.ts";
import { LoginModel } from "./LoginModel.ts";
import { LoginView } from "./LoginView.ts";

type LoginModuleEvents = {
  /** The player is in the game: whoever needs its data asks for it now. */
  StartEnterGameEvent: [];
};

/** The login screen and the way into the game. It stays for the whole run: others ask it for servers and accounts. */
export class LoginModule extends Module<LoginModuleEvents> {
  readonly model = new LoginModel();
  readonly view = new LoginView();
  override readonly controller = new LoginController();
  override readonly opens = { as: "full", toggle: false } as const;
}
