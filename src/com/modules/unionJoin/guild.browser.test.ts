/*
 * Plays the life of one guild through the real screens: the player under test taps, types and
 * reads by `game`, while `friend` acts by sending operations without a screen. All tests share one
 * session, and each starts from the guild, posts and open page that the one before has left, so
 * they depend on the written order. Helpers of the player's areas set up what would take long to
 * reach, such as a nearly dead boss or an envelope with one share. Results are checked in screen
 * texts, red dots, user data and the number of requests sent.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { core, union, unionJoin } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as boss from "@practice/areas/guild/boss.ts";
import type * as envelopes from "@practice/areas/guild/envelopes.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

// The life of a guild with two players: one step builds on the other.

const { userValue } = DataManager;
const global = () => GlobalModel.instance;
let friend: OtherPlayer;

beforeAll(async () => {
  await game.enter({ veteran: true });
  friend = await game.join({ nickname: "子龙", veteran: true });
  // The name carries a tag on purpose: the log, the leader's line and the member list are later
  // checked for treating it as plain text.
  await friend.player.change({ nickname: "<b>云" });
  await game.open("Union");
});

/**
 * Fills in the form and ends with the tap on the purchase, without waiting for an answer. The
 * caller has to wait for a sign of the guild before using its id.
 */
async function found(name: string): Promise<void> {
  await game.tap("Button1");
  await game.type("NameInput", name);
  await game.type("DecInput", "同生共死");
  await game.tap("VerTrue");
  await game.tap("UnionCreateView/BtnBuy");
}

test("a search that finds nothing recommends, and an application can be taken back", async () => {
  await game.tap("Button2");
  await game.type("ScrInput", "没有");
  await game.tap("YesScrBtn");
  await game.sees("推荐军团");
  // The button toggles between applying and taking back. Two quick taps must count as one
  // application, or it would read 申请加入 again here.
  await game.tapTwice("SeaList/Rows/1/BtnUnion");
  await game.reads("SeaList/Rows/1/BtnUnion", "取消申请");
  await game.tap("SeaList/Rows/1/BtnUnion");
  await game.reads("SeaList/Rows/1/BtnUnion", "申请加入");
});

test("the founder accepts an applicant and makes them vice leader", async () => {
  await found("兄弟会");
  // One of 22 members and none of two vice leaders. Waiting for this also makes sure that the
  // guild exists before its id is used in the friend's application.
  await game.reads("UnionMaxText", /1\/22.*0\/2/);
  await friend.ask(core.doApply, { pid: userValue.family_id, type: 1 });
  await game.later({ seconds: 1 });
  await game.sees("AppRed");
  await game.tap("BtnApp");
  await game.tap("AppList/Rows/0/Action0");
  await game.sees("暂时无人申请");

  // Simulated players apply each minute, also while the list is open.
  await game.later({ seconds: 1 });
  await game.later({ minutes: 1 });
  const applicant = await game.read("AppList/Rows/0/Name");
  // A further applicant has to stand behind the first one, so that row 0 still exists after the
  // refusal and shows a different name.
  await game.later({ minutes: 1 });
  await game.tap("AppList/Rows/0/Action1");
  expect(await game.read("AppList/Rows/0/Name")).not.toBe(applicant);
  await game.tap("UnionAppListPopup/Close");
  await game.tap("MaxList/Rows/1/Action0");
  await game.tap("BtnAppIm");
  await game.reads("UnionMaxText", /2\/22.*1\/2/);
  // The friend hears of the admission first and of the new post second. Comparing the whole list
  // also fails if one of them is pushed twice.
  expect(friend.pushed(core.pushFamilyApp).map((it) => it.type)).toEqual([1, 3]);

  await game.tap("ContentModify");
  await game.type("UnionInput", "今晚打首领");
  await game.tap("UnionDeclarationPopup/BtnYes");
  await game.reads("UnionContent", "今晚打首领");
});

