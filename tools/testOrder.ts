import { dirname } from "node:path";
import { BaseSequencer, type TestSpecification } from "vitest/node";
import { inRoot } from "./step.ts";

/** Begins with the tests of the whole game. They take longest, and at the end would run alone. */
export class WholeGameFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isOfWholeGame = ({ moduleId }: TestSpecification) => dirname(moduleId) === inRoot("src");
    const sorted = await super.sort(files);
    return [...sorted.filter(isOfWholeGame), ...sorted.filter((it) => !isOfWholeGame(it))];
  }
}
