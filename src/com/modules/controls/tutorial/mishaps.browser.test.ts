/*
 * Disturbs guides with refused, lost or slow answers, an alert, a lost fight and a cut connection,
 * and checks that the player is led on or gets the screen back. All tests share one player, who
 * enters once in beforeAll, so levels, heroes and rewards carry over and the order of the tests
 * matters. A fault is set for one operation shortly before the tap that sends it.
 */
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { checkIn, core, gashapon, hangup } from "@com/server/operations/index.ts";
import { host } from "@engine";
import type * as battle from "@practice/areas/battle.ts";
import type * as world from "@practice/areas/map.ts";
import { practice } from "@practice/controls.ts";
import type { Fault } from "@practice/faults.ts";
import { followOnce } from "@test/following.ts";
import { game } from "@test/game.ts";
import { traffic } from "@test/traffic.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { startTutorial } from "./tutorialHook.ts";

const { HeroSoulID } = ResourceType;
const step = (): number => DataManager.userValue.step_point;
/**
 * An operation is named by its dest and cmd with a hyphen between, so dest 53 and cmd 8 give 53-8.
 */
const refuse = ({ dest, cmd }: { dest: number; cmd: number }) => game.disturb({ kind: "refuse", on: `${dest}-${cmd}` });

async function expectFreeHome(): Promise<void> {
  // A step of 0 means that no guide is running. The taps that follow show that the home screen
  // takes input again, which a locking overlay would catch.
  await game.until(() => step() === 0 && !hooks.tutorial.isShown());
  await game.tap("BtnDetailed");
  await game.tap("GuideListPopup/Close");
}

/** The guide leads to a wild hero whom no gift wins over, and the answer to the first one suffers a fault. */
async function meetStubbornHero(fault: Omit<Fault, "on">): Promise<void> {
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.player.area<typeof world>("map").rigCatch(false);
  await startTutorial(Step.CaptureStart);
  await game.follow(Step.CaptureCatch);
  // The fault is set only once the catch step is reached, so that it meets the first gift and not
  // the way there.
  const { dest, cmd } = core.doCatchMonster;
  await game.disturb({ ...fault, on: `${dest}-${cmd}` });
}

beforeAll(() => game.enter({ tutorial: true }));

test("the hand points at the first summon, and that is free, also when the first answer about it is lost", async () => {
  await game.follow(Step.SummonOpen);
  const { dest, cmd } = gashapon.getGashapon;
  await game.disturb({ kind: "lose", on: `${dest}-${cmd}` });
  await followOnce(game);
  // No answer comes to the disturbed request, so time has to pass before the hand is looked for.
  await game.pass(17_000);
  await game.sees("GuidePopup/Hand");
  await game.sees("HeroSpecialRecruitmentOne/免费");
  expect(step()).toBe(Step.SummonShowResult);
});

test("the first summon frees the screen when it is refused, and is still led to from elsewhere", async () => {
  await game.follow(Step.SummonShowResult);
  await refuse(gashapon.getGashaponReward);
  await followOnce(game);
  // One request went out and was refused, so the step stays where it was instead of counting the
  // summon as done.
  expect([traffic.sent(gashapon.getGashaponReward), step()]).toEqual([1, Step.SummonShowResult]);
  await game.pass(9000);
  await game.tap("GashaponModule/Close");
  await game.gone("GashaponModule");
  await game.sees("GuidePopup/Hand");
  expect(step()).toBe(Step.SummonShowResult);
});

test("the saved step that the server pushes after the first summon doesn't end the guide", async () => {
  if (!(await practice.takes("everyNumber"))) await game.take(["everyNumber"]);
  await game.follow(Step.SummonCloseResult);
  // Leaves a pushed step time to arrive. If it were taken over or ended the guide, the number
  // would differ afterwards.
  await game.pass(2000);
  expect(step()).toBe(Step.SummonCloseResult);
  await game.follow(Step.SummonDialogue);
  await game.reads("Name1", "刘备");
  // Otherwise home would go on with this guide.
  DataManager.userValue.step_point = 0;
  hidePopup("DialoguePopup");
});

