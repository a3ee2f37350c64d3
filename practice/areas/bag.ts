import { core } from "@com/server/operations/index.ts";
import { handle } from "../operations.ts";

// The lists of what a player owns, as the client asks for them when the game begins.

const CAPACITY = 500;

handle(core.doGetEquip, ({ own }) => ({ maxNum: CAPACITY, equips: own.equips.all }));
handle(core.doGetDirect, ({ own }) => ({ maxNum: CAPACITY, directs: own.directs.all }));
handle(core.doGetHaloList, ({ own }) => ({ maxNum: CAPACITY, values: own.halos.all }));
handle(core.doStone, ({ own }) => ({ maxNum: CAPACITY, values: own.stones.all }));
handle(core.doGetCatchItem, ({ own }) => ({ items: own.catchItems.all }));
handle(core.doGetFood, ({ own }) => ({ items: own.foods.all }));
handle(core.doGetFragment, ({ own }) => ({ values: own.fragments.all }));
