// What tasks, achievements and goals count, with its description and the screen where it is done.

interface Kind {
  /** Text with {0} for the count. */
  says: string;
  /** Module and tab to which a task leads. */
  module?: string;
  tab?: number;
  /** Popup of the lineup screen to which an officer's goal leads instead. */
  popup?: "FormationDevelopPopup" | "MapPopup";
}

/**
 * The game's rules report a deed when it is done. Those that begin with "reach" or "own" are compared with the best
 * value so far, the others are added up.
 */
export const deeds = {
  reachLevel: { says: "主公达到{0}级" },
  reachFloor: { says: "通关第{0}关" },
  reachPower: { says: "战力达到{0}" },
  reachTower: { says: "试炼塔达到第{0}层", module: "TrialTower" },
  reachHeroLevel: { says: "一位武将达到{0}级", module: "Formation", tab: 1, popup: "FormationDevelopPopup" },
  reachHeroStar: { says: "拥有一位{0}星武将", module: "Formation", popup: "FormationDevelopPopup" },
  reachRelive: { says: "一位武将进阶达到+{0}", module: "Formation", tab: 2, popup: "FormationDevelopPopup" },
  reachFitness: { says: "习武达到{0}阶", module: "Fitness" },
  ownHeroes: { says: "拥有{0}位武将", module: "Formation" },
  login: { says: "登录游戏{0}次" },
  winFloor: { says: "挑战关卡{0}次", module: "HangupThree" },
  mopUp: { says: "快速扫荡{0}次", module: "HangupThree", tab: 2 },
  summonHero: { says: "招募武将{0}次", module: "Gashapon" },
  levelHero: { says: "提升武将等级{0}次", module: "Formation", tab: 1, popup: "FormationDevelopPopup" },
  strengthen: { says: "强化装备{0}次", module: "Formation" },
  relive: { says: "武将进阶{0}次", module: "Formation", tab: 2, popup: "FormationDevelopPopup" },
  synthesize: { says: "合成{0}次", module: "Synthesis" },
  fightArena: { says: "竞技场挑战{0}次", module: "Arena" },
  fightTower: { says: "挑战试炼塔{0}次", module: "TrialTower" },
  fightTreasure: { says: "挑战每日宝藏{0}次", module: "DailyTreasure" },
  explore: { says: "探索{0}次", module: "Explore" },
  expedition: { says: "派遣远征{0}次", module: "Expedition" },
  occupyMine: { says: "占领矿洞{0}次", module: "Mine" },
  drawHalo: { says: "猎命{0}次", module: "Halo" },
  train: { says: "习武{0}次", module: "Fitness" },
  giveFood: { says: "赠送美食{0}次", module: "Formation", tab: 3 },
  buySilver: { says: "购买银币{0}次", module: "SilverTreasurePopup" },
  spendGold: { says: "消费{0}元宝", module: "Shop" },
  donate: { says: "军团捐献{0}次", module: "Union" },
  catchHero: { says: "在天下大势收服{0}位武将", popup: "MapPopup" },
} satisfies Record<string, Kind>;

export type Deed = keyof typeof deeds;

export const kindOf = (deed: Deed): Kind => deeds[deed];
