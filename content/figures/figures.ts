// Which figures there are, and which frames each of them has.
import type { Animation } from "@tools/figures/animations.ts";
import { at } from "@tools/figures/svg.ts";
import { weapons } from "../pictures/figures/weapons.ts";
import type { HeroLook } from "../pictures/heroes.ts";
import { type Action, motionOf } from "./motions.ts";
import { drawFigure, swing, type View } from "./rig.ts";

const sway = new Map<string, number[]>();

function frame(look: HeroLook, action: Action, frames: number, index: number, view: View): string {
  const { hold } = weapons[look.weapon];
  const motion = motionOf(action, hold, frames);
  const key = `${action} ${hold} ${frames}`;
  if (!sway.has(key)) sway.set(key, swing(motion, hold));
  return drawFigure(look, motion, index, view, sway.get(key)![index]!);
}

/** Hero figures in popups: they stand and breathe. */
const standing = { width: 130, height: 130, ground: 122 };

/** Twice the point by which screens place a standing figure: 20 above the ground, so that it stands on its stone. */
export const middleOfStandingFigure = { width: standing.width, height: 2 * (standing.ground - 20) };

export function standingFigure(id: string, look: HeroLook): Animation {
  const frames: Record<string, string> = {};
  for (let i = 0; i < 6; i++) {
    frames[`stand_000${i}`] = at(standing.width / 2, standing.ground, frame(look, "stand", 6, i, "side"));
  }
  return { id, width: standing.width, height: standing.height, density: 2.6, quality: 72, frames };
}

const fighting = { width: 260, height: 160, ground: 136 };
const actions: [Action, number][] = [
  ["stand", 8],
  ["move", 8],
  ["attack", 8],
  ["cast", 8],
  ["hit", 3],
  ["dead", 5],
];

/** Frames that differ so little from another that they share its picture. The memory saved pays for sharper figures. */
const repeated: Record<string, string> = {
  stand1_0005: "stand1_0003",
  stand1_0006: "stand1_0002",
  stand1_0007: "stand1_0001",
  attack1_0000: "stand1_0000",
  attack1_0006: "attack1_0007",
  cast1_0000: "stand1_0004",
  cast1_0002: "cast1_0001",
  cast1_0005: "cast1_0003",
  cast1_0007: "stand1_0004",
  hit1_0001: "hit1_0000",
  dead1_0000: "hit1_0000",
  dead1_0003: "dead1_0004",
};

/** Figures that fight: 1 behind the name of an action looks right, as the player's side does, 2 looks left. */
export function fightingFigure(id: string, look: HeroLook): Animation {
  const frames: Record<string, string> = {};
  const mirrored: Record<string, string> = {};
  for (const [action, count] of actions) {
    for (let i = 0; i < count; i++) {
      const name = `${action}1_000${i}`;
      mirrored[`${action}2_000${i}`] = name;
      if (!repeated[name])
        frames[name] = at(fighting.width / 2, fighting.ground, frame(look, action, count, i, "side"));
    }
  }
  return { id, width: fighting.width, height: fighting.height, density: 1.7, quality: 70, frames, repeated, mirrored };
}

const walking = { width: 64, height: 64, ground: 60, scale: 0.5 };

/** Small figures on maps. Who walks "up" comes towards the viewer, who walks "down" turns the back. */
export function walkingFigure(id: string, look: HeroLook): Animation {
  const views: Record<string, View> = { up: "front", down: "back", right: "side" };
  const frames: Record<string, string> = {};
  const mirrored: Record<string, string> = {};
  for (let i = 0; i < 4; i++) {
    for (const [way, view] of Object.entries(views)) {
      frames[`${id}_${way}_move_000${i + 1}`] = at(
        walking.width / 2,
        walking.ground,
        frame(look, "walk", 4, i, view),
        0,
        walking.scale,
      );
    }
    mirrored[`${id}_left_move_000${i + 1}`] = `${id}_right_move_000${i + 1}`;
  }
  return { id, width: walking.width, height: walking.height, density: 2, frames, mirrored };
}
