import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { listedActivity } from "@com/modules/controls/offers/listedActivity.ts";
import { competition } from "@com/server/operations/welfare.ts";
import {
  AccSevenContestInfoRequest,
  type AccSevenContestInfoResponse,
} from "@generated/proto/com/modules/sevenDayCompetition/data/vo.ts";

const COMPETITION = 1064;
const DAYS = 7;

type CompetitionEvents = { loaded: [] };

/** The ranking of the day on show. */
export class CompetitionModel extends Model<CompetitionEvents> {
  /** Its `type` is the day on show, its `day` the event's present one. */
  accCon: AccSevenContestInfoResponse | null = null;
  /** The day that was asked for last, which the screen may still wait for. */
  #wanted = 0;

  override initialize(): void {
    this.addRequest(competition.accSevenConTestInfo, this.accSevenConTestInfoCallback, {
      refused: ({ day }, refusal) => {
        if (refusal && day === this.#wanted) this.#wanted = this.accCon?.type ?? 0;
      },
    });
  }

  /** The table row of the contest on show. */
  get contest() {
    return this.accCon && DataManager.getJsonItem("JsonActivitySevenContest", this.accCon.type);
  }

  /** Asks for a day: by default the one that the player has chosen, or else the one that the activity list names. */
  doAccSevenConTestInfo(day = this.#wanted || listedActivity(COMPETITION).day): void {
    this.#wanted = day;
    const { key } = listedActivity(COMPETITION);
    this.request(competition.accSevenConTestInfo, new AccSevenContestInfoRequest({ ...key, day }));
  }
  accSevenConTestInfoCallback(reply: AccSevenContestInfoResponse, { day }: AccSevenContestInfoRequest): void {
    // The activity list may be from an earlier day.
    if (!this.accCon && reply.ctime > 0 && day < reply.day && reply.day <= DAYS) {
      this.doAccSevenConTestInfo(reply.day);
      return;
    }
    reply.values.sort((a, b) => a.id - b.id);
    this.accCon = reply;
    this.dispatchEvent("loaded");
  }

  clear(): void {
    this.accCon = null;
    this.#wanted = 0;
  }
}
