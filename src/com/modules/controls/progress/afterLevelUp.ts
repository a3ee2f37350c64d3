/*
 * Runs one branch at most for the current level: the first match in an if/else chain wins, and
 * later ones are not tried. The level-gift branch opens nothing itself but subscribes to an event,
 * and `stopWaiting` keeps the means to cancel that between calls.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { hidePopup, openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { Logger } from "@com/utils/Logger.ts";

const NEW_PLAYER_GIFT_LEVEL = 2;
const PROMOTION_GUIDE_LEVEL = 7;

/** Ends the wait for the list of level gifts. */
let stopWaiting = (): void => {};

/** Starts what the player's new level brings: the new player's gift, a guide, or the offer of a level gift. */
export function onOpenGui(): void {
  if (!DataManager.guide) return;
  const global = GlobalModel.instance;
  const { id, level, ext_First } = DataManager.userValue;
  const guides = DataManager.getRows("JsonGuideNews")
    .filter((it) => it.oepn_level === level && it.plot === 0 && it.isShow === 1)
    .map((it) => it.id);
  // `UpgradePopup` calls this on every close, so a wait left from an earlier call must end first,
  // or two listeners could answer one event.
  stopWaiting();
  global.doActUpgradeGift(id, 1);
  if (level === NEW_PLAYER_GIFT_LEVEL || ext_First[FirstFlag.CreationGift] === 1) {
    void offerNewPlayerGift(guides.find((it) => it === TutorialStep.NewPlayerShowGift) ?? 0);
  } else if (level === PROMOTION_GUIDE_LEVEL) {
    // At level 7 with any other officer level nothing starts, even if `guides` has entries.
    if (DataManager.officerLevel === 1) void startTutorial(TutorialStep.PassRewardOpen);
  } else if (guides.length > 0) {
    RewardPopup.Hide();
    hidePopup("ActivityTipsPopup");
    Logger.log(`UP指引开始ID:${guides[0]}`);
    // Only the first match in table order starts.
    void startTutorial(guides[0]);
  } else if (DataManager.getRows("JsonUpgradeGift").some((it) => it.level === level)) {
    stopWaiting = global.subscribe("UpgradeGiftSuccessEvent", offerLevelGift);
  }
}

async function offerNewPlayerGift(guideId: number): Promise<void> {
  const { userValue } = DataManager;
  // Set before the popup opens; 0 means no guide matched and leaves a pending step untouched.
  if (guideId) userValue.step_point = guideId;
  // A pending step that nothing takes up would keep the screens locked.
  if (!(await openPopup("CreateGiftPopup")) && userValue.step_point === guideId) userValue.step_point = 0;
}

function offerLevelGift(): void {
  // Makes the offer one-shot: later events open nothing.
  stopWaiting();
  if (GameConfig.isPay && GlobalModel.instance.upgradeGiftInfoResponse?.values.length)
    void openPopup("UpgradeLimitedTimeGiftPopup");
}
