import { expect, test } from "vitest";
import { mp3 } from "./mp3.ts";
import { rate } from "./signal.ts";

test("a track comes back as long as it was, so that it loops without a gap", async () => {
  const length = 2 * rate + 77;
  const hum = Float32Array.from({ length }, (_, i) => 0.5 * Math.sin((2 * Math.PI * 400 * i) / length));
  const file = await mp3(hum, hum);
  const heard = await new OfflineAudioContext(2, 1, rate).decodeAudioData(file.buffer);
  expect(heard.length).toBe(length);
  const samples = heard.getChannelData(0);
  const worst = Math.max(...samples.subarray(0, rate).map((value, i) => Math.abs(value - hum[i]!)));
  expect(worst).toBeLessThan(0.05);
});
