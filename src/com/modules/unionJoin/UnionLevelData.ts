import { DataManager } from "@com/data/DataManager.ts";

/** What the table says about a guild's levels. */
export class UnionLevelData {
  /** The top level; 0 where the table marks none. */
  static unionLevelNum(): number {
    return DataManager.getRows("JsonGuildLevelup").find((it) => it.exp_max === 0)?.id ?? 0;
  }
}
