/*
 * Builds gallery pages that feed the game's list widgets with sample rows. The constants at the
 * top form a chain: names become people, people become ranks, ranks become liked rows, so a change
 * to `names` moves through several pages. Each page waits for `startGame`, lays its background,
 * then runs a synchronous callback that attaches widgets from top to bottom or opens a popup.
 */
import { ClaimState } from "@com/data/ClaimState.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import { OfferList } from "@com/modules/controls/offers/OfferList.ts";
import type { Person } from "@com/modules/controls/people/Person.ts";
import { PersonList } from "@com/modules/controls/people/PersonList.ts";
import { FightRecordList } from "@com/modules/controls/ranks/FightRecordList.ts";
import { Podium } from "@com/modules/controls/ranks/Podium.ts";
import { RankList } from "@com/modules/controls/ranks/RankList.ts";
import { RankRewardList } from "@com/modules/controls/ranks/RankRewardList.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import { ChestBar } from "@com/modules/controls/rewards/ChestBar.ts";
import { TierList } from "@com/modules/controls/rewards/TierList.ts";
import type { Node } from "@engine";
import { build } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const nothing = (): void => {};
const names = ["常山赵子龙", "江东小霸王", "卧龙", "名字很长很长的一位主公大人", "锦帆游侠", "西凉铁骑", "白衣渡江"];
/**
 * `fashionId` is picked by position, so another name needs another id; the `!` keeps the type
 * checker from noticing a gap. The fourth `battleNum` is a bigint, the others are plain numbers.
 */
const people: Person[] = names.map((nickname, i) => ({
  nickname,
  fashionId: [11111, 11116, 10013, 11113, 11118, 0, 11112][i]!,
  level: 88 - i * 3,
  battleNum: i === 3 ? 123456789012n : 1980000 - i * 170000,
  family_name: i % 2 ? "桃园结义" : "",
}));
/**
 * Values fall by 85 a rank, from 2400 to 1890 at rank 7. Rank 4 breaks that order with twelve
 * digits, so sorting by value would move it to the front.
 */
const ranks: RankEntry[] = people.map((person, i) => ({
  rank: i + 1,
  person,
  caption: "积分",
  value: i === 3 ? 123456789012 : 2400 - i * 85,
}));
const liked = ranks.map((it, i) => ({
  ...it,
  ...(i === 2 ? { server: "虎牢关前", detail: "白马义从天下无双" } : {}),
  like: { count: 328 - i * 40, given: i === 1, onLike: nothing },
}));
const goods = "9,99902,500|9,99901,200000|6,12071,20";
const manyGoods = `${goods}|6,12082,3|6,12061,12|9,99903,4300|9,99911,8600`;

/** An entry whose widgets stand below each other on a page; `add` gives each its height. */
const page = (
  name: string,
  place: string,
  fill: (add: <T extends Node>(node: T, height: number) => T) => void,
): Entry => ({
  name,
  async show() {
    const layer = await startGame();
    const parts = { place: { skin: `sprites/Place/${place}.jpg` }, title: { text: name } };
    layer.addChild(build({ is: "Box", width: 640, height: 1136, children: [{ is: "page", parts }] }));
    // The calls of `add` share this position. On "Ranking" the podium takes 90 to 594, the list
    // starts at 606 and ends at 1122, just inside the 1136 of the page. Heights have to be chosen
    // to fit that sum.
    let top = 90;
    // Handing the node back lets callers chain `show`, which then runs on a widget that already
    // has its parent and size.
    fill((node, height) => {
      layer.addChild(node).size(600, height).pos(20, top);
      top += height + 12;
      return node;
    });
  },
});

