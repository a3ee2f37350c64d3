import { createHash } from "node:crypto";

/** True with the given probability in percent. */
export const happens = (percent: number): boolean => Math.random() * 100 < percent;

/** Numbers from 0 to below 1 that are the same whenever the seed is. */
export function seeded(seed: number): () => number {
  let draws = 0;
  return () => createHash("md5").update(`${seed} ${draws++}`).digest().readUInt32BE() / 2 ** 32;
}
