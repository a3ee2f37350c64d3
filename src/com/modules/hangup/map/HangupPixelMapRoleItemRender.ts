import { AnimationHelper } from "@com/component/helper/AnimationHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { HangupPixelMapRoleItemRenderUI } from "@generated/ui/hangup/HangupPixelMapRoleItemRenderUI.ts";
import { Facing } from "./WayPointWalk.ts";

/** The frames of each facing. They are named the other way round: "up" comes towards the viewer. */
const frameSets = ["down", "right", "up", "left"] as const;

/** One walking figure, on the middle of its cell. */
export class HangupPixelMapRoleItemRender extends HangupPixelMapRoleItemRenderUI {
  fashionId = 0;
  curDir: Facing = Facing.South;
  readonly #place = { x: this.Anim.x, y: this.Anim.y };

  constructor() {
    super();
    this.listen(this, "display", () => this.Anim.play());
    this.listen(this, "undisplay", () => this.Anim.stop());
  }

  /** Hero id 0 is the player's own figure. A hero without a dress has the model of its kind. */
  onRender(fashionId: number, heroId: number): void {
    const hero = DataManager.getJsonItem("JsonHero", heroId);
    const [dx, dy] = readNumbers(hero?.pix_offset);
    this.Anim.pos(this.#place.x + (dx || 0), this.#place.y + (dy || 0));
    this.Shadow.visible = heroId !== 0;
    this.fashionId = fashionId || (hero?.model_id ?? 0);
    this.#walk();
  }

  setDirection(facing: Facing): void {
    if (facing === this.curDir) return;
    this.curDir = facing;
    this.#walk();
  }

  #walk(): void {
    const { fashionId, curDir } = this;
    this.Anim.pictures = fashionId > 0 ? AnimationHelper.getAnimationUrls(fashionId, frameSets[curDir], 4) : [];
    if (this.onStage) this.Anim.play();
  }
}
