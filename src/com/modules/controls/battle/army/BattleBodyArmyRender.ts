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

/** Everybody who fights on one side. Partners and guards are seen only in army mode. */
export interface Army {
  users: readonly BattleUserValue[];
  heros: readonly BattleHeroValue[];
  partners: readonly BattleHeroValue[];
  guards: readonly BattleHeroValue[];
}

/** How far each column stands from the front line, how many stand in it, how far apart, and how large. */
interface Ranks {
  columns: readonly number[];
  rows: number;
  gap: number;
  scale: number;
}
/** A few partners don't stand further apart than this. */
const MOST_GAP = 130;

const captainRank: Ranks = { columns: [56], rows: 1, gap: 0, scale: 1 };

/** The ranks behind the captain, by the battle's visual code: those who fight are large, and an escort stays behind. */
const ranks: Record<number, { heroes: Ranks; partners: Ranks; guards: Ranks }> = {
  1: formation({ columns: [150, 254], rows: 3, gap: 212, scale: 1.45 }, [], []),
  2: formation({ columns: [130, 210], rows: 3, gap: 218, scale: 1.25 }, [280], []),
  3: formation({ columns: [126, 194], rows: 3, gap: 218, scale: 1.2 }, [248], [284, 302]),
};

function formation(heroes: Ranks, partners: readonly number[], guards: readonly number[]) {
  return {
    heroes,
    partners: { columns: partners, rows: 10, gap: 72, scale: 0.7 },
    guards: { columns: guards, rows: 8, gap: 88, scale: 0.55 },
  };
}

/** The partners of the tutorial's story battle, by direction; 0 is a soldier. */
const storyPartners: Record<number, readonly number[]> = {
  1: [10247, 10007, 10178, 10154, 10172, 10094, 10082, 10079, 10148, 10145],
  2: [10064, 10202, 10181, 0, 0, 10106, 10085, 10139, 0, 0],
};

/**
 * One side of a battle as an army that moves as one and has one bar of hp. Its origin is the middle of the front line.
 * The less hp is left, the fewer partners and guards stand; chance decides who falls first.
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
    this.HpProgress.x = direction === 1 ? -12 - this.HpProgress.width : 12;
    this.HpProgress.skin = GameConfig.getImagePath("Common", direction === 1 ? "meter_blue" : "meter_red");
    const { heroes: heroRanks, partners: partnerRanks, guards: guardRanks } = ranks[battleVisual] ?? ranks[3]!;
    this.#place(new BattleBodyRoleItem(direction, users[0]), captainRank, 0);
    heros.forEach((hero, i) => {
      const plate = this.#place(new BattleBodyHeroItem(direction, hero), heroRanks, i);
      if (plate) this.heroPlates.set(hero, plate);
    });
    if (isTutorialAt(TutorialStep.CaptureStoryBattle)) {
      this.plotAnim(partnerRanks);
      return;
    }
    const rows = Math.max(...partners.map((it) => it.upPos));
    const spread = { ...partnerRanks, gap: Math.min(MOST_GAP, (partnerRanks.gap * partnerRanks.rows) / rows) };
    for (const it of partners) this.#addOther(new BattleBodyHeroItem(direction, it), spread, it.upPos - 1);
    for (const it of guards) this.#addOther(new BattleBodyDefHeroItem(direction, it.upPos), guardRanks, it.upPos - 1);
  }

  /** The scripted army of the tutorial. */
  plotAnim(ranks: Ranks): void {
    storyPartners[this.direction]!.forEach((heroId, upPos) => {
      const plate = new BattleBodyHeroItem(this.direction, new BattleHeroValue({ heroId, upPos, quality: 6 }));
      if (heroId === 0) Object.assign(plate.Name, { text: text("battle_weisoldier"), color: ColorHelper.YellowString });
      this.#addOther(plate, ranks, upPos);
    });
  }

  /** Where a unit has its feet while the army is at rest. */
  getPositionByHeroItem(plate: ArmyPlate): Point {
    return { x: this.x + plate.x, y: this.y + plate.y };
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
  #place<Plate extends ArmyPlate>(plate: Plate, { columns, rows, gap, scale }: Ranks, index: number): Plate | null {
    const back = columns[Math.floor(index / rows)];
    if (back === undefined) {
      plate.destroy();
      return null;
    }
    const row = index % rows;
    const fromMiddle = Math.ceil(row / 2) * (row % 2 === 1 ? 1 : -1) - (rows % 2 === 0 ? 0.5 : 0);
    // Every second column stands a little lower, so that neighbours don't cover each other's names.
    plate.pos(-back * this.forward, fromMiddle * gap + (index < rows ? -0.2 : 0.2) * (columns.length > 1 ? gap : 0));
    plate.scale = scale;
    plate.zOrder = Math.round(plate.y) + 1000;
    this.#plates.push(this.Content.addChild(plate));
    return plate;
  }
}
