/*
 * Drives the running game by taps through a single session and checks what the screen says, how
 * many requests were sent, and what the player owns afterwards. Open screens, belongings and the
 * totals of sent requests carry over from one test to the next, so a test moved, skipped or run
 * alone upsets the numbers that follow. `game.player` changes belongings behind the screen's back,
 * often while a popup is open, to make a choice outdated before it is confirmed.
 */
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import type { BreakdownRow } from "@com/modules/controls/breakdown/breakdownKinds.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { goHome, gotoModule } from "@com/modules/controls/jumps.ts";
import { core, synthesis } from "@com/server/operations/index.ts";
import type * as forge from "@practice/areas/synthesis.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A veteran tidies up: items, capacity, breakdown, synthesis and recast. One step builds on the other.

const pick = (id: number) => game.tap(["BagList", { row: (it: GoodsData) => it.resourceValue.id === id }]);
/**
 * The 6 is the kind, as in the strings for `give` and `take`, which read kind, id, amount:
 * "6,13012,1".
 */
const count = (id: number) => game.player.countOf(6, id);
/**
 * Goes through the key, so that an expectation follows the text table when the wording changes.
 */
const told = (key: TextKey, ...args: unknown[]) => game.sees(text(key, ...args));
/**
 * Joined into one string, so that `toContain` finds a name inside a longer label.
 */
const rewards = async () => (await game.dismiss("RewardPopup")).join(" ");
const expectSameBags = async () => expect(await game.differences()).toEqual([]);

beforeAll(() => game.enter({ veteran: true }));

test("every kind of item is used by its button, and a double tap uses one", async () => {
  game.allowRefusal(core.doGetUseDirect);
  await game.tap(text("common_xn"));
  // The last column is what the double tap may take altogether. A 1 proves that the second tap
  // used nothing more; the 5 belongs to a button that uses several at once.
  const uses: [id: number, button: string, used: number][] = [
    [13001, "UseButton1", 1],
    [13011, "UseButton1", 1],
    [13052, "UseButton", 1],
    [13013, "UseAllButton", 5],
    [13053, "UseButton", 1],
    [13055, "UseButton", 1],
    [13056, text("bag_activation"), 1],
  ];
  for (const [id, button, used] of uses) {
    const before = await count(id);
    await pick(id);
    await game.tap(button, { times: 2 });
    await rewards();
    // The id stands on both sides so that a failure names the item.
    expect([id, await count(id)]).toEqual([id, before - used]);
  }
  // The first change of name is free.
  await pick(13041);
  await game.tap("UseButton");
  await told("53_2_2");
  for (const id of [12061, 13054]) {
    await pick(id);
    expect(["UseButton", "UseButton1", "SynthesisButton"].some((it) => game.shows(it))).toBe(false);
  }
});

test("whoever goes on tapping after the last of a stack leaves the next one alone", async () => {
  // The test above has used the free rename. With the flag back at 0 the next one counts as the
  // first again. The copy leaves the array from `record()` untouched until `change` applies the
  // new one.
  const extFirst = [...(await game.player.record()).extFirst];
  extFirst[FirstFlag.Rename] = 0;
  await game.player.change({ extFirst });
  // Takes all but one, so that the first successful use empties the stack: of 4, it takes 3.
  await game.player.take(`6,13041,${(await count(13041)) - 1}`);
  await pick(13041);
  const used = game.sent(core.doGetUseDirect);
  // In the usual order the next one has the same button.
  await game.keepTapping("UseButton", 350, 10);
  // With the stack gone and no other of its id listed, `commitData` in the view picks nothing and
  // hides the panel. Were the neighbour picked instead, the remaining taps would use that one.
  await game.gone("BagDirectBottomView");
  expect(game.texts("BagList")).not.toContain("数量：0");
  expect([game.sent(core.doGetUseDirect) - used, await count(13041)]).toEqual([1, 0]);
});

