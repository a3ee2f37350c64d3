/*
 * Lets tests touch the stage at chosen points and pass time by hand; a tap takes no time, while a
 * drag moves the ticker on between its moves.
 */
import { stage } from "../stage.ts";
import { ticker } from "../ticker.ts";

export async function startStage(): Promise<void> {
  if (!stage.canvas) await stage.start({ width: 640, height: 1136, host: document.body });
  ticker.manual = true;
}

export function wait(ms: number): void {
  // Steps are whole, so 100 ms become 7 × 16 = 112.
  for (let passed = 0; passed < ms; passed += 16) ticker.step(16);
}

export function tap(x: number, y: number): void {
  stage.input.press(x, y);
  stage.input.release(x, y);
}

/** Moves the finger in five steps of 10 ms. */
export function drag(fromX: number, fromY: number, toX: number, toY: number): void {
  stage.input.press(fromX, fromY);
  for (let i = 1; i <= 5; i++) {
    ticker.step(10);
    stage.input.move(fromX + ((toX - fromX) * i) / 5, fromY + ((toY - fromY) * i) / 5);
  }
  stage.input.release(toX, toY);
}
