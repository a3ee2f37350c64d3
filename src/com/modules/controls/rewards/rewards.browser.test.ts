import { text } from "@com/component/helper/StringHelper.ts";
import { popupPackages } from "@generated/popups.ts";
import { game } from "@test/game.ts";
import { beforeAll, test } from "vitest";

beforeAll(() => game.enter({ veteran: true }));

test("a screen that comes late doesn't hide what is received from then on", async () => {
  const code = popupPackages.RechargePopup!;
  const load = code.load;
  let arrive = () => {};
  const download = new Promise<void>((done) => (arrive = done));
  code.load = () => download.then(load);
  await game.tapMeanwhile("充值");
  await game.tapMeanwhile("点击领取任务奖励", 1000);
  await game.sees("RewardPopup");
  arrive();
  await game.sees("RechargePopup");
  await game.pass(1000);
  await game.tap("ChargeList/5/Buy");
  // The first reward has come to the front, and this one follows.
  await game.dismiss("RewardPopup");
  await game.sees(text("recharge_czcg"));
});
