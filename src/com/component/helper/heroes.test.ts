import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Image, loader, Node, ticker } from "@engine";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { beforeEach, expect, test, vi } from "vitest";
import { BattleHelper } from "./BattleHelper.ts";
import { CatchHelper } from "./CatchHelper.ts";
import { ControlsHelper } from "./ControlsHelper.ts";
import { EquipHelper } from "./EquipHelper.ts";
import { HaloHelper } from "./HaloHelper.ts";
import { HeroHelper } from "./HeroHelper.ts";

const tables = {
  JsonLanguage: {
    common_heroracearray: "蜀,魏,吴",
    common_hplabel2: "生命",
    common_attacklabel: "攻击",
    common_pdeflabel2: "物防",
    common_mdeflabel2: "法防",
  },
  JsonHeroCha: { 3: { name: "\\u52c7\\u731b" } },
  JsonHeroStrength: { 2: { name: "精英" } },
  JsonHeroHeal: { 1: { heros: "10010,10013" } },
  JsonHeroAdRefresh: { 42: { scenes: "battle3" } },
  JsonEquipFee: {
    4: { upgrade_cost: "10,100|11,200|12,300|14,500|12,301", refine_cost: "1,5,0|2,10,1" },
  },
  JsonItemArm: {
    4011: {
      base_hp: 0,
      grow_hp: 0,
      base_attack: 100,
      grow_attack: 250,
      base_physical_defend: 9,
      grow_physical_defend: 9,
    },
    4012: { base_hp: 0, base_attack: 0, base_physical_defend: 0, base_magic_defend: 0 },
  },
  JsonZhenQi: { 1: { upgrade_able: 1, base_attrl: "2,300#2,30" }, 2: { upgrade_able: 0, base_attrl: "" } },
  JsonNumericCell: { 2: { display: "生命" } },
};
for (const [name, table] of Object.entries(tables)) DataManager.addJson(name, table);

const hero = (value: object, info: object = {}) => new HeroInfo({ heroValue: new HeroValue(value), ...info });
const chosen = (pid: number, selectTeamPos: number, id = 10001) => ({ heroInfo: hero({ pid, id }), selectTeamPos });

beforeEach(() => {
  DataManager.Heros = null;
  DataManager.Equips = null;
});

test.each<[what: string, of: (value: number) => unknown, ...cases: [number, unknown][]]>([
  [
    "quality by base values",
    HeroHelper.GetHeroQualityByValue,
    [-5, 2],
    [199, 2],
    [200, 3],
    [699, 7],
    [700, 8],
    [5000, 8],
    [NaN, 2],
  ],
  ["star picture", HeroHelper.GetHeroQuity, [-1, 0], [0, 0], [1, 1], [6, 6], [12, 7]],
  [
    "heroes fielded at a level",
    (level) => atLevel(level, HeroHelper.GetCanUpHeroNum),
    [1, 2],
    [9, 2],
    [10, 3],
    [39, 5],
    [40, 6],
    [200, 6],
  ],
  [
    "chance of a lure",
    CatchHelper.GetRangeStr,
    [1, "招降概率低"],
    [4, "招降概率中"],
    [5, "招降概率高"],
    [7, "招降率极高"],
    [NaN, ""],
  ],
  ["sign of an attribute", ControlsHelper.judgeDisplay, [60, "-"], [65, "+"], [78, "-"]],
  ["race", HeroHelper.getHeroRaceName, [1, "蜀"], [3, "吴"], [4, null], [0, null]],
])("%s", (_, of, ...cases) => {
  expect(cases.map(([value]) => of(value))).toEqual(cases.map(([, result]) => result));
});

function atLevel(level: number, ask: () => number): number {
  DataManager.userValue.level = level;
  return ask();
}

