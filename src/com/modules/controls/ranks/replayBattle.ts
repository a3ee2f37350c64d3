import { ModuleManager } from "@com/manager/ModuleManager.ts";

/** Asks the server for a stored battle, which then plays like a live one. */
export function replayBattle(battleKey: string): void {
  ModuleManager.getModelByName("Battle")?.doCheckBattleRecord(battleKey);
}
