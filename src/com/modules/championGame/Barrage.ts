import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type Node, ViewPart } from "@engine";
import { ChampionGameBarrageUI } from "@generated/ui/championGame/ChampionGameBarrageUI.ts";

const LANES = [30, 90, 150];
const START = 700;
/** Milliseconds that a line takes to cross the screen, and until the next one starts. */
const CROSSING = 6000;
const PAUSE = 1000;
/** The lines are other players' text: neither their number nor their length is taken on trust. */
const MOST_LINES = 100;
const LONGEST = 50;

const oneLine = (line: string): string => [...line.replace(/\s+/g, " ").trim()].slice(0, LONGEST).join("");

/** Lets the audience's lines cross a box in turn, while it is switched on and on the stage. */
export class Barrage extends ViewPart {
  #lines: string[] = [];
  /** Steps so far; it goes on when the barrage is switched on again. */
  #steps = 0;

  constructor(box: Node) {
    super(box);
    box.visible = false;
    this.listen(box, "display", this.#restart);
  }

  switch(isOn: boolean): void {
    this.view.visible = isOn;
    this.#restart();
  }

  setLines(lines: readonly string[]): void {
    this.#lines = lines.slice(0, MOST_LINES).map(oneLine);
  }

  /** Puts the player's own line among the next ones. */
  insert(line: string): void {
    const index = (this.#steps + 1) % this.#lines.length || 0;
    this.#lines.splice(index, 0, oneLine(line));
    if (this.#lines.length > MOST_LINES) this.#lines.pop();
  }

  #restart(): void {
    this.off(this.#step);
    for (const line of [...this.view.children]) line.destroy();
    if (this.view.visible) this.#step();
  }

  #step(): void {
    const index = this.#steps++ % this.#lines.length;
    if (this.#lines[index]) this.#launch(this.#lines[index]);
    this.after(index === 0 ? CROSSING : PAUSE, this.#step);
  }

  #launch(content: string): void {
    const line = this.view.addChild(new ChampionGameBarrageUI());
    line.Desc.text = content;
    line.Desc.color = ColorHelper.GetColorStr(1 + Math.floor(2 * Math.random()));
    // In turn, since lines that follow closely would cover each other.
    line.pos(START, LANES[this.#steps % LANES.length]);
    line.Plate.width = line.Desc.width + 28;
    line.tween(line, { x: -line.Plate.width - 50 }, CROSSING, { complete: () => line.destroy() });
  }
}
