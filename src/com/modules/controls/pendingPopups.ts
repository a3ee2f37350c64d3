import type { EventValue } from "@generated/proto/com/data/vo/map.ts";

/**
 * Popups that are called before they are built, with their arguments. Once a popup exists its own `onShow` counts and
 * its line here can go.
 */
export interface PendingPopups {
  CatchPopup: [wildHero: EventValue];
  BStrongerPopup: [type: number];
  GuideListPopup: [];
  LineupPreView: [playerId: number, name?: string];
  MapPopup: [width: number, height: number];
  PersonalFeedbackPopup: [type: number];
  PersonalInformationPopup: [playerId: number];
  PersonalPopup: [];
  PlotPopup: [story: [type: number, level: number]];
  ReportPopup: [playerId: number];
  TargetShowView: [];
  TransactionPopup: [];
  UnionDeclarationPopup: [offer: { declaration?: string; editable?: boolean; onConfirm(text: string): void }];
  UpgradeMainPopup: [oldLevel: number];
  WorldFalsePopup: [];
  WorldRenderPopup: [];
}
