/*
 * Swaps the labels and pictures of a single animation for those of the requested sequence, then
 * plays it from frame 0.
 */
import { FrameAnimation } from "@engine";

const ID = 50040;

function frames(sequence: number, length: number): string[] {
  // Numbering starts at 00, so a length of 14 ends at `_13`, the frame that carries
  // `catch_fail_comp`.
  return Array.from({ length }, (_, i) => `animation/${ID}/${ID}_${sequence}_${String(i).padStart(2, "0")}.png`);
}

const sequences = { offered: frames(1, 21), accepted: frames(2, 21), refused: frames(3, 14) };

/** The frames at which a sequence fires "label". */
const labels: Record<keyof typeof sequences, Record<string, number>> = {
  offered: { catch_open: 15, catch_open_comp: 20 },
  accepted: { catch_close: 10, catch_close_comp: 20 },
  refused: { catch_fail_comp: 13 },
};

/** The gift for a wild hero: it is offered, then accepted or refused. */
export class CatchItemAnim extends FrameAnimation {
  constructor() {
    super();
    this.touch = "none";
    this.interval = 110;
    this.listen(this, "complete", this.clear);
  }

  show(sequence: keyof typeof sequences): void {
    // Labels of all sequences go first; otherwise `catch_open` from an earlier offer would still
    // sit at frame 15 of `accepted`.
    for (const label of Object.values(labels).flatMap(Object.keys)) this.removeLabel(label);
    for (const [label, frame] of Object.entries(labels[sequence])) this.addLabel(frame, label);
    this.pictures = sequences[sequence];
    this.play(0, false);
  }
}
