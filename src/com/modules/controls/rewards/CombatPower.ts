import { FontHelper } from "@com/component/helper/FontHelper.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { NumberTextRender } from "@com/modules/controls/common/NumberTextRender.ts";
import { CombatPowerUI } from "@generated/ui/controls/rewards/CombatPowerUI.ts";

/** A rolling digit changes this often, in milliseconds. */
const PACE = 20;
/** How long the banner stays when all digits have settled. */
const REST = 1500;

/** Flashes by how much the player's battle power has changed; the digits roll, and settle from the left. */
export class CombatPower extends CombatPowerUI {
  static #shown: CombatPower | null = null;

  /** Replaces an earlier change; 0 only clears it. */
  static Show(change: number): void {
    CombatPower.Hide();
    if (!change) return;
    CombatPower.#shown = new CombatPower(change);
    CustomPopUpManager.addPopUp(CombatPower.#shown, LayerManager.modal);
  }

  static Hide(): void {
    const shown = CombatPower.#shown;
    CombatPower.#shown = null;
    for (const digit of shown?.digits ?? []) NumberTextRender.addNumberTxt(digit);
    if (shown) CustomPopUpManager.removePopUp(shown, true);
  }

  private readonly digits: readonly NumberTextRender[];
  readonly #text: string;
  #ticks = 0;

  private constructor(change: number) {
    super();
    const rises = change > 0;
    this.Name.color = rises ? "#12c83e" : "#ff0a00";
    this.#text = String(Math.abs(change));
    this.digits = Array.from(this.#text, (digit) => {
      const number = NumberTextRender.getNumberTxt(this.Digital);
      number.font = rises ? FontHelper.GreenNumFontName : FontHelper.RedNumFontName;
      number.fontSize = 70;
      number.text = digit;
      // All digits are equally wide, whatever they show while they roll.
      number.size(number.width, number.height);
      // The font leaves room above them.
      number.y = -34;
      return number;
    });
    this.every(PACE, this.#roll);
  }

  /** Each digit rolls as many times as there are digits after the one before it has settled. */
  #roll(): void {
    this.#ticks++;
    const settled = Math.floor(this.#ticks / this.digits.length);
    this.digits.forEach((digit, i) => {
      digit.text = i < settled ? this.#text.charAt(i) : Math.floor(Math.random() * 10);
    });
    if (settled < this.digits.length) return;
    this.off(this.#roll);
    this.after(REST, CombatPower.Hide);
  }
}
