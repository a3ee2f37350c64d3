import type {
  BattleActionValue,
  BattleCourseValue,
  BattleHeroValue,
  PushPlayerOperateResponse,
} from "@generated/proto/com/modules/battle/data/vo.ts";

/** The player's side stands on the left, the other one on the right. */
export const Direction = { Owner: 1, Enemy: 2 } as const;
export type Direction = (typeof Direction)[keyof typeof Direction];

/** How a battle is shown: each side as one army, or each hero by itself. */
export const BattleMode = { Army: 1, Heroes: 2 } as const;
export type BattleMode = (typeof BattleMode)[keyof typeof BattleMode];

/** The `action` of a course, and of each of its records. */
export const BattleAction = {
  NextRound: -8,
  RoundStart: -7,
  RoundOver: -6,
  EnterStart: -5,
  EnterOver: -4,
  TimeLineStart: -3,
  TimeLineOver: -2,
  Exit: -1,
  Nothing: 0,
  ReduceHp: 1,
  IncreaseHp: 2,
  IncreaseRage: 3,
  ReduceRage: 4,
  AddBuff: 5,
  RemoveBuff: 6,
  Strike: 7,
  StrikeBack: 8,
  /** A rage skill is announced with its cut-in. */
  SplashInk: 9,
  Poison: 10,
  Burn: 11,
  Rebirth: 12,
  Death: 13,
  Confusion: 14,
  ReboundHurt: 15,
} as const;

/** How long a fighter runs to its target, and as long back: milliseconds at normal speed. */
export const MOVE_TIME = 200;

/** The steps of the speed button, with the milliseconds that one frame of an animation lasts. */
export const speeds = {
  1: { timeScale: 1, interval: 83 },
  2: { timeScale: 1.5, interval: 55 },
  3: { timeScale: 2, interval: 41 },
} as const;
export type TimeStep = keyof typeof speeds;

// A hero's key, its tid: server, character, hero and position, joined by "-".

export const tidOf = (hero: BattleHeroValue): string =>
  `${hero.serverId}-${hero.characterId}-${hero.heroId}-${hero.upPos}`;

export const updatedTid = (update: BattleActionValue): string =>
  `${update.serverId}-${update.characterId}-${update.heroId}-${update.heroPos}`;

export const actorTid = (course: BattleCourseValue): string =>
  `${course.operServerId}-${course.operCharacterId}-${course.atkHeroId}-${course.atkHeroPos}`;

export const targetTid = (course: BattleCourseValue): string =>
  `${course.targetServerId}-${course.targetCharacterId}-${course.targetHeroId}-${course.targetHeroPos}`;

export const turnTid = ({ serverId, operCharacterId, heroId, pos }: PushPlayerOperateResponse): string =>
  `${serverId}-${operCharacterId}-${heroId}-${pos}`;

/** The ids in a list such as "1001,,2003". */
export const idsIn = (list: string | number | null | undefined): string[] => `${list ?? ""}`.split(",").filter(Boolean);

/** The second fields of entries such as "1,101|2,115": buffs of a hero, or cells of a talent. */
export const secondsIn = (entries: string | number | null | undefined): string[] =>
  `${entries ?? ""}`.split("|").flatMap((entry) => entry.split(",")[1] || []);
