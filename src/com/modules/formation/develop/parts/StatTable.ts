import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { Node } from "@engine";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StatLineUI } from "@generated/ui/formation/develop/StatLineUI.ts";

/** Node names, and the middle of the captions' keys. */
const statNames = ["Hp", "PAtk", "MAtk", "PDef", "MDef", "Speed"] as const;
export const statKeys = ["hp", "patk", "matk", "pdef", "mdef", "speed"] as const;

/** Hit, crit and block show only what lies above the base that every hero has. */
const rates = [
  { name: "Hit", key: "hit", field: "hitRate", base: 1000, sign: "+" },
  { name: "Dodge", key: "dodge", field: "dodgeRate", base: 0, sign: "" },
  { name: "Crit", key: "crit", field: "critRate", base: 100, sign: "+" },
  { name: "ReCirt", key: "recrit", field: "resistcritRate", base: 0, sign: "+" },
  { name: "Block", key: "block", field: "blockRate", base: 50, sign: "+" },
  { name: "ReBlock", key: "reblock", field: "resistblockRate", base: 0, sign: "+" },
] as const;

/** A hero's six attributes, each with what it becomes next, and if asked its six rates. */
export class StatTable extends Node {
  columns = 2;
  rowHeight = 30;
  rates = false;
  /** Whether large numbers are abbreviated. */
  isShort = false;
  readonly #lines: StatLineUI[] = [];
  #pid = 0;

  /** Shows the hero's values, or zeros, and nothing next. Base values or others can take the place of its own. */
  show(hero: HeroValue | null, values = hero ? sixValues(hero) : [], captions?: readonly string[]): void {
    const isSame = hero?.pid === this.#pid;
    this.#pid = hero?.pid ?? 0;
    for (const [i, name] of statNames.entries()) {
      const { Caption, Value } = this.#line(i, name);
      Caption.text = captions?.[i] ?? text(`common_${statKeys[i]}label`);
      Value.format = (value) => this.#format(value);
      Value.show(values[i] ?? 0, isSame);
    }
    for (const [i, { name, key, field, base, sign }] of (this.rates ? rates : []).entries()) {
      const { Caption, Value } = this.#line(6 + i, name);
      Caption.text = text(`common_${key}label`);
      Value.format = (value) => (hero ? `${value < 0 ? "" : sign}${value / 10}%` : "0");
      Value.show(hero ? hero[field] - base : 0, isSame);
    }
    this.showNext([]);
  }

  /** A number stands behind an arrow; a text, such as "+5%", directly behind the value. */
  showNext(values: readonly (number | string)[]): void {
    for (const [i, { Arrow, Next }] of this.#lines.entries()) {
      const value = values[i] ?? "";
      Arrow.visible = typeof value === "number";
      Next.text = typeof value === "number" ? this.#format(value) : value;
    }
  }

  #format(value: number): string {
    return this.isShort ? StringHelper.formatNumber7(value) : String(value);
  }

  #line(index: number, name: string): StatLineUI {
    if (this.#lines[index]) return this.#lines[index];
    const line = this.addChild(new StatLineUI());
    const width = this.width / this.columns;
    const row = Math.floor(index / this.columns);
    line.size(width, this.rowHeight).pos((index % this.columns) * width, row * this.rowHeight);
    line.Value.name = name;
    line.Next.name = `Next${name}`;
    this.height = (row + 1) * this.rowHeight;
    this.#lines[index] = line;
    return line;
  }
}
