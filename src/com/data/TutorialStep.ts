/**
 * The steps of the tutorial: keys of `JsonGuideNewSteps` and values of `step_point`. A name is the guide's subject
 * followed by what the step waits for.
 */
export const TutorialStep = {
  // Capturing a hero on the world map
  CaptureStart: 11851,
  CapturePickHead: 10001,
  CaptureOpenMap: 10003,
  CaptureLeaveMap: 10004,
  CaptureOpen: 10006,
  CapturePickItem: 10007,
  CaptureCatch: 10008,
  CaptureClose: 10009,
  CaptureStoryBattle: 10013,
  CaptureFight: 10020,
  // The first summon
  SummonStart: 10101,
  SummonOpen: 10102,
  SummonShowResult: 10103,
  SummonCloseResult: 10104,
  SummonJoinLineup: 10105,
  SummonDialogue: 10191,
  SummonNarration: 10192,
  // The first battle, with the summoned hero
  MapBattleStart: 10201,
  MapBattleOpenMap: 10202,
  MapBattleOpenHeroPicker: 10203,
  MapBattlePickHero: 10204,
  MapBattleWait: 10205,
  MapBattleAutoPlay: 10206,
  MapBattlePickSkill: 10207,
  MapBattleAimSkill: 10208,
  MapBattleCastSkill: 10209,
  MapBattleEnd: 10210,
  // The first floor
  FirstFloorFight: 10301,
  // The gift for new players
  NewPlayerShowGift: 10401,
  NewPlayerCloseGift: 10402,
  NewPlayerLevelUpHero: 10403,
  NewPlayerLevelUpNext: 10404,
  // Adding a hero to the lineup
  LineupOpenFormation: 10502,
  LineupOpenHeroPicker: 10503,
  LineupFight: 10504,
  LineupPickHero: 10505,
  // The first equipment
  EquipFight: 10601,
  EquipPress: 10602,
  EquipPick: 10603,
  EquipDone: 10604,
  // Equipping with one tap
  EquipAllOpenFormation: 10611,
  EquipAllPress: 10612,
  EquipAllFight: 10613,
  EquipAllFightFromFloorBox: 10614,
  // Strengthening equipment
  StrengthenOpenFormation: 10621,
  StrengthenAll: 10622,
  StrengthenOpenMaster: 10623,
  StrengthenOnce: 10624,
  StrengthenClose: 10625,
  StrengthenCloseMaster: 10626,
  // Levelling up a hero
  HeroUpgradeOpenFormation: 10701,
  HeroUpgradeOpen: 10702,
  HeroUpgradePress: 10703,
  HeroUpgradeClose: 10704,
  HeroUpgradeFight: 10705,
  // The daily check-in
  CheckInOpenWelfare: 10801,
  CheckInOpen: 10802,
  CheckInClaim: 10803,
  CheckInCloseReward: 10804,
  CheckInFight: 10805,
  // Rewards for cleared floors
  PassRewardOpen: 10851,
  PassRewardClaim: 10852,
  PassRewardCloseReward: 10853,
  PassRewardClose: 10854,
  // The officer's rank
  PromotionOpenFormation: 10855,
  PromotionOpenTargets: 10856,
  PromotionPress: 10857,
  // The list of the world's events
  WorldOpenBattlefield: 10902,
  WorldPickTab: 10903,
  WorldFight: 10904,
  WorldOpenMap: 10906,
  WorldFightFromFloorBox: 10954,
  // The floor box
  FloorBoxOpen: 11002,
  FloorBoxFight: 11004,
  // Fitness
  FitnessStart: 11102,
  FitnessOpen: 11103,
  FitnessTrain: 11104,
  // Advancing a hero
  AdvanceLevelUp: 11203,
  AdvanceLevelUpFive: 11204,
  AdvanceOpenTab: 11205,
  AdvancePress: 11206,
  // A second team
  TeamSlotUnlock: 11303,
  // The trial tower
  TowerOpenPlay: 11401,
  TowerOpen: 11402,
  TowerFight: 11403,
  // Synthesis
  SynthesisOpenFormation: 11501,
  SynthesisOpen: 11503,
  SynthesisAddAll: 11504,
  SynthesisMerge: 11505,
  // Exploring
  ExploreOpen: 11602,
  ExplorePress: 11603,
  // The world boss
  WorldBossOpen: 11702,
  WorldBossDescription: 11703,
  // The special summon
  SpecialSummonOpen: 11803,
  SpecialSummonPress: 11804,
  // Evolving a hero
  EvolveOpenTab: 11902,
  EvolveHelp: 11903,
  // A hero's character
  CharacterOpenTab: 12002,
  CharacterChange: 12003,
  // The daily treasures
  TreasureSilverOpen: 12102,
  TreasureSilverDetail: 12103,
  TreasureSilverFight: 12104,
  TreasureSoulOpen: 12202,
  TreasureSoulDetail: 12203,
  TreasureAdvanceOpen: 12302,
  TreasureAdvanceDetail: 12303,
  TreasureRefineOpen: 12402,
  TreasureRefineDetail: 12403,
  TreasureStarOpen: 13102,
  TreasureStarDetail: 13103,
  // Tactics
  TemperamentOpen: 12503,
  TemperamentUnlock: 12504,
  TemperamentTrain: 12505,
  // The arena
  ArenaChallenge: 12603,
  // Daily tasks
  MissionOpen: 12701,
  MissionClaim: 12702,
  // Intimacy
  IntimacyOpenTab: 12802,
  IntimacyGive: 12803,
  // Mines
  MineOpen: 12902,
  MineLoadInfo: 12903,
  MineOpenDetail: 12904,
  MineChallenge: 12905,
  // A hero's growth
  GrowthOpenTab: 13002,
  GrowthUse: 13003,
  GrowthAllot: 13004,
  GrowthConfirm: 13005,
  // Halos
  HaloOpenFromHome: 13203,
  HaloDrawAgain: 13204,
  HaloOpenTab: 13302,
  HaloOpenDraw: 13303,
  HaloDraw: 13304,
  HaloOpenPicker: 13305,
  HaloWear: 13306,
  // Rune stones
  StoneOpenShop: 13401,
  StoneOpenBuy: 13403,
  StoneBuy: 13404,
  StonePickInBag: 13407,
  StoneOpenTab: 13412,
  StoneEquipAll: 13413,
  // The ranked match
  RankMatchOpen: 13502,
  RankMatchDescription: 13503,
  // Refining equipment
  RefineEquipAll: 13603,
  RefineOpenMaster: 13604,
  RefineOpenTraining: 13605,
  RefineAddMaterial: 13606,
  RefinePress: 13607,
  // The market
  MarketOpen: 13703,
  MarketShowList: 13704,
  MarketPickProduct: 13707,
  MarketOpenBuy: 13708,
  MarketConfirm: 13709,
  MarketCloseList: 13710,
  MarketClose: 13711,
  MarketOpenMail: 13712,
  MarketClaimMail: 13713,
  // Assisting heroes
  AssistOpenFormation: 13801,
  AssistOpen: 13802,
  AssistDescription: 13803,
  // Guilds
  GuildOpenHome: 13901,
  GuildOpen: 13902,
  GuildDescription: 13903,
} as const;
export type TutorialStep = (typeof TutorialStep)[keyof typeof TutorialStep];
