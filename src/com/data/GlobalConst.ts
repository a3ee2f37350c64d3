/** Small values shared between screens of different modules. */
export class GlobalConst {
  /** Tab on which the shop opens next. */
  static ShopIndex = 0;
  static ShopCurrentlySelectedTab = 0;
  /** 1 while there is an unread chat message. */
  static ChatRed = 0;
  /** 1 while friend applications wait. */
  static FriendApplyRed = 0;
  /** Story to be shown when the level-up screen closes; 0 = none. */
  static PlotId = 0;
  /** 1 while a story battle plays. */
  static PlotBattle = 0;
  /** 1 from a new level until its screen closes. */
  static UpLevel = 0;
  /** Jumps to item sources go through the home screen's navigation. */
  static readonly GOTOJSON: boolean = false;
}
