export type BattleEvents = {
  /** A battle has arrived. */
  EnterBattleEvent: [];
  /** Courses or a turn have arrived. */
  ExecuteBattleCourseEvent: [];
  /** The server has taken the player's choice of a skill. */
  PlayerOperateEvent: [];
  PlayerOperateErrorEvent: [];
  /** Missing courses can't be had. */
  CoursesLostEvent: [];
  BattleResultEvent: [];
  /** The server doesn't give the result yet. */
  initReceiveErrorEvent: [];
  BattleSkipErrorEvent: [];
  /** The battle can't be brought to its result. */
  BattleErrorEvent: [];
  /** Leaves the battle. */
  ExitBattleEvent: [];
};
