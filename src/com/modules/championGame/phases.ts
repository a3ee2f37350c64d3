import { type TextKey, text } from "@com/component/helper/StringHelper.ts";

export const Stage = { NotStarted: 0, Preliminaries: 1, Promotion: 2, Championship: 3 } as const;

/** Where the tournament stands, or stood when a match was guessed. */
export interface Moment {
  curStage: number;
  smallStage: number;
}

export type Phase = "rest" | "guess" | "battle";

const stageNames: Record<number, TextKey> = { 1: "champion_preliminaries", 2: "晋级赛", 3: "冠军赛" };
const phaseNames = {
  rest: "champion_restphase",
  guess: "champion_guessphase",
  battle: "champion_battlephase",
} as const;
const roundNames: Record<number, TextKey> = { 2: "champion_round1", 4: "champion_round2", 6: "champion_round3" };

/** By stage, the phases from small stage 2 on. */
const courses: Record<number, Phase[]> = {
  [Stage.Preliminaries]: ["battle", "battle"],
  [Stage.Promotion]: ["guess", "battle", "guess", "battle"],
  [Stage.Championship]: ["guess", "battle", "guess", "battle", "guess", "battle"],
};

const textOf = (key: TextKey | null | undefined): string => (key ? text(key) : "");

/** Null before the first stage and after the last. */
export function phaseOf({ curStage, smallStage }: Moment): Phase | null {
  return curStage in courses ? (courses[curStage][smallStage - 2] ?? "rest") : null;
}

export const isKnockout = ({ curStage }: Moment): boolean =>
  curStage === Stage.Promotion || curStage === Stage.Championship;

/** The guess tab allows for a third round in both knockout stages. */
export const guessPhaseOf = (moment: Moment): Phase | null =>
  isKnockout(moment) ? phaseOf({ curStage: Stage.Championship, smallStage: moment.smallStage }) : null;

export const mayRefreshLineup = (moment: Moment | null): boolean =>
  !moment || !isKnockout(moment) || moment.smallStage === 1;

export const stageName = (stage: number): string => textOf(stageNames[stage]);

export const phaseName = (phase: Phase | null): string => textOf(phase && phaseNames[phase]);

/** The round that is guessed in a phase; "" for other phases. */
export const roundName = (moment: Moment): string =>
  phaseOf(moment) === "guess" ? textOf(roundNames[moment.smallStage]) : "";

/** What is said in place of a stage and a phase, where there are none. */
export const idleNotice = ({ curStage }: Moment): string =>
  text(curStage === Stage.NotStarted ? "champion_notstarted" : "champion_over");
