import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sound } from "@engine";
import type { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { MineModuleUI } from "@generated/ui/mine/MineModuleUI.ts";
import type { MineModel } from "./MineModel.ts";
import { MinePromotePublicPraisePopup } from "./MinePromotePublicPraisePopup.ts";
import { MineRankPopup } from "./MineRankPopup.ts";
import { MineSeeMailPopup } from "./MineSeeMailPopup.ts";
import { MineSeePopup } from "./MineSeePopup.ts";
import { offerAttempt } from "./occupation.ts";

/** One for each tab, with the player levels that start on it. */
const regions = [
  { from: 30, to: 49, notice: "mine_locatedprimary" },
  { from: 50, to: 79, notice: "mine_locatedsenior" },
  { from: 80, to: 200, notice: "mine_locatedking" },
] as const;

const RELOAD_INTERVAL = 5000;
/** The one page that is not reloaded by the clock. */
const STILL_PAGE = 21;
/** A hole that has its page to itself stands in this slot, and this much larger. */
const [MIDDLE, SINGLE_SCALE] = [2, 1.6];

/** The mountainside: one page of a region's holes with their holders. */
export class MineView extends MineModuleUI {
  declare readonly model: MineModel;
  /** The holes that are shown; none while another page is on its way. The tutorial reads them. */
  mineArr: readonly OreHolePageInfoValue[] = [];
  readonly #slots = [this.Mine0, this.Mine1, this.Mine2, this.Mine3, this.Mine4];
  #startTab = 0;
  #page = 1;

  override initialize(): void {
    const { model } = this;
    this.TabBar.selectHandler = (index) => index >= 0 && this.#enterRegion(index);
    this.#slots.forEach((slot, i) => void this.onTap(slot, () => this.#openHole(i)));
    this.onTap(this.LeftMove, () => this.#turnTo(Math.max(1, this.#page - 1)));
    this.onTap(this.RightMove, () => this.#turnTo(Math.min(model.mine.totalPage, this.#page + 1)));
    this.onTap(this.MyMine, this.#openOwnHole);
    this.onTap(this.AddOccupyTimes, () => offerAttempt(model));
    this.onTap(this.PublicPraise, () => MinePromotePublicPraisePopup.Show());
    this.onTap(this.Ranking, () => MineRankPopup.Show());
    this.onTap(this.Record, () => model.doGetSeeMineMail());
    this.onTap(this.Explain, () => ExplainPopup.Show("mine_content"));
    this.listen(this, "added", this.#start);
    // `off(this.reload)` ends only the timer.
    this.watch(GlobalModel.instance, "outdated", () => this.reload());
    this.listen(model, "getMineSuccessEvent", this.commitData);
    this.listen(model, "getBuyMineOccupyTimesSuccessEvent", this.#showAttempts);
    this.listen(model, "getSeeMineMailSuccessEvent", () => MineSeeMailPopup.Show());
  }

  /** Asks for the chosen page. The wait for the next reload begins when it is there. */
  reload(): void {
    this.off(this.reload);
    if (this.onStage) this.model.doGetMine(this.#regionId, this.#page);
  }

  override commitData(): void {
    const { mine, isFull } = this.model;
    this.#showPage(mine.pageInfo, mine.totalPage);
    this.#showAttempts();
    this.Footer.visible = true;
    if (this.#page !== STILL_PAGE) this.after(RELOAD_INTERVAL, this.reload);
    this.MyMineFull.visible = isFull;
    AnimHelper.planAndStopAnim("AnimMyMine", isFull, this);
    advanceTutorialAt(TutorialStep.MineOpen);
  }

  get #regionId(): number {
    return this.TabBar.selectedIndex + 1;
  }

  #start(): void {
    const { level } = DataManager.userValue;
    const tab = regions.findIndex(({ from, to }) => level >= from && level <= to);
    if (tab >= 0) this.#startTab = tab;
    this.TabBar.selectedIndex = -1;
    this.TabBar.selectedIndex = this.#startTab;
  }

  #enterRegion(index: number): void {
    this.#turnTo(1);
    LabelAlert.Show(text(regions[index].notice));
  }

  #turnTo(page: number): void {
    this.#page = page;
    this.#showPage([], this.model.mine.totalPage);
    this.reload();
  }

  #showPage(holes: readonly OreHolePageInfoValue[], totalPage: number): void {
    this.mineArr = holes;
    this.Page.text = text("mine_page", this.#page);
    this.LeftMove.visible = this.#page > 1;
    this.RightMove.visible = this.#page < totalPage;
    const row = this.model.rowOf({ regionId: this.#regionId, pageId: this.#page, pagePos: 1 });
    const isSingle = holes.length === 1;
    this.Mine2.scale = isSingle ? SINGLE_SCALE : 1;
    this.#slots.forEach((slot, i) => {
      const hole = holes[isSingle ? i - MIDDLE : i];
      slot.visible = Boolean(hole);
      if (hole) slot.show(hole, row, this.model.isOwn(hole));
    });
  }

  #showAttempts(): void {
    const { fightNum } = this.model.mine;
    this.ResidualTimes.text = fightNum;
    this.ResidualTimes.color = fightNum === 0 ? ColorHelper.RedString : ColorHelper.GreenString;
  }

  #openHole(slot: number): void {
    sound.play(GameConfig.getSoundPath("orehole"));
    const pagePos = this.mineArr.length === 1 ? 1 : slot + 1;
    MineSeePopup.Show({ regionId: this.#regionId, pageId: this.#page, pagePos });
  }

  #openOwnHole(): void {
    if (this.model.ownInfo) MineSeePopup.Show(this.model.ownInfo);
    else LabelAlert.Show(text("mine_notoccupy"));
  }
}