export default [
  page("Ranking", "arena", (add) => {
    add(new Podium(), 504).show(liked);
    const guild = { rank: 128, person: { nickname: "桃园结义" }, detail: "团长：刘玄德", value: "12级" };
    add(new RankList(), 516).show([liked[3]!, liked[2]!, guild, ...ranks.slice(4)], { ...ranks[6]!, rank: 0 });
  }),
  page("RankRewards", "arena", (add) => {
    const bands = [1, 2, 3].map((rank) => ({ from: rank, to: rank, rewards: rank === 1 ? manyGoods : goods }));
    // The 7 falls into the band from 4 to 10. The last band has no `to`, and ranks 11 to 1000
    // belong to no band.
    add(new RankRewardList(), 506).show(
      [...bands, { from: 4, to: 10, rewards: goods }, { from: 1001, rewards: "9,99901,5000" }],
      7,
    );
    const fight = { time: 1592449560, onReplay: nothing };
    add(new FightRecordList(), 500).show([
      { ...fight, outcome: "won", opponent: people[0]!, result: "挑战胜利", change: "积分+12" },
      { ...fight, outcome: "lost", opponent: people[3]!, result: "防守失败", change: "积分-8", server: "虎牢关前" },
      { outcome: "drawn", opponent: { nickname: "卧龙" }, result: "平局", time: fight.time },
    ]);
  }),
  page("People", "tavern", (add) => {
    const actions = [
      { label: "私聊", onTap: nothing },
      { label: "赠送", color: "green", onTap: nothing },
      { label: "已领取", disabled: true, onTap: nothing },
      { label: "删除", color: "red", onTap: nothing },
    ] as const;
    // Both tables are read with `i % 4`, so the fifth person starts them again. The fourth alone
    // gets four actions, and so is the one with the disabled and the red button, beside the
    // longest name.
    add(new PersonList(), 1020).show(
      people.map((person, i) => ({
        person,
        lastSeen: [0, 30, 4000, 900000][i % 4]!,
        actions: actions.slice(0, [2, 1, 0, 4][i % 4]),
        ...(i === 0 ? { tag: "团长", server: "虎牢关前" } : {}),
      })),
    );
  }),
  page("Tiers", "treasury", (add) => {
    const { Claimed, Ready, NotYet } = ClaimState;
    // The needs come to 20, 50, 80 and 110. With 65 points the first two are reached, which is why
    // they are Claimed and Ready and the others NotYet; change the points and the states together.
    const chests = [Claimed, Ready, NotYet, NotYet].map((state, i) => ({ need: 30 * i + 20, state, onTap: nothing }));
    add(new ChestBar(), 128).show("活跃度", 65, chests);
    const tier = { rewards: goods, onClaim: nothing };
    add(new TierList(), 880).show([
      { ...tier, title: "累计充值300元宝", state: Ready, progress: [680, 300] },
      { ...tier, title: "累计充值1000元宝", state: NotYet, progress: [680, 1000], onGo: nothing },
      {
        ...tier,
        title: "活动期间在商铺、招募和神秘商人处累计消耗银币",
        state: NotYet,
        progress: [5e10, 123456789012],
        rewards: manyGoods,
      },
      { ...tier, title: "主公等级达到10级", state: Claimed },
    ]);
  }),
  page("Offers", "market", (add) => {
    const offer = { goods, onBuy: nothing };
    add(new OfferList(), 1020).show([
      { ...offer, title: "每日免费礼包", left: 1 },
      { ...offer, title: "进阶礼包", tag: "5折", price: "9,99902,340", formerPrice: "9,99902,680", left: 2, limit: 3 },
      { ...offer, title: "名字很长很长的至尊豪华限时超值大礼包", price: { money: "648元" }, goods: manyGoods },
      { ...offer, title: "贵宾礼包", price: "9,99901,0", locked: true, note: "VIP8可购买" },
      { ...offer, title: "精炼礼包", price: "9,99902,60", left: 0, limit: 1 },
    ]);
  }),
  page("ListStates", "council", (add) => {
    add(new Podium(), 436).show(ranks.slice(0, 1));
    add(new FightRecordList(), 220).show([]);
    // No rows are given here: the hint is set directly, to show the list after a failed request.
    add(new RankList(), 320).Hint.say("list_failed");
  }),
  page("BuyAttempts", "arena", () => {
    const texts = { text: "是否购买挑战次数？", hint: "VIP6每日可购买8次" };
    BuyAttemptsPopup.Show({ ...texts, price: 50, left: 5, several: true, onBuy: nothing });
  }),
] satisfies Entry[];
