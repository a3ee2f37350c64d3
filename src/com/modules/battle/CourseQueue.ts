import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";

/** At most so many courses are asked for at once, however large a gap is. */
const MOST_MISSING = 500;

/** Hands out a battle's courses in the order of their indexes, in whatever order and however often they arrive. */
export class CourseQueue {
  readonly #waiting = new Map<number, BattleCourseValue>();
  #next: number;
  /** The highest index that has arrived. */
  latest = 0;

  constructor(courses: readonly BattleCourseValue[] = [], firstIndex = 1) {
    this.#next = firstIndex;
    this.add(courses);
  }

  /** Returns whether any of them is new. */
  add(courses: readonly BattleCourseValue[]): boolean {
    const fresh = courses.filter(({ index }) => index >= this.#next && !this.#waiting.has(index));
    for (const course of fresh) {
      this.#waiting.set(course.index, course);
      this.latest = Math.max(this.latest, course.index);
    }
    return fresh.length > 0;
  }

  /** Null when the next course has not arrived. */
  take(): BattleCourseValue | null {
    const course = this.#waiting.get(this.#next);
    if (!course) return null;
    this.#waiting.delete(this.#next++);
    return course;
  }

  /** The courses that were not played yet. */
  get waiting(): BattleCourseValue[] {
    return [...this.#waiting.values()];
  }

  /** The indexes that keep the next course that has arrived from being played. */
  get missing(): number[] {
    if (this.#waiting.size === 0) return [];
    const length = Math.min(Math.min(...this.#waiting.keys()) - this.#next, MOST_MISSING);
    return Array.from({ length }, (_, i) => this.#next + i);
  }
}
