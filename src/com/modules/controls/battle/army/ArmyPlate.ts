import { GameConfig } from "@com/config/GameConfig.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { Tween } from "@engine";
import { ArmyPlateUI } from "@generated/ui/battle/itemRender/ArmyPlateUI.ts";

/** One unit of an army, with its feet at x and y. By itself it is a nameless soldier. */
export class ArmyPlate extends ArmyPlateUI {
  readonly direction: number;

  constructor(direction: number) {
    super();
    this.direction = direction;
    this.Bg.skin = GameConfig.getImagePath("Battle", direction === 1 ? "atk_bg" : "def_bg");
    this.Body.scaleX = this.#forward;
  }

  /** The least and the most by which it steps forward when its army charges. */
  protected get step(): readonly [number, number] {
    return [20, 20];
  }

  /** Shows a standing figure, or a soldier if there is none. */
  protected showFigure(model: number): void {
    this.Figure.model = model;
    if (model > 0) this.Figure.play();
    else this.Soldier.skin = GameConfig.getImagePath("Battle", `soldier${this.direction}`);
  }

  startEnterAnim(): void {
    this.Content.x = -500 * this.#forward;
    this.BattleBodyMove.play();
    const complete = (): void => this.BattleBodyMove.gotoAndStop(0);
    this.tween(this.Content, { x: 0 }, 1000, { delay: randRange(10, 100), complete });
  }

  startAttack(ms: number): void {
    this.tween(this.Content, { x: randRange(...this.step) * this.#forward }, ms);
  }
  endAttack(ms: number): void {
    this.tween(this.Content, { x: 0 }, ms);
  }

  dead(): void {
    this.DeadLabel.visible = this.Body.grey = true;
    this.after(1000, this.#fade);
  }

  rebirth(): void {
    this.off(this.#fade);
    Tween.clearAll(this);
    this.DeadLabel.visible = this.Body.grey = false;
    this.alpha = 1;
  }

  override hitTest(x: number, y: number): boolean {
    return Math.abs(x) < 40 && y > -95 && y < 25;
  }

  #fade(): void {
    // A filter costs time even on what can't be seen.
    this.tween<"alpha">(this, { alpha: 0 }, 500, { complete: () => (this.Body.grey = false) });
  }

  get #forward(): number {
    return this.direction === 1 ? 1 : -1;
  }
}
