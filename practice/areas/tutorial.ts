import { TutorialStep } from "@com/data/TutorialStep.ts";
import { gashapon, formation as lineup } from "@com/server/operations/index.ts";
import { people } from "@content/tables/heroes.ts";
import { catcher, equip, food, fragment, hero, item, list, range, silver, soul } from "@content/tables/rows.ts";
import { eachSecond } from "../clock.ts";
import { whenAccepted } from "../operations.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { formation } from "./formation.ts";
import { bindEquips } from "./setup.ts";
import { rig } from "./summon.ts";

// A new player's way through the tutorial: the step at which a reload goes on, and what each guide needs.

/** A character that first enters the game with another step never meets the tutorial. */
export const FIRST_STEP = 10000;

const idOf = (name: string): number => people.find((it) => it.name === name)!.id;
const suit = (quality: number): string => list(...range(1, 6).map((slot) => equip(quality * 1000 + 10 + slot, 1)));

/** What arrives with the level of each guide. */
const supplies: Record<number, string> = {
  [TutorialStep.NewPlayerShowGift]: soul(500),
  [TutorialStep.HeroUpgradeOpenFormation]: soul(1500),
  [TutorialStep.EquipAllOpenFormation]: suit(2),
  [TutorialStep.StrengthenOpenFormation]: silver(10_000),
  [TutorialStep.AdvanceLevelUp]: list(soul(6000), item(12071, 300), silver(60_000)),
  [TutorialStep.FitnessStart]: silver(10_000),
  [TutorialStep.CaptureStart]: list(catcher(202301, 3), catcher(202304, 2)),
  [TutorialStep.SynthesisOpenFormation]: list(hero(idOf("简雍"), 5), silver(20_000)),
  [TutorialStep.EquipFight]: suit(3),
  [TutorialStep.SpecialSummonOpen]: item(12130, 1),
  [TutorialStep.IntimacyOpenTab]: food(30001, 5),
  [TutorialStep.TemperamentOpen]: fragment(4101, 15),
  [TutorialStep.GrowthOpenTab]: item(12075, 5),
  [TutorialStep.StoneOpenShop]: item(12094, 2000),
  [TutorialStep.RefineEquipAll]: list(suit(4), suit(4), item(12061, 100)),
  [TutorialStep.HaloOpenFromHome]: silver(50_000),
  [TutorialStep.CharacterOpenTab]: item(12074, 20),
};

const learners = perPlayer(() => ({ isEnrolled: false, due: new Set<number>() }));

/** At the first entry: leaves a place in the lineup for the hero whom the first summon brings. */
export function enrol(player: Player): void {
  const learner = learners(player);
  if (learner.isEnrolled || player.record.stepPoint !== FIRST_STEP) return;
  Object.assign(learner, { isEnrolled: true, due: new Set(Object.keys(supplies).map(Number)) });
  formation(player).setLineup(1, player.own.heroes.all.slice(0, 1));
  rig(player, idOf("关羽"));
}

eachSecond((player) => {
  const { due } = learners(player);
  for (const guide of due) {
    if (player.record.level < row("JsonGuideNews", guide)!.oepn_level) continue;
    due.delete(guide);
    player.give(supplies[guide]!);
    // Only bound pieces serve to refine others.
    if (guide === TutorialStep.RefineEquipAll) bindEquips(player);
  }
});

// The client doesn't report its steps, so the saved one follows from what the player has done.
const moveOn = (from: number, to: number) => (player: Player) => {
  if (player.record.stepPoint === from) player.record.stepPoint = to;
};
whenAccepted(gashapon.getGashaponReward, moveOn(FIRST_STEP, TutorialStep.MapBattleStart));
whenAccepted(lineup.heroUp, moveOn(TutorialStep.MapBattleStart, TutorialStep.MapBattleWait));
// A first fight that was left goes on from its beginning.
eachSecond(({ record }) => {
  if (record.level > 1) record.stepPoint = 0;
});
