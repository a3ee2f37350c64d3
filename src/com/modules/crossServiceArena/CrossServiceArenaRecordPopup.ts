import { GlobalModel } from "@com/global/GlobalModel.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { type FightRecord, fightResult } from "@com/modules/controls/ranks/FightRecordList.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { CrossArenaRecord } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { CrossServiceArenaRecordPopupUI } from "@generated/ui/crossServiceArena/CrossServiceArenaRecordPopupUI.ts";

/** The player's recent cross-server fights. */
export class CrossServiceArenaRecordPopup extends popup(
  "CrossServiceArenaRecordPopup",
  CrossServiceArenaRecordPopupUI,
  { module: "CrossServiceArena" },
) {
  override initialize(): void {
    this.listen(this.model, "getCrossServiceArenaRecordSuccessEvent", this.#fill);
    this.watch(GlobalModel.instance, "outdated", () => this.model.doGetCrossServiceArenaRecord());
  }

  #fill(records: readonly CrossArenaRecord[]): void {
    this.RecordList.show(records.map((it) => this.#rowOf(it)));
    this.RecordList.enterOnce();
  }

  #rowOf({ win, nickName, fashionId, level, serverId, fightTime, battleKey }: CrossArenaRecord): FightRecord {
    return {
      ...fightResult(win),
      opponent: { nickname: nickName ?? "", fashionId: fashionId || undefined, level },
      server: serverName(serverId),
      time: fightTime,
      onReplay: () => {
        replayBattle(battleKey ?? "");
        this.close();
      },
    };
  }
}
