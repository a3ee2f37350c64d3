import { GameConfig } from "../../data/GameConfig.ts";

const reported = new Set([
  "brennik_android",
  "brennik_ios",
  "brennik_android_bt_fv",
  "brennik_ios_bt_fv",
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
]);

/** What the store is told when somebody enters the game, with a new character or not; null where it needn't know. */
export function roleReport(isNew: boolean): string | null {
  if (reported.has(GameConfig.LOGIN_PLATFORM)) return isNew ? "2" : "1";
  return GameConfig.LOGIN_PLATFORM === "zeq_android" && !isNew ? "3" : null;
}

/** The sign-in starts by itself, and the announcement waits for the home screen. */
export const signsInAtOnce = (): boolean => ["zeq_web", "sokim_qq"].includes(GameConfig.LOGIN_PLATFORM);
