/*
 * Guides the player through filling the lineup and developing its heroes: levels, advancement, a
 * second lineup, evolution, character, intimacy, growth and assistants. The level steps share a
 * few tests that compare a hero with the player's own level, which is treated as the cap. Those
 * tests choose between the level button and another hero's head, and decide when a step is done or
 * hopeless. Since they are run anew at each lookup, selecting another hero redirects the hand
 * without a change of step.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CheckBox } from "@engine";
import {
  begin,
  cell,
  describe,
  dialog,
  freeSlot,
  fromHome,
  head,
  isIn,
  lineup,
  nth,
  onTab,
  openHeroTab,
  part,
  point,
  selectedHero,
  toHeroTab,
  toLineup,
} from "../places.ts";
import { challenge, challengeFromCard, emptyHead } from "../routes.ts";
import type { Route, StepHandlers } from "../stepHandlers.ts";

// The lineup, and the development of its heroes.

/** The level from which a hero can advance. */
const ADVANCE_LEVEL = 8;
/** The second lineup. All further ones cost gold. */
const FREE_TEAM = 2;

const develop = () => dialog("FormationDevelopPopup");
const growth = () => dialog("FormationGrownUseView");
/** The first is selected when the lineup opens. */
const pupil = () => selectedHero() ?? DataManager.upHeros[0]?.heroInfo?.heroValue;
/**
 * The goal is lowered to the player's level, as a hero is not expected to pass it. For goal 8 and
 * a player at level 5, a hero at 5 has reached it; for a player at 12, the hero needs 8. A missing
 * hero counts as level 0.
 */
const hasReached = (level: number): boolean => (pupil()?.level ?? 0) >= Math.min(level, DataManager.userValue.level);
/**
 * An infinite goal leaves the player's level as the minimum: with a player at 12, a hero at 11 is
 * not capped and one at 12 is.
 */
const isCapped = (): boolean => hasReached(Number.POSITIVE_INFINITY);
/** The first slot whose hero can gain a level; -1 when there is none. */
const laggard = (): number =>
  DataManager.upHeros.findIndex(({ heroInfo }) => (heroInfo?.heroValue?.level ?? 999) < DataManager.userValue.level);

/**
 * A missing team and a `pid` of 0 both count as not unlocked.
 */
const hasFreeTeam = (): boolean => Boolean(DataManager.getHeroTeamByTeam(FREE_TEAM)?.teamInfo.pid);

/** The player has chosen to keep a part of the old character, which is paid with gold. */
function costsGold(): boolean {
  const box = part(lineup()?.tabViews[Training.Cha], "IsFix");
  // The type check also covers a tab that is not there yet: it gives false, so the tutorial is not
  // ended while the screen loads.
  return box instanceof CheckBox && box.selected;
}

const oneLevel: Route = { at: onTab(Training.Level, "upOneBtn"), via: toHeroTab(Training.Level), done: isCapped };

