import { GameConfig } from "@com/config/GameConfig.ts";
import { sound } from "@engine";
import { RareArrivalUI } from "@generated/ui/gashapon/RareArrivalUI.ts";
import type { Drawn } from "./Drawn.ts";
import { sparks } from "./sparks.ts";

/** Milliseconds for which a hero is only a shadow against the light. */
const SHADOW_MS = 650;

/** A rare result on the whole screen: a flash, its shadow in a pillar of light, then its colours and its name. */
export class RareArrival extends RareArrivalUI<Drawn> {
  constructor() {
    super();
    this.Flash.drawRect(0, 0, this.width, this.height, "#fff8e6");
  }

  /** Hides, and loads the hero's picture while the card charges. */
  prepare(drawn: Drawn): void {
    const { hero, thing, tint, name, isRare } = drawn;
    this.Data = drawn;
    this.visible = false;
    this.stopTimers();
    if (!isRare) return;
    this.Body.skin = hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "";
    this.Icon.show(hero ? null : thing);
    this.Name.text = name;
    this.Stars.count = hero?.hero_star ?? 0;
    for (const light of [this.Glow, this.Beam]) light.tint = tint;
  }

  play(): void {
    this.visible = true;
    this.#paint(0x000000);
    this.Caption.alpha = 0;
    this.Figure.scale = 1.5;
    this.Beam.alpha = 1;
    this.#flash(1, 450);
    this.tween(this.Figure, { scale: 0.94 }, SHADOW_MS, { ease: "strongOut" });
    this.after(SHADOW_MS, this.#light);
    sound.play(GameConfig.getSoundPath("rage"));
  }

  #light(): void {
    const around = { x: this.Figure.x, y: this.Figure.y, tint: 0xffd98c };
    this.#paint(0xffffff);
    this.#flash(0.7, 300);
    this.Caption.scale = 2.4;
    this.tween(this.Figure, { scale: 1 }, 400, { ease: "backOut" });
    this.tween(this.Beam, { alpha: 0.35 }, 800);
    this.tween(this.Caption, { alpha: 1, scale: 1 }, 260, { ease: "strongIn", delay: 120 });
    sparks(this, { ...around, from: 80, to: 640, count: 40, ms: 1300 });
    this.every(500, () => sparks(this, { ...around, from: 240, to: 520, count: 5, ms: 1800 }));
    sound.play(GameConfig.getSoundPath("evolution"));
  }

  #paint(tint: number): void {
    for (const picture of [this.Body, this.Icon, this.Icon.picture]) picture.tint = tint;
  }

  #flash(alpha: number, ms: number): void {
    this.Flash.alpha = alpha;
    this.tween(this.Flash, { alpha: 0 }, ms, { ease: "quadOut" });
  }
}
