import { type Dialog, stage, Tween } from "@engine";
import { CustomPopUpManager } from "../../manager/CustomPopUpManager.ts";

type Open = (dialog: Dialog) => void;
type Close = (dialog: Dialog, dispose: boolean) => void;

const opened = (dialog: Dialog) => () => dialog.onOpened();
const removed = (dialog: Dialog, dispose: boolean) => () => CustomPopUpManager.doRemove(dialog, dispose);

/** A dialog may be shown again while it still goes. */
function ready(dialog: Dialog): { x: number; y: number } {
  Tween.clearAll(dialog);
  Object.assign(dialog, { scale: 1, alpha: 1 });
  return { x: dialog.x, y: dialog.y };
}

/** How popups come and go: set as `popupEffect` and `closeEffect`. */
export class UICustomEffect {
  static readonly scalePopupEffect: Open = (dialog) => {
    const { x, y } = ready(dialog);
    dialog.scale = 0;
    dialog.pos(stage.width / 2, stage.height / 2);
    Tween.to(dialog, { scale: 1, x, y }, 300, { ease: "backOut", complete: opened(dialog) });
  };

  static readonly scaleCloseEffect: Close = (dialog, dispose) => {
    const { x, y } = dialog;
    const complete = (): void => {
      removed(dialog, dispose)();
      // Ready to be shown again.
      if (!dialog.destroyed) Object.assign(dialog, { x, y, scale: 1 });
    };
    Tween.to(dialog, { scale: 0, x: stage.width / 2, y: stage.height / 2 }, 300, { ease: "strongOut", complete });
  };

  static readonly alphaPopupEffect: Open = (dialog) => {
    ready(dialog);
    dialog.alpha = 0;
    Tween.to(dialog, { alpha: 1 }, 300, { ease: "backOut", complete: opened(dialog) });
  };

  static readonly alphaCloseEffect: Close = (dialog, dispose) => {
    Tween.to(dialog, { alpha: 0 }, 300, { ease: "strongOut", complete: removed(dialog, dispose) });
  };

  static readonly yPosDown100PopupEffect: Open = (dialog) => {
    const { y } = ready(dialog);
    dialog.y = y - 100;
    dialog.alpha = 0;
    Tween.to(dialog, { alpha: 1, y }, 200, { complete: opened(dialog) });
  };

  static readonly yPosDown100CloseEffect: Close = (dialog, dispose) => {
    const { y } = dialog;
    const complete = (): void => {
      removed(dialog, dispose)();
      if (!dialog.destroyed) dialog.y = y;
    };
    Tween.to(dialog, { alpha: 0, y: y - 100 }, 200, { complete });
  };
}
