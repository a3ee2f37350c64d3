/*
 * Fills the victory panel after fights on the world map, setting experience and silver apart from
 * the other rewards. After a win the base show() calls showVictory(), which adds up ordinary and
 * lucky rewards, hands experience to setExp() and gives the remainder to the tiles. Visibility has
 * to be settled there, because the base stacks just the visible parts right afterwards. The
 * bandits' variant runs the same steps first and then hides the title and the tiles.
 */
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { TOP_PLAYER_LEVEL } from "@com/data/UserValue.ts";
import { merged, ResultScreen } from "./ResultScreen.ts";

/** Ends a fight against a boss of the world map. Experience and silver have lines of their own, and it stays open. */
export class BattleFinishView extends ResultScreen {
  protected override readonly seconds = 0;
  protected override closesByBackground = false;
  protected override readonly leadsToFloor = false;

  override show(): void {
    super.show();
    this.Confirm.label = text("common_comfirmlabel");
  }

  protected override showVictory(): void {
    const all = merged([...this.result.rewards, ...this.result.luckyRewards]);
    const [exp, silver] = [ResourceType.ExpID, ResourceType.SilverID].map((id) =>
      all.find((it) => it.bid === ResourceType.ResourceBid && it.id === id),
    );
    if (exp) this.setExp(exp.num);
    this.SilverBox.visible = silver !== undefined;
    this.ResTitle.visible = this.ExpBox.visible || this.SilverBox.visible;
    this.Silver.text = silver?.num;
    this.ItemLabel.text = text("battle_getitemlabel");
    // Compares by identity, which works because both were found in this same array; an undefined
    // one filters nothing out.
    this.showRewards(all.filter((it) => it !== exp && it !== silver));
  }

  setExp(gained: number): void {
    const { level, exp, max_exp, mcard } = DataManager.userValue;
    const isTop = level >= TOP_PLAYER_LEVEL;
    // Full at the top level. Otherwise 50 of 200 gives 0.25, shown as 25%; 0 of 0 is NaN and falls
    // back to 0, and a surplus stops at 1.
    const share = isTop ? 1 : Math.min(1, exp / max_exp || 0);
    this.ExpBox.visible = true;
    this.Level.text = text("result_level", level);
    this.Exp.text = isTop ? "" : `+${StringHelper.formatNumber(gained)}`;
    this.ExpPercent.text = `${Math.floor(share * 100)}%`;
    this.ExpTop.visible = !isTop && mcard > 0;
    this.ExpProgress.value = 0;
    this.tween(this.ExpProgress, { value: share }, 600, { ease: "quadOut", delay: 400 });
  }
}

/** The same after a fight against bandits: only experience and silver, and a tap anywhere closes it. */
export class BattleFinishNpcView extends BattleFinishView {
  protected override closesByBackground = true;

  override show(): void {
    super.show();
    advanceTutorialAt(TutorialStep.WorldFight);
  }

  protected override showVictory(): void {
    super.showVictory();
    this.ResTitle.visible = this.ItemRewardImg.visible = false;
  }
}
