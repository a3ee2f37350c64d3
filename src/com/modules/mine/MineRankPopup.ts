import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ownPerson, personOf } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { OreHoleRankRequest, OreHoleRankValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { MineRankPopupUI } from "@generated/ui/mine/MineRankPopupUI.ts";

/** What the three kinds of rankings count. */
const captions = ["mine_resources", "mine_preempted", "mine_withstand"] as const;

const powerLine = (power: number | bigint | null | undefined): string =>
  text("mine_effectiveness") + StringHelper.formatNumber7(Number(power ?? 0));

/** The three rankings of each region. */
export class MineRankPopup extends popup("MineRankPopup", MineRankPopupUI, { module: "Mine" }) {
  override initialize(): void {
    this.TabList.selectedIndex = 0;
    this.TabBar.selectedIndex = 0;
    this.TabList.selectHandler = this.#chooseKind.bind(this);
    this.TabBar.selectHandler = () => this.#turn();
    this.listen(this.model, "getMineRankSuccessEvent", this.#fill);
    this.watch(GlobalModel.instance, "outdated", this.#ask);
  }

  /** Another kind begins at the first region. */
  #chooseKind(): void {
    if (this.TabBar.selectedIndex === 0) this.#turn();
    else this.TabBar.selectedIndex = 0;
  }

  #turn(): void {
    this.RankList.wait();
    this.#ask();
  }

  #ask(): void {
    this.model.doGetMineRank(this.TabList.selectedIndex + 1, this.TabBar.selectedIndex + 1);
  }

  #fill({ type, regionId }: OreHoleRankRequest, ranks: readonly OreHoleRankValue[]): void {
    if (type !== this.TabList.selectedIndex + 1 || regionId !== this.TabBar.selectedIndex + 1) return;
    const { id, battleNum } = DataManager.userValue;
    const caption = text(captions[type - 1]);
    const own = ranks.find(({ role }) => role?.id === id);
    this.RankList.show(
      ranks.map(({ rank, role, battleNum, value }) => {
        const person = personOf(role);
        return { rank, person, detail: powerLine(battleNum), caption, value };
      }),
      { rank: own?.rank ?? 0, person: ownPerson(), detail: powerLine(battleNum), caption, value: own?.value ?? "-" },
    );
    const { Rank } = this.RankList.Own;
    Rank.color = own ? ColorHelper.GreenString : ColorHelper.RedString;
    if (!own) Rank.text = text("mine_notlisted");
    this.RankList.enterOnce();
  }
}
