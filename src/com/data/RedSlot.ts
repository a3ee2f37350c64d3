/**
 * Indexes into `ext_icon`. Any value above 0 lights the red dot; -1 means that the activity is over. A new slot takes the
 * number after the last.
 */
export const RedSlot = {
  Carnival1: 0,
  Competition: 1,
  VipGift: 2,
  MonthCard: 3,
  GrowthPlan: 4,
  LevelGift: 5,
  FirstRecharge: 6,
  RechargeActivities: 7,
  WelfareActivities: 8,
  OnlineRewards: 9,
  OneGain: 10,
  CheckIn: 11,
  DailyTasks: 12,
  Mail: 13,
  Carnival2: 14,
  Carnival3: 15,
  Carnival4: 16,
  Carnival5: 17,
  Carnival6: 18,
  Carnival7: 19,
  Tower: 20,
  Explore: 21,
  WorldBoss: 22,
  DailyTreasure: 23,
  Arena: 24,
  RankMatch: 25,
  Summon: 26,
  Fitness: 27,
  Tactics: 28,
  Handbook: 29,
  Leaderboard1: 30,
  Leaderboard2: 31,
  Leaderboard3: 32,
  Leaderboard4: 33,
  Leaderboard5: 34,
  Leaderboard6: 35,
  LuckyWheel: 36,
  Silver: 37,
  StraightPackage: 38,
  SuperFirstRecharge: 39,
  GuildApplicants: 40,
  GuildBoss: 41,
  GuildRedEnvelopes: 42,
  GuildDonation: 43,
  FriendApplications: 44,
  BattlePass: 45,
  TradeCard: 49,
  /** Gifts from friends. */
  Contact: 51,
  RankMatchAttempts: 52,
  Mine: 53,
  PassReward: 54,
  Leaderboard8: 56,
} as const;
export type RedSlot = (typeof RedSlot)[keyof typeof RedSlot];

/** The length of `ext_icon`. */
export const redSlotCount = Math.max(...Object.values(RedSlot)) + 1;

/** The slots of the carnival's days 1 to 7. */
export const carnivalSlots: readonly RedSlot[] = [
  RedSlot.Carnival1,
  RedSlot.Carnival2,
  RedSlot.Carnival3,
  RedSlot.Carnival4,
  RedSlot.Carnival5,
  RedSlot.Carnival6,
  RedSlot.Carnival7,
];

/** The slots of all leaderboards. */
export const leaderboardSlots: readonly RedSlot[] = [
  RedSlot.Leaderboard1,
  RedSlot.Leaderboard2,
  RedSlot.Leaderboard3,
  RedSlot.Leaderboard4,
  RedSlot.Leaderboard5,
  RedSlot.Leaderboard6,
  RedSlot.Leaderboard8,
];

export const guildSlots = [
  RedSlot.GuildApplicants,
  RedSlot.GuildBoss,
  RedSlot.GuildRedEnvelopes,
  RedSlot.GuildDonation,
];
