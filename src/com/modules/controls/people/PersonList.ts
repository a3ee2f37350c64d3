import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { noteMoves } from "@com/modules/controls/lists/noteMoves.ts";
import { type RowAction, showAction } from "@com/modules/controls/lists/RowAction.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { PersonRowUI } from "@generated/ui/controls/people/PersonRowUI.ts";
import { joined, type Person, powerText } from "./Person.ts";

export interface PersonEntry {
  person: Person;
  /** Where players of several servers meet: `serverName(id)`. */
  server?: string;
  /** Seconds since the player was online, 0 while they are; or the feature's own wording of the time away. */
  lastSeen?: number | string;
  /** The third line; by default the guild. */
  detail?: string;
  /** Two characters on the head, such as a post. */
  tag?: string;
  /** Up to four buttons, `Action0` to `Action3`. */
  actions?: readonly RowAction[];
  /** Two characters to tap at the end of the third line, for a rare action. */
  link?: Pick<RowAction, "label" | "onTap">;
  /** A tap beside the buttons. */
  onTap?(): void;
}

function lastSeenText(seconds: number): string {
  if (seconds <= 0) return text("person_online");
  return seconds < 60 ? text("person_left") : text("person_away", StringHelper.formatTime8(seconds));
}

/** A friend, a guild's member, an applicant or an opponent. */
export class PersonRow extends PersonRowUI<PersonEntry> {
  constructor() {
    super();
    this.onTap(this.Card, () => this.Data.onTap?.());
    this.onTap(this.Link, () => this.Data.link?.onTap());
  }

  override commitData(): void {
    const { person, server, lastSeen, detail = person.family_name, tag, link, actions = [] } = this.Data;
    this.Head.show(person);
    this.Name.text = person.nickname;
    this.Power.text = powerText(person);
    this.Detail.text = joined(server, detail);
    this.Online.text = typeof lastSeen === "number" ? lastSeenText(lastSeen) : lastSeen;
    this.Online.color = typeof lastSeen === "number" && lastSeen <= 0 ? ColorHelper.GreenString : "#b9b0a0";
    this.Tag.visible = Boolean(tag);
    this.TagText.text = tag;
    for (const [i, button] of [this.Action0, this.Action1, this.Action2, this.Action3].entries()) {
      showAction(this, button, actions[i]);
    }
    this.More.visible = actions.length > 2;
    this.Card.right = 22 + Math.ceil(actions.length / 2) * 102;
    this.Link.visible = link !== undefined;
    this.Link.text = link?.label;
    this.Link.right = this.Card.right;
    this.Detail.right = link ? this.Link.width : 4;
  }
}

/** A list of players. */
export class PersonList extends RowList<PersonEntry> {
  constructor() {
    super(PersonRow, "person_empty");
  }

  override show(people: readonly PersonEntry[]): void {
    noteMoves(this.rows, people, (it) => it.person.nickname);
    super.show(people);
  }
}