test("a hero's power and character are read from its record", () => {
  const value = { hp: 1000n, pattack: 100n, mattack: 50n, pdef: 30n, mdef: 20n, speed: 7 };
  const mighty = new HeroValue({ ...value, quality: 5, strength: 2 });
  expect([HeroHelper.GetAbilityNum(mighty), HeroHelper.GetHeroQuality(mighty)]).toEqual([540, 5]);
  expect([HeroHelper.GetBaseAbilityNum(["12", "8点", "x"]), HaloHelper.GetAbilityNum(value)]).toEqual([20, 1207]);
  expect([HeroHelper.GetHeroStrengthStr(mighty), HeroHelper.GetHeroStrengthStr(new HeroValue())]).toEqual(["精英", ""]);

  const character = new HeroValue({ cha: "3,100,0,0,-50,0,5" });
  expect(HeroHelper.GetHeroChaStr(character)).toBe("勇猛(生命10% 物防-5% 速度0.5%)");
  expect(HeroHelper.GetHeroChaArr(character)?.[0]).toEqual({ name: "生命", value: 10 });
  const calm = new HeroValue({ cha: "3,0,0,0,0,0,0" });
  expect([HeroHelper.GetHeroChaStr(calm), HeroHelper.GetHeroChaArr(calm), HeroHelper.GetChaWashArr(null)]).toEqual([
    "勇猛",
    null,
    null,
  ]);
});

test("a newer record of a hero brings its attributes, and erases nothing that it lacks", () => {
  const held = hero({ pid: 1, level: 3, hp: 10n, grownvalue: "1" }, { upPos: 2, state: 2, intimacyLevel: 3 });
  const { heroValue } = held;
  HeroHelper.heroInfoCopy(held, hero({ pid: 1, quality: 5, hp: 99n }));
  expect(held).toMatchObject({ upPos: 2, state: 2, intimacyLevel: 3 });
  // Screens keep what they know.
  expect(held.heroValue).toBe(heroValue);
  expect(heroValue).toMatchObject({ pid: 1, level: 3, quality: 5, hp: 99n, grownvalue: "1" });
});

test("materials are shown as things, and fighters sent with their places", () => {
  DataManager.Heros = [hero({ pid: 1, id: 10001, quality: 3 }), hero({ pid: 2, id: 10004, quality: 4 })];
  DataManager.Equips = [new EquipValue({ pid: 5, equipId: 4011 })];
  expect([HeroHelper.newHeroVo([2, 9]), HeroHelper.newHeroVo([9]), HeroHelper.newHeroVo([1, 2])]).toEqual([
    "7,10004,1,4",
    "",
    "7,10001,1,3|7,10004,1,4",
  ]);
  expect(HeroHelper.newEquip([5, 6])).toBe("1,4011,1,1");
  expect([
    BattleHelper.getFightHeroListStr([chosen(101, 1), chosen(205, 3)]),
    BattleHelper.getFightHeroListStr([]),
  ]).toEqual(["101,1|205,3", ""]);
  const { isAllAuxiliaryHero } = HeroHelper;
  expect([isAllAuxiliaryHero([chosen(1, 1, 10010)]), isAllAuxiliaryHero([chosen(1, 1, 10010), chosen(2, 2)])]).toEqual([
    true,
    false,
  ]);
});

test("fights take place in the scenery of the player's province", () => {
  const places = (count = 20) => new Set(Array.from({ length: count }, () => BattleHelper.getRandomBackground()));
  GameConfig.geoLocationPos = null;
  expect([...places()].filter((it) => !BattleHelper.backgrounds.includes(it))).toEqual([]);
  const place = { lat: 30, lng: 114, adDesc: "", adCode2: "", adCode3: "" };
  GameConfig.geoLocationPos = { ...place, adCode: "156,42,4201,420106", adCode1: "42" };
  expect([...places()]).toEqual(["battle3"]);
  vi.spyOn(console, "info").mockImplementation(() => {});
  GameConfig.geoLocationPos = { ...place, adCode: "156,99", adCode1: "99" };
  expect(places(60).size).toBeGreaterThan(1);
  GameConfig.geoLocationPos = null;
});

