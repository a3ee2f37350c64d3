import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots } from "@com/data/RedSlot.ts";
import { isSeen, noteSeen } from "@com/data/seenOffers.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { listedActivity } from "@com/modules/controls/offers/listedActivity.ts";
import { sevenDay } from "@com/server/operations/welfare.ts";
import {
  AccSevenCarnivalBuyRequest,
  type AccSevenCarnivalBuyResponse,
  AccSevenCarnivalInfoRequest,
  type AccSevenCarnivalInfoResponse,
  type AccSevenCarnivalValue,
} from "@generated/proto/com/modules/sevenDayCarnival/data/vo.ts";
import { isAffordable, takesGold } from "./exchanges.ts";

const CARNIVAL = 1062;
/** The mode of a group that holds tasks; any other holds exchanges. */
const TASKS = 1;

/** The five sections of a day, in the order of their tabs. A claim's `type` is one more. */
export const Section = { Login: 0, Recharge: 1, Group1: 2, Group2: 3, HalfPrice: 4 } as const;
export type Section = (typeof Section)[keyof typeof Section];

const isReady = ({ state }: AccSevenCarnivalValue): boolean => state === ClaimState.Ready;

type SevenDayEvents = { loaded: []; claimed: [] };

/** The carnival's state for the day on show. */
export class SevenDayModel extends Model<SevenDayEvents> {
  sevenCarni: AccSevenCarnivalInfoResponse | null = null;
  /** The day that `sevenCarni` is about; 0 without it. */
  sDay = 0;
  /** The day that was asked for last, which the screen may still wait for. */
  #wanted = 0;
  /** The section of each claim under way: exchanges of both groups are sent with the same type. */
  readonly #claims = new WeakMap<AccSevenCarnivalBuyRequest, Section>();

  override initialize(): void {
    this.addRequest(sevenDay.accSevenCarnival, this.accSevenCarnivalCallback, {
      refused: ({ day }, refusal) => {
        if (refusal && day === this.#wanted) this.#wanted = this.sDay;
      },
    });
    this.addRequest(sevenDay.accSevenCarnivalGet, this.accSevenCarnivalGetCallback);
  }

  /** Asks for a day: by default the one that the player has chosen, or else the one that the activity list names. */
  doAccSevenCarnival(day = this.#wanted || listedActivity(CARNIVAL).day): void {
    this.#wanted = day;
    this.#askFor(day);
  }
  #askFor(day: number): void {
    this.request(sevenDay.accSevenCarnival, new AccSevenCarnivalInfoRequest({ ...listedActivity(CARNIVAL).key, day }));
  }
  accSevenCarnivalCallback(reply: AccSevenCarnivalInfoResponse, { day }: AccSevenCarnivalInfoRequest): void {
    // The activity list may be from an earlier day.
    if (
      !this.sevenCarni &&
      day === this.#wanted &&
      reply.remainTime > 0 &&
      day < reply.day &&
      reply.day <= carnivalSlots.length
    ) {
      this.doAccSevenCarnival(reply.day);
      return;
    }
    for (const group of [reply.achi1Values, reply.achi2Values]) {
      GlobalModel.instance.stateSort(group.sort((a, b) => a.id - b.id));
    }
    if (!GameConfig.isPay && reply.chargeValue) reply.chargeValue.state = ClaimState.Claimed;
    this.#updateRedDot(reply, day);
    // Some days are asked for only because of their red dots.
    if (day !== this.#wanted) return;
    this.sevenCarni = reply;
    this.sDay = day;
    this.dispatchEvent("loaded");
  }

  /** Claims, exchanges or buys an entry of the day on show. */
  doAccSevenCarnivalGet(section: Section, id: number): void {
    const type = (this.holdsExchanges(section) ? Section.Group2 : section) + 1;
    const request = new AccSevenCarnivalBuyRequest({ ...listedActivity(CARNIVAL).key, type, id, day: this.sDay });
    this.#claims.set(request, section);
    this.request(sevenDay.accSevenCarnivalGet, request);
  }
  accSevenCarnivalGetCallback({ values }: AccSevenCarnivalBuyResponse, request: AccSevenCarnivalBuyRequest): void {
    hooks.rewards(values, text("sevenDayCa_qtkh"), text("sevenDayCa_jl"));
    const section = this.#claims.get(request);
    const { id, day } = request;
    // Only the server knows whether an exchange can be made again, and what else there is on a day that is not on show.
    if (section === undefined || day !== this.sDay || this.holdsExchanges(section)) this.#askFor(day);
    else this.#mark(section, id);
  }

  entriesOf(section: Section, info = this.sevenCarni): AccSevenCarnivalValue[] {
    if (!info) return [];
    const { loginValue, chargeValue, achi1Values, achi2Values, buyValue } = info;
    const entries = [loginValue, chargeValue, achi1Values, achi2Values, buyValue][section] ?? [];
    return Array.isArray(entries) ? entries : [entries];
  }

  holdsExchanges(section: Section, info = this.sevenCarni): boolean {
    if (section === Section.Group1) return info?.type1 !== TASKS;
    return section === Section.Group2 && info?.type2 !== TASKS;
  }

  /** The table rows of the days, for the reward set in force. */
  get schedule() {
    return DataManager.getRows("JsonSevenCarnival").filter((it) => it.minor_type === this.sevenCarni?.suitId);
  }

  /** The table rows of a group's tasks on the day on show. */
  tasksOf(section: Section) {
    const group = this.schedule.find((it) => it.day === this.sDay)?.[section === Section.Group1 ? "id3" : "id4"];
    return DataManager.getRows("JsonAchievement").filter((it) => it.ac_id === group);
  }

  /** Whether a section of the day on show is marked: for what costs no gold, and for an offer that is still to be seen. */
  hasRedDot(section: Section): boolean {
    if (section === Section.HalfPrice && isSeen(this.#offer)) return false;
    const ready = this.entriesOf(section).filter(isReady);
    return this.holdsExchanges(section) ? ready.some((it) => isAffordable(it) && !takesGold(it)) : ready.length > 0;
  }

  /** The name of the half-price offer of the day on show. */
  get #offer(): string {
    return `carnival ${this.sDay}`;
  }

  /** The player looks at that offer. */
  seeOffer(): void {
    noteSeen(this.#offer);
  }

  /** Sets the slot of a day, mostly of the one on show. It is lit for gifts alone, as by the server. */
  #updateRedDot(info = this.sevenCarni, day = this.sDay): void {
    const slot = carnivalSlots[day - 1];
    const givesGifts = (it: Section) => it !== Section.HalfPrice && !this.holdsExchanges(it, info);
    const isLit = Object.values(Section).some((it) => givesGifts(it) && this.entriesOf(it, info).some(isReady));
    if (slot !== undefined) GlobalModel.instance.redChange(slot, Number(isLit));
  }

  clear(): void {
    this.sevenCarni = null;
    this.sDay = this.#wanted = 0;
  }

  #mark(section: Section, id: number): void {
    const entries = this.entriesOf(section);
    const entry = entries.find((it) => it.id === id);
    if (!entry) return;
    entry.state = ClaimState.Claimed;
    if (section === Section.HalfPrice) entry.value--;
    entries.push(...entries.splice(entries.indexOf(entry), 1));
    this.#updateRedDot();
    this.dispatchEvent("claimed");
  }
}
