import { DataManager } from "@com/data/DataManager.ts";
import { stage } from "@engine";
import { ownText, pathOf, within } from "./nodes.ts";

/** What stands in a text when a value or an argument was missing. */
const brokenText = /undefined|\bNaN\b|\bnull\b|\[object |\{\d\}/;

/** The test runner repeats uncaught errors on the console. */
const echo = /^(Error: Uncaught |\[object PromiseRejectionEvent)/;

const wordsOf = (it: unknown): string => (it instanceof Error ? (it.stack ?? it.message) : String(it));

/** Collects what must never happen: uncaught errors, console errors and warnings, missing files and missing texts. */
class Problems {
  /** Told of each problem once, in place of failing a step. */
  report: ((problem: string) => void) | null = null;
  readonly #found = new Set<string>();
  #cause: Error | undefined;
  #allowed: RegExp[] = [];

  watch(): void {
    window.addEventListener("error", ({ error, message }) => this.#note("Uncaught:", error ?? message));
    window.addEventListener("unhandledrejection", ({ reason }) => this.#note("Uncaught:", reason));
    // The loader tells of missing files by a warning.
    for (const level of ["error", "warn"] as const) {
      console[level] = (...parts: unknown[]) => this.#note(...parts);
    }
    const lookUp = DataManager.GetLanguage.bind(DataManager);
    DataManager.GetLanguage = (key) => {
      const text = lookUp(key);
      if (text === null && DataManager.getJson("JsonLanguage" as never)) this.#note(`There is no text "${key}".`);
      return text;
    };
  }

  /** Looks through the texts that are shown now. */
  readScreen(): void {
    for (const node of within(stage)) {
      if (brokenText.test(ownText(node))) this.#note(`${pathOf(node)} shows "${ownText(node)}".`);
    }
  }

  allow(pattern: RegExp): void {
    this.#allowed.push(pattern);
  }

  allowNothing(): void {
    this.#allowed = [];
  }

  /** The problems since the last call, and their first error, whose stack the test runner translates. */
  take(): { found: string[]; cause?: Error } {
    if (this.report) return { found: [] };
    const found = [...this.#found].map((it) => it.replace(/\n +at .*/g, ""));
    const cause = this.#cause;
    this.#found.clear();
    this.#cause = undefined;
    return { found, cause };
  }

  #note(...parts: unknown[]): void {
    const problem = parts.map(wordsOf).join(" ");
    if (echo.test(problem) || this.#found.has(problem) || this.#allowed.some((it) => it.test(problem))) return;
    this.#found.add(problem);
    this.#cause ??= parts.find((it) => it instanceof Error);
    this.report?.(problem);
  }
}

export const problems = new Problems();
