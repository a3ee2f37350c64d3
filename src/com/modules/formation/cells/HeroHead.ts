import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Image, View } from "@engine";

/** A key of `JsonHero` and a quality; an owned hero's `HeroValue` fits. */
export interface Portrayed {
  id: number;
  quality: number;
  /** Without one, the picture is that of the hero's kind. */
  fashionId?: number;
}

/** A hero's head in the ring of its quality, in any size; null shows an empty ring. */
export class HeroHead extends View<Portrayed | null> {
  readonly #ring = this.addChild(new Image());
  readonly #head = this.addChild(new Image());

  constructor() {
    super();
    this.touch = "none";
    this.size(76, 76);
    this.#ring.anchorTo({ left: 0, right: 0, top: 0, bottom: 0 });
    this.#head.anchorTo({ left: 3, right: 3, top: 3, bottom: 3 });
  }

  override commitData(): void {
    const hero = this.Data;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.id);
    this.#ring.skin = GameConfig.getImagePath("Common", row ? `Ring_${hero.quality}` : "round_bg");
    this.#head.skin = row ? GameConfig.getHeadImagePath(`hero_${hero.fashionId || row.model_id}`) : "";
  }
}
