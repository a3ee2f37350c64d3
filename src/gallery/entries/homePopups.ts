import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { HangupThreeFastView } from "@com/modules/controls/home/HangupThreeFastView.ts";
import { HangupThreeFightPopup } from "@com/modules/controls/home/HangupThreeFightPopup.ts";
import { HangupThreeOfflinePopup } from "@com/modules/controls/home/HangupThreeOfflinePopup.ts";
import { HangupThreeStarRewardView } from "@com/modules/controls/home/HangupThreeStarRewardView.ts";
import type { HangupThreeModel } from "@com/modules/hangupThree/HangupThreeModel.ts";
import { HangupThreeClearPopup } from "@com/modules/hangupThree/popups/HangupThreeClearPopup.ts";
import { HangupThreeFloorBoxView } from "@com/modules/hangupThree/popups/HangupThreeFloorBoxView.ts";
import { HangupThreeRewPopup } from "@com/modules/hangupThree/popups/HangupThreeRewPopup.ts";
import {
  HangupFloorInfoResponse,
  HangupHeroValue,
  HangupPassRewardResponse,
  HangupPassRewardValue,
  HangupValue,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupLeaveValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { startGame } from "../game.ts";

const earned = "9,99901,125000|9,99911,8600|9,99903,4300|6,12061,12";

/** The home module's model, put on a floor in the first chapters. */
export async function sampleModel(): Promise<HangupThreeModel> {
  const { model } = (await ModuleManager.registerModule("HangupThree"))!;
  model.hangupValue = new HangupValue({ gid: 661011 });
  const heros = [10013, 10040, 10043, 10046].map((id) => new HangupHeroValue({ id, quality: 3, battleNum: 3100n }));
  model.curFloorValue = new HangupFloorInfoResponse({
    floor: 661012,
    ispass: 0,
    cnum: 3,
    star: 26,
    starCollect: 20,
    nickname: "黄巾渠帅",
    fashionId: 10013,
    heros,
  });
  const values = [5, 10, 15, 20, 25, 30, 35].map(
    (id) => new HangupPassRewardValue({ id, state: id === 5 ? 2 : id === 10 ? 1 : 0 }),
  );
  model.hangupPassReward = new HangupPassRewardResponse({ values, reds: [1] });
  return model;
}

export const popups: Record<string, () => unknown> = {
  HomeFight: () => HangupThreeFightPopup.Show(1),
  HomeGoal: () => HangupThreeFloorBoxView.Show(1),
  HomeStars: () => HangupThreeStarRewardView.Show(),
  HomeMopup: () => HangupThreeFastView.Show(),
  HomeOffline: () => {
    DataManager.userValue.gj = new HangupLeaveValue({ reward: earned, mtime: 19200 });
    HangupThreeOfflinePopup.Show();
  },
  HomeIncome: () => HangupThreeRewPopup.Show(ResourceHelper.itemStrToValue(earned) ?? []),
  HomePassed: () => HangupThreeClearPopup.Show()?.initData(),
};

export default Object.entries(popups).map(([name, open]) => ({
  name,
  async show() {
    await startGame();
    await sampleModel();
    open();
  },
}));
