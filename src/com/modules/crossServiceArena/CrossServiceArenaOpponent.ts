import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import type { CrossArenaValue } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { CrossServiceArenaOpponentUI } from "@generated/ui/crossServiceArena/CrossServiceArenaOpponentUI.ts";

const CHALLENGED = 2;

/** One of the three opponents of the challenge board; hidden without one. */
export class CrossServiceArenaOpponent extends CrossServiceArenaOpponentUI<CrossArenaValue | undefined> {
  override commitData(): void {
    this.visible = Boolean(this.Data);
    if (!this.Data) return;
    const { fashionId, serverId, nickname, points, battleNum, state } = this.Data;
    const isDone = state === CHALLENGED;
    this.Body.skin = bodyOf(fashionId);
    this.Body.grey = isDone;
    this.PlayerServer.text = serverName(serverId);
    this.PlayerName.text = nickname;
    this.PlayerAccumulate.text = text("crossservicearena_accumulate") + points;
    this.PlayerBattleNum.text = text("crossservicearena_battlenum") + StringHelper.formatNumber(Number(battleNum));
    this.Challenge.label = text(isDone ? "crossservicearena_challenged" : "crossservicearena_challenge");
    this.Challenge.disabled = isDone;
  }
}
