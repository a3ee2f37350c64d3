import { GameConfig } from "@com/config/GameConfig.ts";

/** The client's one log. It writes only in debug builds. */
export class Logger {
  /** A text that is costly to make may come as a function, which is called only when it is written. */
  static log(info: unknown): void {
    if (!GameConfig.isDebugger) return;
    console.log(typeof info === "function" ? info() : info);
  }
}
