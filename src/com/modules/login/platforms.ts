import { GameConfig } from "../../data/GameConfig.ts";

const roleReport = new Set([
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

/** The store wants to know who plays. */
export const wantsRoleReport = (): boolean => roleReport.has(GameConfig.LOGIN_PLATFORM);

/** The sign-in starts by itself, and the announcement waits for the home screen. */
export const signsInAtOnce = (): boolean => ["zeq_web", "sokim_qq"].includes(GameConfig.LOGIN_PLATFORM);
