import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import { guildPrice, isGenerousEdition } from "@com/modules/controls/guild/guild.ts";
import { ViewPart } from "@engine";
import type { UnionCopyPopupUI } from "@generated/ui/unionJoin/UnionCopyPopupUI.ts";
import { isOfficer } from "../posts.ts";
import { confirm, tell } from "../prompts.ts";
import { Acting, BUY_UNION_NUM, type UnionBossModel } from "./UnionBossModel.ts";

const MOST_BOOSTS = 20;

/** Each purchase of the day costs more than the one before. */
const attemptPrice = (purchasesLeft: number): number =>
  guildPrice("attempt") + (BUY_UNION_NUM - purchasesLeft) * (isGenerousEdition() ? 200 : 100);

/** The buttons of the boss page: challenge, sweep, purchase, boost and rally. */
export class BossActions extends ViewPart<UnionCopyPopupUI> {
  readonly #boss: UnionBossModel;
  /** What the attempt that is being bought was wanted for. */
  #afterPurchase: (() => void) | null = null;

  constructor(view: UnionCopyPopupUI, boss: UnionBossModel) {
    super(view);
    this.#boss = boss;
    this.onTap(view.Btntz, this.#challenge);
    this.onTap(view.Btns, this.#sweep);
    this.onTap(view.BtnBuy, this.#buy);
    this.onTap(view.BtnBattck, this.#boost);
    this.onTap(view.BtnHj, this.#rally);
    this.listen(boss, "familyCopyBuyEvent", () => this.#afterPurchase?.());
    this.listen(view, "undisplay", () => BuyAttemptsPopup.Hide());
  }

  get #hasAttempts(): boolean {
    return (this.#boss.familyCopyInfo?.battleNum ?? 0) > 0;
  }

  #challenge(): void {
    const floor = this.#boss.familyCopyInfo?.topFloor ?? 0;
    if (!this.#hasAttempts) this.#offer("union_scdbosstzcstz", () => this.#challenge());
    else
      HeroFightSelectPopup.Show((heroes) =>
        this.#boss.doFamilyCopyFight(floor, BattleHelper.getFightHeroListStr(heroes)),
      );
  }

  #sweep(): void {
    const damage = StringHelper.formatNumber(Number(this.#boss.familyCopyInfo?.isBattleNum));
    if (this.#hasAttempts) this.#boss.doFamilyCopyMopup();
    else this.#offer("union_scdbosstzcs", () => this.#sweep(), text("union_shanghaijisuan", damage));
  }

  #buy(): void {
    if (this.#hasAttempts && this.#boss.familyCopyInfo?.buyNum) tell("union_zxwstzscgm");
    else this.#offer("union_scdbosstzcsgm", null);
  }

  #offer(question: TextKey, then: (() => void) | null, hint = ""): void {
    const left = this.#boss.familyCopyInfo?.buyNum ?? 0;
    if (left <= 0) {
      tell("union_scgmcsbz");
      return;
    }
    const price = attemptPrice(left);
    const onBuy = (): void => {
      this.#afterPurchase = then;
      this.#boss.doFamilyCopyBuyReq(1);
    };
    BuyAttemptsPopup.Show({ title: text("union_scgmtzsc"), text: text(question, price), hint, price, left, onBuy });
  }

  #boost(): void {
    const { familyCopyInfo, boostSeconds } = this.#boss;
    const question = text("union_scxhztsgjl", guildPrice("boost"));
    const options = { warning: text("union_scjhghcygjl"), quotes: true, needsPause: true };
    if (boostSeconds > 0 && (familyCopyInfo?.isac ?? 0) >= MOST_BOOSTS) refuse("30_30_3");
    else confirm(this.view, question, () => this.#boss.doFamilyCopyActi(Acting.Boost), options);
  }

  #rally(): void {
    if (!isOfficer()) tell("只有盟主和副盟主才能发起集结");
    else if (this.#boss.rallySeconds > 0) refuse("union_zxjjlq");
    else confirm(this.view, text("union_scfcjjtsxx"), () => this.#boss.doFamilyCopyActi(Acting.Rally));
  }
}
