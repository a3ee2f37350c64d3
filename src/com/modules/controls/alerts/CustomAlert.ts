import { text } from "@com/component/helper/StringHelper.ts";
import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { guarded, setPrice, stage } from "@engine";
import { AlertUI } from "@generated/ui/controls/alerts/AlertUI.ts";

export interface AlertOptions {
  title?: string;
  /** Adds a second button, which answers no. */
  ask?: boolean;
  yes?: string;
  no?: string;
  /** A line in red under the text. */
  warning?: string;
  /** Seconds for which "yes" can't be pressed yet. */
  wait?: number;
  /** Whether a tap beside the box closes it; yes, unless said otherwise. */
  closable?: boolean;
  /** Whether such a tap counts as a no. */
  outsideIsNo?: boolean;
  /** The question names a price or uses something up, and closes when that may have changed. */
  quotes?: boolean;
  /** "Yes" takes gold, or what can't be had back: a finger that goes on tapping has to rest first. */
  needsPause?: boolean;
  /** It stands on the other half of the screen than the thumb, which may go on tapping. */
  aside?: boolean;
  /** Called once with the player's choice. */
  onClose?: (yes: boolean) => void;
}

/** How far from the middle of the screen it stands aside. */
const ASIDE = 240;

/** A message box. Several can be open; the newest is on top. */
export class CustomAlert extends popup("CustomAlert", AlertUI, { many: true }) {
  #options: AlertOptions = {};
  readonly #countdown = new Countdown(this, (seconds) => this.#showWait(seconds));

  onShow(message: string, options: AlertOptions = {}): void {
    this.#options = options;
    const { title, ask = false, no, warning = "", wait = 0, closable = true } = options;
    this.quotes = options.quotes ?? false;
    this.stays = !closable;
    this.closeEffect = UICustomEffect.alphaCloseEffect;
    this.TxtLabel.text = message;
    this.BoxAlert.height += Math.max(0, this.TxtLabel.height - 30);
    if (options.aside) this.BoxAlert.centerY = stage.input.lastY > stage.height / 2 ? -ASIDE : ASIDE;
    this.LblTitle.text = title || text("common_tipslabel");
    this.IsTest.text = warning;
    this.BtnCancel.label = no || text("common_cancelabel");
    this.BtnCancel.visible = ask;
    if (!ask) this.BtnConfirm.x = this.BoxAlert.width / 2;
    this.CloseTips.visible = closable;
    if (closable) this.onTap(this.BtnClose, this.#outside);
    this.onTap(this.BtnCancel, () => this.#answer(false));
    this.onTap(this.BtnConfirm, this.#confirm);
    if (options.needsPause) setPrice(this.BtnConfirm, this.TxtLabel);
    this.#showWait(wait);
    if (wait > 0) this.#countdown.start(wait);
  }

  #showWait(seconds: number): void {
    const label = this.#options.yes || text("common_comfirmlabel");
    this.BtnConfirm.label = seconds > 0 ? `${label}(${seconds})` : label;
  }

  #confirm(): void {
    if (this.#countdown.secondsLeft === 0) this.#answer(true);
  }

  #outside(): void {
    this.#answer(this.#options.outsideIsNo ? false : null);
  }

  /** `null` closes without calling back. Taps on the box while it fades are ignored. */
  #answer(yes: boolean | null): void {
    if (!this.isOpen) return;
    this.#countdown.stop();
    // Whatever the answer leads to, the box must not stay over the screen.
    if (yes !== null) guarded(() => this.#options.onClose?.(yes));
    this.close();
  }
}
