import { GameConfig } from "@com/config/GameConfig.ts";

// The capabilities of each channel's store.

/** These stores sign an account out when it logs in on another device. */
const loggingOut = [
  "brennik_h5",
  "kestra_h5",
  "kestra_h5_hf",
  "brennik_mevo_h5_bt",
  "falmo_h5",
  "runvel_android",
  "corvane_android",
  "runvel_ios",
  "pellum_h5",
  "pellum_h5_web",
  "brennik_mevo_h5_bt_new",
];

/** These stores expect reports of new characters, game entries and levels. */
const curious = [...["brennik_android", "brennik_ios", "brennik_android_bt_fv", "brennik_ios_bt_fv"], ...loggingOut];

const others = ["zeq_android", "zeq_web", "nirlo_android", "kestra_android", "brennik_android_valtrin", "sokim_qq"];

const isOneOf = (channels: readonly string[]): boolean => channels.includes(GameConfig.LOGIN_PLATFORM);

/** Players sign in with an account of the store, and pay there. */
export const isStoreChannel = (): boolean => isOneOf(curious) || isOneOf(others);

/** Sign-in starts automatically, and the announcement waits for the home screen. */
export const signsInAtOnce = (): boolean => isOneOf(["zeq_web", "sokim_qq"]);

export const logsOutOfStore = (): boolean => isOneOf(loggingOut);

/** This store gives a payment again until its delivery was confirmed. */
export const givesPaymentsAgain = (): boolean => isOneOf(["corvane_android"]);

/** The player events that stores expect reports of. Some stores use their own numbers and skip the other events. */
const reports = { level: ["1", "4"], create: ["2", null], enter: ["1", "3"] } as const;

/** The store's number for an event; null if it needs no report. */
export function storeReport(deed: keyof typeof reports): string | null {
  const [usual, zeq] = reports[deed];
  if (GameConfig.LOGIN_PLATFORM === "zeq_android") return zeq;
  return isOneOf(curious) ? usual : null;
}
