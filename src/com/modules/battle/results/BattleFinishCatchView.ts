import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { Advice } from "@com/modules/controls/progress/advice.ts";
import { MapCatchFightRequest } from "@generated/proto/com/data/vo/map.ts";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleFinishView } from "./BattleFinishView.ts";

/** The kind of map object, as a refresh names it. */
const WILD_HERO = 2;

/** Ends a fight against a wild hero, and offers to catch the beaten one. */
export class BattleFinishCatchView extends BattleFinishView {
  override show(): void {
    super.show();
    if (isTutorialPending()) return;
    if (this.result.isWin) this.offer(this.Catch, () => this.onClickCatch());
    const request = this.battle.parameter;
    if (request instanceof MapCatchFightRequest) GlobalModel.instance.doUpdateMapSingleThings(WILD_HERO, request.pid);
  }

  onClickCatch(): void {
    const wildHero = GlobalModel.instance.getIsWorldKey();
    if (this.leave() && wildHero) void openPopup("CatchPopup", wildHero);
  }

  protected override get featured(): BattleHeroValue | undefined {
    return this.battle.enemyHeros[0];
  }

  protected override isAdvised({ level_limit }: Advice): boolean {
    return level_limit <= DataManager.userValue.level;
  }
}
