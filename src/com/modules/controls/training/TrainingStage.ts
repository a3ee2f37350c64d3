import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { Label, sound } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { TrainingStageUI } from "@generated/ui/controls/training/TrainingStageUI.ts";

const gainStyle = { fontSize: 32, bold: true, stroke: 5, strokeColor: "#12300c", color: ColorHelper.GreenString };

/** The thing that is being trained, in its place. It shows each success. */
export class TrainingStage extends TrainingStageUI {
  constructor() {
    super();
    void this.Effect.load(GameConfig.getAnimationPath("ubo_upgrade"));
    this.listen(this.Effect, "complete", () => (this.Effect.visible = false));
    this.listen(this, "display", this.#turnRays);
  }

  /** One of the pictures of `sprites/Place`; the forge unless said otherwise. */
  set place(name: string) {
    this.Place.skin = GameConfig.getSpritePath("Place", name, "jpg");
  }

  show(thing: ResourceValue, suffix = ""): void {
    const look = itemLook(thing);
    this.Icon.show(thing);
    this.Name.text = look ? look.name + suffix : "";
    if (look) this.Name.color = look.color;
  }

  /** Light, a sound, and the gains rising from the thing one after another. Empty ones are left out. */
  celebrate(...gains: string[]): void {
    sound.play(GameConfig.getSoundPath("qianghua"));
    this.Effect.visible = true;
    this.Effect.play(0, false);
    this.Icon.scale = 1.3;
    this.tween(this.Icon, { scale: 1 }, 450, { ease: "backOut" });
    for (const [i, gain] of gains.filter(Boolean).entries()) {
      const label = Object.assign(this.addChild(new Label(gain)), gainStyle, { centerX: 0, y: 120 + 40 * i, alpha: 0 });
      const fade = () => this.tween(label, { alpha: 0 }, 300, { delay: 300, complete: () => label.destroy() });
      this.tween(label, { alpha: 1 }, 120, { delay: 120 * i });
      this.tween(label, { y: label.y - 90 }, 700, { delay: 120 * i, ease: "strongOut", complete: fade });
    }
  }

  #turnRays(): void {
    this.Rays.rotation = 0;
    this.tween(this.Rays, { rotation: 360 }, 24_000, { complete: () => this.#turnRays() });
  }
}
