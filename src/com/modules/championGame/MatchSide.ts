import { text } from "@com/component/helper/StringHelper.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { ScheduleDetail } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { MatchSideUI } from "@generated/ui/championGame/MatchSideUI.ts";

/** A player of a match, as both the schedule and a guess tell them; null where a match lacks the side. */
export type Contestant = Pick<
  ScheduleDetail,
  "characterId" | "nickname" | "battleNum" | "fashionId" | "serverId" | "heroinfo"
> | null;

/** One side of a match in a row of a list. */
export class MatchSide extends MatchSideUI {
  /** `writePower` words the power, and `seal` is the picture of the side's result. */
  show(side: Contestant, writePower: (power: number) => string, seal = ""): void {
    this.Head.show(side ?? {});
    this.Name.text = side ? side.nickname : text("champion_noopponent");
    this.Server.text = side && serverName(side.serverId);
    this.BattleNum.text = side && writePower(Number(side.battleNum));
    this.StateDesc.skin = seal;
  }
}