test("a friend's donation fills the first chest of an open page, and the log shows names as they are", async () => {
  await game.tap("TabList/donation");
  await game.sees("ConList/2");
  await friend.ask(unionJoin.unionDonateReq, { familyId: userValue.family_id, value: 1, type: 3, num: 3 });
  // The page still has the old points, and hears of the new ones by this tap.
  await game.tap("Chest0");
  await game.sees("Chest0/Rays");
  // The answer comes when the hall has closed.
  await game.tapMeanwhile("ConList/2/BtnBuy");
  await game.closeAll();
  await game.dismiss("RewardPopup");
  expect(showsDot(RedSlot.GuildDonation)).toBe(true);
  await game.tap("军团");
  await game.tap("TabList/donation");
  // The donation was made in row 2, yet row 0 is marked as done too: the day's donation counts for
  // the rows together.
  await game.reads("ConList/0/BtnBuy", "今日已捐");
  // The chest is free: its dot is also lit for a poor player who enters the game anew.
  await game.player.take(`9,99901,${userValue.silver}`);
  // Taking over the recorded dots stands in for a new login. The next check thus sees what was
  // worked out for a player without silver, not a dot left over from before.
  userValue.ext_icon = (await game.player.record()).extIcon;
  expect(showsDot(RedSlot.GuildDonation)).toBe(true);
  await game.tap("Chest0");
  await game.dismiss("RewardPopup");
  await game.gone("TabList/donation/Red");
  expect(await game.wrongDots()).toEqual([]);
  await game.tap("Chest0");
  await game.sees("奖励已领取");
  const { values } = await friend.ask(unionJoin.unionLogReq);
  // The friend's name contains this tag, so finding it unchanged in an entry would mean that the
  // name could act as markup in the log.
  expect(values[0]!.logs.some((it) => it.content!.includes("<b>"))).toBe(false);
});

test("the boss is fought, swept, and swept to death with a bought attempt", async () => {
  const wound = game.player.area<typeof boss>("guild/boss").woundBoss;
  await game.player.area<typeof battle>("battle").rig({ outcome: "loss" });
  await wound(1_000_000_000);
  await game.tap("TabList/boss");
  await game.tap("Btntz");
  await game.fight();
  await game.reads("Leaders/0/Name", userValue.nickname!);
  // Two attempts remain after the fight. The sweeps use them up, 2 to 1 to 0, so that the next
  // sweep has to offer a purchase.
  for (const left of ["1", "0"]) {
    await game.tap("Btns");
    await game.dismiss("RewardPopup");
    await game.reads("isBuy/Num", left);
  }
  // With 1 the next sweep finishes the boss and the second floor appears; the large number above
  // leaves it standing through a fight and two sweeps.
  await wound(1);
  await game.tap("Btns");
  await game.tap("BuyAttemptsPopup/Buy");
  await game.dismiss("RewardPopup");
  await game.reads("BoosName", /^第2关/);
  // One that is bought in advance is kept.
  await game.tap("isBuy/BtnBuy");
  await game.tap("BuyAttemptsPopup/Buy");
  await game.reads("isBuy/Num", "1");
  await game.answered();
  // Two sweeps with the attempts at hand and one with the bought attempt make three. The purchase
  // in advance must not start a sweep of its own.
  expect(game.sent(unionJoin.familyCopyMopupReq)).toBe(3);

  await game.tap("BtnBattck");
  await game.tap("BtnConfirm");
  // The two minutes are already running when the text is read, so one elapsed second is accepted.
  await game.reads("BattckText", /\+1% +0(2:00|1:59)/);
  await game.tap("CopyList/0");
  await game.tap("ReakLevel");
  await game.tap("MiList/Rows/0/BtnLike");
  await game.reads("MiList/Rows/0/Likes", "1");
  await game.tap("UnionCopyRankingPopup/Close");
});

test("an attempt is sold at once, and serves for the next boss if a friend has killed this one meanwhile", async () => {
  game.allowRefusal(unionJoin.familyCopyFightReq);
  const { killBoss, woundBoss } = game.player.area<typeof boss>("guild/boss");
  await woundBoss(1_000_000_000);
  await game.tap("CopyList/1");
  await game.tap("Btntz");
  await game.fight();
  await game.reads("isBuy/Num", "0");
  await killBoss();
  // The count is compared after the tap to show that the page has not asked for the boss again. It
  // still offers an attempt for a boss that is already dead, which is the case under test.
  const asked = game.sent(unionJoin.familyCopyInfoReq);
  await game.tap("Btntz");
  await game.sees("BuyAttemptsPopup");
  expect(game.sent(unionJoin.familyCopyInfoReq)).toBe(asked);
  await game.tap("BuyAttemptsPopup/Buy");
  await game.sees("该首领已被击败");
  await game.reads("BoosName", /^第3关/);
  // The refused fight has not used up the attempt: it was bought for the second floor and is spent
  // on the third, where the count falls to 0.
  await game.reads("isBuy/Num", "1");
  await woundBoss(1_000_000_000);
  await game.tap("Btntz");
  await game.fight();
  await game.reads("isBuy/Num", "0");

  // The open page follows, and the ranking over it stays that of its floor.
  await woundBoss(1_000_000_000);
  await game.tap("Btntz");
  await game.tap("BuyAttemptsPopup/Buy");
  await game.fight();
  await game.tap("ReakLevel");
  await game.sees("MiList/Rows/0");
  await killBoss();
  await game.later({ minutes: 1 });
  await game.reads("BoosName", /^第4关/);
  // The open ranking still has the player in row 0. The list that follows the like puts the killer
  // first, so the like turns up in row 1.
  await game.tap("MiList/Rows/0/BtnLike");
  // The killer is before the player now.
  await game.reads("MiList/Rows/1/Likes", "1");
  await game.tap("UnionCopyRankingPopup/Close");
});

