import { ClaimState } from "@com/data/ClaimState.ts";
import {
  arena,
  checkIn,
  core,
  dailyTreasure,
  explore,
  fitness,
  formation,
  gashapon,
  halo,
  hangup,
  mine,
  synthesis,
  temperament,
  trialTower,
} from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { GuideValue, PushGuideResponse } from "@generated/proto/com/data/vo/guide.ts";
import { eachSecond } from "../clock.ts";
import { handle, refuse, whenAccepted } from "../operations.ts";
import type { Player } from "../player.ts";
import { row, table } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perPlayer } from "../world.ts";
import { formation as formations } from "./formation.ts";

// The tutorial's guides. Each introduces a feature and is complete when that feature is first used from the
// guide's level on.

const { NotYet, Ready, Claimed } = ClaimState;
const states = perPlayer(() => new Map<number, number>());

forVeterans((player) => {
  for (const { id } of Object.values(table("JsonGuideNews"))) states(player).set(id, Claimed);
});

function complete(player: Player, id: number): void {
  if (states(player).has(id)) return;
  states(player).set(id, Ready);
  const num = row("JsonGuideNews", id)!.pro_num;
  player.push(core.pushGuide, new PushGuideResponse({ step: id, state: Ready, num }));
}

function ends<Request extends object | null, Reply extends Message>(
  guide: number,
  operation: Operation<Request, Reply, false>,
  fits: (request: Request) => boolean = () => true,
): void {
  whenAccepted(operation, (player, request) => {
    if (fits(request) && player.record.level >= row("JsonGuideNews", guide)!.oepn_level) complete(player, guide);
  });
}

const isReal = ({ ischeck }: { ischeck: number }): boolean => ischeck !== 1;

ends(10101, gashapon.getGashaponReward);
ends(10301, hangup.hangupFloorFight);
ends(11851, core.doCatchMonster);
ends(10401, core.doCreatGift);
ends(10601, formation.heroEquip, ({ type }) => type === 1);
ends(10701, formation.heroLevelUp, isReal);
ends(11303, formation.heroTeamUnlock);
ends(11803, gashapon.getGashaponReward);
ends(12701, core.doAchievementGet);
ends(10502, formation.heroUp);
ends(10611, formation.heroEquip);
ends(10621, core.doEquipStrength);
ends(10621, formation.heroEquipOneLevel);
ends(10801, checkIn.signNorma);
ends(10851, core.doGetUpgradeBuild);
ends(10902, core.doNpcFight);
ends(11102, fitness.fitnessUpgrade);
ends(11203, formation.heroReliveUp, isReal);
ends(11401, trialTower.challenge);
ends(11501, synthesis.synthesis);
ends(11501, synthesis.synthesisbatch);
ends(11602, explore.explorebutton);
ends(12002, formation.heroChaWash, isReal);
for (const [i, guide] of [12102, 12202, 12302, 12402, 13102].entries()) {
  ends(guide, dailyTreasure.challenge, ({ type }) => type === i + 1);
}
ends(12503, temperament.strengthtemperament);
ends(12603, arena.challenge);
ends(12802, formation.heroIntimacyUp);
ends(12902, mine.getOccupyMine);
ends(13002, formation.heroGrownUp);
ends(13203, halo.getHaloStart);
ends(13302, formation.heroHalo);
ends(13401, formation.heroStoneFuShi);
ends(13603, core.doEquipRefine);
ends(13703, core.doBusinessBuy);
/** Whether the player has made the first try of the guide to capturing, whose reward still waits. */
export const isCatching = (player: Player): boolean => states(player).get(11851) === Ready;

/** These guides only show a screen, which the client reports. */
const reported = [11702, 11902, 13502, 13801, 13901];

/** The guides that the player has been told of. */
const listed = perPlayer(() => new Set<number>());

/** Lists the guides that are new to the player. */
function listGuides(player: Player): GuideValue[] {
  const onlyOpen = player.world.takes("guidesLater");
  return Object.values(table("JsonGuideNews")).flatMap(({ id, pro_num, oepn_level }) => {
    if (listed(player).has(id) || (onlyOpen && oepn_level > player.record.level)) return [];
    listed(player).add(id);
    const state = states(player).get(id) ?? NotYet;
    return new GuideValue({ id, state, pro: state === NotYet ? 0 : pro_num });
  });
}

handle(core.doGuideInfo, (player) => {
  listed(player).clear();
  return { values: listGuides(player) };
});

eachSecond((player) => {
  // Not before the client has asked.
  if (listed(player).size === 0) return;
  for (const { id: step, state, pro: num } of listGuides(player)) {
    player.push(core.pushGuide, new PushGuideResponse({ step, state, num }));
  }
});

handle(core.doGuiComplete, (player, { step }) => {
  // The free lineup may have been had before its guide.
  const hasLineup = step === 11303 && formations(player).teams.length > 1;
  if (!hasLineup && !reported.includes(step)) refuse("53_8_1");
  complete(player, step);
});

handle(core.doGuideReward, (player, { step }) => {
  if (states(player).get(step) !== Ready) refuse("53_8_1");
  states(player).set(step, Claimed);
  const { pro_num, plot_reward } = row("JsonGuideNews", step)!;
  return { step, state: Claimed, num: pro_num, values: player.give(plot_reward) };
});
