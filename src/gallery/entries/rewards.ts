/*
 * Lays out reward strips, claim buttons, a red dot, count steppers and a locked item from top to
 * bottom on one stage. Most strips go through the strip helper, which places them and gives them
 * the same reward string.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ClaimButton } from "@com/modules/controls/common/ClaimButton.ts";
import { RedDot } from "@com/modules/controls/common/RedDot.ts";
import { CountStepper } from "@com/modules/controls/counts/CountStepper.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import type { ItemStrip } from "@com/modules/controls/items/ItemStrip.ts";
import { LevellimitRender } from "@com/modules/controls/items/LevellimitRender.ts";
import {
  HItemListRender,
  HItemListRender2,
  HItemListRender3,
  HItemListRender4,
  HItemListRender5,
  HItemListRender6,
} from "@com/modules/controls/items/strips.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const rewards = "9,99901,25000|6,12061,12|13,4104,10|9,99901,1000|7,10004,1,5|6,12071,3";

export default {
  name: "Rewards",
  async show() {
    const stage = await startGame();
    const strip = (it: ItemStrip<never>, y: number, width = 600, height = 100) => {
      stage.addChild(it).pos(20, y);
      it.setData(null, rewards, width, height);
    };
    strip(new HItemListRender(), 6, 600, 120);
    strip(new HItemListRender2(), 130);
    const track = new HItemListRender3();
    // Set before strip calls setData, so the flag is in place when the rewards arrive.
    track.isState = true;
    strip(track, 240, 600, 40);
    const names = new HItemListRender4();
    names.isCenter = true;
    // Placed without the strip helper, because this one takes its own shorter reward string.
    stage.addChild(names).pos(20, 290);
    names.setData(null, "9,99902,100|6,12061,12", 600, 40);
    strip(new HItemListRender6(), 340, 600, 40);
    strip(new HItemListRender5(), 390);

    // The index serves as both state and column: states 0, 1 and 2 stand at x 30, 200 and 370.
    [0, 1, 2].forEach((state, i) => {
      const button = stage.addChild(new ClaimButton()).pos(30 + i * 170, 560);
      button.state = state;
    });
    const dot = stage.addChild(new RedDot()).pos(330, 550);
    // Written to the shared user value before the dot is given its slot name; the entry does not
    // reset it afterwards.
    DataManager.userValue.ext_icon[RedSlot.Mail] = 1;
    dot.slotNames = "Mail";

    const stepper = stage.addChild(new CountStepper()).pos(110, 650);
    // The maximum is set before the value, so 12 is applied with the new range in place.
    stepper.max = 2500;
    stepper.value = 12;
    const ends = stage.addChild(new CountStepper()).pos(110, 720);
    ends.jumpToEnds("最小", "最大");
    ends.max = 999_999_999;
    // Equal to max, so this stepper starts at its upper end with nine digits to fit.
    ends.value = 999_999_999;

    const locked = stage.addChild(new GoodsItemRender()).pos(40, 800);
    locked.addChild(new LevellimitRender()).Data = 45;
  },
} satisfies Entry;
