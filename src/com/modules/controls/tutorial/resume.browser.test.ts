/*
 * Checks where a guide goes on after a reload, which is played by closing one device and resuming
 * on another. The first device plays up to a chosen point; what the next one shows or passes tells
 * whether finished steps are repeated or lost.
 */
import { TutorialStep as Step } from "@com/data/TutorialStep.ts";
import { openDevice } from "@test/devices.ts";
import { expect, test } from "vitest";

test("a reload goes on after what the player has done, also for who doesn't resume the first fight", async () => {
  const first = await openDevice();
  await first.enter({ tutorial: true });
  await first.follow(Step.SummonCloseResult);
  first.close();

  const second = await openDevice();
  await second.resume();
  // The steps passed tell where the second device began: picking a hero is still among them, the
  // finished summon is not.
  const steps = await second.follow(Step.MapBattlePickSkill);
  expect(steps).toContain(Step.MapBattlePickHero);
  expect(steps).not.toContain(Step.SummonShowResult);
  second.close();

  const third = await openDevice();
  await third.resume();
  await third.tap("CustomAlert/BtnCancel");
  // The whole list is compared here: after the cancel only the wait and the skill follow, with no
  // second picking of a hero.
  expect(await third.follow(Step.MapBattlePickSkill)).toEqual([Step.MapBattleWait, Step.MapBattlePickSkill]);
  third.close();
}, 300_000);

test.each(["BtnConfirm", "BtnCancel"])(
  "a level that came with an interrupted fight leads on after the answer %s",
  async (answer) => {
    const first = await openDevice();
    await first.enter({ tutorial: true });
    await first.follow(Step.MapBattleEnd);
    first.close();

    const second = await openDevice();
    second.showsLevelUps = true;
    await second.resume();
    // Either popup may come first, so the wait ends with whichever shows, and an answer is tapped
    // only if there is an alert.
    await second.until(() => second.shows("CustomAlert") || second.shows("UpgradeMainPopup"));
    // Some servers hold a battle for over as soon as it is decided.
    if (second.shows("CustomAlert")) await second.tap(`CustomAlert/${answer}`);
    expect(await second.follow(Step.NewPlayerLevelUpHero)).toContain(Step.NewPlayerShowGift);
    second.close();
  },
  300_000,
);

test("a level that comes while an interrupted fight is offered is told once", async () => {
  const first = await openDevice();
  await first.enter({ record: { level: 30 } });
  await first.tap("BtnNewEvent");
  await first.until(() => first.shows("DialoguePopup") || first.shows("BtnSkip"));
  if (first.shows("DialoguePopup")) await first.tap("DialoguePopup/Skip");
  await first.sees("BtnSkip");
  first.close();

  const second = await openDevice();
  second.showsLevelUps = true;
  await second.resume();
  await second.sees("恢复战斗");
  await second.player.change({ level: 31, exp: 0 });
  await second.levelUp();
  await second.tap("CustomAlert/BtnCancel");
  // The level has been told once by now. The pause gives a second telling time to appear before
  // its absence is checked.
  await second.pass(2000);
  expect(second.shows("UpgradeMainPopup")).toBe(false);
  second.close();
}, 300_000);
