import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { type Label, stage } from "@engine";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { game } from "@test/game.ts";
import { startWidgets } from "@test/widgets.ts";
import { afterEach, beforeAll, describe, expect, it } from "vitest";
import { GoodsData } from "./GoodsData.ts";
import { GoodsItemRender } from "./GoodsItemRender.ts";
import { GoodsItemRender2 } from "./GoodsItemRender2.ts";
import { GoodsItemRender4 } from "./GoodsItemRender4.ts";
import { GoodsSelectItemRender } from "./GoodsSelectItemRender.ts";
import { Price } from "./Price.ts";
import { HItemListRender, HItemListRender4 } from "./strips.ts";

const thing = (bid: number, id: number, num = 1, more: object = {}) => new ResourceValue({ bid, id, num, ...more });
const refiningStone = 12061;
const silver = 99901;

beforeAll(async () => {
  await startWidgets();
  const heroes = DataManager.getRows("JsonHero");
  DataManager.addJson("JsonHero", {
    1: { name: "\\u8d75\\u4e91", base_sum: 450, hero_quality: 2, if_god: 2, model_id: heroes[0]!.model_id },
    2: { name: "简雍", base_sum: 177, hero_quality: 2, if_god: 0, model_id: heroes[1]!.model_id },
  });
});
afterEach(() => LayerManager.window!.destroyChildren());

describe("a tile", () => {
  const shown = ({ Border, Name, Num, IfGod }: GoodsItemRender) => [
    Border.skin.replace("images/Common/", ""),
    Name.text,
    Num.text,
    IfGod.text,
  ];

  it("serves one thing after another, and keeps nothing of the one before", () => {
    const tile = new GoodsItemRender();
    const cases: [ResourceValue | null, string[]][] = [
      [thing(7, 1), ["item_bg_5.png", "赵云", "", "神将"]],
      [thing(7, 2, 3, { tid: 8, heroName: "子龙" }), ["item_bg_8.png", "子龙", "3", ""]],
      [thing(1, 1011, 7, { ctype: "1550" }), ["item_bg_1.png", "木剑", "15.5%", ""]],
      [thing(6, refiningStone, 25_000), ["item_bg_4.png", "精炼石", "数量：25000", ""]],
      [thing(9, silver, 25_000), ["item_bg_3.png", "银币", "数量：2.5万", ""]],
      [thing(6, refiningStone), ["item_bg_4.png", "精炼石", "", ""]],
      [thing(6, 404, 5), ["hero_bg.png", "", "", ""]],
      [thing(8, 1), ["hero_bg.png", "", "", ""]],
      [null, ["hero_bg.png", "", "", ""]],
    ];
    for (const [entry, look] of cases) {
      tile.Data = entry;
      expect(shown(tile)).toEqual(look);
    }
    expect(tile.Name.color).toBe(ColorHelper.GetColorStr(4));
  });

  it("opens something for a tap only where it stands for something, and may", async () => {
    const tile = LayerManager.window!.addChild(new GoodsItemRender());
    const popups = () => LayerManager.modal!.numChildren;
    tile.Data = thing(6, 404);
    await game.tapAt({ x: 50, y: 50 });
    tile.Data = thing(6, refiningStone);
    tile.IsShow = false;
    await game.tapAt({ x: 50, y: 50 });
    await game.settle(50);
    expect(popups()).toBe(0);
    tile.IsShow = true;
    await game.tapAt({ x: 50, y: 50 });
    await game.until(popups);
    LayerManager.modal!.destroyChildren();
  });
});

it("writes name and count in one line, losses with their sign, and empties unknown ones", () => {
  const line = new GoodsItemRender4();
  const texts = [thing(9, silver, -5), thing(6, refiningStone, -5), thing(6, refiningStone, 25_000), thing(6, 404)];
  const written = texts.map((entry) => {
    line.Data = entry;
    return line.Name.text;
  });
  expect(written).toEqual(["银币-5", "精炼石", "精炼石x2.5万", ""]);
});

