import { FontHelper } from "@com/component/helper/FontHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { BattleBodyRender, type Point } from "@com/modules/controls/battle/BattleBodyRender.ts";
import { NumberTextRender } from "@com/modules/controls/common/NumberTextRender.ts";
import { GoodsItemRewRender } from "@com/modules/controls/items/GoodsItemRewRender.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { pool, Tween } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { HangupThreeMapViewUI } from "@generated/ui/hangupThree/HangupThreeMapViewUI.ts";
import type { HangupThreeModel } from "../HangupThreeModel.ts";

type Side = 1 | 2;

const timeScale = 1.5;
/** Where a striker stops, seen from its target. */
const strikeOffset: Record<Side, number> = { 1: -15, 2: 135 };
const shelf = "battlebodyrender";
const rowShelf = "hangupReward";

/** What an idle team earns: silver, hero soul and experience. */
const income: readonly number[] = [ResourceType.SilverID, ResourceType.HeroSoulID, ResourceType.ExpID];
const beginnersIncome = income.map((id) => `${ResourceType.ResourceBid},${id},120`).join("|");

/** The list of features at the right edge would cover numbers beyond here. */
const [listsLeft, listsEnd] = [536, 460];

const unitScale = 1.25;
const { feet } = BattleBodyRender;

/**
 * Places 1 to 3 stand next to the middle, 4 to 6 behind them. The middle row is set back by half a column, so that no
 * head covers the name plate of the row above.
 */
function place(side: Side, position: number): Point {
  const column = Math.floor((position - 1) / 3);
  const row = (position - 1) % 3;
  const out = 68 + 128 * column + (row === 1 ? 64 : 0);
  return { x: (side === 1 ? -out : out) - feet.x * unitScale, y: 120 * row - feet.y * unitScale };
}

/**
 * The idle battle: the team fights waves on the current floor while the home screen is on the stage. It is only an
 * animation: it counts its own hits and sends nothing.
 */
export class HangupThreeMapView extends HangupThreeMapViewUI {
  declare readonly model: HangupThreeModel;
  /** The units of each side by their place. */
  readonly #units: Record<Side, Map<number, BattleBodyRender>> = { 1: new Map(), 2: new Map() };
  #rows: GoodsItemRewRender[] = [];
  /** Hp of an enemy, and what each hit takes. */
  #strength = 0;
  #target = 0;
  /** Incremented whenever the field is cleared, to cancel steps that were scheduled before. */
  #round = 0;

