import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const kinds = [
  ["货币", ResourceType.ResourceBid, "JsonResBase"],
  ["道具", ResourceType.DirectBid, "JsonItemDirect"],
  ["礼物", ResourceType.CatchItemBid, "JsonItemCatch"],
  ["食物", ResourceType.FoodBid, "JsonFood"],
  ["装备", ResourceType.EquipBid, "JsonItemArm"],
  ["命格", ResourceType.GenuineEnergyBid, "JsonZhenQi"],
  ["符石", ResourceType.StoneBid, "JsonFuShi"],
  ["残图", ResourceType.TacticsBid, "JsonTemperamentsFargment"],
] as const;

/** One tile for each picture of a table. */
function tiles([, bid, table]: (typeof kinds)[number]): GoodsItemRender[] {
  const things = Object.keys(DataManager.getJson(table) ?? {}).map((id) => new ResourceValue({ bid, id: Number(id) }));
  return [...new Map(things.map((thing) => [itemLook(thing)?.icon, thing])).values()].map((thing) => {
    const tile = new GoodsItemRender();
    tile.IsShow = false;
    tile.Data = thing;
    return tile;
  });
}

export default {
  name: "Goods",
  async show(stage) {
    await startGame();
    showBoard(stage, Object.fromEntries(kinds.map((kind) => [kind[0], tiles(kind)])));
  },
} satisfies Entry;
