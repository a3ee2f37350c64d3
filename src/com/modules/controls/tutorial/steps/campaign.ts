import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import { guideState } from "../GuideListRander.ts";
import {
  anywhere,
  begin,
  cell,
  closeReward,
  dialog,
  feature,
  fromHome,
  lineup,
  nth,
  part,
  point,
  screen,
  toLineup,
  toTab,
} from "../places.ts";
import { challenge, challengeFromCard, openCard } from "../routes.ts";
import type { StepHandlers } from "../stepHandlers.ts";

// The floors, and the rewards that come with the first levels.

const [TASKS_TAB, CHECK_IN_TAB] = [0, 2];
/** The state of the day that can be signed. */
const TODAY = 1;

const gift = () => dialog("CreateGiftPopup");
const passRewards = () => dialog("HangupThreeClearPopup");
const goals = () => dialog("TargetShowView")?.Goals.rows.array as Tier[] | undefined;
const [checkInTab, welfare] = toTab("Courtesy", CHECK_IN_TAB);
const isToday = ({ state }: { state: number }): boolean => state === TODAY;
const isReady = ({ state }: { state: number }): boolean => state === ClaimState.Ready;

export default {
  [Step.FirstFloorFight]: point(challenge),
  [Step.FloorBoxOpen]: begin({ at: openCard }),
  [Step.FloorBoxFight]: (guide) => {
    GlobalModel.instance.doGuiComplete(Step.FloorBoxOpen);
    guide.playHand(challengeFromCard);
  },
  [Step.WorldFightFromFloorBox]: point(challengeFromCard),

  [Step.NewPlayerShowGift]: (guide) => {
    // Some servers mark no first time. The guide is not done there until the gift is claimed.
    const isMarked = DataManager.userValue.ext_First[FirstFlag.CreationGift] === 1;
    if (!isMarked && guideState(Step.NewPlayerShowGift) !== ClaimState.NotYet) {
      guide.isTiaoGuideId(Step.NewPlayerLevelUpHero);
      return;
    }
    if (!gift()) void openPopup("CreateGiftPopup");
    guide.playHand({ at: () => gift()?.Receive });
  },
  [Step.NewPlayerCloseGift]: point({ at: closeReward, done: () => !RewardPopup.instance() }),

  [Step.CheckInOpenWelfare]: begin({ at: welfare }),
  [Step.CheckInOpen]: point({ at: checkInTab, via: [welfare] }),
  [Step.CheckInClaim]: (guide) => {
    const days = screen("CheckIn")?.model.signData?.values ?? [];
    if (days.some(isToday)) guide.playHand({ at: () => cell(guide, screen("CheckIn")?.CheList, isToday) });
    else guide.isTiaoGuideId(Step.CheckInFight);
  },
  [Step.CheckInCloseReward]: point({ at: closeReward }),
  [Step.CheckInFight]: point(challenge),

  [Step.PassRewardOpen]: fromHome((guide) => {
    // The older home screen has no such rewards.
    const button = screen("HangupThree")?.BtnSetStar;
    if (button) guide.playHand({ at: () => button });
    else guide.isTiaoGuideId(Step.PromotionOpenFormation);
  }),
  [Step.PassRewardClaim]: (guide) => {
    const [first] = screen("HangupThree")?.model.hangupPassReward?.values ?? [];
    if (!first || !isReady(first)) guide.isTiaoGuideId(Step.PassRewardClose);
    else guide.playHand({ at: () => part(cell(guide, passRewards()?.ClearList, nth(0)), "BtnBuy") });
  },
  [Step.PassRewardCloseReward]: point({ at: closeReward }),
  [Step.PassRewardClose]: point({
    at: () => anywhere(passRewards()?.CloseLabel),
    // A finger that has tapped on opens what tells about an item.
    via: [() => dialog("WayIntroductionPopup")?.Yes],
    done: () => !passRewards(),
  }),
  [Step.PromotionOpenFormation]: point({ at: toLineup }),
  [Step.PromotionOpenTargets]: point({ at: () => lineup()?.BtnTarget, via: [toLineup] }),
  [Step.PromotionPress]: point({
    at: () => goals()?.[0] && dialog("TargetShowView")?.Promote,
    via: [() => lineup()?.BtnTarget, toLineup],
    // The promotion would be refused. The panel leads to each goal.
    hopeless: () => goals()?.some((it) => it.state === ClaimState.NotYet),
  }),

  // The older home screen has no button for the tasks.
  [Step.MissionOpen]: begin({ at: feature("Mission"), via: toTab("Courtesy", TASKS_TAB) }),
  // What can be claimed is listed first.
  [Step.MissionClaim]: point({
    at: (guide) => part(cell(guide, screen("Mission")?.MissList, nth(0)), "ReceiveAPrize"),
    endsAt: "click",
    done: () => !DataManager.taskInfo?.values.some(isReady),
  }),
} satisfies StepHandlers;
