import { dirname } from "node:path";
import { BaseSequencer } from "vitest/node";
import { inRoot } from "./step.ts";

type Files = Parameters<BaseSequencer["sort"]>[0];

/** Begins with the tests of the whole game. They take longest, and at the end would run alone. */
export class WholeGameFirst extends BaseSequencer {
  override async sort(files: Files): Promise<Files> {
    const isOfWholeGame = ({ moduleId }: Files[number]) => dirname(moduleId) === inRoot("src");
    const sorted = await super.sort(files);
    return [...sorted.filter(isOfWholeGame), ...sorted.filter((it) => !isOfWholeGame(it))];
  }
}
