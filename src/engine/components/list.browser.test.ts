/*
 * Drives lists with touches, wheel events and steps of time, then reads back which entries the
 * cells show and where they stand. All tests share one started stage, so each destroys the lists
 * that it puts there. The vertical group gets a fresh list for each test, which the test itself
 * adds to the stage if it needs touches or positions; layout alone is also checked off the stage.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it } from "vitest";
import { Node } from "../node.ts";
import { stage } from "../stage.ts";
import { ticker } from "../ticker.ts";
import { Tween } from "../tween.ts";
import { drag, startStage, tap, wait } from "./finger.fixture.ts";
import { Label } from "./label.ts";
import { List } from "./list.ts";

class Row extends Node {
  dataSource: unknown;
  readonly label = new Label();

  constructor() {
    super();
    this.size(200, 50);
    this.addChild(this.label);
  }

  commitData(): void {
    this.label.text = String(this.dataSource);
  }
}

const texts = (list: List<Row>) => list.cells.map((cell) => cell.label.text);
const rows = (count: number, prefix = "") => Array.from({ length: count }, (_, i) => `${prefix}${i}`);

beforeAll(startStage);

describe("a vertical list of 50 px rows in 220 px", () => {
  let list: List<Row>;

  beforeEach(() => {
    list = new List().of(Row);
    list.size(200, 220);
    // A line is now 55 px, cell and gap, so the window holds exactly four of them.
    list.spaceY = 5;
  });
  afterEach(() => list.destroy());

  /** The entry at the top of the window, and how far it is cut. */
  const top = () => {
    const point = stage.globalToLocal(0, list.localToGlobal().y);
    // Cells come in the order of their entries, so the first whose line ends below the window's
    // top is the topmost. The 55 includes the gap: a row counts until its gap is gone too.
    const cell = list.cells.find((it) => it.localToGlobal(0, 55).y > point.y)!;
    return [cell.dataSource, Math.round(point.y - cell.localToGlobal().y)];
  };

  it("follows the mouse wheel over it, up to its ends", () => {
    stage.addChild(list).array = rows(20);
    const turn = (deltaY: number, over = stage.pageRect(list)) => {
      // Scaled to page pixels, so that a turn of 120 moves the list by 120 of its own.
      const event = { clientX: over.x + 5, clientY: over.y + 5, deltaY: deltaY * stage.pageScale };
      stage.canvas!.dispatchEvent(new WheelEvent("wheel", event));
      return top();
    };
    // Row 2 starts at 110, so 120 cuts 10 px off it. The second turn happens beside the list and
    // changes nothing; the third stops at the start.
    expect([turn(120), turn(50, new DOMRect(2000, 0)), turn(-500)]).toEqual([
      ["2", 10],
      ["2", 10],
      ["0", 0],
    ]);
  });

  it("has its cells at once, off the stage too, and only those in view", () => {
    list.array = rows(5000);
    expect(texts(list).slice(0, 3)).toEqual(["0", "1", "2"]);
    expect(list.cells.length).toBeLessThan(8);
    expect(list.getCell(4000)).toBeNull();
    list.scrollTo(4000);
    expect(list.getCell(4000)?.label.text).toBe("4000");
    // Here the list draws entries 3999 to 4004: four in view and one more at each end.
    expect(list.cells.length).toBeLessThan(8);
    list.scrollTo(99999);
    expect(list.getCell(4999)?.label.text).toBe("4999");
    // Up to 16 entries all have a cell, in view or not.
    list.array = rows(10);
    expect(texts(list)).toEqual(rows(10));
    list.array = null;
    expect(list.cells).toEqual([]);
  });

  it("keeps its place when the entries change, and fills null entries", () => {
    stage.addChild(list);
    list.array = rows(100);
    list.scrollTo(20);
    list.array = rows(100, "new ");
    expect(top()).toEqual(["new 20", 0]);
    list.array = [null, "b"];
    expect(texts(list)).toEqual(["null", "b"]);
    // Two rows need only 105 px, so the old position falls back to the start.
    expect(top()).toEqual([null, 0]);
  });

  it("follows the finger, glides on, and springs back from its ends", () => {
    stage.addChild(list);
    list.array = rows(100);
    drag(100, 200, 100, 90);
    expect(top()).toEqual(["2", 0]);
    wait(2000);
    const [glided] = top();
    expect(Number(glided)).toBeGreaterThan(10);

    list.scrollTo(0);
    stage.input.press(100, 20);
    stage.input.move(100, 120);
    // Beyond the end the list follows at half the way: 100 px of finger move it by 50.
    expect(list.getCell(0)?.localToGlobal().y).toBe(50);
    ticker.step(500);
    stage.input.release(100, 120);
    wait(400);
    expect(top()).toEqual(["0", 0]);

    list.elasticDistance = 0;
    drag(100, 20, 100, 120);
    expect(top()).toEqual(["0", 0]);
  });

  it("selects by tap and by code, and stands handlers that change it", () => {
    stage.addChild(list);
    const told: number[] = [];
    const tapped: unknown[] = [];
    list.of(Row, { select: (_, index) => told.push(index), tap: (row) => tapped.push(row) });
    // Set after the handlers, because the cells are made here and only then is a tap on them
    // enabled.
    list.array = rows(100);
    wait(1000);
    tap(190, 60);
    // A finger that slips to the next row means the one on which it came down.
    stage.input.press(190, 100);
    stage.input.release(190, 115);
    // Both taps count for row 1, which spans 55 to 105, but it is selected only once: the index
    // did not change.
    expect([told, tapped]).toEqual([[1], ["1", "1"]]);
    // Neither a gap, nor a drag, nor a press that stops the gliding list is a tap.
    tap(190, 52);
    drag(100, 200, 100, 90);
    ticker.step(16);
    tap(190, 60);
    expect(tapped).toHaveLength(2);
    list.selectEnable = false;
    tap(190, 60);
    expect(tapped).toHaveLength(2);

    list.of(Row, {
      select: (_, index) => {
        told.push(index);
        list.array = rows(3, "again ");
      },
    });
    list.selectedIndex = 2;
    // The index survives because it is stored before the handler runs and still fits the three new
    // entries.
    expect([told.at(-1), list.selectedIndex, ...texts(list)]).toEqual([2, 2, ...rows(3, "again ")]);
  });

  it("marks an entry by a double tap, and the next one at once", () => {
    stage.addChild(list);
    const entries = rows(3).map((name) => ({ name, selected: false }));
    list.of(Row, { tap: (row) => ((row as (typeof entries)[0]).selected = !(row as (typeof entries)[0]).selected) });
    list.array = entries;
    // Read from the entries, since the label of such a row would only say "[object Object]".
    const marked = () => entries.filter((it) => it.selected).map((it) => it.name);
    wait(1000);
    tap(100, 20);
    wait(450);
    tap(100, 20);
    tap(100, 70);
    // The second tap on row 0 did not take its mark away, while row 1 reacted without any wait.
    expect(marked()).toEqual(["0", "1"]);
    wait(600);
    tap(100, 20);
    expect(marked()).toEqual(["1"]);
  });

  it("does not scroll while its bar is away", () => {
    stage.addChild(list);
    list.array = rows(100);
    list.getChildByName("scrollBar")?.destroy();
    drag(100, 200, 100, 90);
    expect(top()).toEqual(["0", 0]);
    // Puts the child named "scrollBar" back, and with it the scrolling.
    list.scrollEnable = true;
    drag(100, 200, 100, 90);
    expect(top()).toEqual(["2", 0]);
  });

  it("gives a cell that is used again its place and look back", () => {
    list.array = rows(100);
    const cell = list.getCell(0)!;
    Tween.from(cell, { x: 300, alpha: 0 }, 500);
    // Filling a cell again clears its tweens and resets it, so the step below has nothing left to
    // animate.
    list.refresh();
    ticker.step(100);
    expect([cell.x, cell.alpha]).toEqual([0, 1]);
  });
});