test("a batch is bound by the keys, a choice box gives what was marked, and fragments merge", async () => {
  // With one key less there are more boxes than keys. Max stops at the keys, which leaves one box
  // and no key, and the single use after that can only report the shortage.
  await game.player.take("6,13012,1");
  await pick(13011);
  await game.tap("BatchUseButton");
  await game.tap("Stepper/Max");
  await game.tap("BagBatchUsePopup/Use");
  await rewards();
  // The popup doesn't close itself on the tap. The controller hides it when the answer comes, so
  // its going also shows that the answer was handled.
  await game.gone("BagBatchUsePopup");
  expect([await count(13011), await count(13012)]).toEqual([1, 0]);
  await game.tap("UseButton1");
  await told("bag_shortageofprops");

  await pick(13021);
  await game.tap("UseButton");
  // Nothing is marked yet, so this returns before any request, and the popup stays open for the
  // choice below.
  await game.tap("BtnConfirm");
  await told("bag_selectreward");
  const before = await game.player.countOf(1, 4011);
  // Row 2 is marked before row 0 to show that a new mark replaces the old one. Plus raises the
  // stepper from 1 to 2, hence `before + 2`.
  for (const target of ["SelectList/2/BottombBar", "SelectList/0/BottombBar", "Stepper/Plus", "BtnConfirm"])
    await game.tap(target);
  await rewards();
  expect(await game.player.countOf(1, 4011)).toBe(before + 2);

  await game.player.give("6,13031,20");
  // Found by its amount, so nothing before this point may change that stack of 55.
  const shards = DataManager.Directs!.find((it) => it.num === 55)!.itemId;
  for (const id of [13031, shards]) {
    await pick(id);
    for (const target of ["SynthesisButton", "Stepper/Max", "BagSynthesisPopup/Use"]) await game.tap(target);
    await rewards();
    // Max merges as many wholes as the stack holds and leaves the remainder. If a whole takes 10,
    // then 55 fragments make 5, which uses 50 and leaves 5.
    expect(await count(id)).toBe(5);
  }
});

test("a full bag and a low VIP level are told first, and a refusal changes nothing", async () => {
  game.allowRefusal(core.doGetUseDirect);
  // `sent` will show that both warnings came without a request; `capacity` is kept to undo the
  // artificial limits set below.
  const [sent, capacity] = [game.sent(core.doGetUseDirect), DataManager.EquipMaxNum];
  const unworn = DataManager.getUnequippedEquipArr(DataManager.Equips).length;
  await pick(13051);
  // Worn pieces take no room, so a capacity equal to the unworn ones leaves no free place.
  DataManager.EquipMaxNum = unworn;
  await game.tap("BatchUseButton");
  await told("bag_equipfull");
  await game.player.change({ vipLv: 2 });
  await pick(13055);
  await game.tap("UseButton");
  await told("bag_vip");
  await game.player.change({ vipLv: 5 });
  expect(game.sent(core.doGetUseDirect)).toBe(sent);

  // Two places are free, and one of them is taken while the popup is open.
  DataManager.EquipMaxNum = unworn + 2;
  await pick(13051);
  await game.tap("BatchUseButton");
  await game.tap("Stepper/Max");
  await game.player.give("1,2011,1");
  await game.tap("BagBatchUsePopup/Use");
  await rewards();
  // The stepper still stands at 2, but the tap measures the room again and finds one place, so a
  // single item is used.
  expect(await count(13051)).toBe(4);

  DataManager.EquipMaxNum = capacity;
  await game.tap("BatchUseButton");
  await game.tap("Stepper/Max");
  // Max has put the stepper at 4, and now 3 are left. The request for 4 is refused and the popup
  // stays open, so that one step down is enough to use the remaining 3.
  await game.player.take("6,13051,1");
  await game.tap("BagBatchUsePopup/Use");
  await told("common_notenough");
  await game.tap("Stepper/Cut");
  await game.tap("BagBatchUsePopup/Use");
  await rewards();
  expect(await count(13051)).toBe(0);
  await expectSameBags();
});

