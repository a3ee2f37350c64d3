import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { login } from "@com/server/operations/index.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  EnterValue,
  enterGameRequest,
  type enterGameResponse,
  loginToServerRequest,
  type loginToServerResponse,
} from "@generated/proto/com/modules/login/data/vo.ts";
import { AccountModel } from "./AccountModel.ts";

/** Enters the game over its two sockets, once the account is known. */
export class LoginModel extends AccountModel {
  override initialize(): void {
    super.initialize();
    const failed = (): void => this.#unanswered();
    this.addService(login.loginToServer, this.doLoginCallBack, { busy: false, failed });
    this.addService(login.enterGame, this.doEnterGameCallBack, { busy: false, failed });
    this.addService(login.loginToChatServer, () => {}, { busy: false });
  }

  /** The connection may be dead without having closed, so the next attempt opens a new one. */
  #unanswered(): void {
    // A reconnection goes on by itself.
    if (connectionState.now === "signingIn") hooks.notice(text("common_badnetreenter"));
    SocketConnection.instance.disconnect();
    this.dispatchEvent("LoginFailure");
  }

  doLogin(): void {
    this.request(login.loginToServer, new loginToServerRequest({ accountValue: this.accountValue }));
  }

  doLoginCallBack({ actionResult, loginValue }: loginToServerResponse): void {
    if (ActionResultCheck.Check(actionResult) && loginValue) this.dispatchEvent("Login_Game_Success_Event", loginValue);
    else this.#refused(actionResult);
  }

  /** While the game reconnects, nobody sees a notice, and only a reload leads to the login. */
  #refused(result?: ActionResult | null): void {
    if (connectionState.now !== "reconnecting") this.dispatchEvent("LoginFailure");
    else connectionState.askForReload(ActionResultCheck.PrintMsg(result?.msg || "common_badnetreenter"));
  }

  doEnterGame(): void {
    const { serverId, host } = this.channelData;
    const enterValue = new EnterValue({
      userid: this.accountValue.userid,
      characterId: DataManager.characterId,
      loginToken: this.#token(),
      serverId: Number(serverId),
      domin: host,
    });
    this.request(login.enterGame, new enterGameRequest({ enterValue }));
  }

  doEnterGameCallBack({ actionResult, playerValue }: enterGameResponse): void {
    if (!ActionResultCheck.Check(actionResult) || !playerValue) {
      this.#refused(actionResult);
      return;
    }
    const { userValue } = DataManager;
    const { step_point } = userValue;
    userValue.setValue(playerValue);
    // A step that the server remembers is taken up only at the start; later nothing would ever end it.
    if (GlobalModel.instance.isReConnect) userValue.step_point = step_point;
    userValue.privateKey = this.accountValue.privateKey;
    userValue.tradeAccount = this.onIsID();
    userValue.refreshKey = this.accountValue.refreshKey;
    DataManager.officerLevel = playerValue.officerLevel;
    this.dispatchEvent("Start_Enter_Game_Success_Event");
  }

  doChatLogin(): void {
    this.request(login.loginToChatServer, {
      userid: this.accountValue.userid ?? "",
      characterId: DataManager.characterId,
      loginToken: this.#token(),
      serverId: Number(this.channelData.serverId),
    });
  }

  /** Proves to the game that this is the account's own client. */
  #token(): string {
    const { userid, privateKey } = this.accountValue;
    return EncodeHelper.SignKey(`${userid}${privateKey}`);
  }
}
