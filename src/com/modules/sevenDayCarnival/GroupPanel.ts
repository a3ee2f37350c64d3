import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { noteMoves } from "@com/modules/controls/lists/noteMoves.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import { setPrice } from "@engine";
import type { AccSevenCarnivalValue } from "@generated/proto/com/modules/sevenDayCarnival/data/vo.ts";
import { ExchangeRowUI } from "@generated/ui/sevenDayCarnival/ExchangeRowUI.ts";
import { GroupPanelUI } from "@generated/ui/sevenDayCarnival/GroupPanelUI.ts";
import { exchangeOf, isAffordable, takesGold } from "./exchanges.ts";
import type { Section, SevenDayModel } from "./SevenDayModel.ts";

/** What is paid, and what it brings. */
class ExchangeRow extends ExchangeRowUI<AccSevenCarnivalValue> {
  constructor() {
    super();
    setPrice(this.buy, this.hItem1, () => takesGold(this.Data));
  }

  override commitData(): void {
    const { state } = this.Data;
    const row = exchangeOf(this.Data);
    this.hItem1.isCenter = true;
    this.hItem1.show(row?.price);
    this.hItem2.show(row?.sell_rewards);
    this.Done.visible = state === ClaimState.Claimed;
    this.buy.visible = !this.Done.visible;
    this.buy.disabled = state !== ClaimState.Ready;
  }
}

/** One of the day's two groups: tasks to claim, or exchanges. */
export class GroupPanel extends GroupPanelUI {
  declare readonly model: SevenDayModel;
  readonly #section: Section;
  readonly #exchanges = this.Exchanges.of(ExchangeRow, {
    setUp: (cell) => this.onTap(cell.buy, () => this.#exchange(cell.Data)),
  });

  constructor(section: Section) {
    super();
    this.#section = section;
  }

  override commitData(): void {
    const entries = this.model.entriesOf(this.#section);
    const holdsExchanges = this.model.holdsExchanges(this.#section);
    const exchanges = holdsExchanges ? entries.filter(exchangeOf) : [];
    // Those that are done go to the end.
    noteMoves(this.#exchanges, exchanges, (it) => it.id);
    this.#exchanges.array = exchanges;
    // The list of tasks also says when a group is empty.
    this.acList.visible = exchanges.length === 0;
    this.Exchanges.visible = !this.acList.visible;
    this.acList.show(holdsExchanges ? [] : entries.flatMap((it) => this.#tierOf(it)));
  }

  #tierOf({ id, state }: AccSevenCarnivalValue): Tier[] {
    const task = this.model.tasksOf(this.#section).find((it) => it.ac_id_b === id);
    if (!task) return [];
    return [
      {
        title: StringHelper.stringFormat(task.desc, [task.reach_times]),
        rewards: task.reach_ac_rewards,
        state,
        notYet: text("sevenDayCa_wdc"),
        ready: text("sevenDayCa_lq"),
        onClaim: () => this.model.doAccSevenCarnivalGet(this.#section, id),
      },
    ];
  }

  #exchange(entry: AccSevenCarnivalValue): void {
    if (isAffordable(entry)) this.model.doAccSevenCarnivalGet(this.#section, entry.id);
    else LabelAlert.Show(text("sevenDayCa_djbz"));
  }
}
