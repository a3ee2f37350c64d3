import { AnimationHelper } from "@com/component/helper/AnimationHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { writeGod } from "@com/modules/controls/items/itemLook.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type EaseName, type Filter, FrameAnimation, frameSets, loader, pool, Tween } from "@engine";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleBodyRenderUI } from "@generated/ui/battle/itemRender/BattleBodyRenderUI.ts";

export type Point = { x: number; y: number };
type Done = () => void;
/** What the figure does, in the order in which its pictures are named. */
type Action = "stand" | "move" | "attack" | "cast" | "hit" | "dead";

const restX = 60;
const rageMax = 1000;

/** Animation id of a hero's figure. */
export const figureId = (fashionId: number): number => fashionId + (fashionId > 100000 ? 100000 : 10000);

interface BuffLook {
  visual: string;
  x: number;
  y: number;
  scale: number;
}

function buffLook(buff: string): BuffLook | null {
  const text = buff && DataManager.getJsonItem("JsonSkillBuff", buff)?.buf_icon_id;
  if (!text) return null;
  const [visual = "", x = "", y = "", scale = ""] = String(text).split(",");
  const isTint = visual === "1" || visual === "2";
  return isTint || y !== "" ? { visual, x: Number(x) || 0, y: Number(y) || 0, scale: Number(scale) || 1 } : null;
}

/** One hero on a battle field: the figure with its name and bars, its motions, and the marks of its buffs. */
export class BattleBodyRender extends BattleBodyRenderUI {
  heroData: BattleHeroValue | null = null;
  /** 1 stands on the left and strikes to the right, 2 the other way round. */
  direction = 1;
  /** Child index in the scene, to which the hero returns after it has acted in front. */
  depthIndex = 0;
  /** May be chosen as the target of the selected skill. */
  isBeSelect = false;
  /** The player is choosing this hero's skill. */
  isCastHero = false;
  speed = 0;
  #figure = 0;
  #isDead = false;
  #curHp = 0;
  #maxHp = 0;
  #rage = 0;
  #flashing = false;
  #tint: readonly Filter[] | null = null;
  #restY = this.Root.y;
  readonly #stagePoint: Point = { x: 0, y: 0 };
  /** Buffs on show, each with its effect animation where it has one of its own. */
  readonly #buffs = new Map<string, FrameAnimation | null>();

  // Setup

  setHero(hero: BattleHeroValue, isBoss = false, scale = 1): void {
    this.heroData = hero;
    this.#isDead = false;
    this.#restY = this.Root.y;
    const row = DataManager.getJsonItem("JsonHero", hero.heroId);
    this.#figure = figureId(hero.fashionId || (row?.model_id ?? 0));
    this.Body.scale = scale * (isBoss ? 1.5 : 1);
    this.speed = hero.attr?.speed ?? 0;
    void this.#act("stand");
    if (!row) return;
    this.setName(hero.heroName || StringHelper.unicodeDecode(row.name), hero.reliveLevel, hero.quality);
    this.setLevel(hero.level);
    this.setRace(row.race_new);
    this.setGod(Number(row.if_god) || 0);
  }

  setPosition({ x, y }: Point): void {
    this.pos(x, y);
  }

