import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { UnionContributionPopupUI } from "@generated/ui/unionJoin/UnionContributionPopupUI.ts";
import { tell } from "../prompts.ts";
import { Donating, type UnionJoinModel } from "../UnionJoinModel.ts";
import { UnionLevelData } from "../UnionLevelData.ts";
import { donationChests, type Tier } from "./rules.ts";
import { currencyOf, UnionContributionRender } from "./UnionContributionRender.ts";

/** The hall's page for the daily donation, with the chests for what all have given today. */
export class UnionContributionPopup extends UnionContributionPopupUI {
  declare readonly model: UnionJoinModel;
  readonly #tiers = this.ConList.of(UnionContributionRender, {
    setUp: (cell) => this.onTap(cell.BtnBuy, () => this.#donate(cell.Data)),
    render: (cell, index) => cell.draw(index, this.model.familyMainInfo?.isDonate !== 0),
  });

  override initialize(): void {
    this.watch(this.model, ["unionJsonMaionInfoEvent", "unionDonateEvent"], this.initData);
    this.listen(GlobalModel.instance, ["playerGold", "playerSilver"], () => this.#tiers.refresh());
    this.after(0, () => ControlsHelper.startListAnimation(this.#tiers, 1));
    // Others may have donated since the hall was opened.
    this.model.doFamilyMainInfo();
  }

  initData(): void {
    const info = this.model.familyMainInfo;
    if (!info?.family) return;
    const { level } = info.family;
    const next = DataManager.getJsonItem("JsonGuildLevelup", Math.min(level + 1, UnionLevelData.unionLevelNum()));
    this.Level.text = text("union_sghdj", level);
    this.UnionNum.text = next ? text("union_sxydjsx", next.num) : "";
    this.ProgBar.show(
      text("union_sjrtj"),
      info.donateNum,
      donationChests(info).map(({ id, need, state }) => ({ need, state, onTap: () => this.#open(id, state) })),
    );
    this.#tiers.array = DataManager.getRows("JsonFamilyDonate").filter((it) => it.id > 0);
  }

  #open(chest: number, state: number): void {
    if (state === ClaimState.Claimed) tell("union_sjlylq");
    else if (state === ClaimState.NotYet) refuse("union_smqjdwdd");
    else this.model.doFamilyDonate(this.model.familyMainInfo!.family!.id, Donating.OpenChest, chest);
  }

  #donate(tier: Tier): void {
    const family = this.model.familyMainInfo?.family;
    if (!family || !UseItemAlert.CheckShow(currencyOf(tier), tier.donate_num)) return;
    this.model.doFamilyDonate(family.id, Donating.Give, tier.id, tier.id);
  }
}
