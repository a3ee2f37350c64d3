import { RedSlot } from "@com/data/RedSlot.ts";
import { battle, core, hangup } from "@com/server/operations/index.ts";
import { HOUR_MS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { HangupFloorFightRequest } from "@generated/proto/com/modules/battle/data/vo.ts";
import {
  GetHangupRewardRequest,
  HangupFloorGiftRequest,
  HangupFloorInfoRequest,
  HangupFloorMopupRequest,
  HangupPassRewardRequest,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { expect, test } from "vitest";
import { computeHero } from "../heroes.ts";
import { testPlayer } from "../testPlayer.ts";
import { welcomeBack } from "./campaign.ts";

const floorInfo = new HangupFloorInfoRequest({ floor: 661000, difficulty: 1 });

test("won floors follow one another, and a boss floor is left by its gift", () => {
  const { player, ask, pushed } = testPlayer();
  const [{ heroValue }] = player.own.heroes.add(10001);
  computeHero(Object.assign(heroValue!, { level: 60 }));
  const fight = (floor: number) =>
    ask(
      hangup.hangupFloorFight,
      new HangupFloorFightRequest({ floor: 661000 + floor, difficulty: 1, cpid: `${heroValue!.pid},1` }),
    );
  for (let floor = 0; floor <= 5; floor++) {
    expect(fight(floor).result).toBe(true);
    expect(pushed(battle.pushEnterBattle)).toMatchObject([{ win: 1, battleType: 3 }]);
  }
  expect(ask(hangup.getHangupFloorInfo, floorInfo)).toMatchObject({ floor: 661005, ispass: 1, isboss: 1, star: 18 });
  const redDots = pushed(core.pushRed).flatMap((it) => it.values.map(({ order }) => order));
  expect(redDots).toEqual([RedSlot.DailyTasks, RedSlot.PassReward]);
  expect(fight(5).result).toBe(false);
  expect(ask(hangup.getHangupClearReq, new HangupPassRewardRequest({ type: 1n }))).toMatchObject({
    reds: [1, 0, 0, 0],
  });

  const gift = ask(hangup.getHangupFloorGift, new HangupFloorGiftRequest({ star: 5 }));
  expect([gift.floor, player.record.extIcon[RedSlot.PassReward]]).toEqual([661006, 0]);
  expect(gift.values.length).toBeGreaterThan(0);
  expect(ask(hangup.getHangupFloorGift, new HangupFloorGiftRequest({ star: 5 })).actionResult!.result).toBe(false);
  expect(ask(hangup.getHangupFloorInfo, floorInfo)).toMatchObject({ floor: 661006, ispass: 0 });
});

test("an absence earns up to twelve hours, once", () => {
  const { player, ask } = testPlayer();
  welcomeBack(player);
  expect(player.record.gj).toBeNull();
  player.world.ahead += 20 * HOUR_MS;
  welcomeBack(player);
  expect(player.record.gj).toMatchObject({ mtime: 12 * HOUR_SECONDS });
  const silver = player.countOf(9, 99901);
  const claim = new GetHangupRewardRequest({ getType: 1 });
  expect(ask(hangup.getHangupReward, claim).values.length).toBe(3);
  expect(player.countOf(9, 99901)).toBeGreaterThan(silver);
  expect(ask(hangup.getHangupReward, claim).actionResult!.result).toBe(false);
});

test("only passed floors can be mopped up", () => {
  const { ask } = testPlayer();
  const request = new HangupFloorMopupRequest({ floor: 661000, difficulty: 1 });
  expect(ask(hangup.getHangupFloorMopup, request).actionResult!.msg).toBe("hangup_nofightnomopuplabel");
});