test("a push keeps the scroll position and the pick; a bag is expanded; a jump names a tab", async () => {
  const { BagList, Bottom } = await game.screen("Bag");
  await pick(12082);
  const top = () => BagList.cells[0]!.localToGlobal(0, 0).y;
  const [before, first] = [top(), BagList.getCell(0)];
  await game.player.give("6,13013,3");
  // The view gathers pushes and lists them on a later tick, so comparing at once would look at the
  // old list.
  await game.until(() => (BagList.array as readonly GoodsData[]).some((it) => it.resourceValue.id === 13013));
  // `first` is null because row 0 was already scrolled out of sight before the push. Without that,
  // an unchanged position would prove nothing, as a list at its top stays there anyway.
  expect([top(), first, game.texts(Bottom)]).toEqual([before, null, expect.arrayContaining(["招贤令"])]);

  // Each number is the capacity after one expansion. Confirm is tapped twice, but the first tap
  // closes the popup, so a second purchase would show here as a higher number.
  for (const [tab, capacity] of [
    [5, 210],
    [4, 110],
    [2, 260],
    [1, 160],
  ]) {
    await game.tap(`TabList/${tab}`);
    await game.tap("Expansion");
    await game.tap("BagExpansionPopup/Confirm", { times: 2 });
    await game.reads("LatticeNum", new RegExp(`/${capacity}$`));
  }
  // The loop has left tab 1 open, where picking an entry also opens its details. They have to be
  // closed before the panel below can be checked.
  await game.tap("BagList/0");
  await game.tap("HeroShowPopup/BtnClose");
  await game.sees("DevelopButton");

  await game.tap("BagModule/BtnBack");
  gotoModule("Bag", 2);
  await game.sees("BagEquipBottomView");
  await game.tap("Header/Synthesis");
  // The empty string shows that the jump is used up: Synthesis has taken its tab from it, and no
  // further target is left behind.
  expect([(await game.screen("Synthesis")).synthesisTab.selectedIndex, GlobalModel.instance.getModule()]).toEqual([
    1,
    "",
  ]);
});

test("a breakdown takes nothing in use, and only what was previewed", async () => {
  await game.tap("FjBtn");
  await game.tap("BtnXj");
  await told("breakdown_noequip");
  await game.tap("QueryTab/3");
  await game.tap(["BorList", { row: (it: { locked: boolean }) => it.locked }]);
  await told("breakdown_zbwffj");
  await game.tap("BtnKsfr");
  await game.tap("BtnCk");
  await game.tap("BreakdownRewViewPopup/BtnKsfr");
  await game.tap("BtnXj");
  await game.sees("BreakdownRewPopup");
  const spare = DataManager.getEquipByQualityWithNoTrain(5);
  // The piece changes after the preview was made, so the popup now promises something outdated.
  // Confirming it has to end in a message instead of a breakdown.
  await game.player.changeEquip(spare[0]!.pid, { level: 9 });
  await game.tap("BreakdownRewPopup/BtnXj");
  await told("picker_gone");
  expect(game.sent(core.doResolveEquip)).toBe(2);

  await game.tap("QueryTab/4");
  await game.tap("BorList/0");
  await game.tap("BreakdownPopup/BtnXj");
  await game.tap("BreakdownRewPopup/BtnXj");
  await game.tap("CustomAlert/BtnConfirm");
  expect(game.sent(core.doResolveEquip)).toBe(3);
  // A second question follows the one just confirmed, and the rewards come after this answer.
  await game.tap(text("breakdown_bqd"));
  expect(await rewards()).toContain("精炼石");

  const heroes = DataManager.Heros!.length;
  await game.tap("ItemTab/0");
  // One tap picks fifteen heroes, as the difference below shows; the second tap finds nothing to
  // add and says so.
  await game.tap("BreakdownPopup/BtnKsfr", { times: 2 });
  await told("breakdown_axzydsx");
  await game.tap("BreakdownPopup/BtnXj");
  await game.tap("BreakdownRewPopup/BtnXj");
  await rewards();
  await game.reads("FrText", text("breakdown_ajlyfr", 0, 15));
  expect(DataManager.Heros).toHaveLength(heroes - 15);

  // What is deselected while the preview travels stays.
  for (const row of [0, 1]) await game.tap(`BorList/${row}`);
  // The preview's answer is held back for 600 ms, and row 0 is deselected in that time. Of the two
  // marked heroes one is broken down, which makes 16 with the fifteen before.
  await game.disturb({ kind: "delay", on: "52-2", ms: 600 });
  await game.tapMeanwhile("BreakdownPopup/BtnXj");
  await game.tapMeanwhile("BorList/0", 300);
  await game.tap("BreakdownRewPopup/BtnXj");
  await rewards();
  expect(DataManager.Heros).toHaveLength(heroes - 16);

  // A precious one among cheap ones needs a second answer.
  for (const isPrecious of [false, true])
    await game.tap(["BorList", { row: (it: BreakdownRow) => !it.locked && it.quality >= 6 === isPrecious }]);
  await game.tap("BreakdownPopup/BtnXj");
  await game.tap("BreakdownRewPopup/BtnXj");
  await told("breakdown_jiancejingl");
  await game.tap("CustomAlert/BtnCancel");
  await game.tap("BreakdownRewPopup/BtnClose");
  await game.tap("BreakdownPopup/BtnClose");
  await expectSameBags();
});

