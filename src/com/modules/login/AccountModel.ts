import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { NoticeRecord } from "@com/data/stores/session.ts";
import { isMaintenance } from "@com/modules/controls/alerts/AnnouncementPopup.ts";
import { credentials } from "@com/platform/credentials.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import type { HttpFields, HttpReply } from "@com/server/Http.ts";
import type { HttpEndpoint } from "@com/server/HttpService.ts";
import { asTexts } from "@com/utils/lists.ts";
import { wait } from "@com/utils/retry.ts";
import { AccountValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { rememberGuest, rememberName } from "./accounts.ts";
import type { AccountReply } from "./LoginEvents.ts";
import { ServerListModel } from "./ServerListModel.ts";

interface CentreReply {
  result: boolean;
  msg?: string;
  message?: string;
  data?: AccountReply;
}

const before = (path: string) => () => GameConfig.preHost + path;
const endpoints = {
  recommendCode: { type: "http_do_cpcode", address: before("/recommand/recommand"), method: "get" },
  vercode: { type: "http_do_vercode", address: before("/vercode/vercode"), method: "get" },
  notice: { type: "http_do_notice", address: before("/notice/notice"), method: "get" },
  feedback: { type: "http_do_feedback", address: "api/orvik/feedback" },
  guestRegister: { type: "http_do_guest_register", address: "api/qo_dev/guestRegister" },
  register: { type: "http_do_register", address: "api/qo_dev/normalRegister" },
  login: { type: "http_do_login", address: "api/qo_dev/normalLogin" },
  storeLogin: { type: "http_do_sdklogin", address: "api/qo_dev/normalSDKLogin" },
} satisfies Record<string, HttpEndpoint>;

/** Attempts at a store login that gets no answer. */
const STORE_TRIES = 4;

const area = "China";

/** The player's account: sign-in and registration at the user centre, and what the login screen asks the web. */
export class AccountModel extends ServerListModel {
  /** Goes to the game server; filled by a sign-in. */
  readonly accountValue = new AccountValue();
  /** Names the device or the account, where the host doesn't. */
  udid = PlatformManager.udid;
  /** The chosen server's notice has been asked for. It may tell that the server is closed. */
  isNoticeDue = false;
  #username = "";
  #password = "";
  #storeAccount: [pid: string, pname: string, ptoken: string, param: string] = ["", "", "", ""];
  #storeAttempt = 0;

  override initialize(): void {
    const { recommendCode, vercode, notice, feedback, guestRegister, register, login, storeLogin } = endpoints;
    this.addHttpService<{ content?: string }>(recommendCode, this.doCpcodeCallBack);
    this.addHttpService<{ content?: string }>(vercode, this.doHttpVercodeCallBack);
    this.addHttpService<NoticeRecord>(notice, this.doHttpNoticeCallBack);
    this.addHttpService<CentreReply>(feedback, this.doHttpFeedbackCallBack);
    for (const endpoint of [guestRegister, register, login, storeLogin]) {
      this.addHttpService<CentreReply>(endpoint, this.doHttpLoginCallBack);
    }
  }

  get isGuest(): boolean {
    return this.accountValue.isGuest === 1;
  }

  /** Ties a signature to the account. */
  onIsID(): string {
    return this.accountValue.userid ?? "";
  }

  // Before the login

  doVercode(): void {
    this.requestHttp(endpoints.vercode, appFields());
  }

  doNotice(serverId: string): void {
    this.isNoticeDue = true;
    this.requestHttp(endpoints.notice, { ...appFields(), serverid: serverId });
  }

  doCpcode(serverId: string): void {
    this.requestHttp(endpoints.recommendCode, { ...appFields(), serverid: serverId });
  }

  doFeedback(serverId: string, text: string, contact = ""): void {
    const { userid } = this.accountValue;
    this.#askCentre(endpoints.feedback, { userid, serverid: serverId, type: 3, desc: text, info: contact });
  }

  doHttpVercodeCallBack(reply: HttpReply<{ content?: string }>): void {
    if (typeof reply === "object") this.dispatchEvent("vercode_success_event", reply.content ?? "");
  }

  doHttpNoticeCallBack(reply: HttpReply<NoticeRecord>): void {
    this.isNoticeDue = false;
    if (typeof reply === "object") {
      DataManager.Notice = reply.content || isMaintenance(reply) ? reply : null;
      if (DataManager.Notice) this.dispatchEvent("notice_success_event", DataManager.Notice);
    }
    this.dispatchEvent("noticeAnswered");
  }

  doCpcodeCallBack(reply: HttpReply<{ content?: string }>): void {
    if (typeof reply === "object") DataManager.Cpcode = reply.content ?? null;
  }

  doHttpFeedbackCallBack(reply: HttpReply<CentreReply>): void {
    if (ActionResultCheck.CheckHttp(reply)) this.dispatchEvent("feedback_success_event");
  }

  /** The user centre is the chosen server's own. */
  #askCentre(endpoint: HttpEndpoint, fields: HttpFields): void {
    if (this.channelData.serverId) this.requestHttp(endpoint, fields);
    else this.dispatchEvent("serverWanted");
  }

  // Signing in

  doHttpGuestRegister(): void {
    this.#username = "";
    const token = EncodeHelper.SignKey(this.udid);
    this.#askCentre(endpoints.guestRegister, { token, ...this.#sources("register"), ...this.#device() });
  }

  doHttpRegister(username: string, password: string): void {
    this.udid = EncodeHelper.generateUUID();
    const signed = this.#remember(username, password);
    this.#askCentre(endpoints.register, {
      ...signed,
      ...this.#sources("register"),
      register_type: 1,
      ...this.#device(),
    });
  }

  doHttpLogin(username: string, password: string): void {
    const signed = this.#remember(username, password);
    this.#askCentre(endpoints.login, { ...signed, ...this.#sources("login"), ...this.#device() });
  }

  /** Signs in with the account of the store that the build is for. */
  doSDKHttpLogin(pid: string, pname: string, ptoken: string, param = ""): void {
    this.#storeAccount = [pid, pname, ptoken, param];
    this.#storeAttempt = 0;
    Object.assign(this.accountValue, { pId: pid, pName: pname, pToken: ptoken });
    this.#askForStore();
  }

  #askForStore(): void {
    this.#storeAttempt++;
    const [pid, pname, ptoken, param] = this.#storeAccount;
    const store = { pid, pname, ptoken, param };
    this.#askCentre(endpoints.storeLogin, { ...store, ...this.#sources("login"), ...this.#device() });
  }

  /** The answer to each of the four ways to sign in. */
  doHttpLoginCallBack(reply: HttpReply<CentreReply>): void {
    if (reply === endpoints.storeLogin.type && this.#storeAttempt < STORE_TRIES) {
      void wait(100 * 4 ** this.#storeAttempt).then(() => this.#askForStore());
    } else if (ActionResultCheck.CheckHttp(reply) && typeof reply === "object" && reply.data) {
      this.#takeAccount(reply.data);
      this.dispatchEvent("Login_Success_Event", reply.data);
    } else {
      this.dispatchEvent("LoginFailure");
    }
  }

  #takeAccount(account: AccountReply): void {
    const { appid, versionid, apptype, devicetype, deviceversion, mac, platform_id } = PlatformManager;
    const { userid, privatekey, refreshkey, ip } = asTexts(account);
    Object.assign(this.accountValue, {
      userid,
      privateKey: privatekey,
      refreshKey: refreshkey,
      isGuest: Number(account.isguest),
      loginTime: account.time,
      ip,
      token: EncodeHelper.SignKey(privatekey),
      serverid: Number(this.channelData.serverId),
      udid: this.udid,
      appid,
      versionid,
      apptype,
      devicetype,
      deviceversion,
      mac,
      platformId: platform_id,
    });
    if (["runvel_android", "runvel_ios"].includes(GameConfig.LOGIN_PLATFORM) && account.info) {
      const { pid: pId, registersource: registerSource } = asTexts(account.info);
      Object.assign(this.accountValue, { pId, registerSource });
    }
    if (this.isGuest && !this.#username) {
      rememberGuest(this.udid);
    } else if (!this.isGuest && this.#username) {
      rememberName(this.#username, this.udid);
      void credentials.save(this.#password);
    }
  }

  /** Keeps the account until the user centre has accepted it. The plain password is never sent. */
  #remember(username: string, password: string): HttpFields {
    this.#username = username;
    this.#password = password;
    const signed = EncodeHelper.SignKey(password);
    return { username, password: signed, token: EncodeHelper.SignKey(username, signed) };
  }

  #sources(kind: "register" | "login"): HttpFields {
    return { [`${kind}source`]: GameConfig.os, [`${kind}area`]: area };
  }

  #device(): HttpFields {
    const { appid, versionid, apptype, devicetype, deviceversion, mac, platform, platform_id } = PlatformManager;
    const device = { appid, versionid, apptype, devicetype, deviceversion, mac, platform, platform_id };
    return { udid: this.udid, ...device, channel_id: PlatformManager.channelType };
  }
}

function appFields(): HttpFields {
  const { appid, versionid, platform_id, channelType } = PlatformManager;
  return { appid, version: versionid, packagename: platform_id, channeltype: channelType };
}
