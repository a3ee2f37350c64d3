import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { joined } from "@com/modules/controls/people/Person.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import { View } from "@engine";
import { PodiumPlaceUI } from "@generated/ui/controls/ranks/PodiumPlaceUI.ts";
import { detailText, medalOf, type RankEntry, valueText } from "./RankRow.ts";

/** Where each place stands, and by how much its step is lower than the first. */
const places = [
  { x: 202, lower: 0 },
  { x: 0, lower: 26 },
  { x: 404, lower: 44 },
];

class PodiumPlace extends PodiumPlaceUI<RankEntry | undefined> {
  vacantText = text("rank_vacant");

  constructor(rank: number) {
    super();
    const { x, lower } = places[rank - 1]!;
    this.name = `Place${rank}`;
    this.x = x;
    this.Winner.y = lower;
    this.Step.skin = GameConfig.getSpritePath("Ranks", `step_${rank}`);
    this.Medal.skin = medalOf(rank);
    this.onTap(this.Winner, () => this.Data?.onTap?.());
    this.Data = undefined;
  }

  override commitData(): void {
    const entry = this.Data;
    this.Body.skin = entry ? bodyOf(entry.person.fashionId) : "";
    this.Medal.visible = !entry;
    this.Name.text = entry?.person.nickname ?? this.vacantText;
    this.Name.y = entry ? 6 : 28;
    this.Detail.text = entry && detailText(entry);
    this.Value.text = entry && joined(entry.caption, valueText(entry));
    this.Like.show(entry?.like);
  }
}

/** The first three of a ranking on their steps: 600 x 504, or 436 high without likes. */
export class Podium extends View {
  readonly #places = [1, 2, 3].map((rank) => this.addChild(new PodiumPlace(rank)));

  constructor() {
    super();
    this.touch = "through";
    this.size(600, 504);
  }

  /** Takes the first three entries; a place without one is vacant. */
  show(entries: readonly (RankEntry | undefined)[], vacantText = text("rank_vacant")): void {
    for (const [i, place] of this.#places.entries()) {
      place.vacantText = vacantText;
      place.Data = entries[i];
    }
  }
}
