import { Controller } from "@com/base/Controller.ts";
import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { preloaded } from "@com/modules/controls/loading/preload.ts";
import { hidePopup, type PopupName } from "@com/modules/controls/popups.ts";
import { credentials } from "@com/platform/credentials.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel, signsInAtOnce, storeReport } from "@com/platform/storeChannels.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { SocketChatConnection, SocketConnection } from "@com/server/SocketConnection.ts";
import { wait } from "@com/utils/retry.ts";
import { storage, ticker } from "@engine";
import type { LoginValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { ChannelView } from "./ChannelView.ts";
import type { AccountReply } from "./LoginEvents.ts";
import type { LoginModel } from "./LoginModel.ts";
import type { LoginModule } from "./LoginModule.ts";
import type { LoginView } from "./LoginView.ts";
import { readNearServers, rememberServer } from "./nearServers.ts";
import type { ChannelData } from "./ServerListModel.ts";

const CONNECT_TRIES = 4;
/** Milliseconds for which the login screen waits for the store. Who closes its dialog may come back without an answer. */
const LONGEST_STORE_LOGIN = 15_000;
/** What the login screen opens, and would stay over the game. */
const dialogs: PopupName[] = ["ChannelView", "LoginAccountView", "PersonalFeedbackPopup", "AnnouncementPopup"];
/** Milliseconds before the chat server is tried again. They double with each connection that hasn't lasted. */
const chatPause = { first: 1000, longest: 15_000 };

/** Leads from the Enter button into the game: account, game socket, character, game entry, chat socket. */
export class LoginController extends Controller<LoginView, LoginModel> {
  declare owner: LoginModule;
  /** The character was made just now; the store is told so. */
  isCreate = false;
  /** The latest question for the store's account; null when one has been answered with it. */
  #storeLogin: object | null = null;
  #chatPause = chatPause.first;
  #chatSince = 0;

  override initialize(): void {
    const { model, view } = this;
    this.listen(view, "Start_Game_Event", this.onStartGame);
    this.listen(model, "vercode_success_event", (content) => view.setVercode(content));
    this.listen(model, "notice_success_event", this.onHttpNoticeSuccess);
    this.listen(model, "feedback_success_event", this.onHttpFeedbackSuccess);
    this.listen(model, "Login_Success_Event", this.onHttpLoginSuccess);
    this.listen(model, "SelectChannel_Event", this.onSelectChannel);
    this.listen(model, "Login_Game_Success_Event", this.onLoginGameSuccess);
    this.listen(model, "Start_Enter_Game_Success_Event", this.onStartEnterGameSuccess);
    this.listen(model, "LoginFailure", this.trueClick);
    this.listen(model, "serverWanted", this.#askForServer);
    this.listen(SocketChatConnection.instance, "close", this.#onChatClosed);
    model.doVercode();
    readNearServers();
    model.loadChannel();
  }

  /** Signs in with what this device knows: the store's account, a named one, or a guest of its own. */
  async onStartGame(): Promise<void> {
    if (!this.model.channelData.serverId) {
      this.#askForServer();
      return;
    }
    connectionState.signIn();
    if (isStoreChannel()) {
      await this.#signInAtStore();
      return;
    }
    this.model.udid = storage.get("udid") || EncodeHelper.generateUUID();
    storage.set("udid", this.model.udid);
    const username = storage.get("username");
    const password = username && (await credentials.load());
    if (!username) {
      this.model.doHttpGuestRegister();
    } else if (password) {
      this.model.doHttpLogin(username, password);
    } else {
      // Not every page can keep a password. To go on as a guest would hide the player's own character.
      this.trueClick();
      this.view.onClickAccount();
    }
  }

  async #signInAtStore(): Promise<void> {
    const question = {};
    this.#storeLogin = question;
    this.after(LONGEST_STORE_LOGIN, this.#giveStoreUp);
    const account = await PlatformManager.instance.Login().catch(() => null);
    // An account is welcome however late it comes, but only once. A failure ends only its own attempt.
    if (account ? !this.#storeLogin : this.#storeLogin !== question) return;
    this.off(this.#giveStoreUp);
    if (!account) {
      this.trueClick();
      return;
    }
    this.#storeLogin = null;
    this.view.isClick = false;
    connectionState.signIn();
    this.model.doSDKHttpLogin(account.userId, account.nickName, account.token);
  }

  #giveStoreUp(): void {
    LabelAlert.Show(text("login_nostoreanswer"));
    this.trueClick();
  }

  #askForServer(): void {
    this.trueClick();
    LabelAlert.Show(text("login_noserver"));
    ChannelView.Show();
  }

  onHttpLoginSuccess({ info }: AccountReply): void {
    // The store's answer may come when the player has long opened something else.
    for (const name of dialogs) hidePopup(name);
    if (GameConfig.LOGIN_PLATFORM === "sokim_qq") PlatformManager.instance.Info(JSON.stringify(info ?? {}));
    void this.onSocket();
  }

  /** The sign-in has failed: the card takes taps again. */
  trueClick(): void {
    connectionState.signInStopped();
    this.view.isClick = true;
  }

  /** Leads into the game from the game socket on, also after a lost connection. */
  async onSocket(): Promise<void> {
    connectionState.signIn();
    if (!(await preloaded())) {
      this.trueClick();
      return;
    }
    const { host, port } = this.model.channelData;
    if (await connect(SocketConnection.instance, host, port)) this.model.doLogin();
    else this.onNetClose();
  }

  onNetClose(): void {
    this.view.isClick = true;
    connectionState.unreachable(() => {
      const { isReConnect, isLogin } = GlobalModel.instance;
      // On the login screen the player may rather choose another server.
      if (!isReConnect && !this.view.onStage) void this.onSocket();
      // The home screen opens for the first time when all lists have arrived.
      if (!isLogin) return;
      ModuleManager.CloseShowView();
      void ModuleManager.openByClass(GlobalModel.instance.isUboThreeName());
    });
  }

  onLoginGameSuccess({ status, characterId }: LoginValue): void {
    // Without a character the field may hold anything.
    DataManager.characterId = status === 2 ? characterId : 0;
    if (status === 1 && !GlobalModel.instance.isReConnect) {
      connectionState.signInStopped();
      void ModuleManager.openByClass("CreateCharacter");
    } else if (status === 2) {
      this.requestEnterGame();
    } else {
      this.trueClick();
    }
  }

  requestEnterGame(): void {
    if (SocketConnection.instance.isConnected) this.model.doEnterGame();
    else void this.onSocket();
  }

  onStartEnterGameSuccess(): void {
    connectionState.entered();
    this.owner.dispatchEvent("StartEnterGameEvent");
    if (!GlobalModel.instance.isReConnect) {
      rememberServer(this.model.channelData);
      if (DataManager.recommendNumber !== 0) {
        GlobalModel.instance.doPlayerName(DataManager.playName ?? "", 0, DataManager.recommendNumber);
        DataManager.recommendNumber = 0;
      }
    }
    void this.onChatSocket();
    const report = storeReport(this.isCreate ? "create" : "enter");
    if (report) PlatformManager.instance.ExtraFunction(report);
    this.isCreate = false;
  }

  /** The game goes on without the chat server, but keeps trying: the idle income is announced there. */
  async onChatSocket(): Promise<void> {
    const { host, chatPort } = this.model.channelData;
    if (await connect(SocketChatConnection.instance, host, chatPort)) {
      this.#chatSince = ticker.now;
      this.model.doChatLogin();
    } else {
      this.after(chatPause.longest, this.#reopenChat);
    }
  }

  #onChatClosed(): void {
    if (ticker.now - this.#chatSince > chatPause.longest) this.#chatPause = chatPause.first;
    this.after(this.#chatPause, this.#reopenChat);
    this.#chatPause = Math.min(2 * this.#chatPause, chatPause.longest);
  }

  /** When the game's own connection is down too, its recovery opens both. */
  #reopenChat(): void {
    if (connectionState.takesRequests && !SocketChatConnection.instance.isConnected) void this.onChatSocket();
  }

  onSelectChannel(server: ChannelData): void {
    this.view.SetSelectChannel(server);
    // Discards the previous server's state: its notice may block the login, and a refused sign-in leaves its socket
    // open.
    DataManager.Notice = null;
    if (SocketConnection.instance.isConnected) SocketConnection.instance.disconnect();
    this.model.doNotice(server.serverId);
    this.model.doCpcode(server.serverId);
  }

  onHttpNoticeSuccess(): void {
    if (!signsInAtOnce()) this.view.showAnnouncement();
  }

  onHttpFeedbackSuccess(): void {
    hidePopup("PersonalFeedbackPopup");
    LabelAlert.Show(text("personal_fkcg"));
  }
}

/** Connects with a few retries, and returns whether it succeeded. */
async function connect(socket: SocketConnection, host: string, port: number): Promise<boolean> {
  for (let attempt = 1; !(await socket.connect(host, port)); attempt++) {
    if (attempt === CONNECT_TRIES) return false;
    await wait(200 * attempt);
  }
  return true;
}