test("an envelope is sent for every payment, also of the same number, and its last share goes to one player", async () => {
  game.allowRefusal(unionJoin.familyRedGiftReq, unionJoin.unionRobRedGiftReq);
  const reports: unknown[][] = [];
  // Keeps the arguments of the payment's event, so that the same payment can be announced again
  // and its number, the third argument, can name the envelope to the friend.
  const stop = global().subscribe("monthlyBuyCard", (...report) => reports.push(report));
  await game.tap("TabList/envelopes");
  await game.tap("BuyGold");
  expect(await game.dismiss("RewardPopup")).toContain("发红包");
  stop();
  // A second payment with the number of the first must lead to a request of its own instead of
  // being dropped as a repetition.
  global().dispatchEvent("monthlyBuyCard", ...(reports[0] as [string, number, number, number, string]));
  await game.until(() => game.sent(unionJoin.familyRedGiftReq) === 2);
  await game.reads("UnionEnvelopeChi/Num", "2");

  await game.tap("Buttom1");
  await game.reads("RedList/0/GoldText", "领取");
  // The friend takes the only share left while the page still offers it. The player's tap
  // therefore comes too late and turns the row to 已抢完.
  await game.player.area<typeof envelopes>("guild/envelopes").leaveShares(1);
  await friend.ask(unionJoin.unionRobRedGiftReq, { redPid: reports[0]![2] as number });
  await game.tap("RedList/0");
  await game.reads("RedList/0/GoldText", "已抢完");
  await game.tap("RedList/0");
  await game.sees("手气最佳");
  await game.tap("UnionEnvelopeinfoPopup/Close");
});

test("an envelope whose payment arrives after the hall has closed is sent all the same", async () => {
  game.allowRefusal(unionJoin.familyRedGiftReq);
  await game.tap("Buttom0");
  const hall = await game.screen("UnionJoin");
  // The hall closes on the very click that starts the purchase, so its page is gone by the time
  // the payment is reported.
  const stop = (await game.sees("BuyGold")).subscribe("click", () => hall.close());
  await game.tap("BuyGold");
  stop();
  await game.dismiss("RewardPopup");
  await game.open("UnionJoin");
  await game.sees("UnionManPopup");
  await game.tap("TabList/envelopes");
  await game.tap("Buttom1");
  await game.tap("RedList/0");
  expect(await game.dismiss("RewardPopup")).toContain("红包奖励");
  await game.reads("RedList/0/GoldText", "已领取");
});

test("an envelope that comes shows on the open page, and one that comes while it is grabbed can be grabbed, too", async () => {
  const { receive } = game.player.area<typeof envelopes>("guild/envelopes");
  await receive();
  await game.later({ seconds: 1 });
  await game.reads("RedList/0/GoldText", "领取");
  await receive();
  // Both envelopes are taken through row 0: after the first grab it must offer 领取 once more, and
  // only after the second may it read 已领取 and the dot go out.
  for (let i = 0; i < 2; i++) {
    await game.reads("RedList/0/GoldText", "领取");
    await game.tap("RedList/0");
    await game.dismiss("RewardPopup");
  }
  await game.reads("RedList/0/GoldText", "已领取");
  expect(showsDot(RedSlot.GuildRedEnvelopes)).toBe(false);
});

