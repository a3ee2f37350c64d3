import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { personOf } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { FightRecord } from "@com/modules/controls/ranks/FightRecordList.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { ArenaRecord } from "@generated/proto/com/modules/arena/data/vo.ts";
import { ArenaRecordPopupUI } from "@generated/ui/arena/ArenaRecordPopupUI.ts";
import { RecordResult } from "./ArenaConst.ts";

/** Only a won challenge and a lost defence change the points; the server sends a loss with its sign. */
const results: Record<number, [FightRecord["outcome"], TextKey, (change: number) => string]> = {
  [RecordResult.ChallengeWon]: ["won", "arena_challengesuccess", (change) => `+${change}`],
  [RecordResult.ChallengeLost]: ["lost", "arena_challengelose", () => "+0"],
  [RecordResult.DefenceWon]: ["won", "arena_defensesuccess", () => "+0"],
  [RecordResult.DefenceLost]: ["lost", "arena_defenselose", String],
};

/** The player's recent challenges and defences, the newest first. */
export class ArenaRecordPopup extends popup("ArenaRecordPopup", ArenaRecordPopupUI, { module: "Arena" }) {
  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doGetArenaRecord());
    this.listen(this.model, "getArenaRecordEvent", this.#fill);
  }

  #fill(records: readonly ArenaRecord[]): void {
    this.RecordList.show([...records].sort((a, b) => b.fightTime - a.fightTime).map((it) => this.#rowOf(it)));
    this.RecordList.enterOnce();
  }

  #rowOf({ win, changeNum, role, fightTime, battleKey }: ArenaRecord): FightRecord {
    const [outcome = "drawn", result, change] = results[win] ?? [];
    return {
      outcome,
      opponent: personOf(role),
      result: result ? text(result) : "",
      change: change && text("arena_score") + change(changeNum),
      time: fightTime,
      onReplay: () => {
        replayBattle(battleKey ?? "");
        this.close();
      },
    };
  }
}
