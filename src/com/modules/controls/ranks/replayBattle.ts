import { tellNotBuilt } from "@com/manager/CodePackage.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";

interface Replays {
  doCheckBattleRecord(battleKey: string): void;
}

/** Asks the server for a stored battle, which then plays like a live one. */
export function replayBattle(battleKey: string): void {
  const battle = ModuleManager.getModelByName("Battle") as Replays | null;
  if (battle) battle.doCheckBattleRecord(battleKey);
  else tellNotBuilt();
}