test("the buttons follow the post, and an officer's dialog closes with it", async () => {
  // The friend leads the guild after the transfer below and sets the player's post: 1 makes a vice
  // leader, 2 an ordinary member again.
  const appoint = (type: number) => friend.ask(unionJoin.unionMainMemberViceReq, { characterId: userValue.id, type });
  await game.tap("TabList/members");
  await game.tap("MaxList/Rows/1/Action0");
  await game.tap("BtnFransfer");
  await game.tap("CustomAlert/BtnCancel");
  expect(game.sent(unionJoin.unionMainMemberTransReq)).toBe(0);
  await game.tap("BtnFransfer");
  await game.tap("CustomAlert/BtnConfirm");
  await game.reads("UnionMaxText", /0\/2$/);
  await game.reads("UnionChairman", "团长：<b>云");
  await game.reads("MaxList/Rows/0/Name", /^<b>云/);
  expect(["BtnApp", "BtnRecruit", "ContentModify", "Action0"].filter((it) => game.shows(it))).toEqual([]);
  await game.later({ seconds: 1 });
  await appoint(1);
  await game.tap("BtnRecruit");
  await game.sees("UnionRecruitPopup");
  const applicant = await game.join({ record: { level: 30 } });
  await applicant.ask(core.doApply, { pid: userValue.family_id, type: 1 });
  // The dot has to be lit before the demotion, or its absence at the end would prove nothing.
  await game.until(() => showsDot(RedSlot.GuildApplicants), "for the applicants' dot");
  await appoint(2);
  await game.gone("UnionRecruitPopup");
  await game.gone("BtnApp");
  expect(showsDot(RedSlot.GuildApplicants)).toBe(false);
});

test("a member who has left meanwhile can't be removed, and is no longer listed", async () => {
  game.allowRefusal(unionJoin.unionMainMemberRemoveReq);
  const guest = await game.join({ nickname: "过客", record: { level: 30 } });
  const characterId = userValue.id;
  await guest.ask(core.doApply, { pid: userValue.family_id, type: 1 });
  await friend.ask(unionJoin.familyApplyConfirmReq, { characterId: guest.id, agree: 1 });
  await friend.ask(unionJoin.unionMainMemberViceReq, { characterId, type: 1 });
  await game.tap("MaxList/Rows/2/Action0");
  // The guest leaves while the dialog about them is open, so the removal is refused and the list
  // has to be fetched anew.
  await guest.ask(unionJoin.unionJoinExitReq, { pid: userValue.family_id });
  await game.tap("BtnDiss");
  await game.until(() => !game.texts("MaxList").join().includes("过客"), "for the new list");
  await game.gone("UnionAppImPopup");
  await friend.ask(unionJoin.unionMainMemberViceReq, { characterId, type: 2 });
});

test("being removed closes what is open, and an acceptance opens the hall again", async () => {
  // Kept because the removal changes the player's own `family_id`; the last check compares the
  // guild joined again with it.
  const pid = userValue.family_id;
  await game.tap("BtnLay");
  await friend.ask(unionJoin.unionMainMemberRemoveReq, { characterId: userValue.id });
  await game.screen("Union");
  await game.gone("BtnConfirm");
  expect([userValue.family_name, global().chatRecordFamily]).toEqual([null, null]);
  await game.tap("UnionList/Rows/0/BtnUnion");
  await friend.ask(unionJoin.familyApplyConfirmReq, { characterId: userValue.id, agree: 1 });
  await game.reads("Crest/UnionName", "兄弟会");
  await game.answered();
  expect([userValue.family_id, global().chatRecordFamily]).toEqual([pid, []]);
});

test("after leaving the player waits, then founds and dissolves a guild", async () => {
  await game.tap("BtnLay");
  await game.tap("BtnConfirm");
  await game.sees("UnionList/Rows/0");
  await found("独行");
  expect(game.sent(union.unionCreateReq)).toBe(1);
  await game.later({ minutes: 10 });
  // The form has stayed open with its entries during the wait, so a tap on the purchase is enough.
  await game.tap("UnionCreateView/BtnBuy");
  await game.reads("BtnLay", "解散军团");
  await game.tap("BtnLay");
  await game.tap("BtnConfirm");
  await game.screen("Union");
  expect(userValue.family_id).toBe(0);
});

test("a guild belongs to its founder also when the window has closed before the answer", async () => {
  await game.later({ minutes: 10 });
  const { model, view } = ModuleManager.getModuleByName("Union")!;
  game.allow(/^A tap .* took 500 元宝/); // Nobody taps here.
  model.doCreate("后会有期", 0, "同生共死", 0, 1);
  // Runs right after the request in the same turn, so the view is gone before an answer can come
  // and only the model is left to take it in.
  view.removeSelf();
  await game.until(() => userValue.family_name === "后会有期", "for the guild");
  expect(userValue.family_place).toBe(1);
});
