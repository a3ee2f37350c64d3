import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HaloStarUI } from "@generated/ui/halo/HaloStarUI.ts";

/** One position of the ladder, pictured by a halo of its quality. */
export class HaloStar extends HaloStarUI {
  constructor() {
    super();
    this.every(40, () => (this.Rays.rotation += 1));
  }

  show(position: number, name: string, isLit: boolean): void {
    const halos = DataManager.getRows("JsonZhenQi").filter((it) => it.quality === position);
    // A different kind for each position, where there are several.
    const id = halos[Math.max(0, position - 2) % halos.length]?.id;
    this.Icon.show(new ResourceValue({ bid: ResourceType.GenuineEnergyBid, id }));
    this.Icon.alpha = this.Name.alpha = isLit ? 1 : 0.7;
    this.Name.text = name;
    this.Rays.visible = isLit;
  }
}
