import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { heroExtra } from "@com/global/formation/extras.ts";
import { SILVER_AN_ITEM } from "@com/global/formation/relive.ts";
import { reliveHeroes, TOP_RELIVE, Training } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { materialHeroes } from "@com/modules/controls/pickers/heroFilters.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { Button, Node } from "@engine";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { AdvanceCostUI } from "@generated/ui/formation/develop/AdvanceCostUI.ts";
import { hindranceOf } from "../advance.ts";
import { canTrainNow } from "../heroChanges.ts";
import type { Demand } from "./MaterialSlot.ts";

const TOP_QUALITY = 7;

/** What an advance takes: items, silver and, at some levels, untrained heroes of the same quality. */
export class AdvanceCost extends AdvanceCostUI {
  #demand: Demand = { eq: 0, num: 0 };

  /** False until the server has named the price for the hero that is shown. */
  get isKnown(): boolean {
    return this.MaterialNum.isKnown;
  }

  get isAffordable(): boolean {
    return this.isKnown && !this.MaterialNum.isShort && !this.GoldNum.isShort;
  }

  /** Forgets the price, and for another step the chosen heroes. */
  reset(hero: HeroValue | null): void {
    this.visible = hero !== null && hero.reliveLevel < TOP_RELIVE;
    this.MaterialNum.amount = null;
    this.GoldNum.amount = null;
    const eq = Math.min(TOP_QUALITY, hero?.quality ?? 0);
    const num = hero ? reliveHeroes(eq, hero.reliveLevel) : 0;
    this.#demand = { eq, num, from: hero?.reliveLevel, developedPid: hero?.pid };
    this.HeroNum.ask(this.#demand, text("formation_xhtozyx", ColorHelper.GetColourQualityName(eq)));
    this.BtnOne.visible = this.#demand.num > 0;
  }

  showPrice(items: number): void {
    this.MaterialNum.amount = items;
    this.GoldNum.amount = items * SILVER_AN_ITEM;
  }

  /** Marks what has to be pressed. The button is lit while only items and silver can be lacking. */
  mark(button: Button, dot: Node, hero: HeroInfo | null, lastLevel = TOP_RELIVE): void {
    const { isFull, Red } = this.HeroNum;
    const value = hero?.heroValue;
    const isHindered = !value || value.reliveLevel >= lastLevel || hindranceOf(value) !== null;
    const canAdvance = !isHindered && this.isAffordable && canTrainNow(Training.Relive, hero);
    button.unlit = isHindered || !isFull;
    Red.visible = canAdvance && !isFull;
    dot.visible = canAdvance && isFull;
  }

  /** Whether items and silver suffice; if not, it shows where to get more. */
  checkPrice(): boolean {
    return (
      UseItemAlert.CheckShow(UseItemAlert.RELIVEITEM, this.MaterialNum.amount) &&
      UseItemAlert.CheckShow(UseItemAlert.SILVER, this.GoldNum.amount)
    );
  }

  /** Chooses as many ordinary heroes as are needed, those with the lowest `worth` first. */
  pickAll(worth: (hero: HeroInfo) => number = () => 0): void {
    const fitting = new Set(materialHeroes(this.#demand));
    const heroes = (DataManager.Heros ?? []).filter((it) => fitting.has(it) && heroExtra(it) === 0);
    heroes.sort((a, b) => worth(a) - worth(b));
    this.HeroNum.pids = heroes.slice(0, this.#demand.num).map((it) => it.heroValue!.pid);
    this.HeroNum.dispatchEvent("chosen");
    const isShort = heroes.length < this.#demand.num;
    if (isShort && fitting.size > heroes.length) LabelAlert.Show(text("picker_onlyheroes"));
    else if (heroes.length === 0) LabelAlert.Show(text("formation_tpzyxbz"));
  }
}
