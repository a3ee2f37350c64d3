import { music } from "@content/sounds/music.ts";
import { expect, test } from "vitest";
import { read } from "./score.ts";

test("reads numbered notation", () => {
  expect(read("1 3_ 5= | 6,_* - 0 1''")).toEqual([
    { step: 0, beat: 0, beats: 1 },
    { step: 4, beat: 1, beats: 0.5 },
    { step: 7, beat: 1.5, beats: 0.25 },
    { step: -3, beat: 1.75, beats: 1.75 },
    { step: null, beat: 3.5, beats: 1 },
    { step: 24, beat: 4.5, beats: 1 },
  ]);
  expect(() => read("1 8")).toThrow('"8" is no note');
});

test("no voice outlasts its piece, since its end would sound over the beginning", () => {
  for (const [name, { beats, voices, drums = [] }] of Object.entries(music)) {
    for (const { score, start = 0 } of voices) {
      const end = read(score).at(-1)!;
      expect(start + end.beat + end.beats, name).toBeLessThanOrEqual(beats);
      // A bar line stands after every four beats.
      let beat = 0;
      for (const bar of score.split("|").slice(0, -1)) {
        beat = read(bar.trim().startsWith("-") ? `1 ${bar}` : bar).reduce((sum, note) => sum + note.beats, 0);
        expect(beat % 4, `${name}: ${bar}`).toBe(0);
      }
    }
    for (const { pattern, start = 0 } of drums) {
      expect(start + pattern.replaceAll(/[\s|]/g, "").length / 4, name).toBeLessThanOrEqual(beats);
    }
  }
});
