import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { stockOf } from "@com/data/stock.ts";
import { equipExtra, equipMarks, haloMarks, heroMarks, stoneMarks } from "@com/global/formation/extras.ts";
import type { Frame } from "@com/server/frame.ts";
import * as tables from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { hit, isMoneyPrice, List, type Node, priceAt, stage, ticker } from "@engine";
import { practice } from "@practice/controls.ts";
import { lineage, type Point, pathOf, screens, textsIn } from "./nodes.ts";

type Address = Pick<Operation, "dest" | "cmd">;

const addressOf = ({ dest, cmd }: Address): string => `${dest}-${cmd}`;

const { core, fitness, formation } = tables;

/** Payments whose amount no text tells, each with the reason why that is right. */
const exceptions: [operation: Address, reason: string][] = [
  [core.doCheckMapEvent, "what happens at a strange place may cost something, which is the surprise"],
  [core.doGetUseDirect, "the number beside the button tells how many are made, and each takes several pieces"],
  [formation.heroGrownUp, "the player has dealt out the pills one by one"],
  [formation.heroChaWash, "what fixes the character is chosen, and priced, beside the button"],
  [fitness.fitnessUpgrade, "the training goes on by itself, and says so"],
];

const operations = Object.values(tables).flatMap((table) => Object.values(table) as Operation[]);
const paying = new Set(operations.filter((it) => it.pays).map(addressOf));
for (const [operation] of exceptions) paying.delete(addressOf(operation));

/** Gives a thing away for less than it may be worth. */
const LISTING = addressOf(core.doBusSellUp);

/** Milliseconds within which the next tap belongs to the same series. */
const GOES_ON = 2000;
/** A finger that goes on comes down within so many pixels. */
const PLACE = 60;

/** What is given without a price. */
const FREE = "免费";
/** The kinds of what is counted rather than shown: real money and currencies. */
const MONEY = [0, ResourceType.ResourceBid];

/** Real money and gold are taken only by a control that says so, and thus only from a finger that has rested. */
const REAL_MONEY = "0,0";
const GOLD = `${ResourceType.ResourceBid},${ResourceType.GoldID}`;

/** A touch, and what could be read when the finger came down. */
interface Tap {
  control: Node | null;
  path: string;
  /** Where and when the finger came down. */
  place: Point | null;
  at: number;
  /** The one before it, if the finger goes on at one place. */
  before: Tap | null;
  /** The texts of the control itself, of its screen, and of the screen under that, from near to far. */
  texts: string[][];
  /** How much it has taken, by "kind,id". */
  taken: Map<string, number>;
  /** What its control has named as showing the gold or real money that it takes. */
  price: Node | null;
  /** What the whole stage told. */
  stage: string[];
  /** What sets the player's belongings apart from ordinary ones, by "kind,pid". */
  special: Map<string, string[]>;
}

/** By "kind,pid": what a picture must tell besides of a thing that is used up. */
function specialThings(): Map<string, string[]> {
  const { EquipBid, GenuineEnergyBid, HeroBid, StoneBid } = ResourceType;
  const { Equips, HaloTeams, Heros, Stone } = DataManager;
  return new Map([
    // What strengthening has cost comes back.
    ...(Equips ?? []).map((it) => [`${EquipBid},${it.pid}`, equipExtra(it) > 0 ? equipMarks(it) : []] as const),
    ...(HaloTeams ?? []).map((it) => [`${GenuineEnergyBid},${it.pid}`, haloMarks(it)] as const),
    ...(Heros ?? []).map((it) => [`${HeroBid},${it.heroValue?.pid}`, heroMarks(it)] as const),
    ...(Stone ?? []).map((it) => [`${StoneBid},${it.pid}`, stoneMarks(it)] as const),
  ]);
}

const wordsIn = (texts: readonly string[]): string[] => texts.flatMap((it) => it.split(/\s+/));

/** In the questions about things that are no ordinary ones. */
const WARNING = /高品质|特殊/;

/** The texts of a screen, but for the other rows of the list that a node is in. */
function textsAround(node: Node, screen: Node): string[] {
  const path = lineage(node);
  const above = path.slice(1, path.indexOf(screen) + 1);
  const others = above.flatMap((parent, i) =>
    parent instanceof List ? [] : parent.drawOrder.filter((it) => it !== path[i]),
  );
  return [node, ...others].flatMap(textsIn);
}

function look(top: Node, place: Point): Tap {
  const control = lineage(top).find((it) => it.hasEventListener("click")) ?? top;
  const shown = screens().filter((it) => textsIn(it).length > 0);
  const screen = shown.find((it) => it.contains(control)) ?? stage;
  const beneath = shown[shown.indexOf(screen) - 1];
  const texts = [textsIn(control), textsAround(control, screen), beneath ? textsIn(beneath) : []];
  const price = priceAt(lineage(top));
  const seen = { texts, price, stage: textsIn(stage), special: specialThings() };
  return { control, path: pathOf(control), place, at: ticker.now, before: null, taken: new Map(), ...seen };
}

/** What a text tells, but for what the player has in "have/need". */
const numbersIn = (texts: string[]): string[] =>
  texts.flatMap((it) => it.match(/\d+(\.\d+)?[万亿]?(?![\d.万亿]*\/\d)/g) ?? []);

const amountOf = (number: string): number =>
  Number.parseFloat(number) * (number.endsWith("万") ? 1e4 : number.endsWith("亿") ? 1e8 : 1);

