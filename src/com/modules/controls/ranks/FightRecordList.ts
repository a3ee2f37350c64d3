import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { joined, type Person } from "@com/modules/controls/people/Person.ts";
import { FightRecordRowUI } from "@generated/ui/controls/ranks/FightRecordRowUI.ts";

export interface FightRecord {
  outcome: "won" | "lost" | "drawn";
  /** Without a `fashionId` there is no head. */
  opponent: Person;
  server?: string;
  /** The outcome in words, and what it changed: "挑战胜利", "积分+12". */
  result: string;
  change?: string;
  /** Seconds since 1970, or the time in words. */
  time?: number | string;
  /** Mostly `replayBattle(key)`, and closing the popup. Without it the row has no button. */
  onReplay?(): void;
}

const results: Record<number, [FightRecord["outcome"], TextKey]> = {
  1: ["won", "rankmatch_win"],
  2: ["lost", "rankmatch_loss"],
  3: ["drawn", "rankmatch_draw"],
};

/** The outcome of a record whose `win` is 1 won, 2 lost or 3 drawn. */
export function fightResult(win: number): Pick<FightRecord, "outcome" | "result"> {
  const [outcome = "drawn", key] = results[win] ?? [];
  return { outcome, result: key ? text(key) : "" };
}

const colors = { won: ColorHelper.GreenString, lost: ColorHelper.RedString, drawn: ColorHelper.WhiteString };

class FightRecordRow extends FightRecordRowUI<FightRecord> {
  constructor() {
    super();
    this.onTap(this.SeeReport, () => this.Data.onReplay?.());
  }

  override commitData(): void {
    const { outcome, opponent, server, result, change, time, onReplay } = this.Data;
    this.Seal.skin = GameConfig.getSpritePath("Ranks", outcome);
    this.Head.visible = opponent.fashionId !== undefined;
    if (this.Head.visible) this.Head.show(opponent);
    this.Lines.left = this.Head.visible ? 168 : 90;
    this.Name.text = opponent.nickname;
    this.Result.text = joined(result, change);
    this.Result.color = colors[outcome];
    this.Time.text = joined(
      typeof time === "number" && time > 0 ? StringHelper.formatTime5(time) : String(time || ""),
      server,
    );
    this.SeeReport.visible = Boolean(onReplay);
  }
}

/** The player's past fights, in the order given. */
export class FightRecordList extends RowList<FightRecord> {
  constructor() {
    super(FightRecordRow, "record_empty");
  }
}
