/*
 * Keeps two number effects running on timers: a combat power message every 4000 ms and a red or
 * green number at a random spot every 300 ms.
 */
import { FontHelper } from "@com/component/helper/FontHelper.ts";
import { NumberTextRender } from "@com/modules/controls/common/NumberTextRender.ts";
import { CombatPower } from "@com/modules/controls/rewards/CombatPower.ts";
import { timer } from "@engine";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "Numbers",
  async show() {
    const stage = await startGame();
    CombatPower.Show(12_345);
    // The floored result runs from -10000 to 9999, so both signs turn up.
    timer.loop(4000, stage, () => CombatPower.Show(Math.floor(Math.random() * 20_000 - 10_000)));
    timer.loop(300, stage, () => {
      const number = NumberTextRender.getNumberTxt(stage).pos(120 + Math.random() * 400, 800 + Math.random() * 100);
      // About three numbers in ten are green.
      const heals = Math.random() < 0.3;
      number.font = heals ? FontHelper.GreenNumFontName : FontHelper.RedNumFontName;
      number.text = heals ? "+128" : "-3056";
      number.startTween();
    });
  },
} satisfies Entry;
