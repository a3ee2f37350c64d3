import { text } from "@com/component/helper/StringHelper.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { copyRecommendCode } from "@com/modules/controls/offers/recommendCode.ts";
import { personOf, vipText } from "@com/modules/controls/people/Person.ts";
import { PersonList } from "@com/modules/controls/people/PersonList.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import type { AccRecommandInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { RecommendNumberViewUI } from "@generated/ui/puList/RecommendNumberViewUI.ts";
import type { ActivityScreen } from "./ActivityScreen.ts";
import { TierScreen } from "./ListScreen.ts";

/** The player's invite code, the rewards for the levels of those who entered it, and who they are. */
export class RecommendNumberView extends TierScreen<AccRecommandInfoResponse> {
  override readonly place = "tavern";
  readonly #panel = this.above(new RecommendNumberViewUI());
  readonly #invited = this.body(new PersonList(), this.#panel.height + 4);

  constructor(...args: ConstructorParameters<typeof ActivityScreen>) {
    super(...args);
    const { TabBar, Help } = this.#panel;
    this.#invited.emptyKey = "recommendnumber_nobody";
    TabBar.labels = [text("recommendnumber_myrecommendreward"), text("recommendnumber_alreadyinvitationnum")].join();
    TabBar.selectHandler = (index) => {
      this.list.visible = index === 0;
      this.#invited.visible = index === 1;
    };
    TabBar.selectedIndex = 0;
    this.onTap(Help, () => ExplainPopup.Show("recommendnumber_info"));
  }

  commitData(): void {
    this.model.doRecommendNumber();
  }
  protected get record() {
    return this.model.recommandInfo;
  }

  protected override head({ reCode, reNum, roles }: AccRecommandInfoResponse): void {
    this.#panel.RecommendNumber.text = reCode;
    this.#panel.InvitationNum.text = text("recommendnumber_alreadyinvitationnumber") + reNum;
    this.#invited.show(
      roles.map((role) => ({
        person: { ...personOf(role), battleNum: role.battleNum ?? 0 },
        detail: vipText(role.vip),
      })),
    );
    this.onTap(this.#panel.Copy, () => copyRecommendCode(reCode));
  }

  protected rows({ values }: AccRecommandInfoResponse): Tier[] {
    return values.map(({ id, needNum, hasNum, getMax, state, rewards }) => ({
      title: `${text("recommendnumber_achieve", needNum)}  ${hasNum}/${getMax}`,
      state,
      rewards: rewards ?? "",
      notYet: text("recommendnumber_notreceive"),
      ready: text("recommendnumber_receive"),
      onClaim: () => this.model.doRecommendNumberReward(id),
    }));
  }
}