test("a quick player doesn't lose the way to the first fight", async () => {
  // The tavern is left while no hand points at its door.
  await game.open("Gashapon");
  await startTutorial(Step.SummonJoinLineup);
  // Removing the overlay notes the interrupted step and sets the current one to 0. The story still
  // has to come when the tavern is closed.
  hooks.tutorial.hide();
  await game.tap("GashaponModule/Close");
  await game.reads("Name1", "刘备");
  await game.follow(Step.MapBattleOpenHeroPicker);
  hooks.tutorial.hide();
  await game.sees("GuidePopup/Hand");
  // Hiding had set the step to 0, so this number shows that the guide was taken up again where it
  // was cut off.
  expect(step()).toBe(Step.MapBattleOpenHeroPicker);
  await game.player.change({ level: 2 });
  await game.pass(1500);
  hooks.tutorial.hide();
});

test("the overlay steps aside for an alert, points again after a refused fight, and ends after a lost one", async () => {
  await startTutorial(Step.FirstFloorFight);
  await game.sees("GuidePopup/Hand");
  CustomAlert.Show("军情");
  await game.gone("GuidePopup");
  // The pattern fits both 确定 and 确认, also with spaces between the two characters.
  await game.tap(/^确\s*[定认]$/);
  await refuse(hangup.hangupFloorFight);
  await followOnce(game);
  // Waiting for the hand to go first makes sure that the next line finds a new one and not the one
  // from before the refusal.
  await game.gone("GuidePopup");
  await game.sees("GuidePopup/Hand");
  await game.player.area<typeof battle>("battle").rig({ outcome: "loss" });
  // The lost fight adds no further step, and the free home screen then shows that the guide has
  // ended.
  expect(await game.follow()).toEqual([Step.FirstFloorFight]);
  await expectFreeHome();
});

test("the list has rewards first and claimed guides last; it starts open guides and locks the others", async () => {
  await game.player.change({ level: 5 });
  await game.tap("BtnDetailed");
  await game.reads("GuiList/0/GuideTitle", "击退黄巾贼");
  await game.tap("GuiList/0/Receive");
  await game.dismiss("RewardPopup");
  await game.reads("GuiList/0/GuideTitle", "领取新手大礼");
  const { array } = await game.sees<never>("GuiList");
  expect((array as { id: number }[]).at(-1)!.id).toBe(Step.FirstFloorFight);
  await game.sees("GuiList/挑战试炼塔/Suo");
  await game.tap("GuiList/领取签到奖励/Guidelines");
  await refuse(checkIn.signNorma);
  // The claim is passed as the last step although the server refuses it, and going back must still
  // lead to a free home screen.
  expect(await game.follow()).toEqual([Step.CheckInOpenWelfare, Step.CheckInOpen, Step.CheckInClaim]);
  await game.tap("BtnBack");
  await expectFreeHome();
});

test("the first gift waits for who left before taking it, also where the server marks no first time", async () => {
  // Set to 0 by hand, so that the gift can't rely on the server's mark.
  DataManager.userValue.ext_First[FirstFlag.CreationGift] = 0;
  await startTutorial(Step.NewPlayerShowGift);
  await game.tap("CreateGiftPopup/Receive");
  await game.dismiss("RewardPopup");
  hooks.tutorial.hide();
});

test("a guide's reward whose answer was lost makes way for the next goal", async () => {
  await game.reads("GuideDesc", "领取新手大礼(1/1)");
  await game.disturb({ kind: "lose", on: "53-8" });
  await game.tap("BtnGuideText");
  // While one is running, there is no new connection that would bring the news.
  await startTutorial(Step.GrowthAllot);
  await game.pass(17_000);
  hooks.tutorial.hide();
  await game.tap("BtnGuideText");
  // A count of (0/1) belongs to a goal not yet reached, so the finished one with (1/1) has made
  // way.
  await game.reads("GuideDesc", /\(0\/1\)/);
});

