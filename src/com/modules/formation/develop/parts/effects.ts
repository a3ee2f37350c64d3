import { GameConfig } from "@com/config/GameConfig.ts";
import { type FrameAnimation, sound } from "@engine";

const looping = new WeakMap<FrameAnimation, string>();

/** Loops an effect, which goes on undisturbed if it is the same as before. Null removes it. */
export function loopEffect(animation: FrameAnimation, name: string | null): void {
  if (name && looping.get(animation) === name && animation.hasFrames) return;
  looping.set(animation, name ?? "");
  if (name) void animation.load(GameConfig.getAnimationPath(name)).then((ok) => ok && animation.play());
  else animation.clear();
}

/** For the successes that the controller has no sound for: putting something on, and washing a character. */
export const playChime = (): void => void sound.play(GameConfig.getSoundPath("qianghua"));
