import { GameConfig } from "@com/config/GameConfig.ts";
import type { PlatformTarget } from "@com/config/PlatformTarget.ts";
import { Logger } from "@com/utils/Logger.ts";
import { asTexts } from "@com/utils/lists.ts";
import { EventDispatcher, sound, storage } from "@engine";
import type { IPlatform, NativeRecord, StoreAccount } from "./IPlatform.ts";

type PlatformEvents = {
  /** The app went to the background, or came back. */
  pause: [paused: boolean];
  /** An advertisement was watched. */
  advert: [type: string, data: string];
};

/**
 * The only access to the host app: its device and channel record, and its store. It forwards every call to the store
 * platform installed at start-up.
 */
export class PlatformManager extends EventDispatcher<PlatformEvents> {
  static readonly instance = new PlatformManager();

  // The device and channel record, as far as the shell has reported it.
  static udid = "";
  static appid = "com.orvik.ubo.pc";
  static versionid = "1.0.0";
  static apptype = "h5";
  static devicetype = "";
  static deviceversion = "";
  static mac = "02:00:00:00:00:00";
  static platform = "";
  static platform_id = "temp_pc";
  static get channelType(): string {
    return GameConfig.channelType;
  }

  platform: IPlatform | null = null;

  /** Asks for the record. The shell finds the manager under `window.platformManager` from now on. */
  async Initialize(): Promise<void> {
    Object.assign(globalThis, { platformManager: this });
    const record = await this.platform?.PlatformInit();
    if (record) this.setDevicePlatformInfo(record);
  }

  setDevicePlatformInfo(record: NativeRecord): void {
    Logger.log(() => `setDevicePlatformInfo 设置设备及渠道信息 ===> ${JSON.stringify(record)}`);
    const { os, channelType, ...device } = asTexts(record);
    // Fields that the shell omits keep their values.
    for (const [name, value] of Object.entries(device)) {
      if (value !== undefined && value !== null) Reflect.set(PlatformManager, name, value);
    }
    GameConfig.os = os ?? GameConfig.os;
    GameConfig.Version = device.versionid ?? GameConfig.Version;
    GameConfig.channelType = channelType ?? GameConfig.channelType;
    GameConfig.LOGIN_PLATFORM = (device.platform as PlatformTarget | undefined) ?? GameConfig.LOGIN_PLATFORM;
  }

  async Login(): Promise<StoreAccount | null> {
    return (await this.platform?.PlatformLogin()) ?? null;
  }

  Logout(): void {
    this.platform?.PlatformLogout();
  }

  async Pay(chargeId: string, parameter = "", packageId = "", goodsName = ""): Promise<void> {
    await this.platform?.PlatformPay(chargeId, parameter, packageId, goodsName);
  }

  ExtraFunction(kind = ""): void {
    this.platform?.PlatformExtraFuntion(kind);
  }

  Share(text = ""): void {
    this.platform?.PlatformShare(text);
  }

  Copy(text = ""): void {
    this.platform?.PlatformCopy(text);
  }

  async Info(argument = ""): Promise<void> {
    await this.platform?.PlatformInfo(argument);
  }

  // The shell calls these.

  advertCallback(type: string, data: string): void {
    this.dispatchEvent("advert", type, data);
  }

  onPause(): void {
    sound.musicMuted = true;
    sound.effectsMuted = true;
    this.dispatchEvent("pause", true);
  }

  onResume(): void {
    sound.musicMuted = !isOn("setting_music");
    sound.effectsMuted = !isOn("setting_sound");
    this.dispatchEvent("pause", false);
  }
}

const isOn = (setting: string): boolean => (storage.get(setting) ?? "1") === "1";
