import { isOpened } from "@com/data/openings.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import {
  anywhere,
  back,
  cell,
  describe,
  dialog,
  feature,
  freeSlot,
  fromHome,
  nth,
  point,
  screen,
  toLineup,
} from "../places.ts";
import { challenge, emptyHead, openMap } from "../routes.ts";
import type { Find, StepHandlers } from "../stepHandlers.ts";

// A new player's first minutes: the first summon, and the first fight, which is led by hand.

/** The row of `JsonOpenConditions` that opens the world. */
const WORLD = 28;

const summon = () => screen("Gashapon");
const toSummon: [Find, Find] = [(guide) => !summon() && feature("Gashapon")(guide), back];
const result = () => dialog("GashaponOneSuccessPopup");
const picker = () => dialog("HeroSelectPopup");
const battle = () => screen("Battle");
const turn = () => battle()?.choice.suggestion;
/** The fight may be decided before the lesson is over. */
const isDecided = (): boolean => !battle()?.Controls.visible;

export default {
  [Step.SummonStart]: fromHome(describe),
  [Step.SummonOpen]: point({ at: toSummon[0], via: [back], done: summon }),
  // It promises a free draw, and leads to no other.
  [Step.SummonShowResult]: point({
    at: () => summon()?.heroCurrency === "" && summon()?.HeroSpecialRecruitmentOne.Button,
    via: toSummon,
    done: () => summon()?.heroCurrency,
  }),
  // The hero's arrival is shown undisturbed.
  [Step.SummonCloseResult]: (guide) =>
    guide.wait(3400, () => guide.playHand({ at: () => anywhere(result()?.CloseTips), done: () => !result() })),
  [Step.SummonJoinLineup]: point({ at: () => summon()?.Close, done: () => !summon() }),

  [Step.MapBattleStart]: fromHome(describe),
  [Step.MapBattleOpenMap]: point({ ...openMap, done: () => !isOpened(WORLD) || openMap.done() }),
  [Step.MapBattleOpenHeroPicker]: (guide) =>
    freeSlot() < 0
      ? guide.isTiaoGuideId(Step.MapBattleWait)
      : guide.playHand({ at: emptyHead, via: [() => dialog("MapPopup")?.BtnBack, toLineup] }),
  [Step.MapBattlePickHero]: point({
    at: (guide) => cell(guide, picker()?.PickList, nth(0)),
    via: [emptyHead, toLineup, back],
    done: () => freeSlot() < 0,
  }),
  [Step.MapBattleWait]: point({
    at: challenge.at,
    via: [() => picker()?.BtnSelect, ...challenge.via],
    done: () => GlobalModel.instance.isBattle && battle()?.playback?.isStarted,
  }),
  [Step.MapBattlePickSkill]: point({ at: () => turn()?.skill, endsAt: "click", done: isDecided }),
  [Step.MapBattleAimSkill]: point({ at: () => turn()?.skill, dragTo: () => turn()?.target, done: () => !turn() }),
  [Step.MapBattleCastSkill]: (guide) => {
    let wasOffered = false;
    guide.playHand({
      at: () => turn()?.target,
      done() {
        wasOffered ||= Boolean(turn());
        return isDecided() || (wasOffered && !turn()) || battle()?.controls.isAuto;
      },
    });
  },
  [Step.MapBattleAutoPlay]: point({
    at: () => turn() && battle()?.BtnAuto,
    done: () => isDecided() || battle()?.controls.isAuto,
  }),
  [Step.MapBattleEnd]: (guide) => {
    // The setting holds for later fights, also where this one ended before the player was shown the button.
    const view = battle();
    if (view) view.controls.isAuto = true;
    guide.playHand({ at: () => null, done: () => !GlobalModel.instance.isBattle });
  },
} satisfies StepHandlers;
