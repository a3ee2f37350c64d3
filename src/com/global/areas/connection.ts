import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel, logsOutOfStore } from "@com/platform/storeChannels.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { core } from "@com/server/operations/core.ts";
import { SocketChatConnection, SocketConnection } from "@com/server/SocketConnection.ts";
import { Logger } from "@com/utils/Logger.ts";
import { parseLatLng } from "@com/utils/Mathf.ts";
import { unixTime } from "@com/utils/time.ts";
import { host, storage } from "@engine";
import { UserLocationRequest, type UserLocationResponse } from "@generated/proto/com/data/vo/location.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

/** Seconds between two heartbeats. */
const HEART_TIME = 15;
/** Heartbeats that may stay without an answer. */
const HEART_TIMEOUT = 1;
const RE_ENTRY_DELAY = 500;
/** Entries that may fail in a row before the player is asked to reload. */
const ENTRY_TRIES = 3;
/** Seconds that the player may be away. */
const LONGEST_PAUSE = 30;

/** Keeps the game connected, reconnects after a loss, and reports the player's location. */
export const connectionArea = area({
  /** The game has reconnected at least once. */
  isReConnect: false,
  /** The account has logged in on another device, so this one must not reconnect. */
  isOffline: false,
  /** A reconnect is in progress, or the player has been asked to reload. */
  isRecovering: false,
  /** Entries that have failed since the last complete one. */
  failedEntries: 0,
  /** The home screen has been shown. */
  isLogin: false,
  unansweredHeartbeats: 0,
  /** When the game last went to the background; 0 = never. */
  pausedAt: 0,
  hasLeft: false,

  serveConnection(): void {
    hooks.connectionLost = () => this.disAndReConnect();
    this.listen(PlatformManager.instance, "pause", this.OnApplicationPause);
    this.addService(core.doHearBeat, this.heartBeatCallback, { busy: false });
    this.addService(core.pushOtherDeviceLoginToServer, this.pushOtherDeviceLoginToServerCallBack);
    this.addRequest(core.doGetGeolocation, this.getGeolocationCallBack, { quiet: true });
  },

  startHeartbeat(): void {
    this.unansweredHeartbeats = 0;
    this.every(HEART_TIME * 1000, this.onHeartbeatTimer);
  },

  stopHeartbeat(): void {
    this.off(this.onHeartbeatTimer);
  },

  onHeartbeatTimer(): void {
    if (this.unansweredHeartbeats > HEART_TIMEOUT || !SocketConnection.instance.isConnected) {
      this.unansweredHeartbeats = 0;
      this.disAndReConnect();
      return;
    }
    this.unansweredHeartbeats++;
    this.doHearBeat();
  },

  doHearBeat(): void {
    this.request(core.doHearBeat);
  },
  heartBeatCallback(): void {
    this.unansweredHeartbeats = 0;
  },

  /** Closes both connections and reconnects; in a battle or a tutorial, or when that keeps failing, asks to reload. */
  disAndReConnect(): void {
    if (this.isOffline || this.isRecovering) return;
    this.isRecovering = true;
    const isInTutorial = hooks.tutorial.isShown() && isTutorialPending();
    const mustReload = this.isBattle || isInTutorial || this.failedEntries >= ENTRY_TRIES;
    Logger.log(`网络断开，${mustReload ? "需要重新进入游戏" : "重新连接"}`);
    this.disconnect();
    if (mustReload) {
      hooks.busy(false);
      if (!this.isBattle) hooks.tutorial.hide();
      hooks.alert(text("common_badnetreenter"), text("common_netlabel"), () => host.reload());
      return;
    }
    this.after(RE_ENTRY_DELAY, this.reEnterGame);
    this.isReConnect = true;
  },

  /** The server was reached but the game could not be entered: begins again on a new connection. */
  entryFailed(): void {
    if (this.isRecovering) return;
    this.failedEntries++;
    this.disAndReConnect();
  },

  disconnect(): void {
    SocketConnection.instance.disconnect();
    SocketChatConnection.instance.disconnect();
  },

  /** Repeats the login's steps to enter the game, and requests everything that may have changed meanwhile. */
  reEnterGame(): void {
    this.isRecovering = false;
    const login = ModuleManager.getModuleByName("Login");
    if (login) {
      this.listenOnce(login, "StartEnterGameEvent", this.onReEntered);
      this.listen(login.model, "LoginFailure", this.entryFailed);
    }
    void ModuleManager.getControllerByName("Login")?.onSocket();
  },

  onReEntered(): void {
    this.off(this.entryFailed);
    this.listenOnce(this, "EnterGameRequestCompleteEvent", this.refreshScreens);
    this.DoInitializeData();
  },

  refreshScreens(): void {
    this.failedEntries = 0;
    hooks.busy(false);
    this.refreshLineup();
    this.followGuild();
    this.dispatchEvent("UpdatePushResources");
    this.dispatchEvent("TypeRedDisplay");
    this.dispatchEvent("reconnected");
  },

  pushOtherDeviceLoginToServerCallBack(result: ActionResult): void {
    if (!ActionResultCheck.Check(result)) return;
    this.isOffline = true;
    this.stopHeartbeat();
    this.disconnect();
    hooks.alert(ActionResultCheck.PrintMsg(result.msg), text("common_accountconflictlabel"), () => {
      const isMiniGame = GameConfig.os === "wx" || GameConfig.os === "qq";
      if (!isMiniGame && logsOutOfStore()) PlatformManager.instance.Logout();
      else host.reload();
    });
  },

  /** The game goes to the background, or comes back. */
  OnApplicationPause(paused: boolean): void {
    const phone = hooks.location.iosSDKClass;
    if (paused) {
      this.pausedAt = unixTime();
      if (phone && storage.get("setting_push") !== "0") {
        for (const notice of localNotices()) phone.call("addLocalNotice:", JSON.stringify(notice));
      }
    } else if (this.pausedAt > 0 && unixTime() - this.pausedAt >= LONGEST_PAUSE) {
      if (!this.isLogin || this.hasLeft) return;
      this.hasLeft = true;
      this.returnLogout(true);
    } else {
      phone?.call("removeAllNotification:", "clean_notification");
    }
  },

  /** Returns to the login screen if the player has confirmed. */
  returnLogout(confirmed: boolean): void {
    if (!confirmed) return;
    if (GameConfig.LOGIN_PLATFORM === "zeq_web") {
      storage.set("is_logout", "1");
      host.reload();
    } else if (isStoreChannel()) {
      PlatformManager.instance.Logout();
    } else {
      host.reload();
    }
  },

  /** Reports where the player is; without a position of the device the server finds out by itself. */
  doGetGeolocation(): void {
    const position = hooks.location.geoPosition;
    const place = position && {
      lat: String(position.lat),
      lng: String(position.lng),
      adcode: position.adCode,
      addesc: position.adDesc,
    };
    this.request(core.doGetGeolocation, sign(new UserLocationRequest(place ?? {})));
  },

  getGeolocationCallBack({ lat, lng, adcode, addesc }: UserLocationResponse): void {
    const position = parseLatLng(`${lat},${lng}`);
    // Without a readable position the last one stays, and the device's goes with the next report.
    if (!position) return;
    // Region, province, city and district; a shorter list names none of the three.
    const codes = (adcode ?? "").split(",");
    const [, adCode1 = "", adCode2 = "", adCode3 = ""] = codes.length > 3 ? codes : [];
    const place = { ...position, adCode: adcode ?? "", adDesc: addesc ?? "" };
    GameConfig.geoLocationPos = Object.assign(GameConfig.geoLocationPos ?? {}, { ...place, adCode1, adCode2, adCode3 });
    hooks.location.geoPosition = null;
    this.dispatchEvent("UpdateGeolocationPos");
  },
});

/** The phone's local notifications: daily at an hour, or at a given time. */
function localNotices(): object[] {
  return DataManager.getRows("JsonNotification").flatMap((row): object[] => {
    const notice = { notifyId: row.id, content: row.push_desc };
    if (row.push_rule === 2) return [{ type: 2, ...notice, untilTime: row.push_until_time }];
    if (row.push_rule !== 1) return [];
    const [hour, min] = String(row.push_time).split(":").map(Number);
    return [{ type: 1, ...notice, week: row.push_everyday, hour, min }];
  });
}
