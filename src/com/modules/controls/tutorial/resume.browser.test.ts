import { TutorialStep as Step } from "@com/data/TutorialStep.ts";
import { openDevice } from "@test/devices.ts";
import { expect, test } from "vitest";

test("a reload goes on after what the player has done, and the first fight ends that", async () => {
  const first = await openDevice();
  await first.enter({ tutorial: true });
  await first.follow(Step.SummonCloseResult);
  first.close();

  const second = await openDevice();
  await second.resume();
  const steps = await second.follow(Step.MapBattlePickSkill);
  expect(steps).toContain(Step.MapBattlePickHero);
  expect(steps).not.toContain(Step.SummonShowResult);
  expect(await second.player.record()).toMatchObject({ stepPoint: 0 });
  second.close();
}, 300_000);
