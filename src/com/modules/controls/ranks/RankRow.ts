import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { joined, type Person, powerText } from "@com/modules/controls/people/Person.ts";
import { RankRowUI } from "@generated/ui/controls/ranks/RankRowUI.ts";
import type { Like } from "./LikeButton.ts";

export interface RankEntry {
  /** From 1; 0 or less is not ranked. */
  rank: number;
  /** Without a `fashionId` there is no head: a guild is `{ nickname: name }`. */
  person: Person;
  /** Where players of several servers meet: `serverName(id)`. */
  server?: string;
  /** The line under the name; by default the power, or else the guild. */
  detail?: string;
  /** What is ranked by, and its name. Large numbers are shortened. */
  value?: string | number | bigint;
  caption?: string;
  like?: Like;
  onTap?(): void;
}

/** The medal of the first three places; "" for the others. */
export const medalOf = (rank: number): string =>
  rank >= 1 && rank <= 3 ? GameConfig.getSpritePath("Ranks", `medal_${rank}`) : "";

export const valueText = ({ value = "" }: RankEntry): string =>
  typeof value === "string" ? value : StringHelper.formatNumber7(Number(value));

export const detailText = ({ person, server, detail }: RankEntry): string =>
  joined(server, detail ?? (powerText(person) || person.family_name));

/** One place of a ranking. */
export class RankRow extends RankRowUI<RankEntry> {
  constructor() {
    super();
    this.onTap(this.Frame, () => this.Data.onTap?.());
  }

  override commitData(): void {
    const { rank, person, caption, like } = this.Data;
    this.Medal.skin = medalOf(rank);
    this.Rank.visible = !medalOf(rank);
    this.Rank.text = rank > 0 ? rank : text("rank_none");
    this.Head.visible = person.fashionId !== undefined;
    if (this.Head.visible) this.Head.show(person);
    this.Name.text = person.nickname;
    this.Detail.text = detailText(this.Data);
    this.Caption.text = caption;
    this.Value.text = valueText(this.Data);
    for (const line of [this.Detail, this.Caption]) line.visible = line.text !== "";
    this.Like.show(like);
    this.#layOut(like ? 118 : 22);
  }

  /** The name takes the room that head, value and like leave. */
  #layOut(right: number): void {
    this.Measure.right = right;
    this.Who.x = this.Head.visible ? 174 : 98;
    const width = this.width - this.Who.x - right - (this.Value.text ? this.Value.width + 4 : 0);
    this.Name.width = width;
    this.Detail.width = width;
    // Server and guild stand below each other where they are too long for one line.
    if (this.Detail.textWidth > width) this.Detail.text = this.Detail.text.replace("  ", "\n");
  }
}
