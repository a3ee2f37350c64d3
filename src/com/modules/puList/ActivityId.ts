/** The kinds of activities that have a screen in the hub. */
export const ActivityId = {
  FirstRecharge: 1002,
  GrowthPlan: 1003,
  PaidGrowthPlan: 1004,
  ConsumerRebate: 1005,
  ContinuousRecharge: 1006,
  MonthCard: 1016,
  LuckyWheel: 1019,
  Discount: 1022,
  CheckIn: 1023,
  AccumulatedRecharge: 1026,
  DailyRecharge: 1034,
  Cornucopia: 1040,
  SingleRecharge: 1047,
  PrivilegePackage: 1056,
  Prayer: 1057,
  RecommendedTeams: 1058,
  LevelGift: 1059,
  ValuePackage: 1061,
  Gain: 1063,
  DailyConsumption: 1066,
  StraightPackage: 1068,
  GoldGift: 1069,
  SuperFirstRecharge: 1070,
  RecommendNumber: 1071,
  PermanentRecharge: 1073,
  RechargeRebate: 1074,
  DayGift: 1081,
  WeekGift: 1082,
  MonthGift: 1083,
  DayRechargeGift: 1084,
  WeekRechargeGift: 1085,
  MonthRechargeGift: 1086,
} as const;
export type ActivityId = (typeof ActivityId)[keyof typeof ActivityId];

export const hasScreen = (id: number): id is ActivityId => Object.values<number>(ActivityId).includes(id);

/** Names one running activity: a kind may run several times at once. Every request begins with these fields. */
export interface Activity {
  pid: number;
  activityId: number;
  isTotal: number;
}

export const isSame = (a: Activity | null, b: Activity | null): boolean =>
  a !== null && b !== null && a.activityId === b.activityId && a.pid === b.pid;

/** The three fields alone, to begin a request with. */
export const about = ({ pid, activityId, isTotal }: Activity): Activity => ({ pid, activityId, isTotal });

/** The cards of the month card activity, as claims number them. */
export const Card = { Month: 0, Permanent: 1, Week: 2 } as const;

/** What a request to the lucky wheel wants. */
export const WheelAction = { Spin: 1, Claim: 2 } as const;
