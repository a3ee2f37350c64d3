/*
 * Checks on a running stage that taps at two opposite corners of a button both count.
 */
import { stage } from "@engine";
import { expect, test } from "vitest";
import { startStage, wait } from "../../engine/components/finger.fixture.ts";
import { CustomButton } from "./CustomButton.ts";

test("a tap on a button's rim counts, though the button gives way", async () => {
  await startStage();
  const button = stage.addChild(new CustomButton()).size(300, 100).pos(150, 50);
  let taps = 0;
  button.subscribe("click", () => taps++);
  // What has only just appeared takes no tap.
  wait(300);
  // At scale 0.9 the button spans only 15 to 285 by 5 to 95, leaving both points outside it.
  for (const [x, y] of [
    [1, 1],
    [299, 99],
  ] as const) {
    stage.input.press(x, y);
    wait(150);
    stage.input.release(x, y);
    wait(150);
  }
  expect(taps).toBe(2);
});
