import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { credentials } from "@com/platform/credentials.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { storage, type TextInput } from "@engine";
import { LoginAccountViewUI } from "@generated/ui/login/LoginAccountViewUI.ts";
import { guestId, lastName } from "./accounts.ts";
import { lastServer } from "./nearServers.ts";

/** Signs in or registers with a name and a password, or leads back to the guest that has played here before. */
export class LoginAccountView extends popup("LoginAccountView", LoginAccountViewUI, { module: "Login", keep: true }) {
  isRegister = false;

  constructor() {
    super();
    this.onTap(this.BtnRegister, this.#changeMode);
    this.onTap(this.BtnConfirm, this.#confirm);
    this.onTap(this.BtnGuest, this.#returnToGuest);
    for (const input of [this.AccountInput, this.PasswordInput, this.ConfirmPasswordInput]) {
      this.listen(input, "enter", () => this.#entered(input));
    }
    void this.#prefill();
  }

  onShow(): void {
    this.#showMode();
  }

  async #prefill(): Promise<void> {
    this.AccountInput.text = lastName();
    const password = await credentials.load();
    // The player may have begun to write meanwhile.
    if (!this.isRegister && !this.PasswordInput.text) this.PasswordInput.text = password;
  }

  #changeMode(): void {
    this.isRegister = !this.isRegister;
    if (this.isRegister) {
      for (const input of [this.AccountInput, this.PasswordInput, this.ConfirmPasswordInput]) input.text = "";
    }
    this.#showMode();
  }

  #showMode(): void {
    const register = this.isRegister;
    this.Title.text = text(register ? "login_registerlabel" : "login_loginlabel");
    this.BtnConfirm.label = text(register ? "login_registerandloginlabel" : "login_loginlabel");
    this.BtnRegister.label = text(register ? "login_returnlabel" : "login_registerlabel");
    this.ConfirmPasswordImage.visible = register;
    const isNamed = Boolean(storage.get("username"));
    this.GuestHint.visible = guestId() !== null && !isNamed;
    this.BtnGuest.visible = guestId() !== null && isNamed;
    this.Frame.height = (register ? 400 : 330) + (guestId() ? 50 : 0);
  }

  /** Enter leads to the next empty field, and sends the form when there is none. */
  #entered(input: TextInput): void {
    const fields = [this.AccountInput, this.PasswordInput, ...(this.isRegister ? [this.ConfirmPasswordInput] : [])];
    const empty = fields.slice(fields.indexOf(input) + 1).find((it) => !it.text);
    if (empty) empty.focus();
    else this.#confirm();
  }

  #confirm(): void {
    // Phones put a blank after a word that they have completed.
    const username = this.AccountInput.text.trim();
    const password = this.PasswordInput.text;
    let mistake: TextKey | null = null;
    if (!username) mistake = "login_inputaccount";
    else if (!password) mistake = "login_inputpassword";
    else if (this.isRegister && password !== this.ConfirmPasswordInput.text) mistake = "login_passworddiffer";
    if (mistake) {
      LabelAlert.Show(text(mistake));
      return;
    }
    connectionState.signIn();
    if (this.isRegister) this.model.doHttpRegister(username, password);
    else this.#logIn(username, password);
    this.close();
  }

  #logIn(username: string, password: string): void {
    if (!this.model.hasChosen) this.#followAccount(username);
    this.model.doHttpLogin(username, password);
  }

  #returnToGuest(): void {
    connectionState.signIn();
    this.model.udid = guestId() ?? "";
    this.#followAccount();
    this.model.doHttpGuestRegister();
    this.close();
  }

  /** An account's characters are where it has last played; without a name, the guest's. */
  #followAccount(username?: string): void {
    const server = this.model.GetChannelById(lastServer(username));
    if (server && server.id !== this.model.channelData.id) this.model.SetChannelData(server);
  }
}
