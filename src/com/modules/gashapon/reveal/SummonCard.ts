import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { openItem } from "@com/modules/controls/items/itemLook.ts";
import { sound, ticker } from "@engine";
import { SummonCardUI } from "@generated/ui/gashapon/SummonCardUI.ts";
import type { Drawn } from "./Drawn.ts";
import { sparks } from "./sparks.ts";

/** From this quality on a card throws sparks and keeps a glow. */
const FINE = 4;

/** The card of one result: dealt face down, then turned over. A tap on its face tells what it is. */
export class SummonCard extends SummonCardUI<Drawn> {
  /** By how many degrees it trembles. */
  #tremor = 0;

  constructor() {
    super();
    this.onTap(this, () => this.Back.visible || openItem(this.Data.thing));
    this.every(0, () => (this.Sides.rotation = this.#tremor * Math.sin(ticker.now / 22)));
  }

  /** Takes a result, and stays hidden until it is dealt. */
  show(drawn: Drawn): void {
    this.Data = drawn;
    this.visible = false;
    this.Glow.alpha = this.#tremor = 0;
    this.#face(false);
    if (drawn.hero) {
      this.Hero.showKind(drawn.thing.id);
      return;
    }
    this.Icon.show(drawn.thing);
    this.EquipGlow.tint = drawn.tint;
    this.Name.text = drawn.name;
    this.Name.color = ColorHelper.GetColorStr(drawn.quality);
  }

  drop(): void {
    const { y } = this;
    Object.assign(this, { visible: true, alpha: 0, y: y - 110 });
    this.tween(this as SummonCard, { y }, 800, { ease: "strongOut" });
    this.tween(this as SummonCard, { alpha: 1 }, 250);
    sound.play(GameConfig.getSoundPath("build_up"));
  }

  /** Glows and trembles, face down. */
  shine(tint: number, tremor: number): void {
    this.Glow.tint = tint;
    this.#tremor = tremor;
    this.tween(this.Glow, { alpha: 1 }, 200);
  }

  turnOver(): void {
    this.#tremor = 0;
    this.tween(this.Sides, { scaleX: 0 }, 110, { complete: () => this.#open() });
  }

  #open(): void {
    const { quality, tint } = this.Data;
    this.#face(true);
    this.Glow.tint = tint;
    this.tween(this.Sides, { scaleX: 1 }, 220, { ease: "backOut" });
    this.tween(this.Glow, { alpha: quality >= FINE ? (quality - 2) / 4 : 0 }, 200);
    if (quality < FINE) return;
    Object.assign(this.Wave, { tint, alpha: 1, scale: 0.5 });
    this.tween(this.Wave, { alpha: 0, scale: 1.5 }, 450, { ease: "quadOut" });
    sparks(this, { x: this.width / 2, y: this.height / 2, from: 60, to: 230, count: quality * 2, ms: 700, tint });
  }

  #face(isUp: boolean): void {
    this.Back.visible = !isUp;
    this.Hero.visible = isUp && Boolean(this.Data.hero);
    this.Equip.visible = isUp && !this.Data.hero;
  }
}
