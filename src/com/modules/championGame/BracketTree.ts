import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { Node } from "@engine";
import { BracketSlotUI } from "@generated/ui/championGame/BracketSlotUI.ts";
import { columnOf, nextSlot, type Slot } from "./bracket.ts";

/** The left edges of the columns, with and without the winner's. Later ones overlap, since they have room between rows. */
const COLUMNS = { full: [0, 204, 340, 448], short: [0, 224, 448] };
const ROW = 76;
/** How far a line runs from a slot before it turns. */
const STUB = 18;

/** The middle of a slot: between the two from which its player comes. */
const middleOf = (slot: number): number =>
  slot < 8 ? (slot + 0.5) * ROW : (middleOf(2 * (slot - 8)) + middleOf(2 * (slot - 8) + 1)) / 2;

const nameOf = (slot: number): string => `${Math.floor(slot / 2) + 1}_${(slot % 2) + 1}`;

class BracketSlot extends BracketSlotUI {
  show({ player }: Slot, place: number, isOut: boolean): void {
    const isOwn = player?.characterId === DataManager.userValue.id;
    this.RankImg.skin = GameConfig.getImagePath("Common", isOwn ? "row_select" : "row");
    this.Rank.text = text("rank_place", place);
    this.Head.show(player ?? {});
    this.Head.grey = isOut;
    this.Name.text = player ? player.nickname : text("champion_norank");
    this.Name.color = player && !isOut ? "#f7dd9c" : "#b9b0a0";
    this.ServerName.text = player && serverName(player.serverId);
    this.ServerName.visible = this.ServerName.text !== "";
  }
}

/** The line from a slot to the next one; the winner's is golden and lies on top. */
export class BracketLine extends Node {
  readonly isLit: boolean;

  constructor(from: Node, to: Node, isLit: boolean) {
    super();
    this.isLit = isLit;
    this.touch = "none";
    this.zOrder = isLit ? -1 : -2;
    const [color, width] = isLit ? ["#ffd84a", 5] : ["#8d8478", 3];
    const [start, turn] = [from.x + from.width - 4, from.x + from.width + STUB];
    const [y1, y2] = [from, to].map((it) => it.y + it.height / 2 - width / 2);
    this.drawRect(start, y1, turn - start, width, color);
    this.drawRect(turn - width / 2, Math.min(y1, y2), width, Math.abs(y2 - y1) + width, color);
    if (to.x > turn) this.drawRect(turn, y2, to.x - turn + 4, width, color);
  }
}

/** A group of eight as a bracket from left to right, 616 x 608. */
export class BracketTree extends Node {
  /** `entrants` is the number of players who enter the round, from which the slots' places follow. */
  show(slots: readonly Slot[], entrants: number): void {
    const columns = columnOf(slots.length - 1) < 3 ? COLUMNS.short : COLUMNS.full;
    this.destroyChildren();
    const cells = slots.map((slot, i) => {
      const cell = this.addChild(new BracketSlot());
      cell.name = `Slot${nameOf(i)}`;
      cell.pos(columns[columnOf(i)], middleOf(i) - cell.height / 2);
      cell.show(slot, entrants / 2 ** columnOf(i), slots[i ^ 1]?.hasWon ?? false);
      cell.Cup.visible = slot.player !== null && columnOf(i) === columns.length - 1;
      return cell;
    });
    for (const [i, cell] of cells.entries()) {
      const next = cells[nextSlot(i)];
      if (next) this.addChild(new BracketLine(cell, next, slots[i].hasWon)).name = `Arrow${nameOf(i)}`;
    }
  }
}
