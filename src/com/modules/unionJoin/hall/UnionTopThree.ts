import { text } from "@com/component/helper/StringHelper.ts";
import { medalOf } from "@com/modules/controls/ranks/RankRow.ts";
import { View } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { FamilyHurtValue, FamilyRankValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionTopSlotUI } from "@generated/ui/unionJoin/UnionTopSlotUI.ts";
import { showLineup } from "../prompts.ts";

/** A player, and the record that names the hero who stands for them. */
export interface Champion {
  id: number | undefined;
  name: string | null | undefined;
  entry: FamilyRankValue | FamilyHurtValue;
}

class UnionTopSlot extends UnionTopSlotUI<Champion | undefined> {
  constructor(index: number) {
    super();
    this.name = `Select${index + 1}`;
    this.pos([188, 0, 376][index]!, index === 0 ? 0 : 12);
    this.Medal.skin = medalOf(index + 1);
    this.onTap(this, () => showLineup(this.Data?.id, this.Data?.name));
    this.commitData();
  }

  override commitData(): void {
    const entry = this.Data?.entry;
    this.UnionP.text = entry ? this.Data?.name : text("union_scxyyd");
    this.Vacant.visible = !entry;
    if (!entry) {
      this.Card.show(null);
      return;
    }
    const { heroId: id, heroName, heroLevel: level, heroQuality: quality } = entry;
    const grades = { qualifications: entry.heroQualifications, reliveLevel: entry.heroReliveLevel };
    this.Card.show(new HeroValue({ id, heroName, level, quality, ...grades }));
  }
}

/** The first three of a ranking, each with a hero's card. A tap opens that player's lineup. */
export class UnionTopThree extends View {
  readonly #slots = [0, 1, 2].map((index) => this.addChild(new UnionTopSlot(index)));

  constructor() {
    super();
    this.touch = "through";
    this.size(556, 254);
  }

  show(champions: readonly Champion[]): void {
    for (const [i, slot] of this.#slots.entries()) slot.Data = champions[i];
  }
}
