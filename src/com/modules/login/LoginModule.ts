import { Module } from "@com/base/Module.ts";
import { LoginController } from "./LoginController.ts";
import { LoginModel } from "./LoginModel.ts";
import { LoginView } from "./LoginView.ts";

type LoginModuleEvents = {
  /** The player has entered the game: its data can be requested now. */
  StartEnterGameEvent: [];
};

/** The login screen and game entry. It lives for the whole session, since others read its servers and account. */
export class LoginModule extends Module<LoginModuleEvents> {
  readonly model = new LoginModel();
  readonly view = new LoginView();
  override readonly controller = new LoginController();
  override readonly opens = { as: "full", toggle: false } as const;
}
