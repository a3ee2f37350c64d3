import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { stoneEntry, stoneRow } from "@com/data/thingRows.ts";
import { isBetterStone, Stock, stonesInSlots } from "@com/global/formation/Stock.ts";
import { isStoneStreng, stoneclNum, Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { StoneSelectPopup } from "@com/modules/controls/pickers/StoneSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { checkCost, UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { noteChange } from "@engine";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { StoneTrainViewUI } from "@generated/ui/controls/training/StoneTrainViewUI.ts";
import { markMain } from "./actions.ts";
import { StoneTrainRender } from "./StoneTrainRender.ts";
import { isWashWaiting, suitTiers, washCosts, washLines } from "./stoneTraining.ts";
import { WashLine } from "./WashLine.ts";

const { CHUNJINGZHIYUAN: DUST } = UseItemAlert;
/** Its options are those of `washCosts`. */
const Payment = { SilverAndDust: 0 } as const;
const Decision = { Replace: 0, Keep: 1 } as const;
const LABEL_ABOVE_PRICE = -17;
/** The first argument of "StoneBuyCard" after a decision. */
const DECIDED = 3;

/** Strengthens, washes, replaces or takes off the rune stones that one hero wears. */
export class StoneTrainView extends popup("StoneTrainView", StoneTrainViewUI<StoneValue>, {
  module: "Formation",
}) {
  readonly #strip = this.StoneList.of(StoneTrainRender, { tap: ({ stone }) => (this.Data = stone) });
  readonly #lines = this.WashList.of(WashLine);
  #row!: Row<"JsonFuShi">;
  /** Kept apart, since a stone that is taken off forgets its wearer. */
  #heroPid = 0;
  #page = 0;

  constructor() {
    super();
    this.Stage.place = "treasury";
    this.Type.selectedIndex = Payment.SilverAndDust;
    this.Type.selectHandler = () => this.#showPrices();
    this.onTap(this.Qh, this.#strengthen);
    this.onTap(this.Xl5, () => this.#washOrDecide(5, Decision.Replace));
    this.onTap(this.Xl1, () => this.#washOrDecide(1, Decision.Keep));
    this.onTap(this.BtnReplace, this.#replace);
    this.onTap(this.BtnRemove, () => this.#wear(Wear.Off, this.Data));
    this.onTap(this.BtnSm, () => ExplainPopup.Show("stone_explain"));
    this.listen(GlobalModel.instance, "StoneBuyCard", this.#trained);
    // What a washing has brought may come before the reply, and turns the buttons into a decision.
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showWash);
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showMarks);
    // The stones arrive as new records, and the reply to a training may have been lost.
    this.listen(GlobalModel.instance, "recordsRenewed", this.#followSlot);
  }

  override initialize(): void {
    this.listen(this.model, "heroStoneFuShiSuccessEvent", this.#followSlot);
  }

  /** `page` is what the player came for: 0 strengthening, 1 washing. */
  onShow(stone: StoneValue, page = 0): void {
    this.#heroPid = stone.heroPid;
    this.#page = page;
    if (stone.heroPid > 0 && stoneRow(stone)) this.Data = stone;
    else this.close();
  }

  override commitData(): void {
    this.#draw(false);
  }

  /** By slot; null for an empty one. */
  get #worn(): (StoneValue | null)[] {
    return stonesInSlots(DataManager.getStoneHeroPid(this.#heroPid));
  }

  /** Shows what the slot holds now, else another of the hero's stones; closes with the last one. */
  #followSlot(): void {
    const here = this.#worn[this.#row.minor_type - 1];
    const stone = here ?? this.#worn.find(Boolean);
    // Whoever has tapped twice to take one off means no other.
    if (!here) noteChange(this.BtnRemove);
    if (stone) this.Data = stone;
    else this.close();
  }

  #trained(step: number, decision: number): void {
    this.dataSource = DataManager.getStoneByPid(this.Data.pid) ?? this.Data;
    const gains = this.#draw(true);
    if (step !== DECIDED) this.Stage.celebrate(...gains);
    else if (decision === Decision.Replace) this.Stage.celebrate(text("gear_washed"));
  }

  /** Returns what a training has gained. */
  #draw(trained: boolean): string[] {
    const stone = this.Data;
    const row = stoneRow(stone)!;
    const worn = this.#worn.filter((it) => it !== null);
    this.#row = row;
    this.Stage.show(stoneEntry(stone));
    this.Wearer.show(DataManager.getHeroByPid(this.#heroPid)?.heroValue ?? null);
    this.#strip.array = worn.map((it) => ({ stone: it, selected: it.pid === stone.pid }));
    const suit = row.suit ? DataManager.getJsonItem("JsonFuShiSuit", row.suit) : null;
    this.Suit.show(suit?.name, worn.filter((it) => stoneRow(it)?.suit === row.suit).length, suitTiers(suit?.suit));
    this.#showWash();

    const cost = stoneclNum(row.quality, stone.level);
    this.Qh.visible = cost > 0;
    this.StrengthTop.visible = cost <= 0;
    this.XhNum.show(DUST, cost);
    this.#showMarks();
    const [[attribute, value] = [0, 0]] = readBonuses(stone.mainAttr);
    const { level } = stone;
    return [
      this.LevelRow.show({ name: text("gear_level"), now: level, next: cost > 0 ? level + 1 : level }, trained),
      this.AttributeRow.show({ name: attributeName(attribute), now: value }, trained),
    ];
  }

  #showMarks(): void {
    const stock = new Stock();
    const best = stock.bestStones[this.#row.minor_type - 1];
    AnimHelper.planAndStopAnim("ImgAmin", Boolean(best && isBetterStone(best, this.Data)), this);
    AnimHelper.planAndStopAnim("AminImg", isStoneStreng(this.Data, stock), this);
  }

  #showWash(): void {
    const waits = isWashWaiting(this.Data);
    const [[silver = null, dust = null] = [], [gold = null] = []] = washCosts(this.#row);
    this.#lines.array = washLines(this.Data, this.#row);
    this.JbNum.show(silver);
    this.CJNum.show(dust);
    this.GloBuy.show(gold);
    this.#showPrices();
    this.Xl5.label = text(waits ? "stone_xlth" : "stone_xlf");
    this.Xl1.label = text(waits ? "stone_xlbth" : "stone_xlo");
    markMain(this.Xl5, waits || this.#page === 1);
    markMain(this.Qh, !waits && this.#page === 0, "_big");
  }

  get #washCosts(): ResourceValue[] {
    return washCosts(this.#row)[this.Type.selectedIndex] ?? [];
  }

  /** While a result waits, the buttons decide on it, and take nothing. */
  #showPrices(): void {
    const waits = isWashWaiting(this.Data);
    for (const [button, price, times] of [
      [this.Xl1, this.Price1, 1],
      [this.Xl5, this.Price5, 5],
    ] as const) {
      price.show(button, this.#washCosts, times);
      price.visible = !waits;
      button.labelOffsetY = waits ? 0 : LABEL_ABOVE_PRICE;
    }
  }

  #strengthen(): void {
    const { pid, level } = this.Data;
    if (UseItemAlert.CheckShow(DUST, stoneclNum(this.#row.quality, level))) GlobalModel.instance.doStoneUpLevel(pid);
  }

  #washOrDecide(times: number, decision: number): void {
    if (isWashWaiting(this.Data)) GlobalModel.instance.doStoneWashReplace(this.Data.pid, decision);
    else this.stoneWash(times);
  }

  stoneWash(times: number): void {
    if (this.Data.level < this.#row.need_lv) {
      LabelAlert.Show(text("stone_cjdjbz", this.#row.need_lv));
      return;
    }
    const costs = this.#washCosts;
    // Without a known price nothing is bought.
    if (!costs[0]?.num || !costs.every((it) => checkCost(it, times))) return;
    GlobalModel.instance.doStoneWash(this.Data.pid, this.Type.selectedIndex, times);
  }

  #replace(): void {
    StoneSelectPopup.Show({ minorType: this.#row.minor_type, onSelect: (stone) => this.#wear(Wear.On, stone) });
  }

  #wear(type: number, stone: StoneValue): void {
    this.model.doHeroStone(this.#heroPid, stone.pid, this.#row.minor_type, type);
  }
}
