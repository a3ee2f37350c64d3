/** Waits as long as the engine's clock and the page's allow: also before there are frames. */
export const wait = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms));

/** Tries something up to `times` times, waiting longer each time. The last failure is the caller's. */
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
