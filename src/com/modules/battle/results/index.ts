import { BattleType } from "@com/global/areas/battles.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import type { View } from "@engine";
import type { BattleRewardResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { BattleModel } from "../BattleModel.ts";
import { BattleCrossServiceArenaFinishView } from "./BattleCrossServiceArenaFinishView.ts";
import { BattleFinishCatchView } from "./BattleFinishCatchView.ts";
import { BattleFinishReportView } from "./BattleFinishReportView.ts";
import { BattleFinishNpcView, BattleFinishView } from "./BattleFinishView.ts";
import { BattleFloorFinishView } from "./BattleFloorFinishView.ts";
import { BattleGeneralFinishView } from "./BattleGeneralFinishView.ts";
import { BattleTowerView } from "./BattleTowerView.ts";
import { ResultScreen } from "./ResultScreen.ts";

type Screen = View & { show(): void; onClickConfirm(): unknown };

const screens: Record<number, new (model: BattleModel, result: BattleRewardResponse) => Screen> = {
  [BattleType.Catch]: BattleFinishCatchView,
  [BattleType.Hangup]: BattleFloorFinishView,
  [BattleType.Tower]: BattleTowerView,
  [BattleType.MapBoss]: BattleFinishView,
  [BattleType.MapNpc]: BattleFinishNpcView,
  [BattleType.Boss]: BattleFinishReportView,
  [BattleType.OreHole]: ResultScreen,
  [BattleType.Report]: BattleFinishReportView,
  [BattleType.CrossServiceArena]: BattleCrossServiceArenaFinishView,
};

let shown: Screen | null = null;

/**
 * Opens the result screen of the battle's type, once: the result and the reply to its claim both ask for it. Each
 * battle gets a new screen, so nothing of an earlier result can show.
 */
export function openResultScreen(model: BattleModel): void {
  if (shown?.onStage || !model.rewardValue) return;
  closeResultScreen();
  const screen = new (screens[model.battleType] ?? BattleGeneralFinishView)(model, model.rewardValue);
  shown = screen;
  screen.name = "BattleResult";
  CustomPopUpManager.addPopUp(screen, LayerManager.top);
  screen.show();
}

/** Leaves the battle from its result, if that is shown. False while it still offers a choice. */
export const leaveResult = (): boolean => !shown?.onStage || shown.onClickConfirm() !== false;

/** The battle is being left. */
export function closeResultScreen(_model?: BattleModel): void {
  shown?.removeSelf();
  // The tap that closes it is still being handled.
  shown?.destroyLater();
  shown = null;
}
