// Effects as frame animations.
import type { EffectPicture } from "@content/effects/effect.ts";
import type { Pixels } from "../pictures/pixels.ts";
import { fingerprint } from "../sources.ts";
import { type Animation, drawing } from "./animations.ts";
import { Light } from "./light.ts";

async function paintFrame(picture: EffectPicture, frame: number): Promise<Pixels> {
  const { width, height, frames, loop = false, density = 2, paint } = picture;
  const light = new Light(width, height, density);
  // The last frame of a single play must still show something.
  const solid = paint(light, loop ? frame / frames : (frame + 0.5) / frames);
  return light.pixels(solid ? await drawing(solid, width, height, density) : undefined);
}

/** Formulas cannot be compared, so all effects are painted again when one of their files has changed. */
const version = (): string =>
  fingerprint(["content/effects", ...["effects", "light", "svg"].map((file) => `tools/figures/${file}.ts`)]);
let present: string | undefined;

/** `name` gives the name of a frame from its number. */
export function effectFrames(picture: EffectPicture, name: (frame: number) => string): Animation["frames"] {
  return Object.fromEntries(
    Array.from({ length: picture.frames }, (_, frame) => [name(frame), () => paintFrame(picture, frame)]),
  );
}

export function effectAnimation(
  id: string,
  picture: EffectPicture,
  frames = effectFrames(picture, twoDigits),
): Animation {
  const { width, height, density = 2 } = picture;
  present ??= version();
  return { id, width, height, density, frames, version: present, quality: 66, alphaQuality: 60 };
}

export const twoDigits = (frame: number): string => `${frame}`.padStart(2, "0");