it("shows a price with its picture, red for as long as the player is short", async () => {
  const price = LayerManager.window!.addChild(new Price());
  DataManager.userValue.silver = 30;
  price.mode = "need";
  price.show(`9,${silver},50`);
  expect([price.icon.skin, price.label.text]).toEqual([expect.stringContaining("silver"), "30/50"]);
  const red = price.label.color;
  DataManager.userValue.silver = 50;
  await game.pass(500);
  expect(price.label.text).toBe("50/50");
  expect(price.label.color).not.toBe(red);
  price.mode = "cost";
  price.amount = 51;
  expect([price.label.text, price.label.color]).toEqual(["51", red]);
  price.show("");
  expect(price.visible).toBe(false);
});

it("greys a locked reward until it is shown anew", () => {
  const cell = new GoodsItemRender2();
  cell.Data = thing(6, refiningStone, 2);
  cell.isSock = true;
  expect(cell.Name.color).toBe(ColorHelper.GrayString);
  cell.commitData();
  expect(cell.Name.color).toBe(ColorHelper.GetColorStr(4));
});

describe("a tile to choose from", () => {
  const cell = () => new GoodsSelectItemRender();
  const show = (tile: GoodsSelectItemRender, entry: ResourceValue, selected = false) => {
    const goods = new GoodsData(entry);
    goods.selected = selected;
    tile.dataSource = goods;
    tile.commitData();
    return (tile.Lines.children as Label[]).filter((it) => it.visible && it.text).map(({ text }) => text);
  };

  it("tells what the player's own piece is like, and clears that for the next one", () => {
    DataManager.Equips = [new EquipValue({ pid: 5, equipId: 1011, level: 12, refineLevel: 3, isBind: 0 })];
    DataManager.Directs = [new DirectValue({ pid: 6, itemId: refiningStone, num: 1, bindNum: 1 })];
    const tile = cell();
    expect(show(tile, thing(1, 1011, 1, { tid: 5 }))).toEqual(["木剑+3", "Lv.12"]);
    expect(tile.Trade.visible).toBe(true);
    expect(show(tile, thing(7, 2, 1, { ctype: "5", tid: 99 }))).toEqual(["简雍"]);
    expect([tile.Trade.visible, tile.Border.skin]).toEqual([false, "images/Common/item_bg_5.png"]);
    expect(show(tile, thing(6, refiningStone, 1, { tid: 6 }))).toEqual(["精炼石", "数量：1"]);
    expect(show(tile, thing(6, 0))).toEqual([]);
    expect([tile.Trade.visible, tile.Border.skin]).toEqual([false, "images/Common/item_bg_1.png"]);
  });

  it("wears the frame while it is chosen, but never for heroes", () => {
    const tile = cell();
    const frame = () => [tile.Select.visible, tile.ani1.isPlaying];
    show(tile, thing(6, refiningStone), true);
    expect(frame()).toEqual([true, true]);
    show(tile, thing(6, refiningStone));
    expect(frame()).toEqual([false, false]);
    show(tile, thing(7, 1), true);
    expect(frame()).toEqual([false, false]);
  });
});

it("fills strips from reward strings, adding up where only names stand, and empties them", () => {
  const rewards = `6,${refiningStone},2|9,${silver},100|6,${refiningStone},3`;
  const names = stage.addChild(new HItemListRender4());
  names.isCenter = true;
  names.setData(null, rewards, 640, 40);
  const cells = names.ItemList.cells as GoodsItemRender4[];
  expect(cells.map((it) => it.Name.text)).toEqual(["精炼石x5", "银币x100"]);
  // Two cells of 140 in the middle of 640.
  expect(cells[0]!.localToGlobal().x).toBe(180);
  names.setData(null, "");
  expect(names.ItemList.cells).toHaveLength(0);
  names.destroy();

  const tiles = new HItemListRender();
  tiles.setData(null, rewards);
  expect(tiles.ItemList.cells).toHaveLength(3);
  tiles.setData([]);
  expect(tiles.ItemList.cells).toHaveLength(0);
});
