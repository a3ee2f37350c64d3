import { GameConfig } from "../data/GameConfig.ts";

/** Channels on which players sign in with an account of the store, and pay there. */
const storeChannels = new Set([
  "brennik_android",
  "brennik_android_bt_fv",
  "brennik_ios",
  "brennik_ios_bt_fv",
  "zeq_android",
  "zeq_web",
  "nirlo_android",
  "kestra_android",
  "brennik_android_valtrin",
  "sokim_qq",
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

export const isStoreChannel = (): boolean => storeChannels.has(GameConfig.LOGIN_PLATFORM);
