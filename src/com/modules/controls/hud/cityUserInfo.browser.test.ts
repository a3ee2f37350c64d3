import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { HItemListRender4 } from "@com/modules/controls/items/strips.ts";
import { stage, ticker } from "@engine";
import { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { game } from "@test/game.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";
import type { CitySubNavigationsItemRender } from "./CitySubNavigationsItemRender.ts";
import { CityUserInfoView } from "./CityUserInfoView.ts";
import { RedEnvelopeRender } from "./RedEnvelopeRender.ts";

const global = GlobalModel.instance;
const { userValue } = DataManager;
const cells = (bar: CityUserInfoView) => bar.listMain.cells as CitySubNavigationsItemRender[];
const names = (bar: CityUserInfoView) => cells(bar).map((it) => it.name);
let bar: CityUserInfoView;

beforeAll(async () => {
  await game.enter({ record: { level: 9 } });
  bar = await game.sees(CityUserInfoView);
});

afterEach(() => {
  vi.restoreAllMocks();
});

test("the counters follow the server, and show what came and went", async () => {
  const change = () => [bar.SilverAdd.text, bar.SilverAdd.color];
  const owned = userValue.silver;
  await game.player.give(`9,99901,${12_000 - owned}`);
  expect(bar.Silver.text).toBe("银币：1.2万");
  await game.player.give("9,99901,250");
  expect(change()).toEqual(["+250", ColorHelper.GreenString]);
  await game.player.give("9,99901,-2251|9,99902,123456789");
  expect(change()).toEqual(["-2251", ColorHelper.RedString]);
  expect(bar.Silver.text).toBe("银币：9999");
  expect(bar.Gold.text).toBe(`元宝：${userValue.gold}`);
});

test("buttons come with the player's level", async () => {
  expect([names(bar), bar.btnContact.visible]).toEqual([["Formation", "Bag", "Play", "Shop", "Courtesy"], false]);
  await game.player.change({ level: 10 });
  expect(names(bar)).toContain("Battlefield");
  expect(bar.btnContact.visible).toBe(true);
  await game.player.change({ level: 50 });
  const all = ["Formation", "Bag", "Play", "Battlefield", "Shop", "Union", "Courtesy", "Campaign"];
  expect(names(bar)).toEqual(all);
});

test("a button shows the red dots of unlocked features, until their activity is over", () => {
  const lit = () => {
    global.dispatchEvent("TypeRedDisplay");
    return cells(bar)
      .filter((it) => it.AnimItem.isPlaying && it.Red.visible)
      .map((it) => it.name);
  };
  userValue.ext_icon.fill(0);
  // There is no room for the spare hero.
  Object.assign(DataManager, { upHeros: [], Assist: [] });
  FormationRedAlert.instance.formationHeroRed = [];
  expect(lit()).toEqual([]);
  // The world boss opens later than the hub that it belongs to.
  userValue.ext_icon[RedSlot.WorldBoss] = 3;
  userValue.level = 17;
  expect(lit()).toEqual([]);
  userValue.level = 50;
  FormationRedAlert.instance.formationHeroRed = [{ heroID: 1, type: [], isjl: true, heroBool: false }];
  userValue.ext_icon[RedSlot.CheckIn] = 1;
  expect(lit()).toEqual(["Formation", "Play", "Courtesy"]);
  userValue.ext_icon[RedSlot.CheckIn] = -1;
  userValue.ext_icon[RedSlot.WorldBoss] = 0;
  expect(lit()).toEqual(["Formation"]);
});

test("a jump leaves its tab to the screen that opens, and to nobody else", async () => {
  const open = vi.spyOn(ModuleManager, "openByClass").mockResolvedValue(true);
  const tabs = () => [GlobalConst.ShopIndex, global.gotoModuleType];
  bar.ordinaryGotoModel("Shop", 3);
  bar.gotoModel({ moduleText: "Formation", indexText: 5 });
  bar.ordinaryGotoModel("Nowhere", 1);
  expect([tabs(), open.mock.calls.map(([name]) => name)]).toEqual([
    [3, 5],
    ["Shop", "Formation"],
  ]);

  // What can't open yet, or isn't open at this level, takes no tab.
  open.mockResolvedValue(false);
  bar.ordinaryGotoModel("Play", 2);
  await game.answered();
  expect(global.gotoModuleType).toBe(-1);
  userValue.level = 9;
  bar.ordinaryGotoModel("Battlefield", 2);
  await game.answered();
  expect(global.gotoModuleType).toBe(-1);
  await game.sees("等级达到10级后开放");
  userValue.level = 50;

  // An open screen turns to the tab; one without tabs has no use for it.
  open.mockClear();
  const view = { onStage: true, openPopup: vi.fn() };
  vi.spyOn(ModuleManager, "getViewByName").mockImplementation((name) =>
    name === "Shop" ? (view as never) : name === "Bag" ? ({ onStage: true } as never) : null,
  );
  bar.ordinaryGotoModel("Shop", 4);
  bar.ordinaryGotoModel("Bag", 1);
  expect([tabs(), view.openPopup.mock.calls.length, open.mock.calls.length]).toEqual([[4, -1], 1, 0]);
  userValue.family_id = 7;
  bar.ordinaryGotoModel("Union", -1);
  expect(open.mock.lastCall?.[0]).toBe("UnionJoin");
  userValue.family_id = 0;
});

test("the contact button opens its hub by a tap, and moves when it is held", async () => {
  const open = vi.spyOn(ModuleManager, "openByClass").mockResolvedValue(true);
  const { btnContact: button } = bar;
  const middle = () => [button.x + 35, button.y + 35] as const;
  await game.tap(button);
  expect(open).toHaveBeenCalledTimes(1);
  await game.hold(button, 600);
  stage.input.press(...middle());
  ticker.step(600);
  stage.input.move(200, 300);
  stage.input.move(100, -50);
  stage.input.release(100, -50);
  expect([button.x, button.y]).toEqual([70, 0]);
  stage.input.press(...middle());
  stage.input.move(300, 300);
  ticker.step(600);
  stage.input.move(400, 400);
  stage.input.release(400, 400);
  expect([button.x, button.y]).toEqual([70, 0]);
  expect(open).toHaveBeenCalledTimes(1);
});

test("a red envelope is claimed once, and shows its rewards when they are granted", async () => {
  const claim = vi.spyOn(global, "doGetPushRedRew").mockReturnValue();
  const modal = LayerManager.modal!;
  const of = (kind: typeof RedEnvelopeRender | typeof HItemListRender4) =>
    modal.children.filter((it) => it instanceof kind);
  const shown = () => [of(RedEnvelopeRender).length, of(HItemListRender4).length];
  const drop = (redId: number) => {
    const values = [new ResourceValue({ bid: 9, id: 99902, num: 5 })];
    bar.pushRedEnvelope(new PushDropRedInfo({ characterId: 8, redId, values }));
    ticker.step(3000);
    return of(RedEnvelopeRender)[0]!;
  };
  for (const granted of [false, true]) {
    const envelope = drop(Number(granted));
    await game.tap(envelope, { times: 2 });
    expect(claim).toHaveBeenCalledTimes(granted ? 2 : 1);
    await game.pass(1000);
    expect(shown()).toEqual([0, 0]);
    global.dispatchEvent("redEnvelopeAnswered", { characterId: 8, redId: Number(granted) } as never, granted);
    expect(shown()).toEqual([0, Number(granted)]);
    await game.pass(1600);
  }
  drop(2);
  await game.pass(12_500);
  expect(shown()).toEqual([0, 0]);
});

test("a broadcast shows players' names as they are written", () => {
  bar.textBordc(`<b>张三</b>,red;font-size:99px|胜,#ffd502`);
  const popup = LayerManager.modal!.children.at(-1) as unknown as { InitText: { text: string } };
  expect(popup.InitText.text.match(/color:[^"]+|>[^<]+/g)).toEqual([
    ...["color:#ffffff", ">&lt;b&gt;张三&lt;/b&gt;", "color:#ffd502", ">胜"],
  ]);
});

test.each([["长".repeat(1000)], ["长,red|".repeat(5000)]])("an overlong broadcast is cut short (%#)", (line) => {
  bar.textBordc(line);
  const popup = LayerManager.modal!.children.at(-1) as unknown as { InitText: { text: string } };
  expect(popup.InitText.text.replaceAll(/<.*?>/g, "")).toBe(`${"长".repeat(100)}…`);
});

test("the guide's cover goes half a second later, unless it is wanted again", () => {
  bar.isGuiBoxBool(true);
  bar.isGuiBoxBool();
  ticker.step(400);
  bar.isGuiBoxBool(true);
  ticker.step(600);
  expect(bar.GuideBox.visible).toBe(true);
  bar.isGuiBoxBool();
  ticker.step(600);
  expect(bar.GuideBox.visible).toBe(false);
});

test("a bar that has gone hears nothing more", () => {
  const other = new CityUserInfoView();
  other.isGuiBoxBool();
  other.destroy();
  const draw = vi.spyOn(other, "commitData");
  global.dispatchEvent("getShopSliverSuccess");
  global.dispatchEvent("TypeRedDisplay");
  expect([draw.mock.calls.length, other.btnContact.destroyed]).toEqual([0, true]);
});
