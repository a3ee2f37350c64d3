import { readRewards } from "@com/component/helper/rewardString.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { stockOf } from "@com/data/stock.ts";
import { Button, HBox, Image, Label, type Node, noteChange, setPrice } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { itemLook } from "./itemLook.ts";

/**
 * "amount" only shows a number; "cost" turns red when the player has less; "need" does so too, and reads "have/need".
 */
export type PriceMode = "amount" | "cost" | "need";

const colors = { enough: "#fff6dc", short: "#ff6a55" };
/** Too many pushes and replies change the stock to listen to them all, so a visible price polls at this interval. */
const CHECK_INTERVAL = 300;

/**
 * An amount of a thing behind its picture, readable on any ground. Scenes name it by the theme's `amount`, `price`,
 * `price.need` or `priceButton`; code fills it with `show("9,99902,50")`, or changes `amount` alone. Until then it reads "…".
 */
export class Price extends HBox {
  readonly icon = this.addChild(new Image());
  readonly label = this.addChild(new Label());
  #thing = new ResourceValue({ bid: ResourceType.ResourceBid, id: ResourceType.GoldID });
  #amount: number | null = null;
  #mode: PriceMode = "amount";
  #note = "";
  #payer: Node | null = null;

  constructor() {
    super();
    this.touch = "none";
    this.align = "middle";
    this.space = 3;
    Object.assign(this.label, { bold: true, stroke: 2.5, strokeColor: "#1d120a" });
    this.fontSize = 22;
    this.listen(this, "added", () => {
      if (this.parent instanceof Button) this.payer = this.parent;
    });
    this.listen(this, "display", this.#draw);
  }

  /** The first thing of a reward string, or an entry; `amount` replaces its count. Nothing hides the price. */
  show(thing: string | ResourceValue | null, amount?: number): void {
    const entry = typeof thing === "string" ? readRewards(thing)[0] : thing;
    const wasVisible = this.visible;
    this.visible = Boolean(entry);
    if (entry) this.#take(entry, amount ?? entry.num, wasVisible);
  }

  /** For scenes: `kind,id`. Gold unless said otherwise. */
  set thing(value: string) {
    this.#take(readRewards(value)[0], null, this.visible);
  }

  /** Null while only the server knows it. */
  get amount(): number {
    return this.#amount ?? 0;
  }
  set amount(value: number | null) {
    this.#take(this.#thing, value, this.visible);
  }

  get isKnown(): boolean {
    return this.#amount !== null;
  }

  /** Words in place of the amount, where there is nothing to buy; empty for none. */
  set note(value: string) {
    if (value === this.#note) return;
    this.#note = value;
    this.#noteChange();
    this.#draw();
  }

  /**
   * What is tapped to pay it, if that isn't the button on which it stands; null if that only asks. Gold is taken only from
   * a rested finger.
   */
  set payer(control: Node | null) {
    this.#payer = control;
    if (control) setPrice(control, this, () => this.#payer === control && this.takesGold);
  }

  get takesGold(): boolean {
    const { bid, id } = this.#thing;
    return bid === ResourceType.ResourceBid && id === ResourceType.GoldID && this.amount > 0 && this.#note === "";
  }

  get mode(): PriceMode {
    return this.#mode;
  }
  set mode(value: PriceMode) {
    this.#mode = value;
    this.stopTimers();
    if (value !== "amount") this.every(CHECK_INTERVAL, this.#write);
    this.#write();
  }

  /** The picture grows with the digits. */
  set fontSize(value: number) {
    const size = Math.round(value * 1.6);
    this.label.fontSize = value;
    this.icon.size(size, size);
  }

  /** Whether the player has less than the amount. */
  get isShort(): boolean {
    return stockOf(this.#thing.bid, this.#thing.id) < this.amount;
  }

  #take({ bid, id }: ResourceValue, amount: number | null, wasVisible: boolean): void {
    const isSame = wasVisible && this.#thing.bid === bid && this.#thing.id === id;
    const isDearer = (amount ?? 0) > this.amount;
    this.#thing = new ResourceValue({ bid, id });
    this.#amount = amount;
    // What training takes grows with each tap, and that is no other decision.
    if (!isSame || (id === ResourceType.GoldID && isDearer)) this.#noteChange();
    this.#draw();
  }

  #noteChange(): void {
    if (this.#payer) noteChange(this.#payer);
  }

  #draw(): void {
    this.icon.skin = itemLook(this.#thing)?.icon ?? "";
    this.icon.visible = this.#note === "";
    this.#write();
  }

  #write(): void {
    const amount = this.#amount === null ? "…" : StringHelper.formatNumber7(this.#amount);
    const held = StringHelper.formatNumber7(stockOf(this.#thing.bid, this.#thing.id));
    this.label.text = this.#note || (this.#mode === "need" ? `${held}/${amount}` : amount);
    const isShort = this.#note === "" && this.#mode !== "amount" && this.isShort;
    this.label.color = isShort ? colors.short : colors.enough;
  }
}
