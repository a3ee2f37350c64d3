/** What a benchmark has measured, and the most that it may be. */
export interface Figure {
  name: string;
  value: number;
  limit: number;
  /** Without one the value is a ratio. */
  unit?: string;
}

export const MB = 1_000_000;

export const median = (values: readonly number[]): number => [...values].sort((a, b) => a - b)[values.length >> 1]!;

export const isOver = ({ value, limit }: Figure): boolean => !(value <= limit);
