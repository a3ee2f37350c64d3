/** Small values shared between screens of different modules. */
export class GlobalConst {
  /** Tab on which the shop opens next. */
  static ShopIndex = 0;
  /** 1: the chat has something new. */
  static ChatRed = 0;
  /** The story that waits behind the level-up screen; 0 without one. */
  static PlotId = 0;
  /** 1 while a story battle plays. */
  static PlotBattle = 0;
  /** Jumps to item sources go through the home screen's navigation. */
  static readonly GOTOJSON: boolean = false;
}
