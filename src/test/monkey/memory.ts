import * as tables from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { type Liberty, liberties } from "@practice/liberties.ts";

/** What a monkey knows; it outlives a reload of the page. */
export interface Memory {
  readonly firstSeed: number;
  /** The state of its random numbers. */
  seed: number;
  /** Whether connections are cut, the line fails for a time, and answers are slow, lost or refused. */
  readonly hasFaults: boolean;
  /** What the server does otherwise than usual. */
  readonly liberties: readonly Liberty[];
  /** Requests that the server never answers, as "17-2". */
  readonly unanswered: string[];
  steps: number;
  /** How often each control was used. */
  used: Record<string, number>;
  /** For each kind of control that was tapped, whether a tap ever sent a request or changed the screen. */
  works: Record<string, boolean>;
  /** Everything that went wrong, each with the steps that led to it. */
  findings: string[];
}

/** From 0 to below 1. */
export function draw(memory: Memory): number {
  memory.seed = (Math.imul(memory.seed, 1_664_525) + 1_013_904_223) >>> 0;
  return memory.seed / 2 ** 32;
}

/** Without an answer to these nobody gets into the game, or through a battle. */
const isVital = ({ signsIn, dest }: Operation): boolean => signsIn || [18, 50, 99, 1000].includes(dest);

/** With liberties, the server takes about half of them and leaves a few requests unanswered. */
export function newMemory(seed: number, { hasFaults = false, hasLiberties = false } = {}): Memory {
  const memory: Memory = {
    ...{ firstSeed: seed, seed, hasFaults, liberties: [], unanswered: [] },
    ...{ steps: 0, used: {}, works: {}, findings: [] },
  };
  if (!hasLiberties) return memory;
  const asked = Object.values(tables).flatMap((table) => Object.values(table) as Operation[]);
  const optional = asked.filter((it) => !it.push && it.socket === "game" && !isVital(it));
  return {
    ...memory,
    liberties: liberties.filter(() => draw(memory) < 0.5),
    unanswered: optional.filter(() => draw(memory) < 0.03).map(({ dest, cmd }) => `${dest}-${cmd}`),
    seed: memory.seed,
  };
}
