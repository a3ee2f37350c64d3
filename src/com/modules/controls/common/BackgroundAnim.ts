import { UIFullAnchor } from "@com/component/ui/UIFullAnchor.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { BackgroundAnimUI } from "@generated/ui/controls/common/BackgroundAnimUI.ts";

/** A picture behind a feature's screen, with margins at the top and the bottom. */
export class BackgroundAnim extends BackgroundAnimUI {
  static #instance: BackgroundAnim | null = null;

  static Show(top = 0, bottom = 0): BackgroundAnim {
    BackgroundAnim.#instance ??= new BackgroundAnim();
    return BackgroundAnim.#instance.stand(top, bottom);
  }
  static Hide(): void {
    BackgroundAnim.#instance?.leave();
  }

  protected stand(top: number, bottom: number): this {
    this.anchorTo({ left: 0, right: 0, top, bottom });
    UIFullAnchor.SetScaleFull(this.background1);
    CustomPopUpManager.addPopUp(this, LayerManager.ui);
    return this;
  }

  protected leave(): void {
    if (this.parent) CustomPopUpManager.removePopUp(this);
  }
}

/** The same with a picture of the caller's choice. */
export class BackgroundAnim2 extends BackgroundAnim {
  static #other: BackgroundAnim2 | null = null;

  static override Show(top = 0, bottom = 0, picture = "", type = "jpg"): BackgroundAnim2 {
    BackgroundAnim2.#other ??= new BackgroundAnim2();
    BackgroundAnim2.#other.name = "BackgroundAnim2";
    BackgroundAnim2.#other.background1.skin = GameConfig.getBackgroundImagePath(picture, type);
    return BackgroundAnim2.#other.stand(top, bottom);
  }
  static override Hide(): void {
    BackgroundAnim2.#other?.leave();
  }
}
