import { core, formation } from "@com/server/operations/index.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { computeStone, DUST, stoneSteps } from "../belongings.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { refresh, statsOf, wearerOf } from "../strength.ts";
import { hasOpened, row } from "../tables.ts";
import { times } from "./bag.ts";
import { heroOf } from "./heroes.ts";

const SLOTS_OPEN = 16;

const kindOf = ({ stoneId }: StoneValue) => row("JsonFuShi", stoneId)!;
const stoneOf = (player: Player, pid: number): StoneValue => player.own.stones.find(pid) ?? refuse("2_17_1");

handle(formation.heroStoneFuShi, (player, request) => {
  const { pid, stonePid, minorType, type } = request;
  const hero = heroOf(player, pid);
  if (!hasOpened(player, SLOTS_OPEN)) refuse("2_2_2");
  const before = player.own.stones.wornBy(pid).map((it) => it.pid);
  const wear = (stone: StoneValue) => {
    for (const worn of player.own.stones.wornBy(pid))
      if (kindOf(worn).minor_type === kindOf(stone).minor_type) worn.heroPid = 0;
    stone.heroPid = pid;
  };
  if (type === 1) {
    const stone = stoneOf(player, stonePid);
    if (stone.heroPid > 0 || kindOf(stone).minor_type !== minorType) refuse("2_17_1");
    wear(stone);
  } else if (type === 2) {
    const stone = stoneOf(player, stonePid);
    if (stone.heroPid !== pid || kindOf(stone).minor_type !== minorType) refuse("2_17_1");
    stone.heroPid = 0;
  } else {
    expects(request, { type: 3, stonePid: 0, minorType: 0 });
    const worth = (it: StoneValue) => kindOf(it).quality * 1e3 + it.level;
    for (const stone of player.own.stones.wornBy(0).sort((a, b) => worth(a) - worth(b))) {
      const rival = player.own.stones.wornBy(pid).find((it) => kindOf(it).minor_type === kindOf(stone).minor_type);
      if (!rival || worth(stone) > worth(rival)) wear(stone);
    }
  }
  refresh(player, hero);
  const worn = player.own.stones.wornBy(pid).map((it) => it.pid);
  return { ...statsOf(hero), equips: worn, unequips: before.filter((it) => !worn.includes(it)) };
});

handle(core.doStoneUpLevel, (player, { pid }) => {
  const stone = stoneOf(player, pid);
  const step = stoneSteps(stone).find((it) => it.level === stone.level);
  player.pay(`6,${DUST},${(step ?? refuse("51_11_1")).cost}`);
  stone.level++;
  computeStone(stone);
  return { pid, level: stone.level, mainAttr: stone.mainAttr, ...wearerOf(player, stone.heroPid) };
});

handle(core.doStoneWash, (player, request) => {
  const { pid, type, num } = request;
  if (type !== 1) expects(request, { type: 0 });
  const stone = stoneOf(player, pid);
  const { add_new, xilian_cost, need_lv } = kindOf(stone);
  const price = xilian_cost.split("#")[type === 1 ? 1 : 0];
  if (stone.level < need_lv || (num !== 1 && num !== 5)) refuse("2_17_1");
  player.pay(times(price, num));
  // Of several washes the best counts.
  const draw = (most: string) => Math.ceil(Number(most) * Math.max(...Array.from({ length: num }, Math.random)));
  stone.curWashAttr = add_new.replace(/,(\d+)/g, (_, most: string) => `,${draw(most)}`);
  return { pid, curWashAttr: stone.curWashAttr };
});

handle(core.doStoneWashReplace, (player, request) => {
  const { pid, type } = request;
  if (type !== 0) expects(request, { type: 1 });
  const stone = stoneOf(player, pid);
  if (!stone.curWashAttr) refuse("51_13_1");
  if (type === 0) stone.washAttr = stone.curWashAttr;
  stone.curWashAttr = null;
  return { pid, washAttr: stone.washAttr, ...wearerOf(player, stone.heroPid) };
});