test("five of one quality merge, by hand and by one key; what has changed meanwhile does not", async () => {
  const view = await game.screen("Synthesis");
  await game.tap("Bordar0");
  await game.tap("Tabs/1");
  await game.tap("BtnSelect");
  await game.tap("syns");
  await told("synthesis_xtozbz");
  await game.tap("Bordar1");
  await game.tap("Tabs/0");
  await game.tap("BtnSelect");
  await told("synthesis_equipyes");
  await game.tap("Tabs/1");
  await game.tap("BtnSelect");
  await game.tap("OneAdd");
  expect([view.Bordar4.Data?.quality, view.gold.amount]).toEqual([3, 10_000]);
  // The piece was untrained when it was laid in, and its new level makes the choice outdated. As
  // the total stays at 0, the check happens before anything is sent.
  await game.player.changeEquip(view.Bordar2.Data!.pid, { level: 5 });
  await game.tap("syns");
  await told("picker_gone");
  expect(game.sent(synthesis.synthesis)).toBe(0);

  for (const tab of [1, 0, 2]) {
    await game.tap(["synthesisTab", tab]);
    // Read before the tap, because filling the places turns `OneAddAnim` off. Where it was shown,
    // the hint has to move on to `synsAnim`; where it wasn't, neither may appear.
    const hasDot = game.shows("OneAddAnim");
    await game.tap("OneAdd");
    expect([game.shows("OneAddAnim"), game.shows("synsAnim")]).toEqual([false, hasDot]);
    if (tab === 0) {
      // Heroes who wear something are given up only after a question.
      const { pid } = DataManager.Equips!.find((it) => it.heroPid === 0)!;
      // Cancelling keeps the five in their places, so the merge after this block still works once
      // the piece is back in the bag.
      await game.player.changeEquip(pid, { heroPid: view.Bordar0.Data!.pid });
      await game.tap("syns");
      await game.tap("CustomAlert/BtnCancel");
      await game.player.changeEquip(pid, { heroPid: 0 });
    }
    await game.tap("syns", { times: 2 });
    expect(await rewards()).toContain("合成成功");
  }
  // Three tabs with one merge each: the second tap on each `syns` has sent nothing, and the places
  // are empty again.
  expect([game.sent(synthesis.synthesis), view.Bordar0.Data]).toEqual([3, null]);
});