  constructor() {
    super();
    this.listen(this, "display", this.heroArr);
    this.listen(ModuleManager.windows, "changed", this.#followGrowth);
    this.listen(this, "undisplay", () => {
      this.itemClear2(3);
      this.#clearRewards();
    });
  }

  /** Rebuilds the team from the current lineup; a paused battle does so when it goes on. */
  heroArr(): void {
    if (this.visible) this.isShowPan();
  }

  /** Starts again, with the lineup and the floor as they are now. */
  isShowPan(): void {
    this.itemClear2(3);
    this.after(1000, this.#begin);
  }

  /** Clears the own side (1), the enemies (2), or everything, which also ends what goes on. */
  itemClear2(type: number): void {
    if (type !== 2) this.#clearSide(1);
    if (type !== 1) this.#clearSide(2);
    if (type !== 1 && type !== 2) this.#round++;
    this.#target = 0;
    this.off(this.#begin);
    this.off(this.#strike);
  }

  // Waves

  #begin(): void {
    this.itemClear2(3);
    this.#buildTeam();
    this.#buildEnemies();
    if (this.#units[1].size === 0 || this.#units[2].size === 0) {
      // The heroes or the floor have not arrived yet.
      this.itemClear2(3);
      this.after(3000, this.#begin);
      return;
    }
    this.#frame();
    this.#enter(1);
    this.#enter(2);
    this.after(1300, this.#strike);
  }

  #nextWave(): void {
    this.itemClear2(2);
    this.#buildEnemies();
    if (this.#units[2].size === 0) return;
    this.#frame();
    this.#enter(2);
    this.after(1300, this.#strike);
  }

  #buildTeam(): void {
    let hp = 0;
    // Heroes learn their places from this.
    DataManager.getUpHeros();
    for (const hero of DataManager.getTeamHeros()) {
      const value = hero?.heroValue;
      if (!value || this.#units[1].has(hero.teamPos)) continue;
      const { id: heroId, reliveLevel, quality, level, heroName } = value;
      const data = { serverId: 1, characterId: 1, heroId, upPos: hero.teamPos, reliveLevel, quality, level, heroName };
      this.#addUnit(1, hero.teamPos, new BattleHeroValue(data), Number(value.hp));
      hp += Number(value.hp);
    }
    this.#strength = Math.ceil(hp / Math.max(1, this.#units[1].size));
  }

  /** Heroes are trained in the windows over the field. */
  #followGrowth(): void {
    for (const hero of DataManager.getTeamHeros()) {
      const unit = hero && this.#units[1].get(hero.teamPos);
      if (!unit || !hero.heroValue) continue;
      const { id, level, reliveLevel, quality } = hero.heroValue;
      if (unit.heroData?.heroId !== id) {
        // He has evolved, and looks different.
        this.heroArr();
        return;
      }
      unit.setName(unit.Name.text, reliveLevel, quality);
      unit.Level.text = level;
    }
  }

  #buildEnemies(): void {
    this.model.curFloorValue?.heros.forEach(({ id: heroId, level, reliveLevel, quality }, i) => {
      const data = { serverId: 2, characterId: 1, heroId, upPos: i + 1, reliveLevel, quality, level };
      this.#addUnit(2, i + 1, new BattleHeroValue(data), this.#strength);
    });
  }

  #addUnit(side: Side, position: number, hero: BattleHeroValue, hp: number): void {
    const unit = this.BattleScene.addChild(pool.take(shelf, () => new BattleBodyRender()));
    unit.direction = side;
    unit.setHero(hero);
    // The rows stand too close for these marks, and hit points mean nothing here.
    unit.Hp.visible = false;
    unit.setRace(0);
    unit.setGod(0);
    unit.scale = unitScale;
    unit.setMaxHp(hp);
    unit.setHp(hp);
    // Only plumes and weapons reach into the row above, and they must not cover its name plates.
    unit.zOrder = 2 - ((position - 1) % 3);
    this.#units[side].set(position, unit);
  }

  /** Zooms in when there are few fighters. */
  #frame(): void {
    const places = [...this.#units[1].keys(), ...this.#units[2].keys()];
    const few = places.every((it) => it <= 2);
    this.BattleScene.scale = few ? 1.3 : 1;
    this.BattleScene.y = few ? 300 : 245;
  }

  #enter(side: Side): void {
    for (const [position, unit] of this.#units[side]) {
      unit.setPosition(place(side, position));
      unit.startEnterScene();
    }
  }

  #clearSide(side: Side): void {
    for (const unit of this.#units[side].values()) {
      unit.clear();
      pool.give(shelf, unit);
    }
    this.#units[side].clear();
  }

  // Strikes

  /** Each enemy falls to one hit, dealt by the own units in turn. */
  #strike(): void {
    const enemies = [...this.#units[2].values()];
    const team = [...this.#units[1].values()];
    const defender = enemies[this.#target];
    const attacker = team[this.#target % team.length];
    if (!attacker) {
      this.isShowPan();
      return;
    }
    if (!defender) {
      this.#showRewards();
      this.#nextWave();
      return;
    }
    const dash = Math.floor(200 / timeScale);
    // After a long frame the entrance may still be running, so current positions are not reliable.
    Tween.clearAll(attacker.Root);
    const { x, y } = attacker.rest;
    const goal = defender.localToGlobal();
    const near = attacker.globalToLocal(goal.x, goal.y);
    const offset = strikeOffset[attacker.direction as Side];
    attacker.buffDisplay(false);
    attacker.zOrder += 3;
    const back = (): void => {
      attacker.zOrder -= 3;
      attacker.buffDisplay(true);
      this.#target++;
      this.#strike();
    };
    const hit = (): void => {
      this.#hit(defender);
      attacker.move({ x, y }, dash, this.#whileFighting(back));
    };
    const lunge = (): void =>
      attacker.wave(
        timeScale,
        this.#whileFighting(() => this.after(80, this.#whileFighting(hit))),
      );
    attacker.move({ x: near.x + offset, y: near.y + y }, dash, this.#whileFighting(lunge));
  }

  /** A step of an attack does nothing once the map was cleared under it. */
  #whileFighting(step: () => void): () => void {
    const round = this.#round;
    return () => {
      if (round === this.#round) step();
    };
  }

  #hit(defender: BattleBodyRender): void {
    defender.changeHp(this.#strength, timeScale, true);
    defender.injureOnce(timeScale);
    defender.hitAttack();
    const number = NumberTextRender.getNumberTxt(this.Effect);
    number.font = FontHelper.RedNumFontName;
    number.fontSize = 30;
    number.text = `-${this.#strength}`;
    const { x, y } = defender.localToGlobal(48, 16);
    // It pops up at one and a half times its size.
    const end = y < listsEnd ? listsLeft : this.Effect.width;
    const place = this.Effect.globalToLocal(Math.min(x, end - number.width * 0.75), y);
    number.pos(place.x, place.y);
    number.startTween(timeScale);
  }

  // What a wave brings

  /** A second's or a minute's share of what the team earns. */
  #earned(): ResourceValue[] {
    const { rewStr, hangupValue } = this.model;
    const hourly = hangupValue && DataManager.getJsonItem("JsonHangupDrop", hangupValue.gid)?.drop_fix_hour;
    const divisor = !rewStr && hangupValue ? HOUR_SECONDS : 60;
    const values = ResourceHelper.itemStrToValue(rewStr || (hangupValue ? hourly : beginnersIncome)) ?? [];
    return values
      .filter(({ id }) => income.includes(id))
      .map(({ id, num }) => new ResourceValue({ bid: ResourceType.ResourceBid, id, num: Math.ceil(num / divisor) }));
  }

  #showRewards(): void {
    this.#clearRewards();
    this.#rows = this.#earned().map((value, i) => {
      const row = this.RewBox.addChild(pool.take(rowShelf, () => new GoodsItemRewRender()));
      row.Data = value;
      row.pos(0, this.RewBox.height - (40 * (i + 1) + 100));
      row.alpha = 0;
      this.tween(row, { alpha: 1 }, 100, { delay: 100 * i });
      this.model.gotoRew(value);
      return row;
    });
    if (this.#rows.length === 0) return;
    this.tween(this.RewBox, { y: -30, alpha: 0.4 }, 500, { ease: "strongIn", delay: 500 });
    this.after(1000, this.#clearRewards);
  }

  #clearRewards(): void {
    Tween.clearAll(this.RewBox);
    this.RewBox.y = 0;
    this.RewBox.alpha = 1;
    for (const row of this.#rows) pool.give(rowShelf, row);
    this.#rows = [];
  }
}
