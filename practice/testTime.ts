/**
 * When every test begins: an ordinary Wednesday morning, far from midnight and from the ends of a week or month. The
 * first minute of the hour has passed, since screens ask for their state again and close their prices in it.
 */
export const TEST_START = Date.parse("2026-03-11T10:01:00+08:00");

/** The zone of all tests; it knows no summer time. */
export const TEST_ZONE = "Asia/Shanghai";

/** Takes `Date` off the real time: it is always so many milliseconds since 1970. */
export function holdDate(now: () => number): void {
  Date.now = now;
  globalThis.Date = new Proxy(Date, {
    construct: (target, args, made) => Reflect.construct(target, args.length > 0 ? args : [target.now()], made),
  });
}