/** The single thing that a tap has used up. */
const usedBy = ({ taken }: Tap): string | undefined =>
  [...taken].find(([thing, amount]) => amount === 1 && !MONEY.includes(Number.parseInt(thing, 10)))?.[0];

/** Whether a finger that goes on tapping a control uses up something else than it did before, which has moved there. */
function usesOther(tap: Tap): boolean {
  const used = usedBy(tap);
  let { before } = tap;
  // The rewards may have lain over it meanwhile.
  while (before && !usedBy(before)) before = before.before;
  return used !== undefined && before?.control === tap.control && usedBy(before) !== used;
}

/** Whether the nearest texts that tell a price tell this one. A question without any is about the screen under it. */
function isTold({ texts }: Tap, kind: number, id: number, amount: number): boolean {
  const nearest = texts.find((it) => it.includes(FREE) || numbersIn(it).length > 0) ?? [];
  // One key gives of the foods shown what the hero takes.
  if (kind === ResourceType.FoodBid && numbersIn(nearest).some((it) => amountOf(it) >= amount)) return true;
  const forms = [String(amount), StringHelper.formatNumber(amount), StringHelper.formatNumber7(amount)];
  if (numbersIn(nearest).some((it) => forms.includes(it))) return true;
  // A single thing is shown by its picture.
  if (amount === 1 && !MONEY.includes(kind)) return !nearest.includes(FREE);
  // Who has too little for what the button offers gets less of it.
  const had = stockOf(kind, id) + amount;
  return numbersIn(texts[0]!).some((it) => amountOf(it) > had);
}

/** Compares what each tap takes from the player with what could be read when the finger came down. */
class PriceWatch {
  #tap: Tap | null = null;
  /** What is bought after the tap's answers may be bought by the test itself. */
  #isAnswered = false;
  /** The taps that have sent a payment, by its serial number. */
  #asked = new Map<number, { tap: Tap; address: string; isOwn: boolean }>();

  pressed(place: Point): void {
    const top = hit(stage, place.x, place.y) ?? stage;
    // What takes no touch pays nothing: what is sent now was asked for by the tap before.
    const takesTouch = lineage(top).some((it) => it.hasEventListener("click") || it.hasEventListener("mousedown"));
    if (!takesTouch && this.#tap) return;
    const before = this.#tap;
    this.#tap = look(top, place);
    const isThere = before?.place && Math.hypot(before.place.x - place.x, before.place.y - place.y) < PLACE;
    if (isThere && this.#tap.at - before.at < GOES_ON) this.#tap.before = before;
    this.#isAnswered = false;
  }

  /** The same for an element of the page that lies over the stage. */
  pressedElement(element: Element): void {
    // biome-ignore lint/performance/useDomNodeTextContent: only what is shown can be read.
    const text = element.closest<HTMLElement>("body > *")?.innerText ?? "";
    const path = element.className;
    const seen = { texts: [[text]], price: null, stage: [text], special: new Map() };
    this.#tap = { control: null, path, place: null, at: ticker.now, before: null, taken: new Map(), ...seen };
  }

  sent(frame: Frame): void {
    const address = addressOf(frame);
    if (this.#tap && paying.has(address))
      this.#asked.set(frame.sn, { tap: this.#tap, address, isOwn: !this.#isAnswered });
  }

  /** Asks the server what the taps have taken, if any of them has sent a payment. */
  async judge(): Promise<void> {
    this.#isAnswered = true;
    if (this.#asked.size === 0) return;
    const asked = this.#asked;
    this.#asked = new Map();
    for (const { tap, address, isOwn } of asked.values())
      if (address === LISTING && isOwn && !tap.price)
        console.error(`${tap.path} gives things away for an unread price.`);
    for (const { sn, bid, id, num, pid } of await practice.taken(DataManager.userValue.id)) {
      const { tap } = asked.get(sn) ?? {};
      if (tap && pid !== undefined) this.#judgeThing(tap, `${bid},${pid}`, ResourceHelper.row(bid, id)?.name);
      else tap?.taken.set(`${bid},${id}`, (tap.taken.get(`${bid},${id}`) ?? 0) + num);
    }
    for (const { tap, address, isOwn } of new Map([...asked.values()].map((it) => [it.tap, it])).values()) {
      if (usesOther(tap)) console.error(`A finger that goes on tapping ${tap.path} uses up something else.`);
      for (const [thing, amount] of tap.taken) {
        const [kind, id] = thing.split(",").map(Number) as [number, number];
        const name = ResourceHelper.row(kind, id)?.name ?? "元";
        const words = `A tap on ${tap.path} took ${amount} ${name} (${address}), which could not be read when it began.`;
        if (!isTold(tap, kind, id, amount)) console.error(words);
        const isSaid = thing === REAL_MONEY ? tap.price && isMoneyPrice(tap.price) : thing !== GOLD || tap.price;
        if (isOwn && !isSaid) console.error(`${tap.path} takes ${name} (${address}), but doesn't say so.`);
      }
    }
  }

  /** A single thing that was used up is shown by its picture, but a special one looks like its ordinary twins. */
  #judgeThing({ path, special, stage }: Tap, thing: string, name = ""): void {
    const shown = wordsIn(stage);
    const unseen = wordsIn(special.get(thing) ?? []).filter((it) => !shown.includes(it));
    if (unseen.length > 0 && !stage.some((it) => WARNING.test(it)))
      console.error(`A tap on ${path} used up ${name} (${unseen.join(" ")}), which looked like an ordinary one.`);
  }
}

export const priceWatch = new PriceWatch();
