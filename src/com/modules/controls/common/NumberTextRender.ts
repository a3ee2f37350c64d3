import { type Node, NumberText, pool } from "@engine";

const shelf = "DamageNumber";

/** A number that pops up and floats away, such as damage over a fighter. Battles show many, so they are pooled. */
export class NumberTextRender extends NumberText {
  /** Takes a number from the pool and adds it to a node. */
  static getNumberTxt(parent: Node): NumberTextRender {
    const number = pool.take(shelf, () => new NumberTextRender());
    number.name = shelf;
    number.autoSize();
    return parent.addChild(number);
  }

  /** Returns a number to the pool; those that were started return by themselves. */
  static addNumberTxt(number: NumberTextRender): void {
    pool.give(shelf, number);
  }

  static clear(): void {
    pool.clear(shelf);
  }

  /** Shows the number around its place; with a time scale of 2 it takes half the time. */
  startTween(timeScale = 1): void {
    const ms = (time: number): number => Math.floor(time / timeScale);
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.alpha = 1;
    this.scale = 1.2;
    const rise = (): void => {
      const complete = (): void => NumberTextRender.addNumberTxt(this);
      this.tween(this, { y: this.y - 50, alpha: 0 }, ms(300), { delay: ms(500), complete });
    };
    const shrink = (): void => {
      this.tween(this, { scale: 1 }, ms(50), { ease: "elasticOut", complete: rise });
    };
    this.tween(this, { scale: 1.5 }, ms(30), { ease: "elasticIn", delay: 10, complete: shrink });
  }
}