  /** Stores the hero's position on the stage, measured from a local point. */
  setGlobalPoint({ x, y }: Point): void {
    Object.assign(this.#stagePoint, this.localToGlobal(x, y));
  }

  setName(name: string, reliveLevel: number, quality: number): void {
    this.Name.text = name;
    this.Name.color = ColorHelper.GetColorStr(quality);
    this.Relive.text = reliveLevel > 0 ? `+${reliveLevel}` : "";
  }
  setLevel(level: number): void {
    this.Level.text = level > 0 ? level : "";
  }
  setRace(race: number): void {
    this.Race.skin = race > 0 ? GameConfig.getImagePath("Common", `bg_attribute_${race}`) : "";
  }
  setGod(god: number): void {
    writeGod(this.God, god);
  }

  /** Shows the hero as fallen or as standing, without a motion. */
  setStatus(isDead: boolean): void {
    if (this.#isDead === isDead) return;
    this.rebirth();
    this.#isDead = isDead;
    if (isDead) this.Content.alpha = 0;
  }

  setMaxHp(value: number): void {
    this.#maxHp = value;
    this.#showHp();
  }
  setHp(value: number): void {
    this.#curHp = value;
    this.#showHp();
  }
  /** The hp that earlier fights have left the hero; 0 = it had none before this one. */
  setRemainHp(value: number): void {
    if (value > 0) this.setHp(Math.min(value, this.#curHp));
  }
  setRage(value: number): void {
    this.#rage = value;
    this.RageProgress.visible = true;
    this.RageProgress.value = value / rageMax;
  }
  get curHp(): number {
    return this.#curHp;
  }

  #showHp(): void {
    this.Hp.text = StringHelper.formatNumber(Math.max(0, this.#curHp));
    const share = this.#maxHp > 0 ? this.#curHp / this.#maxHp : 0;
    this.tween(this.HpProgress, { value: share }, 150);
  }

  // Position

  /** The resting position of `Root`. */
  get rest(): Point {
    return { x: restX, y: this.#restY };
  }

  getPosition(): Point {
    return { ...this.#stagePoint };
  }
  /** Follows the figure when it has left its place. */
  getPositionHero({ x, y }: Point): Point {
    return this.Root.localToGlobal(x, y);
  }

  // Changes

  /** Takes hp, or gives some when `loss` is below 0. */
  changeHp(loss: number, timeScale: number, dies = false): void {
    this.setHp(Math.min(this.#maxHp, this.#curHp - loss));
    if (!dies) return;
    this.#isDead = true;
    void this.#act("dead", false);
    this.tween(this.Content, { alpha: 0 }, Math.floor(400 / timeScale), { delay: Math.floor(300 / timeScale) });
  }
  changeRage(change: number): void {
    this.setRage(this.#rage + change);
  }

  rebirth(): void {
    this.#isDead = false;
    Tween.clearAll(this.Content);
    this.Content.alpha = 1;
    void this.#act("stand");
  }

  /** Shows buffs: entries joined by "|", the buff's id in the second place of each. */
  addBuff(text: string): void {
    for (const entry of text.split("|")) {
      const buff = entry.split(",")[1] ?? "";
      const look = buffLook(buff);
      if (!look || this.#buffs.has(buff)) continue;
      this.#buffs.set(buff, null);
      if (look.visual === "1") this.setColor(ColorHelper.GetGrayScaleFilter(), true);
      else if (look.visual === "2") this.setColor(ColorHelper.GetGreenScaleFilter(), true);
      else if (!this.#shows(look.visual)) void this.#showEffect(buff, look);
    }
  }

  removeBuff(text: string): void {
    for (const buff of text.split(",")) {
      const look = buffLook(buff);
      const effect = this.#buffs.get(buff);
      if (!look || !this.#buffs.delete(buff)) continue;
      if (look.visual === "1" || look.visual === "2") this.#restoreTint();
      if (!effect) continue;
      // Another buff may look the same.
      const heir = [...this.#buffs.keys()].find((it) => buffLook(it)?.visual === look.visual);
      if (heir) this.#buffs.set(heir, effect);
      else pool.give(`battleeffect_${look.visual}`, effect);
    }
  }

  clearBuff(): void {
    this.removeBuff([...this.#buffs.keys()].join(","));
  }

  /** Buffs on show, in the order in which they came. */
  get curBuff(): string[] {
    return [...this.#buffs.keys()];
  }

  buffDisplay(visible: boolean): void {
    this.AnimBox.visible = visible;
  }

  #shows(effect: string): boolean {
    return [...this.#buffs].some(([buff, animation]) => animation && buffLook(buff)?.visual === effect);
  }

  async #showEffect(buff: string, { visual, x, y, scale }: BuffLook): Promise<void> {
    const effect = pool.take(`battleeffect_${visual}`, () => new FrameAnimation());
    this.#buffs.set(buff, effect);
    const isLoaded = effect.hasFrames || (await effect.load(GameConfig.getAnimationPath(visual)));
    if (!isLoaded || this.#buffs.get(buff) !== effect) {
      Logger.log(`不存在的Buff特效：${visual}`);
      return;
    }
    effect.anchorX = 0.5;
    effect.anchorY = 0.5;
    effect.scale = scale;
    this.AnimBox.addChild(effect).pos(x, y);
    effect.play();
  }

  /** Colours the body; with `save` for as long as a buff lasts. */
  setColor(filters: readonly Filter[] | null, save = false): void {
    if (save) this.#tint = filters;
    this.Body.filters = filters ?? this.#tint;
  }

  #restoreTint(): void {
    const visuals = this.curBuff.map((it) => buffLook(it)?.visual);
    const grey = visuals.includes("1") && ColorHelper.GetGrayScaleFilter();
    this.setColor(grey || (visuals.includes("2") ? ColorHelper.GetGreenScaleFilter() : null), true);
  }

  /** 0 none, 2 may be chosen as target, 3 chooses its skill. */
  setBgStatus(status: 0 | 2 | 3): void {
    this.SelectBg.visible = status !== 0;
    this.SelectBg.tint = status === 2 ? 0xff6a50 : 0xffffff;
  }

  // Motions. Times are for a speed of 1.

  /** Enters the field from its own side. */
  startEnterScene(direction: number): void {
    this.Root.x = restX + (direction === 1 ? -260 : 260);
    void this.#act("move");
    this.#glide({ x: restX }, 700, () => void this.#act("stand"));
  }

  injureOnce(timeScale: number, onFinish?: Done): void {
    if (this.#flashing) return;
    this.#flashing = true;
    this.setColor(ColorHelper.GetRedScaleFilter());
    this.Root.x = restX - 5 * this.#forward;
    this.after(Math.floor(200 / timeScale), () => {
      this.#flashing = false;
      this.Root.x = restX;
      this.setColor(null);
      onFinish?.();
    });
  }

  /** One hit of several; with `left` more to come the body stays where it is pushed to. */
  injureMore(left: number, timeScale: number, onFinish?: Done): void {
    const { y } = this.Root;
    this.setColor(ColorHelper.GetRedScaleFilter());
    const at = (ms: number, step: () => void): void =>
      this.after(Math.floor(ms / timeScale), () => !this.#isDead && step());
    [30, 60, 90, 120].forEach((ms, i) => {
      const push = (2 + Math.floor(Math.random() * 3)) * (i % 2 === 0 ? 1 : -1);
      at(ms, () => this.Root.pos(restX + push, y));
    });
    this.after(Math.floor(135 / timeScale), () => {
      this.Root.pos(restX, left > 0 ? y : this.#restY);
      this.setColor(null);
      onFinish?.();
    });
  }

  dodge(timeScale: number, onFinish?: Done): void {
    const ms = Math.floor(150 / timeScale);
    this.#glide({ x: this.Root.x - 30 * this.#forward }, ms, () => {
      this.#glide({ x: restX }, ms);
      onFinish?.();
    });
  }

  /** Lunges and returns: a strike. */
  wave(timeScale: number, onFinish?: Done): void {
    const { x } = this.Root;
    void this.#act("attack", false);
    const back = (): void => {
      this.#glide({ x }, Math.floor(100 / timeScale));
      onFinish?.();
    };
    this.#glide({ x: x + 30 * this.#forward }, Math.floor(200 / timeScale), back, "backIn");
  }

  move({ x, y }: Point, ms: number, onFinish?: Done): void {
    void this.#act("move");
    this.#glide({ x, y }, ms, () => {
      if (!this.#isDead) void this.#act("stand");
      onFinish?.();
    });
  }

  zoom(timeScale: number, onFinish?: Done): void {
    // The size of a boss is in `Body`, so these hold for all.
    const [small, large, rest] = [0.8, 1.1, 1];
    const ms = Math.floor(20 / timeScale);
    const settle = (): void => {
      this.tween(this.Root, { scale: rest }, ms, { delay: 20 });
      onFinish?.();
    };
    const swell = (): void => void this.tween(this.Root, { scale: large }, ms, { complete: settle });
    this.tween(this.Root, { scale: small }, Math.floor(280 / timeScale), { complete: swell });
  }

  hitAttack(timeScale: number): void {
    if (!this.#isDead) void this.#act("hit", false);
    this.BattleBodyMove.play(0, false);
    void timeScale;
  }
  hitback(timeScale: number): void {
    this.hitAttack(timeScale);
  }
  block(): void {
    this.BattleBodyMove.play(0, false);
  }
  rageSkill(): void {
    void this.#act("cast", false);
  }

  /** Moves to the front of the scene, or one step behind the front when the skill darkens everything else. */
  topDepth(sceneChange: string, timing: number): void {
    const [depth, when, x] = sceneChange.split(",");
    const top = (this.parent?.numChildren ?? 1) - 1;
    const behind = x !== undefined && Number(when) === timing && Number(depth) === 1;
    this.parent?.setChildIndex(this, behind ? top - 1 : top);
  }
  resetDepth(): void {
    this.parent?.setChildIndex(this, this.depthIndex);
  }

  /** Resets it for another hero. */
  clear(): void {
    this.clearBuff();
    Tween.clearAll(this.Root);
    Tween.clearAll(this.Content);
    this.stopTimers();
    this.Body.clear();
    this.#tint = null;
    this.#flashing = false;
    this.setColor(null);
    this.setBgStatus(0);
    this.RageProgress.visible = false;
    this.Root.pos(restX, this.#restY);
    this.Root.scale = 1;
    this.Plate.visible = true;
    this.Content.alpha = 1;
    this.heroData = null;
    this.isBeSelect = false;
    this.isCastHero = false;
  }

  override destroy(): void {
    this.clear();
    super.destroy();
  }

  get #forward(): number {
    return this.direction === 1 ? 1 : -1;
  }

  #glide(
    { x, y = this.Root.y }: { x: number; y?: number },
    ms: number,
    complete?: Done,
    ease: EaseName = "linear",
  ): void {
    this.tween(this.Root, { x, y }, ms, { ease, ...(complete && { complete }) });
  }

  /** Plays an action of the figure; after a single play it returns to idle, unless it has fallen. */
  async #act(action: Action, loop = true): Promise<void> {
    const figure = this.#figure;
    const name = `${figure}_${action}${this.direction}`;
    if (!frameSets.get(name)) {
      const atlas = GameConfig.getAnimationPath(`fight_${figure}`);
      await loader.load(atlas);
      defineActions(figure);
      if (this.destroyed || this.#figure !== figure || !this.heroData) return;
    }
    this.Body.play(0, loop, name);
    this.off(this.#standAgain);
    if (!loop && action !== "dead") this.listenOnce(this.Body, "complete", this.#standAgain);
  }

  #standAgain(): void {
    this.Body.play(0, true, `${this.#figure}_stand${this.direction}`);
  }
}

const lengths: Record<Action, number> = { stand: 8, move: 8, attack: 8, cast: 8, hit: 3, dead: 5 };

/** Names the picture sequences of a figure, for both directions. */
function defineActions(figure: number): void {
  for (const [action, count] of Object.entries(lengths)) {
    for (const direction of [1, 2]) {
      const pictures = AnimationHelper.getAnimationUrlsAttack(`fight_${figure}`, `${action}${direction}`, count);
      frameSets.define(`${figure}_${action}${direction}`, pictures);
    }
  }
}