export default {
  [Step.NewPlayerLevelUpHero]: point(oneLevel),
  [Step.NewPlayerLevelUpNext]: point({
    // This and the first entry of `via` exclude each other. With the player at level 3 and heroes
    // at 3 and 1, the capped first hero turns the hand to the head in slot 1; once that hero is
    // selected, the level button is found again.
    at: (guide) => !isCapped() && oneLevel.at(guide),
    via: [(guide) => isCapped() && head(guide, laggard()), ...toHeroTab(Training.Level)],
    endsAt: "click",
    // No slot is left with a hero below the player's level. `HeroUpgradeOpen` treats the same
    // state as hopeless, since it still needs a hero to upgrade.
    done: () => laggard() < 0,
  }),

  [Step.LineupOpenFormation]: begin({ at: toLineup }),
  [Step.LineupOpenHeroPicker]: point({ at: emptyHead, via: [toLineup], hopeless: () => freeSlot() < 0 }),
  [Step.LineupPickHero]: point({
    at: () => dialog("HeroSelectPopup")?.BtnSelect,
    via: [emptyHead, toLineup],
    endsAt: "click",
    hopeless: () => dialog("HeroSelectPopup")?.None.visible,
  }),
  [Step.LineupFight]: point(challengeFromCard),

  [Step.HeroUpgradeOpenFormation]: begin({ at: toLineup }),
  [Step.HeroUpgradeOpen]: point({
    // A capped hero has nothing to gain in the popup, so the button is withheld and the hand goes
    // to a hero who can still rise.
    at: () => !isCapped() && lineup()?.BtnLevel,
    via: [(guide) => isCapped() && head(guide, laggard()), toLineup],
    hopeless: () => laggard() < 0,
  }),
  [Step.HeroUpgradePress]: point({
    at: () => part(develop()?.showView, "upFiveBtn"),
    via: [() => lineup()?.BtnLevel, toLineup],
  }),
  [Step.HeroUpgradeClose]: point({ at: () => develop()?.Close, done: () => !develop() }),
  [Step.HeroUpgradeFight]: point(challenge),

  [Step.AdvanceLevelUp]: begin({ ...oneLevel, done: () => hasReached(ADVANCE_LEVEL) }),
  [Step.AdvanceLevelUpFive]: point({
    at: onTab(Training.Level, "upFiveBtn"),
    via: toHeroTab(Training.Level),
    // Must stay the same test as in `AdvanceOpenTab`, which returns here while it fails. A hero at
    // level 1 stands at 6 after five levels, is sent back, and passes at 11 if the player's level
    // allows. With differing tests the two steps could send the player back and forth.
    done: () => hasReached(ADVANCE_LEVEL),
  }),
  // Five levels are not enough for a hero who was never trained.
  [Step.AdvanceOpenTab]: (guide) =>
    hasReached(ADVANCE_LEVEL)
      ? guide.playHand(openHeroTab(Training.Relive))
      : guide.isTiaoGuideId(Step.AdvanceLevelUpFive),
  [Step.AdvancePress]: point({ at: onTab(Training.Relive, "OneTraining"), via: toHeroTab(Training.Relive) }),

  [Step.TeamSlotUnlock]: fromHome((guide) => {
    // It comes long after the lineup can be had, and who has it has reached the goal.
    if (hasFreeTeam()) GlobalModel.instance.doGuiComplete(Step.TeamSlotUnlock);
    guide.playHand({
      // Rows count from 0 and teams from 1, so team 2 is row 1. While the popup is closed the path
      // leads through `BtnTeams`.
      at: () => part(cell(guide, dialog("FormationTeamPopup")?.TeamList, nth(FREE_TEAM - 1)), "BtnUnlock"),
      via: [() => lineup()?.BtnTeams, toLineup],
      done: hasFreeTeam,
    });
  }),

  [Step.EvolveOpenTab]: begin(openHeroTab(Training.Evolve)),
  [Step.EvolveHelp]: (guide) => {
    // Completes the guide under the id of its opening step as soon as this step begins, not when
    // the help is tapped.
    GlobalModel.instance.doGuiComplete(Step.EvolveOpenTab);
    guide.playHand({ at: onTab(Training.Evolve, "Tswb") });
  },

  [Step.CharacterOpenTab]: begin(openHeroTab(Training.Cha)),
  [Step.CharacterChange]: point({
    at: onTab(Training.Cha, "BtnChange"),
    hopeless: costsGold,
  }),

  [Step.IntimacyOpenTab]: begin(openHeroTab(Training.Intimacy)),
  [Step.IntimacyGive]: point({ at: onTab(Training.Intimacy, "BtnOneGive") }),

  [Step.GrowthOpenTab]: begin(openHeroTab(Training.Grown)),
  [Step.GrowthUse]: point({ at: onTab(Training.Grown, "BtnUse") }),
  [Step.GrowthAllot]: point({ at: () => growth()?.Row1.BtnAdd, endsAt: "click" }),
  [Step.GrowthConfirm]: point({ at: () => growth()?.BtnUse, endsAt: "click" }),

  [Step.AssistOpenFormation]: begin({ at: toLineup, done: isIn("Formation") }),
  [Step.AssistOpen]: point({ at: () => lineup()?.BtnPartner }),
  [Step.AssistDescription]: describe,
} satisfies StepHandlers;
