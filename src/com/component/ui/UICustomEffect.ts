import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { type Dialog, type EaseName, stage, Tween } from "@engine";

type Open = (dialog: Dialog) => void;
type Close = (dialog: Dialog, dispose: boolean) => void;
type Look = Partial<Pick<Dialog, "x" | "y" | "scale" | "alpha">>;

/** Animates a dialog in from the given start values. It may be shown again while it is still closing. */
function enter(dialog: Dialog, from: Look, ms: number, ease?: EaseName): void {
  Tween.clearAll(dialog);
  Object.assign(dialog, { scale: 1, alpha: 1 });
  Tween.from(dialog, from as Required<Look>, ms, { ease, complete: () => dialog.onOpened() });
}

/** Animates a dialog out, even if it is still opening, and leaves it ready to be shown again. */
function leave(dialog: Dialog, dispose: boolean, to: Look, ms: number, ease?: EaseName): void {
  Tween.clearAll(dialog);
  const { x, y } = dialog;
  const complete = (): void => {
    CustomPopUpManager.doRemove(dialog, dispose);
    if (!dialog.destroyed) Object.assign(dialog, { x, y, scale: 1, alpha: 1 });
  };
  Tween.to(dialog, to as Required<Look>, ms, { ease, complete });
}

/** A point in the middle of the stage. */
const speck = (): Look => ({ scale: 0, x: stage.width / 2, y: stage.height / 2 });
const above = ({ y }: Dialog): Look => ({ alpha: 0, y: y - 100 });

/** The opening and closing effects of popups: set them as `popupEffect` and `closeEffect`. */
export class UICustomEffect {
  static readonly scalePopupEffect: Open = (dialog) => enter(dialog, speck(), 300, "backOut");
  static readonly scaleCloseEffect: Close = (dialog, dispose) => leave(dialog, dispose, speck(), 300, "strongOut");

  static readonly alphaPopupEffect: Open = (dialog) => enter(dialog, { alpha: 0 }, 300, "backOut");
  static readonly alphaCloseEffect: Close = (dialog, dispose) => leave(dialog, dispose, { alpha: 0 }, 300, "strongOut");

  static readonly yPosDown100PopupEffect: Open = (dialog) => enter(dialog, above(dialog), 200);
  static readonly yPosDown100CloseEffect: Close = (dialog, dispose) => leave(dialog, dispose, above(dialog), 200);
}