it("lets the direction of a drag choose between lists within lists", () => {
  class Strip extends Node {
    dataSource: unknown;
    readonly list = new List().of(Row);
    constructor() {
      super();
      this.size(400, 60);
      this.list.direction = "horizontal";
      this.list.size(400, 50);
      this.addChild(this.list);
    }
    commitData(): void {
      // The prefix tells the strips apart: the third one shows "2.0", "2.1" and so on.
      this.list.array = rows(20, `${this.dataSource}.`);
    }
  }
  const outer = new List().of(Strip);
  outer.size(400, 300);
  outer.array = rows(30);
  stage.addChild(outer);
  const where = () => {
    const cell = outer.getCell(2)!.list.getCell(2)!.localToGlobal();
    return [Math.round(cell.x), Math.round(cell.y)];
  };
  // Two cells of 200 px fill the strip, so cell 2 is the extra one just outside its right edge.
  expect(where()).toEqual([400, 120]);
  drag(350, 140, 150, 130);
  // The drag went 200 px left and 10 up: only the strip moved. The next one goes 60 up and 5 left,
  // and only the outer list follows.
  expect(where()).toEqual([200, 120]);
  drag(350, 140, 345, 80);
  expect(where()).toEqual([200, 60]);
  outer.destroy();
});

it("lays out grids and strips, and is as large as its cells where it has no size", () => {
  const grid = new List().of(Row);
  grid.repeatX = 3;
  grid.spaceX = 10;
  grid.array = rows(7);
  expect(grid.cells.map(({ x, y }) => [x, y]).slice(2, 5)).toEqual([
    [420, 0],
    [0, 50],
    [210, 50],
  ]);
  // Three columns of 210 less the last gap make 620; seven entries need three lines of 50.
  expect([grid.width, grid.height]).toEqual([620, 150]);
  grid.direction = "horizontal";
  // Left at 3, it would fix the width at three columns instead of all seven.
  grid.repeatX = 0;
  expect([grid.width, grid.height, grid.getCell(6)?.x]).toEqual([1460, 50, 1260]);
});

it("a list that got short off the stage survives the end of another list", () => {
  const [first, second] = [new List().of(Row).size(200, 220), new List().of(Row).size(200, 220)];
  // 1000 px of rows overflow the 220 px window, which makes the content a render group; it has to
  // stay one when the list gets short.
  first.array = rows(20);
  first.array = [""];
  second.array = rows(20);
  second.destroy();
  first.array = ["again"];
  // A new child reaches into that group, which must still belong to this list after the other has
  // gone.
  first.cells[0]!.addChild(new Label());
  expect(texts(first)).toEqual(["again"]);
  first.destroy();
});