test("a player who is left alone and walks away gets the screen back for good", async () => {
  await startTutorial(Step.GrowthAllot);
  await game.pass(2000);
  // The player doesn't follow the hand but opens and shuts another popup, after which the step has
  // to go back to 0.
  await game.tap("BtnDetailed");
  await game.tap("GuideListPopup/Close");
  await expectFreeHome();
});

test("a hero who was never trained is led to the level at which he can advance", async () => {
  await game.player.change({ level: 9 });
  await game.pass(1500);
  await startTutorial(Step.AdvanceLevelUp);
  await game.follow(Step.WorldFightFromFloorBox);
  // Reaching the step doesn't show that the hero has advanced, so his own record is awaited.
  await game.until(() => DataManager.upHeros[0]!.heroInfo!.heroValue!.reliveLevel === 1);
  await game.tap("GuidePopup/CloseRed");
  await game.tap("BtnBack");
  // Both goals are already full and come in this order, the second once the reward of the first is
  // dismissed.
  for (const goal of ["武将进阶(1/1)", "培养武将(1/1)"]) {
    await game.reads("GuideDesc", goal);
    await game.tap("BtnGuideText");
    await game.dismiss("RewardPopup");
  }
});

test("who has had the free lineup for long is led to buy no other, and gets the guide's reward", async () => {
  await game.open("FormationTeamPopup");
  await game.tap("BtnUnlock");
  await game.tap("FormationTeamPopup/BtnClose");
  await game.player.change({ level: 23 });
  // Read before the guide starts and compared after it: an unchanged amount shows that no further
  // lineup was paid for.
  const { gold } = DataManager.userValue;
  await startTutorial(Step.TeamSlotUnlock);
  await game.follow();
  expect([DataManager.userValue.gold, DataManager.HeroTeams.length]).toEqual([gold, 3]);
  await game.tap("BtnGuideText");
  await game.dismiss("RewardPopup");
});

test("a guide ends when its button refuses for want of souls, and doesn't lead back from where they can be had", async () => {
  await game.closeAll();
  // Takes exactly as many souls as the player owns, so none are left whatever the earlier tests
  // gave.
  await game.player.take(`9,${HeroSoulID},${await game.player.countOf(9, HeroSoulID)}`);
  await startTutorial(Step.HeroUpgradeOpenFormation);
  await game.follow();
  await game.tap("DropForwardAlert/IconList/0");
  await game.gone("DropForwardAlert");
  // Gives the guide time to come back before the next line checks that it hasn't.
  await game.pass(2000);
  expect([step(), hooks.tutorial.isShown()]).toEqual([0, false]);
  await game.closeAll();
});

test("a gift to a wild hero whose answer is lost leaves no dead button, and the guide leads on", async () => {
  await meetStubbornHero({ kind: "lose" });
  await game.tap("BtnCatch");
  await game.gone("CatchPopup");
  await game.until(() => step() === Step.CaptureFight);
  await game.closeAll();
});

test("who wins no wild hero over can leave the guide, also when the answers are slow", async () => {
  await meetStubbornHero({ kind: "delay", ms: 700 });
  await game.keepTapping("BtnCatch", 1000, 1);
  await game.pass(9000);
  // The close mark shows on an optional step, or outside the opening when the lead is free, so
  // this tap also proves that it is there.
  await game.tap("GuidePopup/CloseRed");
  await game.tap("CatchPopup/Close");
  await game.gone("CatchPopup");
  await game.closeAll();
  await game.tap("BtnGuideText");
  await game.dismiss("RewardPopup");
});

test("a cut connection takes the overlay away and offers a reload", async () => {
  // A real reload would take the running test with it, so it is replaced and its calls are
  // counted.
  const reload = vi.spyOn(host, "reload").mockReturnValue();
  await game.tap("BtnGuideText");
  await game.sees("GuidePopup/Hand");
  await game.cut();
  await game.tap(/^确\s*[定认]$/);
  expect([reload.mock.calls.length, hooks.tutorial.isShown()]).toEqual([1, false]);
});