test("after a lost answer the player is told, the bag is true, and the synthesis is usable", async () => {
  const before = DataManager.Stone!.length;
  await game.tap("OneAdd");
  // The merge itself is carried out and its answer alone is lost, as the shrinking stock below
  // shows.
  await game.disturb({ kind: "lose", on: "9-1" });
  await game.tap("syns");
  await told("quotes_unanswered");
  // Five stones go in and one comes out, so the list gets shorter by 4. This has to reach the
  // client without the lost answer.
  await game.until(() => DataManager.Stone!.length === before - 4);
  expect((await game.screen("Synthesis")).Bordar0.Data).toBeNull();
  await game.tap("synthesisTab/1");
  await expectSameBags();
});

test("a batch merges as many sets as were chosen, and keeps its best quality for VIPs", async () => {
  const before = DataManager.Equips!.length;
  await game.tap("batchBreakdown");
  await game.tap("qualityChoice/3");
  await game.sees(/后解锁/);
  await game.tap("Stepper/Max");
  await game.tap("synthesisSubmit", { times: 2 });
  await rewards();
  // Each merge takes five and gives one, a loss of 4, so 8 means two sets and no third one from
  // the double tap.
  expect(DataManager.Equips).toHaveLength(before - 8);
  await game.tap("synthesisSubmit");
  await told("synthesis_noQuantity");
  await game.tap("batchClose");
});

test("a recast takes the training back once, and a hero's gear returns to the bag", async () => {
  await game.tap("recast");
  await game.tap("synthesisSubmit");
  await told("synthesis_xzxdw");
  await game.tap("SynthesisRecastView/Bordar0");
  await game.tap("BtnSelect");
  await game.tap("synthesisSubmit", { times: 2 });
  expect(await rewards()).toContain("银币");

  const pid = await game.player.area<typeof forge>("synthesis").giveRetired(10100, { level: 10, reliveLevel: 2 });
  for (const target of ["heroequip0", "SynthesisRecastView/Bordar0", "BtnSelect", "synthesisSubmit"])
    await game.tap(target);
  await game.tap("CustomAlert/BtnConfirm");
  expect(await rewards()).toContain("将魂");
  // The 2 counts the piece recast above and this hero, so the double tap on the piece sent one
  // request.
  expect([DataManager.getHeroByPid(pid), game.sent(synthesis.synthesisrecast)]).toEqual([null, 2]);
  // A piece that still carried this pid would belong to a hero who no longer exists, and would be
  // missing from the bag.
  expect(DataManager.getEquipListWithHeroPid(pid)).toEqual([]);
  await expectSameBags();
});

test("without gold nothing is recast, and stones never are", async () => {
  await game.player.area<typeof forge>("synthesis").giveRetired(10100, { level: 10 });
  await game.player.change({ gold: 0 });
  for (const target of ["SynthesisRecastView/Bordar0", "BtnSelect", "synthesisSubmit"]) await game.tap(target);
  await game.dismiss("MoneyAlert");
  for (const target of ["heroequip2", "SynthesisRecastView/Bordar0", "BtnSelect", "synthesisSubmit"])
    await game.tap(target);
  await told("synthesis_DataError");
  // Still the 2 of the test before: neither the missing gold nor the stone has led to a request.
  expect(game.sent(synthesis.synthesisrecast)).toBe(2);
  await game.tap("SynthesisRecastView/SynthesisClose");
});

