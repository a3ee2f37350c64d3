/*
 * Takes the player through training, merging, summoning, tactics, the market and the guild, with
 * one handler for each tutorial step. Most handlers are built from a route whose lookups run again
 * and again, so a control on a screen that has not loaded yet gives undefined and the hand can
 * fall back to a control in `via`. No state is kept here: progress is read from open screens,
 * dialogs and `DataManager`. `MarketShowList` is the one branch, which skips the product steps
 * when the flag is not 1.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import {
  begin,
  cell,
  describe,
  dialog,
  feature,
  fromHome,
  home,
  lineup,
  nav,
  nth,
  point,
  screen,
  toLineup,
} from "../places.ts";
import type { StepHandlers } from "../stepHandlers.ts";

// The features that are reached from the home screen.

const tactics = () => screen("Temperament");
/**
 * Also serves as a condition: `MarketOpen` is done once this gives a dialog, and `MarketClose`
 * once it gives none.
 */
const trade = () => dialog("TransactionPopup");
const market = () => dialog("TransactionShoppingPopup");

export default {
  [Step.FitnessStart]: fromHome(describe),
  [Step.FitnessOpen]: point({ at: feature("Fitness") }),
  [Step.FitnessTrain]: point({
    // `But` is withheld until `fitnessData` has come; until then the lookup is falsy and the entry
    // in `via` is the next candidate.
    at: () => screen("Fitness")?.model.fitnessData && screen("Fitness")?.But,
    via: [feature("Fitness")],
  }),

  [Step.SynthesisOpenFormation]: begin({ at: toLineup }),
  [Step.SynthesisOpen]: point({ at: () => lineup()?.BtnSynthesis }),
  [Step.SynthesisAddAll]: point({ at: () => screen("Synthesis")?.OneAdd }),
  [Step.SynthesisMerge]: point({ at: () => screen("Synthesis")?.syns }),

  [Step.SpecialSummonOpen]: begin({ at: feature("Gashapon"), done: () => screen("Gashapon") }),
  [Step.SpecialSummonPress]: point({
    at: () => screen("Gashapon")?.HeroSpecialRecruitmentOne.Button,
    via: [() => screen("Gashapon")?.HeroTab],
    // The ticket that it speaks of may be gone.
    hopeless: () => screen("Gashapon")?.heroCurrency === UseItemAlert.GOLD,
  }),

  [Step.TemperamentOpen]: begin({ at: feature("Temperament"), done: () => tactics()?.Page.visible }),
  [Step.TemperamentUnlock]: point({ at: () => tactics()?.Unlock, done: () => tactics()?.StrengthenFrame.visible }),
  [Step.TemperamentTrain]: point({
    // No screen reports this action, so the tap itself ends the step.
    at: () => tactics()?.AllStrengthen,
    endsAt: "click",
    // It speaks of spare fragments, not of gold.
    hopeless: () => tactics()?.OrNotDiamondStrengthening.selected,
  }),

  [Step.MarketOpen]: begin({ at: feature("Transaction"), done: trade }),
  // Once the free listing is gone there is no market to show here.
  [Step.MarketShowList]: (guide) =>
    DataManager.userValue.ext_First[FirstFlag.Market] === 1
      ? guide.playHand({ at: () => trade()?.Shopping })
      : guide.isTiaoGuideId(Step.MarketClose),
  [Step.MarketPickProduct]: point({ at: (guide) => cell(guide, market()?.browser.ProductList, nth(0)) }),
  [Step.MarketOpenBuy]: point({ at: () => market()?.browser.Buy }),
  [Step.MarketConfirm]: point({ at: () => dialog("TransactionBuyPopup")?.Yes }),
  [Step.MarketCloseList]: point({ at: () => market()?.Close, done: () => !market() }),
  [Step.MarketClose]: point({ at: () => trade()?.Close, done: () => !trade() }),
  [Step.MarketOpenMail]: point({
    // The fallback below applies while `Mail` is hidden. Once it shows, that entry gives false, so
    // the hand can't return to `BtnFeatures`.
    at: () => home()?.Mail,
    via: [() => !home()?.Mail.visible && screen("HangupThree")?.BtnFeatures],
  }),
  [Step.MarketClaimMail]: point({ at: () => screen("Mail")?.model.mailValue && screen("Mail")?.AllReward }),

  [Step.GuildOpenHome]: fromHome(describe),
  [Step.GuildOpen]: point({ at: nav("Union") }),
  [Step.GuildDescription]: describe,
} satisfies StepHandlers;
