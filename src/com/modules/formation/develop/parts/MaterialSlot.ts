import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { heroMarks } from "@com/global/formation/extras.ts";
import { ThingIcon } from "@com/modules/controls/items/ThingIcon.ts";
import { type HeroMaterial, materialHeroes } from "@com/modules/controls/pickers/heroFilters.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { Label } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MaterialSlotUI } from "@generated/ui/formation/develop/MaterialSlotUI.ts";

const HEAD = 68;

const kindsOf = (heroes: readonly HeroInfo[]): ResourceValue[] =>
  ResourceHelper.itemStrToValueS(HeroHelper.newHeroVo(heroes.map((it) => it.heroValue!.pid))) ?? [];

export interface Demand extends HeroMaterial {
  num: number;
  /** The level or star from which the step leads. */
  from?: number;
}

/** Heroes that a step uses up: what is needed, and who is chosen. A tap opens the picker. */
export class MaterialSlot extends MaterialSlotUI<unknown, { chosen: [] }> {
  /** Heroes that are chosen for something else. */
  takenElsewhere: () => readonly number[] = () => [];
  #demand: Demand = { eq: 0, num: 0 };
  #pids: readonly number[] = [];

  constructor() {
    super();
    this.onTap(this, this.openPicker);
  }

  /** The chosen heroes, less those that are gone, in use or trained by now. */
  get pids(): readonly number[] {
    const fitting = this.#pids.length > 0 ? materialHeroes(this.#demand) : [];
    return this.#pids.filter((pid) => fitting.some((it) => it.heroValue?.pid === pid));
  }
  set pids(pids: readonly number[]) {
    this.#pids = pids;
    this.#draw();
  }

  get isFull(): boolean {
    return this.pids.length >= this.#demand.num;
  }

  /** Another step starts with nobody chosen. The slot hides itself where nobody is needed. */
  ask(demand: Demand, description: string): void {
    const pids = this.#isFor(demand) ? this.pids : [];
    this.#demand = demand;
    this.visible = demand.num > 0;
    this.Ring.skin = GameConfig.getFrameImagePath(`Ring_${Math.min(8, demand.eq)}`);
    this.Desc.text = description;
    this.Desc.color = ColorHelper.GetColorStr(demand.eq);
    this.pids = pids;
  }

  openPicker(): void {
    const demand = this.#demand;
    void openPopup("MultipleHeroPopup", {
      ...demand,
      title: text("synthesis_jlxz"),
      pids: this.pids,
      clearPids: this.takenElsewhere(),
      onSelect: (pids) => {
        // The choice was made for a step that is no longer shown.
        if (this.destroyed || !this.#isFor(demand)) return;
        this.pids = pids;
        this.dispatchEvent("chosen");
      },
    });
  }

  #isFor(demand: Demand): boolean {
    return JSON.stringify(demand) === JSON.stringify(this.#demand);
  }

  /** Special heroes are shown one by one, and the others by kind. */
  #draw(): void {
    const heroes = this.#pids.flatMap((pid) => DataManager.getHeroByPid(pid) ?? []);
    const special = heroes.filter((it) => heroMarks(it).length > 0);
    const ordinary = heroes.filter((it) => !special.includes(it));
    const heads = [
      ...special.map((it) => ({ kind: kindsOf([it])[0]!, words: heroMarks(it).join("\n") })),
      ...kindsOf(ordinary).map((kind) => ({ kind, words: kind.num > 1 ? `x${kind.num}` : "" })),
    ];
    this.Ring.visible = heads.length === 0;
    this.Heads.destroyChildren();
    this.Heads.space = Math.min(0, (this.width - HEAD * heads.length) / Math.max(1, heads.length - 1));
    for (const { kind, words } of heads) {
      const head = this.Heads.addChild(new ThingIcon().size(HEAD, HEAD));
      head.show(kind);
      const label = head.addChild(new Label(words)).pos(4, 2);
      Object.assign(label, { fontSize: 17, color: ColorHelper.WhiteString, stroke: 2, strokeColor: "#1d120a" });
    }
    this.Num.text = text("formation_djxz", this.#pids.length, this.#demand.num);
    this.Num.color = this.#pids.length >= this.#demand.num ? ColorHelper.GreenString : ColorHelper.RedString;
  }
}
