import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Picker } from "@com/modules/controls/pickers/Picker.ts";
import type { PickerKind } from "@com/modules/controls/pickers/pickerKinds.ts";
import type { Material } from "@com/modules/controls/synthesis/materials.ts";

/** What a slot asks a picker for. */
export interface MaterialDemand {
  /** The only quality that is accepted; 0 for any. */
  quality: number;
  /** The pids of what lies in the slots. */
  taken: readonly number[];
  onSelect(material: Material): void;
}

interface Stock<Thing> {
  kind: PickerKind<Thing>;
  title: TextKey;
  /** The qualities of the tabs, and their names. */
  qualities: readonly number[];
  names: TextKey;
  wrongQuality: TextKey;
  owned: readonly Thing[] | null;
  spare(): Thing[];
  materialOf(thing: Thing): Material;
}

/** Chooses one spare thing, by quality. It opens on the quality that is demanded, or else on the lowest that is owned. */
export class MaterialPicker<Thing> extends Picker<Thing> {
  protected offerMaterial({ quality, taken, onSelect }: MaterialDemand, stock: Stock<Thing>): void {
    const { kind, qualities, materialOf } = stock;
    const preferred = quality || Math.min(...(stock.owned ?? []).map((it) => materialOf(it).quality || Infinity));
    this.offer({
      kind,
      title: text(stock.title),
      tabs: text(stock.names).split(",").slice(0, qualities.length),
      tab: qualities.indexOf(preferred),
      rows: (tab) =>
        stock
          .spare()
          .filter((it) => materialOf(it).quality === (qualities[tab] ?? preferred) && !taken.includes(kind.pidOf(it))),
      confirm: ([thing]) => {
        const material = materialOf(thing);
        if (quality > 0 && material.quality !== quality) {
          LabelAlert.Show(text(stock.wrongQuality));
          return;
        }
        onSelect(material);
        this.close();
      },
    });
  }
}
