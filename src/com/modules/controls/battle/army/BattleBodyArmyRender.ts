import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { BattleHeroValue, type BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleBodyArmyRenderUI } from "@generated/ui/battle/itemRender/BattleBodyArmyRenderUI.ts";
import { type Point, withMotions } from "../motions.ts";
import type { ArmyPlate } from "./ArmyPlate.ts";
import { BattleBodyDefHeroItem } from "./BattleBodyDefHeroItem.ts";
import { BattleBodyHeroItem } from "./BattleBodyHeroItem.ts";
import { BattleBodyRoleItem } from "./BattleBodyRoleItem.ts";

export interface Army {
  users: readonly BattleUserValue[];
  heros: readonly BattleHeroValue[];
  partners: readonly BattleHeroValue[];
  guards: readonly BattleHeroValue[];
}

/** How far each column stands from the front line, how many stand in it, and how far apart. */
interface Ranks {
  columns: readonly number[];
  rows: number;
  gap: number;
}
const captainRank: Ranks = { columns: [58], rows: 1, gap: 0 };
const heroRanks: Ranks = { columns: [140, 218], rows: 3, gap: 170 };
const partnerRanks: Ranks = { columns: [290, 355], rows: 5, gap: 128 };
const guardRanks: Ranks = { columns: [412, 446], rows: 8, gap: 88 };

/** A larger army is drawn smaller: by the battle's visual code. */
const scales: Record<number, number> = { 1: 1.2, 2: 0.82, 3: 0.68 };
/** Below this size the ranks close up, and the units shrink no further. */
const SMALLEST = 0.9;

/** The partners of the tutorial's story battle, by direction; 0 is a soldier. */
const storyPartners: Record<number, readonly number[]> = {
  1: [10247, 10007, 10178, 10154, 10172, 10094, 10082, 10079, 10148, 10145],
  2: [10064, 10202, 10181, 0, 0, 10106, 10085, 10139, 0, 0],
};

/**
 * One side of a battle as an army that moves as one and has one bar of hp. Its origin is the middle of the front line.
 * Partners and guards fall in a random order as the side loses hp.
 */
export class BattleBodyArmyRender extends withMotions(BattleBodyArmyRenderUI) {
  /** The fielded heroes. */
  readonly heroPlates = new Map<BattleHeroValue, BattleBodyHeroItem>();
  readonly #plates: ArmyPlate[] = [];
  /** Partners and guards, in the order in which they fall. */
  readonly #others: ArmyPlate[] = [];
  #fallen = 0;
  #curHp = 0;
  #maxHp = 0;

  /** Set `direction` first. Units for which there is no place are left out. */
  setData({ users, heros, partners, guards }: Army, battleVisual: number): void {
    const { direction } = this;
    this.Content.scale = scales[battleVisual] ?? 1;
    this.HpProgress.x = direction === 1 ? -20 - this.HpProgress.width : 20;
    this.HpProgress.skin = GameConfig.getImagePath("Common", direction === 1 ? "meter_green" : "meter_red");
    this.#place(new BattleBodyRoleItem(direction, users[0]), captainRank, 0);
    heros.forEach((hero, i) => {
      const plate = this.#place(new BattleBodyHeroItem(direction, hero), heroRanks, i);
      if (plate) this.heroPlates.set(hero, plate);
    });
    if (isTutorialAt(TutorialStep.CaptureStoryBattle)) {
      this.plotAnim();
      return;
    }
    for (const it of partners) this.#addOther(new BattleBodyHeroItem(direction, it), partnerRanks, it.upPos - 1);
    for (const it of guards) this.#addOther(new BattleBodyDefHeroItem(direction, it.upPos), guardRanks, it.upPos - 1);
  }

  /** The scripted army of the tutorial. */
  plotAnim(): void {
    storyPartners[this.direction]!.forEach((heroId, upPos) => {
      const plate = new BattleBodyHeroItem(this.direction, new BattleHeroValue({ heroId, upPos, quality: 6 }));
      if (heroId === 0) Object.assign(plate.Name, { text: text("battle_weisoldier"), color: ColorHelper.YellowString });
      this.#addOther(plate, partnerRanks, upPos);
    });
  }

  /** Where a unit has its feet while the army is at rest. */
  getPositionByHeroItem(plate: ArmyPlate): Point {
    return { x: this.x + plate.x * this.Content.scale, y: this.y + plate.y * this.Content.scale };
  }

  get curHp(): number {
    return this.#curHp;
  }
  setMaxHp(value: number): void {
    this.#maxHp = value;
  }
  setHp(value: number): void {
    this.#curHp = Math.max(0, value);
    const share = this.#maxHp > 0 ? this.#curHp / this.#maxHp : 0;
    this.Hp.text = StringHelper.formatNumber(this.#curHp);
    this.tween(this.HpProgress, { value: share }, 150);
    this.checkOtherHeroDead(share);
  }

  /** Lets partners and guards fall until as large a share of them stands as is left of the hp. None rises again. */
  checkOtherHeroDead(share: number): void {
    const due = Math.min(this.#others.length, Math.floor((1 - share) * this.#others.length));
    for (; this.#fallen < due; this.#fallen++) this.#others[this.#fallen]!.dead();
  }

  startEnterScene(): void {
    for (const plate of this.#plates) plate.startEnterAnim();
  }

  /** On the way out the units charge; on the way back to rest they fall into line again. */
  override move(goal: Point, ms: number, onFinish?: () => void): void {
    for (const plate of this.#plates) goal === this.rest ? plate.endAttack(ms) : plate.startAttack(ms);
    super.move(goal, ms, onFinish);
  }

  override wave(timeScale: number, onFinish?: () => void): void {
    this.after(200, () => {
      for (const plate of this.heroPlates.values()) plate.Fighter.act("attack");
      super.wave(timeScale, onFinish);
    });
  }

  block(): void {}

  buffDisplay(visible: boolean): void {
    for (const plate of this.heroPlates.values()) plate.AnimBox.visible = visible;
  }

  #addOther(plate: ArmyPlate, ranks: Ranks, index: number): void {
    if (this.#place(plate, ranks, index)) this.#others.splice(randRange(0, this.#others.length), 0, plate);
  }

  /** The first of a column stands in its middle, the next ones below and above in turn. */
  #place<Plate extends ArmyPlate>(plate: Plate, { columns, rows, gap }: Ranks, index: number): Plate | null {
    const back = columns[Math.floor(index / rows)];
    if (back === undefined) {
      plate.destroy();
      return null;
    }
    const row = index % rows;
    const fromMiddle = Math.ceil(row / 2) * (row % 2 === 1 ? 1 : -1) - (rows % 2 === 0 ? 0.5 : 0);
    // Every second column stands a little lower, so that neighbours don't cover each other's names.
    plate.pos(-back * this.forward, fromMiddle * gap + (index < rows ? -0.15 : 0.15) * (rows > 1 ? gap : 0));
    plate.scale = Math.max(1, SMALLEST / this.Content.scale);
    plate.zOrder = Math.round(plate.y) + 1000;
    this.#plates.push(this.Content.addChild(plate));
    return plate;
  }
}
