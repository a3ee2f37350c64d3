import { FirstFlag } from "@com/data/UserValue.ts";
import { battle, core, mail } from "@com/server/operations/index.ts";
import { DAY_MS, HOUR_MS } from "@com/utils/durations.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { UserLocationRequest } from "@generated/proto/com/data/vo/location.ts";
import * as map from "@generated/proto/com/data/vo/map.ts";
import { OtherTownInfoRequest, townSiegeRequest } from "@generated/proto/com/data/vo/town.ts";
import * as market from "@generated/proto/com/data/vo/transaction.ts";
import { afterEach, expect, test, vi } from "vitest";
import { archive } from "../battles.ts";
import { tick } from "../clock.ts";
import { computeHero } from "../heroes.ts";
import { testPlayer } from "../testPlayer.ts";

/** Mocked where a test depends on chance: with 0, everything that can happen does. */
const chance = vi.spyOn(Math, "random");
afterEach(() => void chance.mockReset());

/** A player with one hero who wins every fight. */
function champion() {
  const game = testPlayer();
  const [{ heroValue }] = game.player.own.heroes.add(10001);
  computeHero(Object.assign(heroValue!, { level: 5000 }));
  const thingsOn = (level: number) => game.ask(core.doMapNearInfo, new map.MapNearInfoNewRequest({ reqtype: level }));
  return { ...game, cpid: `${heroValue!.pid},1`, thingsOn };
}

test("things lie around the player, and are gone when they are won", () => {
  const { player, ask, pushed, cpid, thingsOn } = champion();
  const place = ask(core.doGetGeolocation, new UserLocationRequest({ lat: "30.5", lng: "114.25", adcode: "156,42" }));
  expect([place.lat, place.lng, ask(core.doGetGeolocation, new UserLocationRequest()).lat]).toEqual([
    "30.5",
    "114.25",
    "30.5",
  ]);
  expect(ask(core.doGetGeolocation, new UserLocationRequest({ lat: "95", lng: "x" })).lat).toBe("30.5");
  const { events, remainSiegeNum } = thingsOn(1);
  expect([events.length, remainSiegeNum, thingsOn(6).actionResult.msg]).toEqual([10, 3, "55_2_1"]);
  for (const { latlng } of events) {
    const [lat, lng] = readNumbers(latlng);
    expect(Math.hypot((lat - 30.5) * 111_195, (lng - 114.25) * 95_800)).toBeLessThan(160);
  }

  const nameOf = ({ id: mapPid, pid }: map.EventValue) => ({ mapPid, pid });
  const first = (type: number) => nameOf(events.find((it) => Math.floor(it.type / 1000) === type)!);
  const rest = () => thingsOn(1).events.length;
  const fight = (operation: typeof core.doNpcFight, type: number) =>
    ask(operation, new map.MapFightRequest({ ...first(type), cpid })).msg;
  expect([fight(core.doNpcFight, 6), fight(core.doNpcFight, 2), fight(core.doNpcFight, 2), rest()]).toEqual([
    "55_2_1",
    "",
    "55_2_1",
    9,
  ]);
  expect([fight(core.doBossFight, 6), rest()]).toEqual(["", 8]);
  const look = () => ask(core.doCheckMapEvent, new map.MapEventRequest(first(3))).actionResult.msg;
  expect([look(), look(), rest()]).toEqual(["", "55_2_1", 7]);

  // A wild hero is beaten first, then caught.
  const [wild] = events;
  const lure = () => {
    const { actionResult, flag } = ask(
      core.doCatchMonster,
      new map.CatchMonsterRequest({ ...nameOf(wild), itemId: 202301 }),
    );
    return actionResult.msg || flag;
  };
  const duel = () => ask(core.doCatchFightMonster, new map.MapCatchFightRequest({ ...nameOf(wild), cpid })).msg;
  pushed(battle.pushEnterBattle);
  expect([lure(), duel(), duel(), lure()]).toEqual(["55_8_1", "", "55_4_1", "common_notenough"]);
  expect(pushed(battle.pushEnterBattle)).toMatchObject([{ battleType: 1, win: 1 }]);
  expect(thingsOn(1).events[0].desc).toBe("catch");
  player.give("17,202301,2");
  chance.mockReturnValue(0.99);
  expect(lure()).toBe(2);
  chance.mockReturnValue(0);
  expect([lure(), player.own.heroes.all.length, player.deeds.count("catchHero"), rest()]).toEqual([1, 2, 1, 6]);
  player.world.ahead += HOUR_MS;
  expect(rest()).toBe(10);
});

