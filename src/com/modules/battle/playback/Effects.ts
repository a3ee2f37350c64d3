import { FontHelper } from "@com/component/helper/FontHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Point } from "@com/modules/controls/battle/motions.ts";
import { NumberTextRender } from "@com/modules/controls/common/NumberTextRender.ts";
import { clamp, randRange } from "@com/utils/Mathf.ts";
import { FrameAnimation, frameSets, Image, Label, type Node, pool, sound } from "@engine";
import { type Direction, speeds } from "../BattleConst.ts";
import { sideCentre } from "./Field.ts";
import type { Pace } from "./Pace.ts";
import type { Sound } from "./skillCell.ts";

/** The nodes of the battle screen that effects work on. */
export interface EffectNodes {
  BattleScene: Node;
  Overlay: Node;
  Effect: Node;
  Numbers: Node;
}

/** Loaded for every battle: the sparks of a blow that has no cell, those of everyday blows, and the light of healing. */
export const commonEffects = { plainHit: 130001, strike: 130121, burst: 130155, mend: 130156 } as const;

/** Milliseconds between two jolts of a shake, at every speed. */
const JOLT = 50;
/** Effects are drawn at half their size. */
const EFFECT_SCALE = 2;

const shelf = "battleeffect";

/** Everything that passes over the field during one battle: animations, numbers, words, darkening and shakes. */
export class Effects {
  readonly #nodes: EffectNodes;
  readonly #pace: Pace;
  #stopShaker: (() => void) | null = null;

  constructor(nodes: EffectNodes, pace: Pace) {
    this.#nodes = nodes;
    this.#pace = pace;
  }

  /** Milliseconds of one frame of an effect. */
  get interval(): number {
    return speeds[1].interval / this.#pace.timeScale;
  }

  /**
   * Plays an effect around a point: once, or in a loop until `remove`. Null if it is not loaded; the battle never waits
   * for a file, and the next use finds it.
   */
  play(effect: number, { x, y }: Point, loop = false): FrameAnimation | null {
    const path = GameConfig.getAnimationPath(effect);
    if (!frameSets.get(path)) {
      if (effect > 0) void frameSets.load(path);
      return null;
    }
    const animation = this.#nodes.Effect.addChild(pool.take(shelf, () => new FrameAnimation()));
    Object.assign(animation, { x, y, anchorX: 0.5, anchorY: 0.5, scale: EFFECT_SCALE, interval: this.interval });
    animation.listenOnce(animation, "complete", () => this.remove(animation));
    animation.play(0, loop, path);
    return animation;
  }

  remove(animation: FrameAnimation): void {
    pool.give(shelf, animation);
  }

  playSound({ id, delay }: Sound): void {
    if (id === 0) return;
    void this.#pace.wait(this.#pace.frames(delay)).then(() => sound.play(GameConfig.getSoundPath(`${id}`)));
  }

  // Numbers and words

  showDamageNumber({ x, y }: Point, amount: number, isHeal: boolean, size: number): void {
    const number = NumberTextRender.getNumberTxt(this.#nodes.Numbers);
    number.font = isHeal ? FontHelper.GreenNumFontName : FontHelper.RedNumFontName;
    number.fontSize = size;
    number.text = `${isHeal ? "+" : "-"}${Math.abs(amount)}`;
    number.pos(onScreen(x, number.width), y).startTween(this.#pace.timeScale);
  }

  /** The sum of a blow against several, above the side that took it. */
  showGlobalDamageNumber(total: number, direction: Direction): void {
    const number = NumberTextRender.getNumberTxt(this.#nodes.Numbers);
    number.font = FontHelper.YellowNumFontName;
    number.fontSize = 46;
    number.text = total;
    number.pos(onScreen(sideCentre(direction).x, number.width), 900).startTween(this.#pace.timeScale / 1.5);
    this.showText({ x: number.x, y: number.y - 44 }, "total");
  }

  /** A word of the atlas, such as "crit". */
  showText(at: Point, name: string): void {
    const word = new Image();
    word.skin = GameConfig.getImagePath("Battle", name);
    word.name = name;
    this.#float(word, at, 0.8, 700);
  }

  showLabelText(at: Point, text: string, scale: number, color: string): void {
    const label = Object.assign(new Label(), { fontSize: 20 * scale, bold: true, stroke: 4, strokeColor: "#000000" });
    this.#float(Object.assign(label, { color, text }), at, 1, 600);
  }

  #float(node: Node, { x, y }: Point, scale: number, hold: number): void {
    const ms = this.#pace.scaled(200);
    Object.assign(node, { anchorX: 0.5, anchorY: 0.5, alpha: 0, scale: scale * 1.6 });
    this.#nodes.Numbers.addChild(node).pos(onScreen(x, node.width * scale), y);
    node.tween(node, { alpha: 1, scale }, ms, { ease: "backOut" });
    const leaving = { delay: ms + this.#pace.scaled(hold), complete: () => node.destroy() };
    node.tween(node, { alpha: 0, y: y - 25 }, ms, leaving);
  }

  // The whole field

  darken(isDark: boolean): void {
    const { Overlay } = this.#nodes;
    if (isDark || Overlay.alpha > 0) this.#pace.tween(Overlay, { alpha: isDark ? 0.62 : 0 }, this.#pace.scaled(300));
  }

  /** A new shake replaces a running one. `most` is the largest jolt in steps of three pixels. */
  startShaker(vertical: boolean, ms: number, most = 4): void {
    const scene = this.#nodes.BattleScene;
    const axis = vertical ? "y" : "x";
    const jolt = (): void => {
      scene[axis] = (scene[axis] > 0 ? -3 : 3) * randRange(1, most);
    };
    this.#stopShaker?.();
    const stop = (): void => {
      this.#pace.off(jolt);
      this.#pace.off(stop);
      scene.pos(0, 0);
    };
    this.#stopShaker = stop;
    jolt();
    this.#pace.every(JOLT, jolt);
    this.#pace.after(ms, stop);
  }

  clear(): void {
    const { Effect, Numbers, Overlay } = this.#nodes;
    this.#stopShaker?.();
    Overlay.alpha = 0;
    for (const animation of [...Effect.children]) pool.give(shelf, animation);
    for (const node of [...Numbers.children]) {
      if (node instanceof NumberTextRender) NumberTextRender.addNumberTxt(node);
      else node.destroy();
    }
  }
}

/** Keeps something of this width within the screen. */
function onScreen(x: number, width: number): number {
  const margin = width / 2 + 14;
  return clamp(x, margin, GameConfig.gameWidth - margin);
}
