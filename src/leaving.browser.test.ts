import { text } from "@com/component/helper/StringHelper.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { closePopups } from "@com/modules/controls/popup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { core, explore, leaderboard, mine, sevenDay } from "@com/server/operations/index.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { game } from "@test/game.ts";
import type { Address, Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { beforeAll, expect, test } from "vitest";

// What costs or brings something is told, also to a player who has left its screen before the answer came.

beforeAll(() => game.enter({ veteran: true }));

interface Row {
  open: Opening;
  /** Asks for what is answered late. */
  last: Target;
  request: Address;
  told(): Target;
}

const rows: Record<string, Row> = {
  "all explorations": {
    async open() {
      await game.open("Explore");
      await game.tap("Check");
    },
    last: "ExploreView/Explore",
    request: explore.explorebutton,
    told: () => "RewardPopup2",
  },
  "an exchange code": {
    async open() {
      await game.open("PersonalSettingPopup");
      await game.type("DhmText", "TAOYUAN");
    },
    last: "DhmBuy",
    request: core.doPlayerExchange,
    told: () => text("personal_dhcg"),
  },
  "a piece that is broken down": {
    async open() {
      await game.open("BreakdownPopup", 1, 1);
      await game.tap("BorList/0");
      await game.tap("BreakdownPopup/BtnXj");
    },
    last: "BreakdownRewPopup/BtnXj",
    request: core.doResolveEquip,
    told: () => text("breakdown_hdyxzy"),
  },
  "silver for gold": {
    open: () => game.open("SilverTreasurePopup"),
    last: "DiamondsBuy",
    request: core.doGetBuyShopSilver,
    told: () => /^获得\d+银币/,
  },
  "a like": {
    open: () => game.open("Leaderboard"),
    last: "Place1/BtnLike",
    request: leaderboard.RanklDz,
    told: () => "RewardPopup2",
  },
  "a wild hero": {
    open: () => game.open("CatchPopup", new EventValue({ id: 1, pid: 1, type: 1001, otherId: 10101 })),
    last: "BtnCatch",
    request: core.doCatchMonster,
    told: () => text("common_zxsb"),
  },
  "a gift of the carnival": {
    async open() {
      await game.open("SevenDayCarnival");
      await game.tap("dayList/0");
    },
    last: "LoginPanel/buy",
    request: sevenDay.accSevenCarnivalGet,
    told: () => text("sevenDayCa_jl"),
  },
  "a free hole": {
    async open() {
      await game.open("Mine");
      await game.tap("RightMove");
      await game.tap("Mine2");
    },
    last: "Occupy",
    request: mine.getOccupyMine,
    told: () => text("mine_snatchsuccess"),
  },
};

test.each(Object.entries(rows))("%s", async (_, { open, last, request, told }) => {
  game.allowRefusal(core.doCatchMonster);
  await game.closeAll();
  const dots = await game.wrongDots();
  await open();
  await game.sees(last);
  await game.disturb({ kind: "delay", on: `${request.dest}-${request.cmd}`, ms: 600 });
  await game.tapAtOnce(last, 1300);
  closePopups(() => true);
  for (const view of game.openModules().keys()) CustomPopUpManager.removePopUp(view);
  await game.sees(told());
  while (RewardPopup.instance()) await game.dismiss("RewardPopup");
  expect(await game.wrongDots()).toEqual(dots);
});