test("a siege costs silver, takes its time and ends with a report and loot", () => {
  const { player, ask, cpid, thingsOn } = champion();
  const town = thingsOn(1).events.find((it) => it.type === 7001)!;
  const { pid, type } = town;
  const info = () => ask(core.doTownInfo, new OtherTownInfoRequest({ pid, type })).siegeInfo!;
  const siege = () => {
    const { isPresent, siegeTime, damage } = info();
    return ask(core.doTwonSiege, new townSiegeRequest({ pid, type, cpid, isPresent, siegeTime, damage })).msg;
  };
  expect([info().remainTime, siege()]).toEqual([0, "9_99901"]);
  player.give("9,99901,1000");
  expect([siege(), siege(), info()]).toMatchObject([
    "",
    "common_nzzgdgcc",
    { remainTime: 600, remainSiegeNum: 2, fightingNum: 1 },
  ]);
  player.world.ahead += 600_000;
  tick(player.world);
  const mails = ask(mail.mail).values;
  expect([info().fightingNum, mails.map((it) => it.type)]).toEqual([0, [1, 2]]);
  expect(archive(player.world).battles.get(mails[1].info!)?.outcome.isWin).toBe(true);
});

test("market: neighbours' goods come by mail, own goods are sold within the price band", () => {
  const { player, ask, thingsOn } = champion();
  const [{ pid, latlng }] = thingsOn(1).events.filter((it) => it.type === 7001);
  const goods = () => ask(core.doTransaction, new market.BusinessBuyInfoRequest({ pid, isSys: 0, latlng })).values;
  const buy = (id: number, num: number, buyGold: number) =>
    ask(core.doBusinessBuy, new market.BusinessBuyRequest({ pid: id, num, buyGold })).msg;
  const { upPid, buyGold, res } = goods().find((it) => it.res!.bid === 6)!;
  expect([buy(upPid, 1, buyGold), buy(upPid, 1, 0), buy(upPid, 99, buyGold)]).toEqual(["9_99902", "28_2_6", "28_2_8"]);
  player.give(`9,99902,${buyGold * res!.num}`);
  expect([buy(upPid, res!.num, buyGold), goods().some((it) => it.upPid === upPid)]).toEqual(["", false]);
  expect(ask(mail.mail).values[0].info).toBe(`6,${res!.id},${res!.num}`);
  // The tutorial's purchase is a gift, once.
  player.record.extFirst[FirstFlag.Market] = 1;
  expect([buy(12075, 1, 0), buy(12075, 1, 0)]).toEqual(["", "28_2_6"]);

  player.give("6,12080,5|9,99901,3000000");
  const [{ pid: tid }] = player.own.directs.all.filter((it) => it.itemId === 12080);
  const offer = (num: number, price: number) => {
    const request = { bid: 6, id: 12080, tid, num, buyGold: price, isGc: 0 };
    const { msg, orders } = ask(core.doBusSellUp, new market.BusinessSellUpRequest(request));
    return msg || Number(orders);
  };
  const band = ask(core.doBusGlod, new market.BusinessSellPriceRequest({ id: 12080 }));
  const [lowest, highest] = [Number(band.orders), Number(band.silver)];
  expect(offer(3, lowest)).toBe("28_5_2");
  expect(ask(core.doSellOpen, new market.BusinessSellOpenRequest()).msg).toBe("");
  expect([offer(6, lowest), offer(3, lowest - 1), offer(3, highest + 1)]).toEqual(["28_5_1", "28_5_5", "28_5_5"]);
  const listed = offer(3, lowest);
  expect(listed).toBeGreaterThan(0);
  const own = () => ask(core.doBusinessSellInfo);
  expect([player.countOf(6, 12080), own().sellValues[0].res!.num, own().upValues[0].res!.num]).toEqual([2, 3, 2]);
  const back = ask(core.doBusSellDown, new market.BusinessSellDownRequest({ pid: listed as number }));
  expect([Number(back.orders), player.countOf(6, 12080)]).toEqual([tid, 5]);

  offer(2, lowest);
  tick(player.world);
  player.world.ahead += 60_000;
  chance.mockReturnValue(0);
  tick(player.world);
  expect([own().sellValues, ask(mail.mail).values[0].info]).toEqual([
    [],
    `9,99902,${lowest * 2 - Math.ceil(lowest * 0.16)}`,
  ]);
  const { year, month, day } = {
    year: new Date().getFullYear(),
    month: new Date().getMonth() + 1,
    day: new Date().getDate(),
  };
  const timeStr = [year, ...[month, day].map((it) => String(it).padStart(2, "0"))].join("-");
  expect(ask(core.doBill, new market.BusinessFinanceInfoRequest({ timeStr })).values).toMatchObject([
    { num: 2, gold: lowest * 2 },
  ]);

  // The shop costs something every day.
  player.world.ahead += DAY_MS;
  expect([offer(1, lowest), ask(core.doBusionessQf).msg]).toEqual(["28_5_3", "9_99901"]);
  player.give("9,99901,10000");
  expect([ask(core.doBusionessQf).msg, typeof offer(1, lowest)]).toEqual(["", "number"]);
});
