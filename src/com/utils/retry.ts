/** Waits on the page's timer, which also works before the engine draws frames. */
export const wait = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms));

/** Tries an action up to `times` times, waiting longer each time. The last failure is rethrown. */
export async function retry<T>(task: () => Promise<T>, times = 4, pause = 250): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await task();
    } catch (error) {
      if (tries >= times) throw error;
      await wait(pause * 2 ** (tries - 1));
    }
  }
}
