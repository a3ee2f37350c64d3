// The hall in which the orchestra plays.
import { rate, type Signal } from "./signal.ts";

const loops = [1557, 1617, 1491, 1422, 1277, 1356, 1188, 1116];
const smears = [225, 556, 441, 341];

/** What comes back from the walls. With `round` the signal follows itself, as a looping track does. */
export function echo(input: Signal, { size = 1, damping = 0.35, spread = 0, round = false } = {}): Signal {
  const out = new Float32Array(input.length);
  const feedback = 0.7 + 0.24 * Math.min(1, size);
  const lines = loops.map((length) => ({ buffer: new Float32Array(length + spread), at: 0, soft: 0 }));
  const passes = smears.map((length) => ({ buffer: new Float32Array(length + spread), at: 0 }));
  const early = Math.round(0.018 * rate);
  for (let lap = round ? 0 : 1; lap < 2; lap++) {
    for (let i = 0; i < input.length; i++) {
      const from = i - early;
      const value = (from >= 0 ? input[from]! : round ? input[from + input.length]! : 0) * 0.03;
      let sum = 0;
      for (const line of lines) {
        const old = line.buffer[line.at]!;
        line.soft = old * (1 - damping) + line.soft * damping;
        line.buffer[line.at] = value + line.soft * feedback;
        if (++line.at === line.buffer.length) line.at = 0;
        sum += old;
      }
      for (const pass of passes) {
        const old = pass.buffer[pass.at]!;
        pass.buffer[pass.at] = sum + old * 0.5;
        if (++pass.at === pass.buffer.length) pass.at = 0;
        sum = old - sum * 0.5;
      }
      out[i] = sum;
    }
  }
  return out;
}
