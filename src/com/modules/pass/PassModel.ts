import { Model } from "@com/base/Model.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { listedActivity } from "@com/modules/controls/offers/listedActivity.ts";
import { pass } from "@com/server/operations/welfare.ts";
import {
  BattlePassGetRequest,
  type BattlePassGetResponse,
  BattlePassInfoRequest,
  type BattlePassInfoResponse,
} from "@generated/proto/com/modules/pass/data/vo.ts";
import { type PassRow, redDotOf, STEP, type Track } from "./track.ts";

const BATTLE_PASS = 1072;

type PassEvents = { changed: [] };

export const rewardsOf = ({ id }: PassRow) => DataManager.getJsonItem("JsonPassRew", id);

/** The states of the pass's rows, kept current between the server's replies. */
export class PassModel extends Model<PassEvents> {
  battlePassInfo: BattlePassInfoResponse | null = null;

  override initialize(): void {
    this.addRequest(pass.battlePassInfoReq, this.battlePassInfoCallback);
    this.addRequest(pass.battlePassGetReq, this.battlePassGetCallback);
  }

  get activity() {
    return listedActivity(BATTLE_PASS, "find");
  }

  get track(): Track {
    const info = this.battlePassInfo;
    return { rows: info?.rewardStatus ?? [], isSuper: info?.isSuper === 1, level: DataManager.userValue.level };
  }

  get reached(): PassRow[] {
    const { rows, level } = this.track;
    return rows.filter((it) => it.id <= level);
  }

  doBattlePassInfo(): void {
    this.request(pass.battlePassInfoReq, new BattlePassInfoRequest(this.activity.key));
  }
  battlePassInfoCallback(reply: BattlePassInfoResponse): void {
    const rows = reply.rewardStatus.filter((it) => (it.id === 1 || it.id % STEP === 0) && rewardsOf(it));
    reply.rewardStatus = rows.sort((a, b) => a.id - b.id);
    // The first row has no free reward.
    if (rows[0]?.id === 1) rows[0].nStatus = ClaimState.Claimed;
    this.battlePassInfo = reply;
    this.#changed();
  }

  /** Claims the row of a level, or with 0 every row that is reached. */
  doBattlePassGet(id: number): void {
    this.request(pass.battlePassGetReq, new BattlePassGetRequest({ ...this.activity.key, id }));
  }
  battlePassGetCallback({ values }: BattlePassGetResponse, { id }: BattlePassGetRequest): void {
    const { isSuper } = this.track;
    const claimed: string[] = [];
    for (const row of this.reached.filter((it) => id === 0 || it.id === id)) {
      const { nRew, sRew } = rewardsOf(row)!;
      if (row.nStatus !== ClaimState.Claimed) claimed.push(nRew);
      if (isSuper && row.sStatus !== ClaimState.Claimed) claimed.push(sRew);
      row.nStatus = ClaimState.Claimed;
      if (isSuper) row.sStatus = ClaimState.Claimed;
    }
    // The reply need not list what it has brought.
    const rewards = values.length > 0 ? values : claimed.flatMap((it) => ResourceHelper.itemStrToValue(it) ?? []);
    hooks.rewards(rewards, text("pass_txz"), text("pass_nhdyxjl"));
    this.#changed();
  }

  /** The super pass is paid. The server has handed out its rewards up to the level at which it was bought. */
  isGloy(level: number): void {
    if (!this.battlePassInfo) return;
    this.battlePassInfo.isSuper = 1;
    for (const row of this.track.rows) if (row.id <= level) row.sStatus = ClaimState.Claimed;
    this.#changed();
  }

  #changed(): void {
    GlobalModel.instance.redChange(RedSlot.BattlePass, redDotOf(this.track));
    this.dispatchEvent("changed");
  }
}
