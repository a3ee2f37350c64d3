import { UserLocationRequest } from "@generated/proto/com/data/vo/location.ts";
import { CatchMonsterRequest, MapFightRequest } from "@generated/proto/com/data/vo/map.ts";
import { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import {
  BusinessBuyRequest,
  BusinessSellDownRequest,
  BusinessSellOpenRequest,
  BusinessSellUpRequest,
} from "@generated/proto/com/data/vo/transaction.ts";
import { ArenaFightRequest } from "@generated/proto/com/modules/arena/data/vo.ts";
import { BossAttackRequest } from "@generated/proto/com/modules/boss/data/vo.ts";
import { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import { CrossArenaFightRequest } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { OreHoleFightRequest } from "@generated/proto/com/modules/mine/data/vo.ts";
import { expect, test } from "vitest";
import { EncodeHelper } from "./EncodeHelper.ts";
import { type Signable, signatureOf, signedText, tradingSignatureOf } from "./signatures.ts";

const player = { id: 5000, tradeAccount: "u7", privateKey: "secret", silver: 900 };
const chat = (channel: number, type: number) =>
  new ChatSendMessageRequest({ message: "hi", type, channel, otherId: "88", targetPlayerId: 9 });
const goods = new BusinessSellUpRequest({ bid: 6, id: 12080, tid: 4, num: 2, buyGold: 30, isGc: 0 });

test.each<[text: string, request: Signable, ...more: unknown[]]>([
  ["101,1|205,377125000", new ArenaFightRequest({ cpid: "101,1|205,3", id: 77, rank: 12, type: 1 })],
  ["1215,1|7,288,91", new CrossArenaFightRequest({ playerArenaId: 12, type: 1, cpid: "5,1|7,2", ppid: "88,91" })],
  // A free place in the mine: nobody's id, and no fighters.
  ["112075000", new OreHoleFightRequest({ regionId: 1, pageId: 1, pagePos: 2, pid: 0, teamPid: 7 })],
  ["11,1|12,2500035", new BossAttackRequest({ cpid: "11,1|12,2" }), 35],
  ["9500031", new CatchMonsterRequest({ itemId: 9, mapPid: 3, pid: 1 })],
  ["5000secret30.5114.25", new UserLocationRequest({ lat: "30.5", lng: "114.25", adcode: "42" })],
  ["5000secret", new UserLocationRequest()],
  ["com.ubo.43005000", new RechargeRequest({ chargeId: "com.ubo.4", money: 30, params: 0, pid: 8 })],
  ["hi115000", chat(1, 1)],
  ["hi21885000", chat(1, 2)],
  ["hi355000", chat(5, 3)],
  ["hi228895000", chat(2, 2)],
  ["hi1295000", chat(2, 1)],
  // The market ties them to the silver and the account; the piece itself is not signed.
  [`900${EncodeHelper.SignKey("6120802300")}u7`, goods],
  [`900${EncodeHelper.SignKey("")}u7`, new BusinessSellOpenRequest()],
  // Whatever has no rule of its own.
  ["317,15000", new MapFightRequest({ mapPid: 3, pid: 1, cpid: "7,1" })],
])("a request signs %j", (text, request, ...more) => {
  expect(signedText(request, player, ...more)).toBe(text);
  expect(signatureOf(request, player, ...more)).toBe(EncodeHelper.SignKey(text));
});

test("the trading module puts the silver last and leaves the account out, except in a purchase", () => {
  const { SignKey } = EncodeHelper;
  const purchase = new BusinessBuyRequest({ pid: 3, num: 2, buyGold: 30 });
  const requests = [goods, new BusinessSellDownRequest({ pid: 3 }), new BusinessSellOpenRequest(), purchase];
  expect(requests.map((it) => tradingSignatureOf(it, player))).toEqual(
    [`${SignKey("612080230")}900`, `${SignKey("3")}900`, `${SignKey("")}900`, `900${SignKey("3230")}u7`].map((it) =>
      SignKey(it),
    ),
  );
});

test("signatures tell texts and pairs of texts apart, and ids are new", () => {
  const { SignKey, generateUUID } = EncodeHelper;
  expect(SignKey("a")).toMatch(/^[0-9a-f]{64}$/);
  expect(new Set([SignKey(""), SignKey("ab"), SignKey("ab", ""), SignKey("a", "b"), SignKey("b", "a")]).size).toBe(5);
  expect(generateUUID()).not.toBe(generateUUID());
});
