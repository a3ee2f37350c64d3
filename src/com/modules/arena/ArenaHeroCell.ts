import { ResourceType } from "@com/data/ResourceType.ts";
import { openHero } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { UpHeros } from "@generated/proto/com/modules/arena/data/vo.ts";
import { ArenaHeroCellUI } from "@generated/ui/arena/ArenaHeroCellUI.ts";

/** One hero of an opponent's lineup. */
export class ArenaHeroCell extends ArenaHeroCellUI<UpHeros> {
  constructor() {
    super();
    this.onTap(this, () => openHero(this.#hero));
  }

  override commitData(): void {
    this.Icon.show(this.#hero);
  }

  get #hero(): ResourceValue {
    const { heroId: id, heroQuality: tid, heroName } = this.Data;
    return new ResourceValue({ bid: ResourceType.HeroBid, id, num: 1, tid, heroName });
  }
}
