import { DataManager } from "@com/data/DataManager.ts";
import { Logger } from "@com/utils/Logger.ts";

/** Where the caster goes. */
export const Move = { None: 0, Stay: 1, ToTarget: 2, ToCentre: 3, ToTargetColumn: 4 } as const;
/** The stages of a skill. The table numbers them differently in each of its fields. */
export type Stage = "start" | "release" | "track" | "hit";

export interface Sound {
  id: number;
  /** In frames. */
  delay: number;
}

/** One step of a skill: a row of `JsonSkillCell`, read. What a row lacks or garbles is null. */
export interface SkillCell {
  id: number;
  move: number;
  action: number;
  /** The stage at which the field darkens, and whether the caster stays in the dark. */
  overlay: { stage: Stage | undefined; coversCaster: boolean } | null;
  release: {
    place: number;
    x: number;
    y: number;
    effect: number;
    goOnAt: number;
    mirrors: boolean;
    sound: Sound;
  } | null;
  track: { type: number; effect: number; turns: boolean; sound: Sound } | null;
  /** Each target has a hit stage of its own; otherwise only the first has. */
  hitsEach: boolean;
  hit: { effect: number; sound: Sound } | null;
  /** When the numbers show: `times` has the frames until each piece. */
  damage: { stage: Stage | undefined; atEnd: boolean; times: number[]; inPieces: boolean; total: boolean } | null;
  shake: { stage: Stage | undefined; vertical: boolean; delay: number; frames: number } | null;
  select: { direction: number; position: number; type: number; limit: number; range: number };
}

const overlayStages: Record<number, Stage> = { 1: "start", 2: "release", 3: "track", 4: "hit" };
const shakeStages: Record<number, Stage> = { 1: "release", 2: "track", 3: "hit" };
const damageStages: Record<number, Stage> = { 1: "hit", 2: "track", 3: "release" };

function numbers(field: unknown): number[] {
  const list = `${field ?? ""}`;
  return list === "" ? [] : list.split(",").map((it) => Number(it) || 0);
}

/** The fields of an effect, which may be none. Any other count than the expected one is logged. */
function effectFields(id: number, field: unknown, expected: number, name: string): number[] {
  const fields = numbers(field);
  if (fields.length > 0 && fields.length !== expected) Logger.log(`技能特效【${name}】配置错误：${id}`);
  return fields;
}

function damageOf(id: number, [stage = 0, point, ...frames]: number[], [type, count = 0, total]: number[]) {
  const pieces = type === 1 ? 1 : type === 2 ? count : 0;
  if (pieces > frames.length) Logger.log(`skillcell的damage_time配置错误！skillcellid : ${id}`);
  if (pieces < 1 || pieces > frames.length) return null;
  const times = frames.slice(0, pieces);
  return { stage: damageStages[stage], atEnd: point === 2, times, inPieces: type === 2, total: total === 1 };
}

export function skillCell(id: number | string): SkillCell | null {
  const row = DataManager.getJsonItem("JsonSkillCell", id);
  if (!row) return null;
  const [move = -1, action = 0] = numbers(row.action_id);
  const scene = numbers(row.scene_change);
  const use = effectFields(row.id, row.use_effect_id, 8, "释放特效");
  const track = effectFields(row.id, row.trajectory_effect_id, 5, "轨迹特效");
  const hit = effectFields(row.id, row.hit_effect_id, 7, "命中特效");
  const shake = numbers(row.injur_id);
  const [direction = 0, position = 0, type = 0, limit = 0, range = 0] = numbers(row.select_target);
  if (shake[0] === 1 && shake.length < 5) Logger.log(`震屏参数injur_id配置错误：${row.injur_id}`);
  return {
    id: row.id,
    move,
    action,
    overlay: scene.length < 3 ? null : { stage: overlayStages[scene[1]], coversCaster: scene[0] === 1 },
    release:
      use.length < 8
        ? null
        : {
            place: use[0],
            x: use[1],
            y: use[2],
            effect: use[3],
            goOnAt: use[4],
            mirrors: use[5] === 0,
            sound: { id: use[6], delay: use[7] },
          },
    track:
      track.length < 5
        ? null
        : { type: track[0], effect: track[1], turns: track[2] === 0, sound: { id: track[3], delay: track[4] } },
    hitsEach: hit[0] === 1,
    hit: hit.length < 7 ? null : { effect: hit[3], sound: { id: hit[5], delay: hit[6] } },
    damage: damageOf(row.id, numbers(row.damage_time), numbers(row.damage_type)),
    shake:
      shake[0] !== 1 || shake.length < 5
        ? null
        : { stage: shakeStages[shake[2]], vertical: shake[1] === 1, delay: shake[3], frames: shake[4] },
    select: { direction, position, type, limit, range },
  };
}
