import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { type HeroMaterial, materialHeroes } from "./heroFilters.ts";
import { Picker } from "./Picker.ts";
import { heroKind } from "./pickerKinds.ts";

export interface MultipleHeroOptions extends HeroMaterial {
  /** In the order of choosing. There may be too few: the caller judges the count. */
  onSelect(pids: number[], heroIds: number[]): void;
  title?: string;
  /** How many can be chosen. */
  num: number;
  /** Those chosen before. */
  pids?: readonly number[];
}

/** Heroes above this quality can't be had anywhere. */
const TOP_OBTAINABLE = 7;

/** Chooses heroes as material. */
export class MultipleHeroPopup extends popup("MultipleHeroPopup", Picker<HeroInfo>) {
  onShow(options: MultipleHeroOptions): void {
    const { eq, title, num, pids, onSelect } = options;
    this.offer({
      kind: heroKind,
      title,
      limit: num,
      picked: pids,
      rows: () => materialHeroes(options),
      onMore: () => {
        if (eq > TOP_OBTAINABLE) LabelAlert.Show(text("common_herononum", ColorHelper.GetQualityName(eq)));
        else DropForwardAlert.Show(new ResourceValue({ bid: ResourceType.HeroBid, id: eq }));
      },
      confirm: (heroes) => {
        onSelect(
          heroes.map(heroKind.pidOf),
          heroes.map((it) => it.heroValue!.id),
        );
        this.close();
      },
    });
  }
}
