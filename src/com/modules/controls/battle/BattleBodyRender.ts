import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { writeGod } from "@com/modules/controls/items/itemLook.ts";
import { Tween } from "@engine";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleBodyRenderUI } from "@generated/ui/battle/itemRender/BattleBodyRenderUI.ts";
import { BuffMarks } from "./BuffMarks.ts";
import { FULL_RAGE, type Mark, showActing, showMark } from "./marks.ts";
import { type Point, withMotions } from "./motions.ts";

export type { Point };

/** One hero on a battle field: the figure with its name and bars, its motions, and the marks of its buffs. */
export class BattleBodyRender extends withMotions(BattleBodyRenderUI) {
  /** Where the feet are. */
  static readonly feet: Point = { x: 60, y: 128 };

  heroData: BattleHeroValue | null = null;
  readonly buffs = new BuffMarks(this.AnimBox, this.Body);
  #curHp = 0;
  #maxHp = 0;

  // Setup

  /** Set `direction` first. */
  setHero(hero: BattleHeroValue, isBoss = false): void {
    this.heroData = hero;
    this.HpProgress.skin = GameConfig.getImagePath("Common", `hp_${this.direction}`);
    this.Body.scale = isBoss ? 1.5 : 1;
    this.Body.show(hero, this.direction);
    const row = DataManager.getJsonItem("JsonHero", hero.heroId);
    this.setName(hero.heroName || (row?.name ?? ""), hero.reliveLevel, hero.quality);
    this.Level.text = hero.level > 0 ? hero.level : "";
    this.setRace(row?.race_new ?? 0);
    this.setGod(Number(row?.if_god) || 0);
  }

  setRace(race: number): void {
    this.Race.skin = racePicture(race);
  }
  setGod(god: number): void {
    writeGod(this.God, god);
    // Towards the middle of the field, where the screen has room.
    this.God.x = this.direction === 1 ? 84 : 12;
  }

  setName(name: string, reliveLevel: number, quality: number): void {
    this.Name.text = name;
    this.Name.color = ColorHelper.GetColorStr(quality);
    this.Relive.text = reliveLevel > 0 ? `+${reliveLevel}` : "";
  }

  setPosition({ x, y }: Point): void {
    this.pos(x, y);
  }

  /** Neighbours overlap, so only the figure and its plate take touches. */
  override hitTest(x: number, y: number): boolean {
    return x >= 15 && x < 105 && y >= 50 && y < 160;
  }

  // State

  get curHp(): number {
    return this.#curHp;
  }
  setMaxHp(value: number): void {
    this.#maxHp = value;
    this.setHp(this.#curHp);
  }
  setHp(value: number): void {
    this.#curHp = Math.max(0, value);
    this.Hp.text = StringHelper.formatNumber(this.#curHp);
    this.tween(this.HpProgress, { value: this.#maxHp > 0 ? this.#curHp / this.#maxHp : 0 }, 150);
  }
  /** Takes hp, or gives some when `loss` is below 0. */
  changeHp(loss: number, timeScale: number, dies = false): void {
    this.setHp(Math.min(this.#maxHp, this.#curHp - loss));
    if (dies) this.dead(timeScale);
  }

  setRage(value: number): void {
    this.RageProgress.visible = true;
    this.RageProgress.value = value / FULL_RAGE;
    this.RageLight.visible = value >= FULL_RAGE;
  }

  setBgStatus(mark: Mark): void {
    showMark(this.SelectBg, mark);
  }

  /** Points out the hero whose turn it is. */
  setActing(isActing: boolean): void {
    showActing(this.TurnRing, this.TurnArrow, isActing);
  }

  /** A hero who has left its place shows neither buffs nor plate: they would lie on those of its target. */
  buffDisplay(visible: boolean): void {
    this.AnimBox.visible = this.Plate.visible = visible;
  }

  dead(timeScale: number): void {
    this.Body.act("dead");
    this.tween(this.Content, { alpha: 0 }, Math.floor(400 / timeScale), { delay: Math.floor(600 / timeScale) });
  }
  /** Shows the hero as fallen or as standing, without a motion. */
  setStatus(isDead: boolean): void {
    Tween.clearAll(this.Content);
    this.Content.alpha = isDead ? 0 : 1;
    if (!isDead) this.Body.revive();
  }

  // Motions

  /** Runs onto the field from its own side. */
  startEnterScene(): void {
    this.Root.x = this.rest.x - 260 * this.forward;
    this.move(this.rest, 700);
  }

  override flash(on: boolean): void {
    this.buffs.setColor(on ? ColorHelper.GetRedScaleFilter() : null);
  }
  override wave(timeScale: number, onFinish?: () => void): void {
    this.Body.act("attack");
    super.wave(timeScale, onFinish);
  }
  override zoom(timeScale: number, onFinish?: () => void): void {
    this.Body.act("cast");
    super.zoom(timeScale, onFinish);
  }
  override move(goal: Point, ms: number, onFinish?: () => void): void {
    this.Body.act("move");
    super.move(goal, ms, () => {
      this.Body.act("stand");
      onFinish?.();
    });
  }

  hitAttack(): void {
    this.Body.act("hit");
  }
  block(): void {
    this.BattleBodyMove.play(0, false);
  }
  rageSkill(): void {
    this.Body.act("cast");
  }

  /** Resets it for another hero. */
  clear(): void {
    Tween.clearAll(this.Root);
    Tween.clearAll(this.Content);
    this.stopTimers();
    this.resetMotions();
    this.buffs.show([]);
    this.buffDisplay(true);
    this.setBgStatus(0);
    this.setActing(false);
    this.Body.clear();
    this.RageProgress.visible = this.RageLight.visible = false;
    this.Content.alpha = 1;
    this.heroData = null;
  }

  override destroy(): void {
    if (!this.destroyed) this.clear();
    super.destroy();
  }
}
