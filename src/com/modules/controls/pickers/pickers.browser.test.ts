import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import type { Label } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { materialHeroes, sortHero } from "./heroFilters.ts";
import { filteredEquips } from "./thingFilters.ts";

// The pickers and detail popups, opened as their features open them, over a veteran's heroes and bags.

beforeAll(() => game.enter({ veteran: true }));

const fighter = (slot: number) => DataManager.getUpHeros()[slot]!.heroValue!;

test("one hero is chosen by race; closing hands nobody over", async () => {
  const onSelect = vi.fn();
  await game.open("HeroSelectPopup", { onSelect, filters: [4, 9] });
  await game.tap("BtnClose");
  await game.gone("PickList");
  await game.open("HeroSelectPopup", { onSelect, filters: [4, 9], button: "上阵" });
  await game.tap("Tabs/item2");
  await game.reads("ShownName", "曹操");
  // The chosen hero stays chosen at a second tap.
  await game.tap("PickList/1", { times: 2 });
  const name = await game.read("ShownName");
  await game.tap("上阵");
  await game.gone("PickList");
  expect(onSelect.mock.calls.map(([hero]) => DataManager.getJsonItem("JsonHero", hero.heroValue.id)?.name)).toEqual([
    name,
  ]);
});

test("material: the limit holds, the oldest choice gives way, and a hero that is gone is not handed over", async () => {
  const onSelect = vi.fn();
  const offered = materialHeroes({ eq: 4 }).map((it) => it.heroValue!);
  const pids = offered.map((it) => it.pid);
  await game.open("MultipleHeroPopup", { onSelect, eq: 4, num: 2, pids: pids.slice(0, 3) });
  await game.reads("Count", "已选 2/2");
  await game.tap("PickList/4");
  await game.tap("PickList/1");
  await game.tap("PickList/2");
  await game.player.take(`7,${offered[4]!.id},2`);
  await game.tap("BtnSelect");
  await game.sees(text("picker_gone"));
  await game.reads("Count", "已选 1/2");
  await game.tap("BtnSelect");
  expect(onSelect.mock.calls).toEqual([[[pids[2]], [offered[2]!.id]]]);
  await game.gone("PickList");

  await game.open("MultipleHeroPopup", { onSelect, eq: 8, num: 1 });
  await game.sees(text("synthesis_wjlxz"));
  expect(game.shows("BtnSelect")).toBe(false);
  await game.tap("PickList/0");
  await game.sees("没有可用的绝世武将");
  await game.tap("BtnClose");
  await game.gone("PickList");
});

test("a fight of one refuses a support hero, and is either confirmed or cancelled", async () => {
  const options = { onSelect: vi.fn(), onCancel: vi.fn() };
  await game.open("HeroFightOnceSelectPopup", options);
  await game.tap("华佗+20");
  await game.tap("BtnSelect");
  await game.sees(text("common_allauxiliaryhero"));
  await game.tap("PickList/关羽+20");
  await game.tap("BtnSelect");
  await game.gone("PickList");
  expect(options.onSelect.mock.calls).toEqual([[[{ heroInfo: DataManager.getUpHeros()[0], selectTeamPos: 1 }]]]);
  expect(options.onCancel).not.toHaveBeenCalled();

  // The one who is chosen at first may fight, also where the strongest doesn't.
  const [strongest] = sortHero(DataManager.Heros!);
  const support = DataManager.getJsonItem("JsonHeroHeal", 1)!;
  Object.assign(support, { heros: `${support.heros},${strongest!.heroValue!.id}` });
  await game.open("HeroFightOnceSelectPopup", options);
  await game.tap("BtnSelect");
  await game.gone("HeroFightOnceSelectPopup");
  expect(options.onSelect).toHaveBeenCalledTimes(2);
  options.onSelect.mockClear();

  await game.open("HeroFightOnceSelectPopup", options);
  await game.dismiss("HeroFightOnceSelectPopup");
  expect([options.onSelect.mock.calls.length, options.onCancel.mock.calls.length]).toEqual([0, 1]);

  DataManager.isMathQueue = true;
  await expect(game.open("HeroFightOnceSelectPopup", options)).rejects.toThrow("doesn't open");
  DataManager.isMathQueue = false;
  await game.sees(text("common_ltbztzz"));
});

test("an unbound piece is handed over only after a question", async () => {
  const onSelect = vi.fn();
  const [best] = filteredEquips(1, [1]);
  await game.player.changeEquip(best!.pid, { isBind: 0, strength: 3, strengthAttr: "12" });
  await game.open("EquipSelectPopup", { onSelect, filters: [1], minorType: 1 });
  await game.reads("Attr", `攻击：+${best!.attack}(12%)`);
  await game.tap("BtnSelect");
  await game.tap("BtnCancel");
  expect(onSelect).not.toHaveBeenCalled();
  await game.tap("BtnSelect");
  await game.tap("BtnConfirm");
  await game.gone("PickList");
  expect(onSelect.mock.calls).toEqual([[best]]);

  for (const [tid, addition] of [
    [best!.pid, "+12%"],
    [0, ""],
  ] as const) {
    await game.open("EquipShowPopup", new GoodsData(new ResourceValue({ id: best!.equipId, tid })));
    await game.reads("Addition", addition);
  }
  await game.reads("Effect2", "4件效果：暴击率+10%");
  await game.tap("BtnClose");
});

test("an owned hero shows its values and unlocked talents, one from the tables neither", async () => {
  const { id, pid, hp } = fighter(2);
  const firstTalent = async () => (await game.sees<Label>("TalentList/Info")).color;
  await game.open("HeroShowPopup", new GoodsData(new ResourceValue({ id, tid: pid })));
  await game.reads("Attributes/0", `生命 ${hp}`);
  expect(await firstTalent()).toBe("#00ff00");
  await game.open("HeroShowPopup", new GoodsData(new ResourceValue({ id })));
  await game.reads("Attributes/0", `生命 ${DataManager.getJsonItem("JsonHero", id)!.base_value_all.split(",")[0]}`);
  expect(await firstTalent()).toBe("#ffffff");
  await game.tap("HeroShowPopup/BtnClose");
});

test("more attributes are those of the hero shown, never of the one asked about before", async () => {
  GlobalModel.instance.doHeroSuit(fighter(2).pid);
  await game.open("MoreAttributePopup", fighter(0).pid);
  await game.reads("AttributeList", "");
  GlobalModel.instance.doHeroSuit(fighter(0).pid);
  // Among them the bonuses of a whole suit.
  await game.reads("AttributeList", /攻击加成： \+6%.*速度加成： \+5%/);
  await game.reads("RateList/2", `暴击率： ${fighter(0).critRate / 10}%`);
});
