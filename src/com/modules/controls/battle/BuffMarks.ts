import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type Filter, FrameAnimation, type Node, pool } from "@engine";

const GREY = "1";
const GREEN = "2";

export interface BuffLook {
  /** A tint, or the id of an effect animation. */
  visual: string;
  isTint: boolean;
  x: number;
  y: number;
  scale: number;
}

export function buffLook(buff: string): BuffLook | null {
  const fields = `${DataManager.getJsonItem("JsonSkillBuff", buff)?.buf_icon_id ?? ""}`.split(",");
  const [visual = "", x, y, scale] = fields;
  const isTint = visual === GREY || visual === GREEN;
  if (!isTint && fields.length < 3) return null;
  return { visual, isTint, x: Number(x) || 0, y: Number(y) || 0, scale: Number(scale) || 1 };
}

/** Shows a fighter's buffs: looping effects in a box, tints on the figure. Buffs that look alike share one mark. */
export class BuffMarks {
  readonly #box: Node;
  readonly #figure: Node;
  readonly #effects = new Map<string, FrameAnimation>();
  #tint: readonly Filter[] | null = null;

  constructor(box: Node, figure: Node) {
    this.#box = box;
    this.#figure = figure;
  }

  /** Shows these buffs and no others. */
  show(buffs: readonly string[]): void {
    const looks = buffs.flatMap((buff) => buffLook(buff) ?? []);
    const has = (visual: string): boolean => looks.some((it) => it.visual === visual);
    for (const [visual, effect] of this.#effects) {
      if (has(visual)) continue;
      this.#effects.delete(visual);
      pool.give(`battlebuff_${visual}`, effect);
    }
    for (const look of looks) if (!look.isTint && !this.#effects.has(look.visual)) void this.#add(look);
    this.#tint = has(GREY) ? ColorHelper.GetGrayScaleFilter() : has(GREEN) ? ColorHelper.GetGreenScaleFilter() : null;
    this.setColor(null);
  }

  /** Colours the figure for a moment; null brings the tint of its buffs back. */
  setColor(filters: readonly Filter[] | null): void {
    this.#figure.filters = filters ?? this.#tint;
  }

  async #add({ visual, x, y, scale }: BuffLook): Promise<void> {
    const effect = pool.take(`battlebuff_${visual}`, () => new FrameAnimation());
    this.#effects.set(visual, effect);
    const isLoaded = effect.hasFrames || (await effect.load(GameConfig.getAnimationPath(visual)));
    if (!isLoaded || this.#effects.get(visual) !== effect) {
      Logger.log(`不存在的Buff特效：${visual}`);
      return;
    }
    Object.assign(effect, { anchorX: 0.5, anchorY: 0.5, scale, x, y });
    this.#box.addChild(effect).play();
  }
}
