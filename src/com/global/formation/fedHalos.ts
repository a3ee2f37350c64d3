import { readNumbers, sumOf } from "@com/utils/lists.ts";

/**
 * The experience that a halo gives when it is fed to another one: that of its kind, and all that it has taken in itself.
 * The rows are those of its kind and of its levels.
 */
export function fedExp(
  { level, exp }: { level: number; exp: number },
  { value_exp }: { value_exp: number },
  { upgrade_exp }: { upgrade_exp: string },
): number {
  // A new halo has level 1, and each step names the level that it leads to.
  const steps = upgrade_exp.split("|").map(readNumbers).slice(1, level);
  return value_exp + exp + sumOf(steps.map(([, needed = 0]) => needed));
}
