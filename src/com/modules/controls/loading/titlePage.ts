import { UIFullAnchor } from "@com/component/ui/UIFullAnchor.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Image, Node } from "@engine";

interface Logo {
  skin: string;
  height?: number;
  /** How far its middle lies above that of the screen. */
  up?: number;
}

/** A logo that three channels share. */
const dremo = { skin: "dremo_logo" };
/** Channels that show a logo of their own, or none. */
const logos: Record<string, Logo> = {
  brennik_mevo_h5_bt: { skin: "mevo_logo" },
  brennik_mevo_h5_bt_new: { skin: "mevo_logo_new", height: 469, up: 235 },
  pellum_h5: { skin: "" },
  pellum_h5_web: { skin: "" },
  kestra_h5_hf: { skin: "" },
  runvel_android: dremo,
  runvel_ios: dremo,
  pirelo: dremo,
  corvane_android: { skin: "corvane_logo" },
};

/** Fills the stage with the picture of the loading and the login screen, under the channel's logo. */
export function showTitlePage(screen: Node & { Background: Image; Logo: Image }): void {
  const { Background, Logo } = screen;
  screen.size(GameConfig.gameWidth, GameConfig.gameHeight);
  UIFullAnchor.SetSizeFull(Background);
  if (GameConfig.usesPlainPictures) Background.skin = GameConfig.getBackgroundImagePath("login_v", "jpg");
  const { skin, height = 256, up = 200 } = logos[GameConfig.LOGIN_PLATFORM] ?? { skin: "logo" };
  Object.assign(Logo, { skin: skin && GameConfig.getSpritePath("Background", skin), height, centerY: -up });
}
