import { battle, chat, core, friend, mail } from "@com/server/operations/index.ts";
import { DAY_MS, HOUR_MS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { ChatRecordFamilyRequest, ChatRecordRequest } from "@generated/proto/com/data/vo/chat.ts";
import { FamilyApplyRequest } from "@generated/proto/com/data/vo/family.ts";
import { FriendAddRequest } from "@generated/proto/com/data/vo/friend.ts";
import { CheckPlayerInfoRequest } from "@generated/proto/com/data/vo/leaderboard.ts";
import * as profile from "@generated/proto/com/data/vo/player.ts";
import { GetDropRedRewRequest } from "@generated/proto/com/data/vo/red.ts";
import { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import { FriendApplyRequest, FriendGetGiftRequest } from "@generated/proto/com/modules/friend/data/vo.ts";
import { MailRewardRequest } from "@generated/proto/com/modules/mail/data/vo.ts";
import { expect, test } from "vitest";
import { tick } from "../clock.ts";
import { guilds } from "../guilds.ts";
import { sendMail } from "../mails.ts";
import { neighbours } from "../neighbours.ts";
import { testPlayer } from "../testPlayer.ts";

test("a name is free once, then costs gold; heads and codes must exist", () => {
  const { player, ask } = testPlayer();
  player.record.extFirst = [0, 0, 0, 1];
  const change = (name: string, fashionId = 0, recCode = 0) =>
    ask(core.doPlayerName, new profile.PlayerNameRequest({ name, fashionId, recCode })).actionResult.msg;
  const { id, record } = neighbours(player.world)[0];
  // A new head leaves the free name alone.
  const head = () => change("", record.fashionId);
  expect([change(""), change(record.nickname!), head(), change("新名"), change("再改")]).toEqual([
    "1_1_1",
    "1_1_2",
    "",
    "",
    "9_99902",
  ]);
  // With the own name only a recommender is told.
  expect([change("新名", 0, id), change("新名", 0, 7)]).toEqual(["", "recommendnumber_nothingness"]);
  expect([head(), change("", 5), player.record.fashionId]).toEqual(["", "53_2_1", record.fashionId]);
  const redeem = (exchangeKey: string) =>
    ask(core.doPlayerExchange, new profile.PlayerExchangeRequest({ exchangeKey })).actionResult.msg;
  expect([redeem("sanguo666"), redeem("SANGUO666"), redeem("toString")]).toEqual(["", "53_4_2", "53_4_1"]);
});

test("neighbours can be looked at, befriended, blocked and sparred with", () => {
  const { player, ask, pushed } = testPlayer();
  const others = neighbours(player.world);
  const [{ id }] = others;
  const { role, heros } = ask(core.doCheckInfo, new CheckPlayerInfoRequest({ characterId: id }));
  expect([role?.id, heros.length, heros[0].equipValue.length]).toEqual([id, 3, 6]);
  expect(
    ask(core.doCheckPlayerSimple, new profile.CheckPlayerSimpleInfoRequest({ characterId: id })).heros,
  ).toHaveLength(3);
  expect(ask(core.doCheckInfo, new CheckPlayerInfoRequest({ characterId: 1 })).actionResult.msg).toBe("54_1_1");

  const friends = () => ask(friend.getFriend).values.map((it) => it.role!.id);
  const add = () => ask(core.doGetFriendAdd, new FriendAddRequest({ characterId: id })).msg;
  expect([add(), friends()]).toEqual(["", []]);
  player.world.ahead += 3000;
  tick(player.world);
  expect(pushed(core.pushFriendApply)).toMatchObject([{ type: 1, name: others[0].record.nickname }]);
  expect([add(), friends()]).toEqual(["29_1_1", [id]]);
  const [{ pid }] = ask(friend.getFriend).values;
  const take = () => ask(friend.getFriendGetGift, new FriendGetGiftRequest({ pid, playerId: id })).msg;
  expect([take(), take(), player.countOf(9, 99940)]).toEqual(["", "29_1_5", 10]);
  for (let day = 0; day < 2; day++) {
    player.world.ahead += DAY_MS;
    tick(player.world);
  }
  expect([take(), player.countOf(9, 99940)]).toEqual(["", 30]);
  ask(core.doAddPlayerBlack, new profile.PlayerAddBlackRequest({ characterId: id }));
  expect([friends(), ask(friend.getFriendBlack).num]).toEqual([[], 1]);
  // Two have applied from the start.
  const accept = (fid: number) => ask(friend.getFriendAPPly, new FriendApplyRequest({ fid })).actionResult.msg;
  const [{ fid }] = ask(friend.getFriendApplyInfo).values;
  expect([accept(fid), accept(fid), friends()]).toEqual(["", "29_1_3", [others[1].id]]);

  const [{ heroValue }] = player.own.heroes.add(10001);
  const spar = { characterId: id, cpid: `${heroValue!.pid},1` };
  expect(ask(core.doPlayerBattle, new profile.PlayerBattleRequest(spar)).result).toBe(true);
  expect(pushed(battle.pushEnterBattle)).toMatchObject([{ battleType: 17 }]);
});

test("a friend's gifts and private lines wait for who is away", () => {
  const { player, ask, pushed } = testPlayer();
  const { world, game } = player;
  const other = testPlayer(world);
  other.ask(core.doGetFriendAdd, new FriendAddRequest({ characterId: player.id }));
  const { fid } = ask(friend.getFriendApplyInfo).values.find((it) => it.role?.id === other.player.id)!;
  ask(friend.getFriendAPPly, new FriendApplyRequest({ fid }));
  const give = () => other.ask(friend.getFriendOneGift).msg;
  const waiting = () => ask(friend.getFriend).values[0].isGetGift;
  player.left(game!);
  expect([give(), give()]).toEqual(["", "29_1_4"]);
  const request = { message: "在吗", type: 1, channel: 2, targetPlayerId: player.id };
  other.ask(chat.getChat, new ChatSendMessageRequest(request));
  world.ahead += 10 * HOUR_MS;
  expect(other.ask(friend.getFriend).values[0].online).toBe(10 * HOUR_SECONDS);
  world.ahead += DAY_MS;
  player.enter(game!, "");
  for (let second = 0; second < 2; second++) tick(world);
  expect(pushed(core.pushMessage).filter((it) => it.channel === 2)).toMatchObject([{ message: "在吗" }]);
  expect([waiting(), give()]).toEqual([1, ""]);
  ask(friend.getFriendOneGetGift);
  expect([player.countOf(9, 99940), waiting()]).toEqual([20, 2]);
});

test("chat reaches those whom it is meant for, and is remembered", () => {
  const first = testPlayer();
  const { world } = first.player;
  const second = testPlayer(world);
  const say = (message: string, channel: number, targetPlayerId = channel === 5 ? first.player.record.familyId : 0) => {
    world.ahead += 2000;
    return first.ask(chat.getChat, new ChatSendMessageRequest({ message, type: 1, channel, targetPlayerId })).msg;
  };
  const heard = () => second.pushed(core.pushMessage).map((it) => [it.message, it.channel]);
  const worldTalk = () => second.ask(core.doGetChatRecord, new ChatRecordRequest({ channel: 1 })).record;
  const before = worldTalk().length;
  expect(before).toBeGreaterThan(0);
  expect([say("大家好", 1), say("在吗", 2, second.player.id), say("同袍", 5)]).toEqual(["", "", "30_2_2"]);
  expect(heard()).toEqual([
    ["大家好", 1],
    ["在吗", 2],
  ]);
  expect(worldTalk().at(-1)?.cont?.text).toBe("大家好");

  const apply = (pid: number, type = 1) => {
    const { msg, orders } = first.ask(core.doApply, new FamilyApplyRequest({ pid, type }));
    return msg || orders;
  };
  const [open, picky] = guilds(world).map((it) => it.id);
  expect([apply(9), apply(picky), apply(open), apply(open), first.player.record.familyId]).toEqual([
    "30_2_2",
    "30_2_3",
    BigInt(open),
    "30_2_1",
    open,
  ]);
  expect([say("同袍", 5), heard(), worldTalk().length]).toEqual(["", [], before + 1]);
  expect(first.ask(core.doGetChatRecordFamily, new ChatRecordFamilyRequest({ familyId: open })).record).toHaveLength(2);

  // Another guild takes a while to answer.
  second.player.record.level = 30;
  second.ask(core.doApply, new FamilyApplyRequest({ pid: picky, type: 1 }));
  expect(second.player.record.familyId).toBe(0);
  world.ahead += 5000;
  tick(world);
  expect(second.pushed(core.pushFamilyApp)).toMatchObject([{ type: 1, familyId: picky }]);
});

test("broadcasts scroll by, red envelopes fall, and mails keep their goods until they are claimed", () => {
  const { player, ask, pushed } = testPlayer();
  for (let minute = 0; minute <= 5; minute++) {
    tick(player.world);
    player.world.ahead += 60_000;
  }
  expect(pushed(core.pushMarquee).map((it) => it.content)).toEqual([expect.stringMatching(/,#[0-9A-F]{6}/)]);
  const [{ redId, characterId, values }] = pushed(core.pushDropRed);
  const claim = () => ask(core.doGetPushRedRew, new GetDropRedRewRequest({ characterId, redId })).result;
  const before = player.countOf(9, values[0].id);
  expect([claim(), claim(), player.countOf(9, values[0].id) - before]).toEqual([true, false, values[0].num]);

  sendMail(player, 5, "蜀锦已售出。", "9,99902,50");
  sendMail(player, 1, "欢迎。");
  expect(pushed(core.pushMail)).toHaveLength(2);
  ask(mail.mailalldelete);
  const [left, ...others] = ask(mail.mail).values;
  expect([left.title, others]).toEqual(["集市交易", []]);
  const open = () => ask(mail.mailreward, new MailRewardRequest({ pid: left.pid })).values.map((it) => it.num);
  expect([open(), open()]).toEqual([[50], []]);
});

test("a request with a wrong signature is refused", () => {
  const { player, ask } = testPlayer();
  const request = new profile.PlayerExchangeRequest({ exchangeKey: "TAOYUAN", token: "0".repeat(64) });
  expect(ask(core.doPlayerExchange, request).actionResult.msg).toBe("99_1_1");
  expect(player.countOf(9, 99901)).toBe(0);
});
