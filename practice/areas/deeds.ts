/*
 * Turns accepted client requests into deed counts, such as fights, summons and mop-ups. The calls
 * to counts run once at load and register a listener for each operation. When a request is
 * accepted, its listener works out a number from the request and reply and reports it to the
 * player's deeds if it is positive. Login is also reported by a check each second.
 */
import {
  arena,
  core,
  dailyTreasure,
  expedition,
  explore,
  fitness,
  formation,
  gashapon,
  halo,
  hangup,
  login,
  mine,
  synthesis,
  trialTower,
  unionJoin,
} from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import type { Deed } from "@content/tables/deeds.ts";
import { eachSecond } from "../clock.ts";
import { type Answer, whenAccepted } from "../operations.ts";

/** Counts an accepted request as one or more deeds. Other areas report only the deeds that no request implies. */
function counts<Request extends object | null, Reply extends Message>(
  deed: Deed,
  operation: Operation<Request, Reply, false>,
  howMany: (request: Request, reply: Answer<Reply>) => number = () => 1,
): void {
  whenAccepted(operation, ({ deeds }, request, reply) => {
    const value = howMany(request, reply);
    // A result of zero leaves the deed untouched, which is how a callback below leaves out a
    // request, such as a preview.
    if (value > 0) deeds.report(deed, value);
  });
}

/** A training request may be only a preview. */
const unlessPreview = ({ ischeck }: { ischeck: number }): number => (ischeck === 1 ? 0 : 1);

counts("login", login.enterGame);
// Whoever plays on past midnight is there on the new day, too.
eachSecond(({ deeds }) => {
  if (deeds.countToday("login") === 0) deeds.report("login");
});
counts("winFloor", hangup.hangupFloorFight);
counts("mopUp", hangup.getHangupFloorMopup);
// Type 2 adds nothing; otherwise a num of 10 counts as ten and a num of 0 as one.
counts("summonHero", gashapon.getGashaponReward, ({ type, num }) => (type === 2 ? 0 : num || 1));
counts("relive", formation.heroReliveUp, unlessPreview);
counts("giveFood", formation.heroIntimacyUp);
counts("synthesize", synthesis.synthesis);
counts("synthesize", synthesis.synthesisbatch, ({ num }) => num);
counts("fightArena", arena.challenge);
counts("fightTower", trialTower.challenge);
counts("fightTreasure", dailyTreasure.challenge);
counts("explore", explore.explorebutton);
counts("expedition", expedition.getHeroExpeditionAccept);
counts("occupyMine", mine.getOccupyMine);
// Counts the entries in the reply, so a missing list reports nothing.
counts("drawHalo", halo.getHaloStart, (_, { values }) => values?.length ?? 0);
counts("train", fitness.fitnessUpgrade);
counts("buySilver", core.doGetBuyShopSilver);
counts("donate", unionJoin.unionDonateReq, ({ value }) => Number(value === 1));
counts("catchHero", core.doCatchMonster, (_, { flag }) => Number(flag === 1));