test("equipment: main attribute, costs of its levels, and what it will be worth", () => {
  const { getEquipBaseAttrInfo, getEquipFee, getEquipRefineFee, getEquipInfoWithLevel } = EquipHelper;
  const piece = new EquipValue({
    equipId: 4011,
    level: 10,
    refineLevel: 1,
    attack: 120,
    pdef: 40,
    strengthAttr: "10%",
  });
  expect([getEquipBaseAttrInfo(piece), getEquipBaseAttrInfo(new EquipValue()), getEquipBaseAttrInfo(null)]).toEqual([
    [120, "攻击"],
    [0, ""],
    [0, ""],
  ]);
  // Level 13 has no price; of two for level 12 the later counts.
  expect([getEquipFee(piece, 4), getEquipFee(piece, 4, 5), getEquipFee(piece, 9)]).toEqual([
    100,
    100 + 200 + 301 + 500,
    0,
  ]);
  expect([
    getEquipRefineFee(piece, 4),
    getEquipRefineFee(new EquipValue({ refineLevel: 2 }), 4),
    getEquipRefineFee(piece, 9),
  ]).toEqual([[10, 1], null, null]);
  // 100 + 250 * 15 / 100 = 137, and ten percent more.
  expect([
    getEquipInfoWithLevel(piece, 15),
    getEquipInfoWithLevel(new EquipValue({ equipId: 4012 }), 9),
    getEquipInfoWithLevel(null, 9),
  ]).toEqual([150, 0, 0]);
  const attributes = [1, 2, 3].map((genuineId) => HaloHelper.getHaloBaseAttrInfo(new GenuineValue({ genuineId })));
  expect(attributes).toEqual([
    ["生命:", "+300"],
    ["", ""],
    ["", 0],
  ]);
});

test("the cells of a list come in one after the other, and end where they lay", () => {
  ticker.manual = true;
  const cells = [100, 200, 300].map((y) => Object.assign(new Node(), { x: 10, y, height: 80 }));
  const places = () => cells.map(({ x, y, alpha, scale }) => [x, y, alpha, scale]);
  const rest = places();
  for (const type of [0, 1, 10] as const) {
    ControlsHelper.startListAnimationTab(cells, type);
    ticker.step(30);
    const [first, , last] = cells;
    expect([first.alpha > 0, last.alpha]).toEqual([true, 0]);
    // One that begins again begins from the same places.
    ControlsHelper.startListAnimationTab(cells, type);
    for (let i = 0; i < 10; i++) ticker.step(100);
    expect(places()).toEqual(rest);
  }
  // A list may give a cell another place before it has come in.
  ControlsHelper.startListAnimationTab(cells, 10);
  Object.assign(cells[0], { y: 900, alpha: 1 });
  ControlsHelper.startListAnimationTab(cells, 10);
  expect(cells[0].y).toBe(900);
  ticker.manual = false;
});

test("stars: lit in a full row, or only as many as there are", () => {
  vi.spyOn(loader, "loadTexture").mockReturnValue(new Promise(() => {}));
  const view = new Node();
  const box = view.addChild(Object.assign(new Node(), { name: "StarBox", visible: false }));
  const stars = Array.from({ length: 12 }, (_, i) =>
    view.addChild(Object.assign(new Image(), { name: `star${i + 1}` })),
  );
  const lit = () => stars.filter((it) => it.visible && it.skin.endsWith("/star.png")).length;
  HeroHelper.SetHeroStar(new HeroValue({ quality: 3 }), view);
  expect([lit(), stars.filter((it) => it.visible).length]).toEqual([3, 12]);
  HeroHelper.SetHeroStar12(new HeroValue({ qualifications: 5 }), view);
  expect([lit(), stars.filter((it) => it.visible).length, box.visible]).toEqual([5, 5, true]);
  HeroHelper.SetHeroStarQualif(2, view, "star", "StarBox", false);
  expect([lit(), stars.filter((it) => it.visible).length]).toEqual([0, 2]);
  HeroHelper.SetHeroStar12(null, view);
  expect(box.visible).toBe(false);
});