test("a batch stops at forty merges; without silver a way leads out of the synthesis", async () => {
  // These alone make 41 sets, one more than the limit of forty, so that the limit stops the
  // stepper and not the stock.
  await game.player.give("1,2011,205");
  await game.player.change({ silver: "7000" });
  await game.tap("batchBreakdown");
  await game.tap("Stepper/Max");
  // The silver pays for three merges and not for a fourth, although there are pieces for many
  // more.
  await game.reads("Stepper/Num", "3");
  await game.player.change({ silver: "9000000" });
  // From 40 down to 39 and up to 40 again: reaching the limit is silent, and the message belongs
  // to the step beyond it.
  for (const target of ["Stepper/Max", "Stepper/Cut", "Stepper/Plus"]) await game.tap(target);
  expect([await game.read("Stepper/Num"), game.shows(text("synthesis_numMax"))]).toEqual(["40", false]);
  await game.tap("Stepper/Plus");
  await told("synthesis_numMax");
  await game.player.change({ silver: "0" });
  await game.tap("synthesisSubmit");
  await game.tap("DropForwardAlert/IconList/0");
  await game.gone("SynthesisBatchView");
  await game.gone("SynthesisModule");
  // The 1 is from the earlier batch test, so the attempt without silver sent nothing.
  expect(game.sent(synthesis.synthesisbatch)).toBe(1);
});

test("special pieces and heroes are used up after their ordinary twins, are seen, and take a second answer", async () => {
  const GRADE = "神品 +40%";
  const [piece] = DataManager.getEquipByQualityWithNoTrain(2);
  await game.player.changeEquip(piece!.pid, { strength: 5, strengthAttr: "40", isBind: 1 });
  const pid = await game.player.giveHero(10001, { intimacyExp: 125 });
  // Sixteen ordinary twins are more than the fifteen places, so one quick pick can fill up without
  // touching the special hero.
  await game.player.give("7,10001,16");

  for (const [tab, filter, special, mark, warning] of [
    [1, 0, piece!.pid, GRADE, "breakdown_jcdgpz"],
    [0, 1, pid, "好感", "breakdown_jiancejingl"],
  ] as const) {
    const entry = ["BorList", { row: (it: BreakdownRow) => it.pid === special }] as const;
    await game.open("BreakdownPopup", 0, tab);
    await game.tap(`QueryTab/${filter}`);
    await game.tap("BtnKsfr");
    await game.sees([...entry, mark]);
    expect(game.shows([...entry, "Selectsd"])).toBe(false);
    await game.tap(`QueryTab/${filter}`);
    // Gives up one marked row first, in case the quick pick has taken every place; otherwise the
    // special one could not be marked by hand.
    await game.tap(["BorList", { row: (it: BreakdownRow) => it.selected }]);
    await game.tap([...entry]);
    await game.tap("BreakdownPopup/BtnXj");
    await game.tap("BreakdownRewPopup/BtnXj");
    await told(warning);
    // Cancelling also spares the special piece, which the synthesis below still needs.
    await game.tap("CustomAlert/BtnCancel");
    await game.closeAll();
  }

  await game.player.change({ silver: "9000000" });
  await game.open("Synthesis");
  await game.tap("synthesisTab/1");
  await game.tap("OneAdd");
  // The quick fill has to pass over the special piece; the next steps show that it can still be
  // laid in by hand.
  expect(game.texts("SynthesisModule")).not.toContain(GRADE);
  await game.tap("Bordar0");
  await game.tap(["PickList", GRADE]);
  await game.tap("BtnSelect");
  await game.reads("Bordar0/Grade", GRADE);

  // The server chooses what a batch uses up.
  const merged = game.sent(synthesis.synthesisbatch);
  await game.tap("batchBreakdown");
  await game.tap("Stepper/Max");
  await game.tap("synthesisSubmit");
  await told("picker_special");
  await game.tap("CustomAlert/BtnCancel");
  expect(game.sent(synthesis.synthesisbatch)).toBe(merged);
  await game.tap("synthesisSubmit");
  await game.tap("CustomAlert/BtnConfirm");
  await rewards();

  // A new piece can still be sold, which is nothing special.
  await game.player.giveUnbound(3011, 3011, 3011, 3011, 3011);
  await game.tap("qualityChoice/1");
  await game.tap("synthesisSubmit");
  // No question is answered here: if these five unbound pieces counted as special, the rewards
  // wouldn't come.
  await rewards();
  await game.closeAll();
});

