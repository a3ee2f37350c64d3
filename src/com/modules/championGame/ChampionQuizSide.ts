import { text } from "@com/component/helper/StringHelper.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import type { PinnacleGuessInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionQuizSideUI } from "@generated/ui/championGame/ChampionQuizSideUI.ts";

/** One of the two players of the match that is offered for guessing. */
export class ChampionQuizSide extends ChampionQuizSideUI {
  /** The second side looks to the left, at the first. */
  set isSecond(value: boolean) {
    this.Body.scaleX = value ? -1 : 1;
  }

  show(side: PinnacleGuessInfo | null, isBacked: boolean): void {
    const server = serverName(side?.serverId ?? 0);
    this.Body.skin = side ? bodyOf(side.fashionId) : "";
    this.Name.text = side ? side.nickname : text("champion_noopponent");
    this.QuizName.text = server && `[${server}]`;
    this.BattleNum.text = side && text("champion_powerof", Number(side.battleNum));
    this.OddsDesc.text = side && text("champion_odds") + (side.odds ?? "");
    this.Backed.visible = isBacked;
  }
}
