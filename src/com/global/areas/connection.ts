import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel, logsOutOfStore } from "@com/platform/storeChannels.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core } from "@com/server/operations/core.ts";
import { parseLatLng } from "@com/utils/Mathf.ts";
import { unixTime } from "@com/utils/time.ts";
import { host, storage } from "@engine";
import { UserLocationRequest, type UserLocationResponse } from "@generated/proto/com/data/vo/location.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

/** Seconds between two heartbeats. */
const HEART_TIME = 15;
/** Seconds that the player may be away. */
const LONGEST_PAUSE = 30;

/** Watches over the connection, comes back after a loss, and reports the player's location. */
export const connectionArea = area({
  /** The game has tried to reconnect at least once. */
  isReConnect: false,
  /** The home screen has been shown. */
  isLogin: false,
  /** The player's level when the connection was lost; null while there is one. */
  levelBefore: null as number | null,
  /** When the last pause began; 0 before the first, and when the player has left to pay. */
  pausedAt: 0,
  hasLeft: false,

  serveConnection(): void {
    hooks.mustReload = () => this.isBattle || (hooks.tutorial.isShown() && isTutorialPending());
    this.listen(connectionState, "reconnect", this.reEnterGame);
    this.listen(PlatformManager.instance, "pause", (paused) => {
      // On other phones nobody has to log in again after a long pause.
      if (GameConfig.os === "android") this.OnApplicationPause(paused);
    });
    this.addService(core.doHearBeat, () => {}, { busy: false });
    this.addService(core.pushOtherDeviceLoginToServer, this.pushOtherDeviceLoginToServerCallBack);
    this.addRequest(core.doGetGeolocation, this.getGeolocationCallBack, { quiet: true, busy: false });
  },

  startHeartbeat(): void {
    this.every(HEART_TIME * 1000, this.onHeartbeatTimer);
  },

  stopHeartbeat(): void {
    this.off(this.onHeartbeatTimer);
  },

  /** Two heartbeats in a row without a sign of life end the connection. */
  onHeartbeatTimer(): void {
    if (connectionState.now === "playing") this.doHearBeat();
  },

  doHearBeat(): void {
    this.request(core.doHearBeat);
  },

  /** Closes both connections and reconnects; in a battle or a tutorial, or when that keeps failing, asks to reload. */
  disAndReConnect(): void {
    connectionState.lost();
  },

  /** Repeats the login's steps to enter the game, and requests everything that may have changed meanwhile. */
  reEnterGame(): void {
    this.isReConnect = true;
    this.levelBefore ??= DataManager.userValue.level;
    const login = ModuleManager.getModuleByName("Login");
    if (login) this.listenOnce(login, "StartEnterGameEvent", this.onReEntered);
    void ModuleManager.getControllerByName("Login")?.onSocket();
  },

  onReEntered(): void {
    this.listenOnce(this, "EnterGameRequestCompleteEvent", this.refreshScreens);
    this.DoInitializeData();
  },

  refreshScreens(): void {
    this.refreshLineup();
    this.followGuild();
    this.dispatchEvent("UpdatePushResources");
    this.dispatchEvent("TypeRedDisplay");
    this.tellRenewal();
    this.dispatchEvent("reconnected");
    // The screen stays covered until the open screens have what they have just asked for, such as new prices.
    connectionState.complete();
    this.celebrateMissedLevel();
  },

  /** The push that tells of a new level may have been lost with the connection. */
  celebrateMissedLevel(): void {
    const { levelBefore } = this;
    this.levelBefore = null;
    if (levelBefore !== null && levelBefore < DataManager.userValue.level) {
      this.dispatchEvent("playerLevelUp", levelBefore);
    }
  },

  pushOtherDeviceLoginToServerCallBack(result: ActionResult): void {
    if (!ActionResultCheck.Check(result)) return;
    this.stopHeartbeat();
    let isInStore = !GameConfig.isMiniGame && logsOutOfStore();
    connectionState.end(ActionResultCheck.PrintMsg(result.msg), text("common_accountconflictlabel"), () => {
      if (isInStore) PlatformManager.instance.Logout();
      else host.reload();
      // A store that doesn't confirm it, or has done so when the page was out of reach, must not keep the player out.
      isInStore = false;
    });
  },

  /** The game goes to the background, or comes back. */
  OnApplicationPause(paused: boolean): void {
    const phone = hooks.location.iosSDKClass;
    if (paused) {
      // A reload would lose the store's answer, and with it the payment. The heartbeat restores the connection.
      this.pausedAt = this.isAtStore() ? 0 : unixTime();
      if (phone && storage.get("setting_push") !== "0") {
        for (const notice of localNotices()) phone.call("addLocalNotice:", JSON.stringify(notice));
      }
      return;
    }
    if (this.pausedAt > 0 && unixTime() - this.pausedAt >= LONGEST_PAUSE) {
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
