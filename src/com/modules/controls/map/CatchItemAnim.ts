import { FrameAnimation } from "@engine";

const ID = 50040;

function frames(sequence: number, length: number): string[] {
  return Array.from({ length }, (_, i) => `animation/${ID}/${ID}_${sequence}_${String(i).padStart(2, "0")}.png`);
}

const sequences = { offered: frames(1, 21), accepted: frames(2, 21), refused: frames(3, 14) };

/** The gift for a wild hero: it is offered, then accepted or refused. */
export class CatchItemAnim extends FrameAnimation {
  constructor() {
    super();
    this.touch = "none";
    this.interval = 110;
    this.listen(this, "complete", this.clear);
  }

  show(sequence: keyof typeof sequences): void {
    this.pictures = sequences[sequence];
    this.play(0, false);
  }
}
