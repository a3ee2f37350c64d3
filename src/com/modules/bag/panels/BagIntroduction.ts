import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BagIntroductionUI } from "@generated/ui/bag/BagIntroductionUI.ts";

interface Lines {
  information?: string;
  level?: number;
  /** Leaves room at the right for buttons. */
  narrow?: boolean;
}

/** What every panel of the bag begins with: picture, name, level and description. */
export class BagIntroduction extends BagIntroductionUI<GoodsData> {
  show({ bid, id, heroName }: ResourceValue, { information, level, narrow }: Lines): void {
    // Without `tid`, which is a pid in the bag and a hero's quality elsewhere.
    const thing = new ResourceValue({ bid, id, heroName });
    const look = itemLook(thing);
    this.Icon.show(thing);
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    this.Level.text = level === undefined ? "" : `Lv.${level}`;
    this.Information.width = narrow ? 284 : 440;
    this.Information.text = information;
  }
}
