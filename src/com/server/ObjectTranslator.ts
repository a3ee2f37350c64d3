import { GameConfig } from "@com/config/GameConfig.ts";
import { dump } from "./wire/index.ts";

/** Writes messages and replies out for the log, secrets masked; nothing while `GameConfig.isOpenLogger` is off. */
export class ObjectTranslator {
  static toString(value?: unknown): string {
    return GameConfig.isOpenLogger ? dump(value) : "";
  }
}
