/** What a monkey knows; it outlives a reload of the page. */
export interface Memory {
  /** The state of its random numbers. */
  seed: number;
  /** Whether connections are cut, the line fails for a time, and answers are slow, lost or refused. */
  hasFaults: boolean;
  steps: number;
  /** How often each control was used. */
  used: Record<string, number>;
  /** For each kind of control that was tapped, whether a tap ever sent a request or changed the screen. */
  works: Record<string, boolean>;
  /** Everything that went wrong, each with the steps that led to it. */
  findings: string[];
}

export const newMemory = (seed: number, hasFaults: boolean): Memory => ({
  seed,
  hasFaults,
  steps: 0,
  used: {},
  works: {},
  findings: [],
});
