import { agoText } from "@com/component/helper/agoText.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { personOf, serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { type FightRecord, fightResult } from "@com/modules/controls/ranks/FightRecordList.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { RankMatchingRecordValue } from "@generated/proto/com/modules/rankMatch/data/vo.ts";
import { RankMatchRecordPopupUI } from "@generated/ui/rankMatch/RankMatchRecordPopupUI.ts";

/** The player's recent ranked battles. */
export class RankMatchRecordPopup extends popup("RankMatchRecordPopup", RankMatchRecordPopupUI, {
  module: "RankMatch",
}) {
  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doRankMatchRecord());
    this.listen(this.model, "RankMatchRecordSuccessEvent", (records) =>
      this.RecordList.show(records.map((it) => this.#rowOf(it))),
    );
  }

  /** Here `fightTime` is the battle's age in seconds. */
  #rowOf({ win, role, fightTime, battleKey }: RankMatchingRecordValue): FightRecord {
    return {
      ...fightResult(win),
      opponent: personOf(role),
      server: serverName(role?.serverId ?? 0),
      time: agoText("rankmatch", fightTime),
      onReplay: () => {
        replayBattle(battleKey ?? "");
        this.close();
      },
    };
  }
}
