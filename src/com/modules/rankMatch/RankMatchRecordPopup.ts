import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { type FightRecord, fightResult } from "@com/modules/controls/ranks/FightRecordList.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { RankMatchingRecordValue } from "@generated/proto/com/modules/rankMatch/data/vo.ts";
import { RankMatchRecordPopupUI } from "@generated/ui/rankMatch/RankMatchRecordPopupUI.ts";

const units: [seconds: number, TextKey][] = [
  [86400, "rankmatch_day"],
  [3600, "rankmatch_hour"],
  [60, "rankmatch_minute"],
];

function ago(age: number): string {
  const [seconds, unit] = units.find(([seconds]) => age >= seconds) ?? [1, "rankmatch_second"];
  return Math.floor(age / seconds) + text(unit);
}

/** The player's recent ranked battles. */
export class RankMatchRecordPopup extends popup("RankMatchRecordPopup", RankMatchRecordPopupUI, {
  module: "RankMatch",
}) {
  override initialize(): void {
    this.listen(this.model, "RankMatchRecordSuccessEvent", (records) => {
      if (records) this.RecordList.show(records.map((it) => this.#rowOf(it)));
      else this.RecordList.fail(() => this.model.doRankMatchRecord());
    });
  }

  onShow(): void {
    this.RecordList.wait();
    this.model.doRankMatchRecord();
  }

  /** Here `fightTime` is the battle's age in seconds. */
  #rowOf({ win, role, fightTime, battleKey }: RankMatchingRecordValue): FightRecord {
    return {
      ...fightResult(win),
      opponent: { nickname: role?.nickname ?? "", fashionId: role?.fashionId, level: role?.level },
      server: serverName(role?.serverId ?? 0),
      time: ago(fightTime),
      onReplay: () => {
        replayBattle(battleKey ?? "");
        this.close();
      },
    };
  }
}
