export type BattleEvents = {
  /** A battle has arrived. */
  EnterBattleEvent: [];
  /** Something has come for the battle: courses, a turn, the result, or the end of a request. */
  BattleNewsEvent: [];
  /** The battle can't be brought to its result. */
  BattleErrorEvent: [];
  /** Leaves the battle. */
  ExitBattleEvent: [];
};