test("one key breaks down what was strengthened, but leaves what was refined to the player's own hand", async () => {
  const free = DataManager.Equips!.filter((it) => it.heroPid === 0 && equipRow(it)?.quality === 5);
  // The first two pieces are strengthened and the others refined. The quick pick therefore finds 2
  // of 15, and its second tap finds just refined ones, which it refuses to take.
  for (const [i, { pid }] of free.entries())
    await game.player.changeEquip(pid, i < 2 ? { level: 20 } : { refineLevel: 8 });
  await game.open("BreakdownPopup", 0, 1);
  await game.tap("QueryTab/3");
  await game.settle();
  await game.tap("BtnKsfr");
  await game.reads("FrText", text("breakdown_yfrzb", 2, 15));
  await game.tap("BtnKsfr");
  await told("picker_onlyequips");
  await game.tap("BreakdownPopup/BtnXj");
  await game.tap("BreakdownRewPopup/BtnXj");
  await rewards();

  // Counted after the first breakdown, so that whatever stones it gave stay out of the difference.
  const stones = await game.player.countOf(6, 12061);
  await game.tap("BorList/0");
  await game.tap("BreakdownPopup/BtnXj");
  await game.tap("BreakdownRewPopup/BtnXj");
  await told("breakdown_jcdgpz");
  await game.tap(text("breakdown_bqd"));
  await rewards();
  // Eight refinements have taken 360 stones, and the piece itself gives 25.
  expect((await game.player.countOf(6, 12061)) - stones).toBe(385);
  await game.closeAll();
});

test("a jump's way back is kept while its target is open; the panels lead to other screens", async () => {
  const global = GlobalModel.instance;
  await game.settle();
  // Starts from an empty home screen, since a dialog or module left open could still hold or clear
  // a way back.
  for (const dialog of CustomPopUpManager.dialogs) dialog.close();
  goHome();
  for (const [name, close] of [
    ["Synthesis", "SynthesisClose"],
    ["Bag", "BagModule/BtnBack"],
  ] as const) {
    // The part before the bar is the target, the part after it the way back. Once the target has
    // opened, the way back moves to the front; closing must clear it, or a later jump would find
    // an old destination.
    global.modelNameAndIndex(`${name},2,0|Formation,4,1`);
    await game.open(name);
    expect(global.getModule()).toBe("Formation,4,1|,0,0");
    await game.tap(close);
    expect(global.getModule()).toBe("");
  }

  gotoModule("Bag", 1);
  await game.tap("Expansion");
  await game.tap("BagExpansionPopup/Confirm");
  // Gold was set to 0 in an earlier test. A price that can't be paid leaves the expansion popup
  // open, which is why it is cancelled next.
  await game.dismiss("MoneyAlert");
  await game.tap("BagExpansionPopup/Cancel");
  await game.tap("DevelopButton");
  await game.sees("FormationDevelopPopup");
  gotoModule("Bag", 3);
  await game.tap("BagCatchItemBottomView/UseButton");
  await game.sees("WorldFalsePopup");
});

test("a piece whose recast got no answer isn't offered again as trained", async () => {
  await game.player.give("1,5011,1");
  // Searches from the end for the piece just given, passing over any that a hero wears.
  const piece = DataManager.Equips!.findLast((it) => it.equipId === 5011 && it.heroPid === 0)!;
  await game.player.changeEquip(piece.pid, { level: 30, isBind: 1 });
  await game.player.give("9,99902,500");
  await game.closeAll();
  await game.open("Synthesis");
  for (const it of ["synthesisTab/1", "recast", "SynthesisRecastView/Bordar0", "BtnSelect"]) await game.tap(it);
  await game.disturb({ kind: "lose", on: "9-3" });
  await game.tap("SynthesisRecastView/synthesisSubmit");
  await told("quotes_unanswered");
  // 强化30 shows the level set above. It has to vanish without an answer, or the place would go on
  // offering training that was already paid back.
  await game.until(() => !game.texts("SynthesisRecastView/Bordar0").includes("强化30"));
});
