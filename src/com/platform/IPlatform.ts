/** The store platform that a build is sold on. */
export interface IPlatform {
  /** The device and channel record. */
  PlatformInit(): Promise<NativeRecord | null>;
  PlatformLogin(): void;
  PlatformLogout(): void;
  /**
   * Buys a charge entry; the texts are sent with the order, and `goodsName` names a package. Resolves after the
   * payment.
   */
  PlatformPay(chargeId: string, parameter: string, packageId: string, goodsName: string): Promise<void>;
  /** Reports the player to the store: "1" on entering and on a new level, "2" after creation. */
  PlatformExtraFuntion(kind: string): void;
  PlatformShare(text: string): void;
  PlatformCopy(text: string): void;
  /** Requests delivery of pending payments. */
  PlatformInfo(argument: string): void;
}

/** The device and channel data that the shell reports. */
export interface NativeRecord {
  appid?: string;
  versionid?: string;
  apptype?: string;
  devicetype?: string;
  deviceversion?: string;
  mac?: string;
  channelType?: string;
  platform?: string;
  platform_id?: string;
  udid?: string;
  os?: string;
}
