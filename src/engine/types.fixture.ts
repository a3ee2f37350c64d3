// Mistakes that the compiler must refuse. Nothing here runs: `npm run check` fails when one of them compiles.
import { List } from "./components/list.ts";
import { View } from "./components/view.ts";
import type { EventDispatcher, EventMap } from "./events.ts";

type Rank = { name: string };
declare const model: EventDispatcher<{ won: [score: number]; lost: [] }>;
declare const untyped: EventDispatcher<EventMap>;

class RankCell extends View<Rank, { picked: [rank: Rank] }> {
  pick(): void {
    this.dispatchEvent("picked", this.Data);
    // @ts-expect-error an event that the view doesn't declare
    this.dispatchEvent("pickd", this.Data);
    // @ts-expect-error a field that its data doesn't have
    this.Data.level;
    // @ts-expect-error data of another type
    this.Data = 5;
  }
}

export class Mistakes extends View {
  events(cell: RankCell): void {
    this.listen(model, "won", (score) => score.toFixed());
    this.listen(model, ["won", "lost"], this.commitData);
    this.listen(cell, "picked", (rank) => rank.name);
    // @ts-expect-error a misspelt event
    this.listen(model, "wno", () => {});
    // @ts-expect-error a misspelt event among several
    this.watch(model, ["won", "lsot"], () => {});
    // @ts-expect-error a misspelt event of a node
    this.listen(cell, "clik", () => {});
    // @ts-expect-error a method that expects another payload
    this.listen(model, "won", this.greet);
    // @ts-expect-error a listener that expects a payload where none comes
    this.listenOnce(model, "lost", (score: number) => score);
    // @ts-expect-error a payload that only one of the events has
    this.listen(model, ["won", "lost"], (score: number) => score);
    // @ts-expect-error the same checks without an owner
    model.subscribe("won", this.greet);
    // @ts-expect-error a tap brings no argument
    this.onTap(cell, this.greet);
    // @ts-expect-error a wrong payload
    model.dispatchEvent("won", "many");
    // @ts-expect-error a missing payload
    model.dispatchEvent("won");
    // @ts-expect-error a map that takes any name
    untyped.dispatchEvent("anything");
  }

  lists(ranks: Rank[]): void {
    const list = new List();
    list.of(RankCell, { tap: (rank) => this.greet(rank.name), setUp: (cell) => cell.pick() }).array = ranks;
    // @ts-expect-error rows for a list whose cells are not named
    list.array = ranks;
    // @ts-expect-error rows of another type
    list.of(RankCell).array = [1];
    // @ts-expect-error a handler for other rows
    list.of(RankCell, { select: (level: number) => level });
  }

  greet(_name: string): void {}
}
