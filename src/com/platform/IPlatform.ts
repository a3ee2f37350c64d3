/** An account of the store. */
export interface StoreAccount {
  userId: string;
  nickName: string;
  token: string;
}

/** The store platform that a build is sold on. */
export interface IPlatform {
  /** The device and channel record. */
  PlatformInit(): Promise<NativeRecord | null>;
  /** Null when the player isn't signed in. It may never answer. */
  PlatformLogin(): Promise<StoreAccount | null>;
  PlatformLogout(): void;
  /**
   * Buys a charge entry; the texts are sent with the order, and `goodsName` names a package. Fails when the store is out of
   * order. It may never answer.
   */
  PlatformPay(chargeId: string, parameter: string, packageId: string, goodsName: string): Promise<void>;
  /** Reports the player to the store: "1" on entering and on a new level, "2" after creation. */
  PlatformExtraFuntion(kind: string): void;
  PlatformShare(text: string): void;
  PlatformCopy(text: string): void;
  /** Has the store give a payment again that was not delivered. It may never answer. */
  PlatformInfo(argument: string): Promise<void>;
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
