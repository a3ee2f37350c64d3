import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { stoneEntry, stoneRow } from "@com/data/thingRows.ts";
import { isBetterStone, Stock, stonesInSlots } from "@com/global/formation/Stock.ts";
import { stoneclNum, Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { StoneSelectPopup } from "@com/modules/controls/pickers/StoneSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setPrice } from "@engine";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { StoneTrainViewUI } from "@generated/ui/controls/training/StoneTrainViewUI.ts";
import { markMain } from "./actions.ts";
import { StoneTrainRender } from "./StoneTrainRender.ts";
import { isWashWaiting, suitTiers, washCosts, washLines } from "./stoneTraining.ts";
import { WashLine } from "./WashLine.ts";

const { SILVER, GOLD, CHUNJINGZHIYUAN: DUST } = UseItemAlert;
const Payment = { SilverAndDust: 0, Gold: 1 } as const;
const Decision = { Replace: 0, Keep: 1 } as const;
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
    this.onTap(this.Qh, this.#strengthen);
    this.onTap(this.Xl5, () => this.#washOrDecide(5, Decision.Replace));
    this.onTap(this.Xl1, () => this.#washOrDecide(1, Decision.Keep));
    this.onTap(this.BtnReplace, this.#replace);
    for (const button of [this.Xl1, this.Xl5]) {
      setPrice(button, this.GloBuy, () => this.Type.selectedIndex === Payment.Gold && !isWashWaiting(this.Data));
    }
    this.onTap(this.BtnRemove, () => this.#wear(Wear.Off, this.Data));
    this.onTap(this.BtnSm, () => ExplainPopup.Show("stone_explain"));
    this.listen(GlobalModel.instance, "StoneBuyCard", this.#trained);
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
    const stone = this.#worn[this.#row.minor_type - 1] ?? this.#worn.find(Boolean);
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
    const best = new Stock().bestStones[row.minor_type - 1];
    AnimHelper.planAndStopAnim("ImgAmin", Boolean(best && isBetterStone(best, stone)), this);
    const suit = row.suit ? DataManager.getJsonItem("JsonFuShiSuit", row.suit) : null;
    this.Suit.show(suit?.name, worn.filter((it) => stoneRow(it)?.suit === row.suit).length, suitTiers(suit?.suit));
    this.#showWash();

    const cost = stoneclNum(row.quality, stone.level);
    this.Qh.visible = cost > 0;
    this.StrengthTop.visible = cost <= 0;
    this.XhNum.show(DUST, cost);
    AnimHelper.planAndStopAnim("AminImg", cost > 0 && !this.XhNum.isShort, this);
    const [[attribute, value] = [0, 0]] = readBonuses(stone.mainAttr);
    const { level } = stone;
    return [
      this.LevelRow.show({ name: text("gear_level"), now: level, next: cost > 0 ? level + 1 : level }, trained),
      this.AttributeRow.show({ name: attributeName(attribute), now: value }, trained),
    ];
  }

  #showWash(): void {
    const waits = isWashWaiting(this.Data);
    const { silver, dust, gold } = washCosts(this.#row);
    this.#lines.array = washLines(this.Data, this.#row);
    this.JbNum.show(SILVER, silver);
    this.CJNum.show(DUST, dust);
    this.GloBuy.show(GOLD, gold);
    this.Xl5.label = text(waits ? "stone_xlth" : "stone_xlf");
    this.Xl1.label = text(waits ? "stone_xlbth" : "stone_xlo");
    markMain(this.Xl5, waits || this.#page === 1);
    markMain(this.Qh, !waits && this.#page === 0, "_big");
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
    const { silver, dust, gold } = washCosts(this.#row);
    const payment = this.Type.selectedIndex;
    const canPay =
      payment === Payment.Gold
        ? gold > 0 && UseItemAlert.CheckShow(GOLD, gold * times)
        : silver > 0 && UseItemAlert.CheckShow(SILVER, silver * times) && UseItemAlert.CheckShow(DUST, dust * times);
    if (canPay) GlobalModel.instance.doStoneWash(this.Data.pid, payment, times);
  }

  #replace(): void {
    StoneSelectPopup.Show({ minorType: this.#row.minor_type, onSelect: (stone) => this.#wear(Wear.On, stone) });
  }

  #wear(type: number, stone: StoneValue): void {
    this.model.doHeroStone(this.#heroPid, stone.pid, this.#row.minor_type, type);
  }
}
