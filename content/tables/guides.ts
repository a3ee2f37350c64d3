// Tutorials. A step's id is its guide's number times 100 plus its place; a guide is known by its first step.

import { emblemOf } from "@com/component/helper/emblems.ts";
import { people } from "./heroes.ts";
import * as ref from "./references.ts";
import { item, list, silver, soul } from "./rows.ts";

/**
 * Turns a speaker's name into the id of that person's first form, which `says` puts between the
 * side and the text. `says("right", "关羽", …)` therefore yields a line that begins with `2#10229#`.
 * The story in `JsonGuideNewSteps` calls it while the module loads, so the list of people must be
 * ready before this table is built.
 */
const hero = (name: string): number => {
  // The match is exact and stops at the first hit, so a second person under the same name would
  // never be reached.
  const found = people.find((person) => person.name === name);
  // A wrong name stops the loading of the tables here. Without the check the next line would still
  // fail, but with an error that doesn't tell which name was meant.
  if (!found) throw new Error(`A story needs ${name}, whom nobody knows`);
  // This is the id before any evolution. The ids one and two above it belong to later forms of the
  // same person, so a speaker always appears in the first form.
  return found.id;
};

/** One line of a dialogue: the speaker's side, the speaker and the text. */
export const says = (side: "left" | "right", name: string, text: string): string =>
  `${side === "left" ? 1 : 2}#${hero(name)}#${text}`;

/**
 * Lays the given fields over a fresh set of defaults, so each step carries every column even if a
 * guide sets only a tip. A field passed explicitly as `undefined` would still replace its default,
 * so leave such fields out. `blank` is declared below, which works because this body first runs
 * when the steps are built, after both constants exist.
 */
const row = (more: Partial<ReturnType<typeof blank>>) => ({ ...blank(), ...more });
/**
 * The defaults of a step that leads nowhere. Note the two different marks for "none": `nextstep`
 * and `skip` use 0, but `jump_id` uses -1, and the references at the end of the file test for
 * exactly that value. It is a function so that every row gets its own object.
 */
const blank = () => ({
  nextstep: 0,
  jump_id: -1,
  tips: "",
  ui_offset: 0,
  name: "",
  picture: "",
  gtype: 0,
  skip: 0,
  background: "",
  desc: "",
});

/**
 * Derived from the defaults, so a column added to `blank` becomes part of the type and of every
 * row at once, and a misspelt field in a guide fails to compile.
 */
type Step = ReturnType<typeof blank>;

/** What the adviser says in a description step, box by box. */
const explains = (...lines: string[]): Partial<Step> => ({ desc: lines.map((it) => `2#${it}`).join("|") });

/** Steps that follow one another in this order, each with the tip beside the pointing hand. */
const chain = (steps: [id: number, step: string | Partial<Step>][], end: Partial<Step> = {}) =>
  Object.fromEntries(
    steps.map(([id, step], i) => {
      // The successor comes from the place in the array, not from the id: in the first fight 10209
      // is followed by 10206, and that one by 10210. The link is spread after the step's own
      // fields, so a `nextstep` written on an inner step is overwritten. Only the last step, which
      // has no successor, receives `end`; without one it keeps `nextstep` 0. In a chain of one
      // step, `end` falls on that step.
      const next = steps[i + 1];
      return [
        id,
        row({ ...(typeof step === "string" ? { tips: step } : step), ...(next ? { nextstep: next[0] } : end) }),
      ];
    }),
  );

/** A daily treasure's guide: all five end in the same challenge. */
const treasure = (id: number, name: string) =>
  chain(
    [
      [id, `${name}宝藏开启了！从玩法进入每日宝藏。`],
      [id + 1, `看看${name}宝藏里都有什么。`],
    ],
    { nextstep: 12104 },
  );

/**
 * All chains are spread into one record, so ids must be unique across guides: a repeated id
 * silently replaces the earlier step. The opening passes through both kinds of link: 10105 jumps
 * to 10191, whose `nextstep` is 10192, which jumps to 10201. Some steps serve as a shared or
 * separate ending and stand in a chain of their own: 10404 leads to 10301, 10626 to 10614, 11206
 * to 10954, and each treasure guide to 12104. Removing such a step breaks every chain that points
 * at it.
 */
export const JsonGuideNewSteps: Record<string, Step> = {
  // The first minutes: summon a hero, hear the oath, and lead the first fight by hand.
  ...chain(
    [
      [10101, explains("主公，黄巾作乱，天下正等一位英雄！", "阵中只有张飞一员猛将，先去招募一位帮手吧。")],
      [10102, "名将都在酒馆里，去招募看看。"],
      [10103, { tips: "头一回免费，试试手气！", ui_offset: 55 }],
      [10104, ""],
      [10105, "好一员虎将！回营吧，众人都等着见他呢。"],
    ],
    { jump_id: 10191 },
  ),
  10191: row({
    gtype: 1,
    background: "battle1",
    nextstep: 10192,
    skip: 10192,
    desc: [
      says("left", "刘备", "黄巾四起，百姓流离，备愿与诸位共扶汉室！"),
      says("right", "关羽", "关某愿随兄长，赴汤蹈火。"),
      says("left", "张飞", "俺老张的蛇矛早就痒了！"),
    ].join("|"),
  }),
  10192: row({
    gtype: 2,
    background: "battle1",
    jump_id: 10201,
    desc: "桃花树下，三人结为兄弟。忽有探马来报：黄巾贼杀来了！",
  }),
  ...chain([
    [10201, explains("来得正好！让新来的武将上阵，杀他个措手不及。")],
    [10202, "先打开地图，看看贼军的动向。"],
    [10203, "阵容里还空着一个位置，正好留给他。"],
    [10204, "就是这位，万夫不当之勇！"],
    [10205, "有他上阵，必胜！去挑战关卡。"],
    [10207, { tips: "轮到我方了！先选一个技能。", ui_offset: 160 }],
    [10208, { tips: "按住技能，把它拖到敌人身上。", ui_offset: 160 }],
    [10209, "漂亮！直接点敌人也能出招。"],
    [10206, { tips: "学会了？开启自动，武将便会自己出招。", ui_offset: 160 }],
    [10210, ""],
  ]),

  // One guide for each of the first levels. Most end in the fight that brings the next.
  ...chain([[10301, "前方村庄起火了！快去挑战下一关，击退黄巾贼。"]]),
  ...chain(
    [
      [10401, { tips: "首战告捷！乡亲们敲锣打鼓，送来了一份大礼。", ui_offset: 425 }],
      [10402, { tips: "招贤令能招募武将，都收好！", ui_offset: 360 }],
      [10403, { tips: "打了胜仗也要操练。在阵容里用将魂给武将升级。", ui_offset: -130 }],
      [10404, "自家兄弟可不能偏心，给另一位也升一级。"],
    ],
    { nextstep: 10301 },
  ),
  ...chain([
    [10701, "主公每升一级，武将就能再升一级。去阵容看看吧。"],
    [10702, "点培养，全队武将都能在这一处操练。"],
    [10703, { tips: "点一下，最多连升五级。", ui_offset: -130 }],
    [10704, "战力大涨！先回去吧。"],
    [10705, "贼兵还没跑远，追上去再战一关，试试身手！"],
  ]),
  ...chain([
    [10611, "缴获了一批装备！去阵容看看。"],
    [10612, "一键穿戴，换上最好的装备。"],
    [10613, "好威风！穿着这身披挂，再去挑战一关！"],
  ]),
  ...chain([
    [10801, "兵马未动，粮草先行。福利里每天都有补给。"],
    [10802, "军中每日点卯，先来签到。"],
    [10803, "点今天这一格，领取奖励。"],
    [10804, "明天再来，还有奖励。"],
    [10805, "粮草充足，继续进军！"],
  ]),
  ...chain(
    [
      [10621, "贼首管亥就在前面！先去阵容，把兵器磨利。"],
      [10622, "一键强化，全身装备一起提升。"],
      [10623, "在装备页打开装备大师：全身都强化还有额外加成。"],
      [10624, "点一件装备，看看它的属性。"],
      [10625, "单件装备可以在这里强化。记下了，就先关上吧。"],
      [10626, "准备妥当，该去会会贼首了。"],
    ],
    { nextstep: 10614 },
  ),
  ...chain([[10614, "点主城上方的关卡名，看清对手，再发起挑战！"]]),
  ...chain([
    [10851, "贼首败走了！每过五关都有通关奖励，去看看。"],
    [10852, "这是主公应得的，领取吧。"],
    [10853, "收下奖励，才能进入下一关。"],
    [10854, "后面还有厚赏。点空白处关上。"],
    [10855, "主公的战功传到朝廷了！快去阵容听封。"],
    [10856, "打开官阶目标。"],
    [10857, { tips: "达成四个目标就能晋升！往后的路，主城右下角有指引。", ui_offset: -490 }],
  ]),
  ...chain([
    [11002, "点关卡名，可以查看守将和战利品。"],
    [11004, "知己知彼，开战！"],
  ]),
  ...chain([
    [12701, "每日任务奖励丰厚，去看看。"],
    [12702, "已完成的任务，点一下就能领奖。"],
  ]),

  // The lineup and its heroes
  ...chain([
    [10502, "可以多带一位武将了！打开阵容。"],
    [10503, "新的位置空着，点一下。"],
    [10505, "选一位武将上阵。"],
    [10504, "人多势众！点主城上方的关卡名，再战一关。"],
  ]),
  ...chain([
    [10601, "再战一关，给其他武将也夺些装备。"],
    [10603, "去阵容点空着的武器格，挑一件兵器。"],
    [10604, "就是它了，穿上！"],
    [10602, "其余的在装备页一键携带就好。"],
  ]),
  ...chain(
    [
      [11203, "武将到8级就能进阶。先去阵容给他升级。"],
      [11204, "再连升五级。"],
      [11205, "火候到了，打开进阶。"],
      [11206, "服下进阶丹，属性大涨！"],
    ],
    { nextstep: 10954 },
  ),
  ...chain([[10954, "脱胎换骨！点主城上方的关卡名，再战一关。"]]),
  ...chain([[11303, "在阵容里解锁第二支队伍，随时换阵迎敌。"]]),
  ...chain([
    [11902, "武将可以进化成更强的形态。去阵容打开进化。"],
    [11903, "点这里，看看进化需要什么。"],
  ]),
  ...chain([
    [12002, "性格也影响属性。去阵容打开性格。"],
    [12003, "重塑一次，满意再替换。"],
  ]),
  ...chain([
    [12802, "武将也爱美食。去阵容打开好感。"],
    [12803, "好感越深，属性越高。送他一桌好菜！"],
  ]),
  ...chain([
    [13002, "培元丹能提升资质。去阵容打开成长。"],
    [13003, "取出培元丹。"],
    [13004, "想加哪项属性，就点它的加号。"],
    [13005, "服下吧！"],
  ]),
  ...chain([
    [13302, "命格能改变武将的命数。去阵容打开命格。"],
    [13303, "先去猎命，求一个命格。"],
    [13304, "头一次猎命不花银币。"],
    [13305, "收好命格，回到阵容，点武将身旁的第一格。"],
    [13306, "给武将戴上。"],
  ]),
  ...chain([
    [13203, "从主城也能直接去猎命。"],
    [13204, "星位越高，命格越好。花些银币，再猎一次！"],
  ]),
  ...chain([
    [13401, "符石开放了！打开商铺。"],
    [13403, "到符石商店，选第一块符石。"],
    [13404, "这块符石是见面礼，收下吧。"],
    [13407, "符石放在背包里，点它看看属性。"],
    [13412, "去阵容打开符石。"],
    [13413, "一键镶上。集齐一套还有加成！"],
  ]),
  ...chain([
    [13603, "装备可以精炼了。先去阵容的装备页一键携带。"],
    [13604, "打开装备大师。"],
    [13605, "挑一件好装备。"],
    [13606, "放入同品质的闲置装备作材料。"],
    [13607, "用精炼石精炼它！"],
  ]),
  ...chain([
    [13801, "没上阵的武将也能出力。打开阵容。"],
    [13802, "点助战。"],
    [13803, explains("助战的武将虽不上场，却能激活上阵武将的羁绊。", "羁绊越多，战力越强，主公切莫忘记！")],
  ]),

  // Growth beside the lineup
  ...chain([
    [11102, explains("主公过关得来的星星越多，武艺就能练得越高。", "武艺一长，全军都会变强！")],
    [11103, "打开习武，练上几阶。"],
    [11104, "点一下就会接连提升，直到银币或星数不足。"],
  ]),
  ...chain([
    [11501, "闲置的武将可以合成更好的。打开阵容。"],
    [11503, "点祭坛，武将在那里合成。"],
    [11504, { tips: "一键放入五位同品质的武将。", ui_offset: 125 }],
    [11505, { tips: "五合一，看看会来谁！", ui_offset: 125 }],
  ]),
  ...chain([
    [11803, "得了一枚名将招募令，去招募吧。"],
    [11804, "名将招募更容易请到名将。"],
  ]),
  ...chain([
    [12503, "行军打仗，岂能不懂阵法？去看看。"],
    [12504, "残图已齐，解锁第一个阵法。"],
    [12505, "多余的残图可以用来研习阵法。"],
  ]),

  // Fights away from the campaign
  ...chain([
    [10902, "天下大乱，处处有贼寇。前往征战。"],
    [10903, "打开天下大势。"],
    [10904, "附近就有一伙贼寇，讨伐他们！"],
    [10906, "打开地图，周围的敌人和城池一目了然。"],
  ]),
  ...chain([
    // The goal on the home screen names guides in the order of their ids, so this one begins with a later one.
    [11851, explains("主公，听说附近有名将出没，何不收为己用？")],
    [10001, "先去阵容，点头像看看自家的武将：招降要靠单挑。"],
    [10003, "名将散落在野外。从征战打开天下大势的地图。"],
    [10004, "名将也在列表里，回去找他。"],
    [10013, "派最强的武将去单挑，打赢才能招降。"],
    [10006, "他服了！去招降他。"],
    [10007, "送一件礼物，礼越重越容易打动他。"],
    [10008, "再劝一劝。"],
    [10009, "回去吧，还有贼寇要剿。"],
    [10020, "顺手剿灭这伙贼寇！"],
  ]),
  ...chain([
    [11401, "试炼塔开启了！打开玩法。"],
    [11402, "进入试炼塔。"],
    [11403, "每登一层都有奖励，挑战吧！"],
  ]),
  ...chain([
    [11602, "斥候已备好马。从玩法进入探索。"],
    [11603, "探索一次，看看能找到什么。"],
  ]),
  ...chain([
    [11702, "世界首领现身了！从玩法去看看。"],
    [11703, explains("首领每天定时出现，全服的主公一起讨伐。", "伤害越高，奖励越好。到时可别缺席！")],
  ]),
  ...treasure(12102, "银币"),
  ...treasure(12202, "将魂"),
  ...treasure(12302, "进阶"),
  ...treasure(12402, "精炼"),
  ...treasure(13102, "升星"),
  ...chain([[12104, "打赢一次，以后就能直接扫荡。"]]),
  ...chain([[12603, "从征战进入竞技场，挑战排在前面的对手！"]]),
  ...chain([
    [12902, "占一座矿，坐着也有收成。从征战进入矿战。"],
    [12903, ""],
    [12904, "这座矿还没有主人。"],
    [12905, "占领它！"],
  ]),
  ...chain([
    [13502, "从征战进入排位赛，与各路高手过招。"],
    [13503, explains("上满六位武将，就能开始匹配。", "赢一场加一颗星，段位越高，赛季奖励越好！")],
  ]),

  // Other players
  ...chain([
    [13703, "集市开张了，去逛逛。"],
    [13704, "看看有什么可买的。"],
    [13707, "这匹蜀锦是开张的赠礼，选中它。"],
    [13708, { tips: "好料子！点购买。", ui_offset: 200 }],
    [13709, "确认，分文不取。"],
    [13710, "买到的货物会寄到邮箱。"],
    [13711, "地图上的城池里，也能逛集市。"],
    [13712, "打开邮箱收货。"],
    [13713, "一键领取。"],
  ]),
  ...chain([
    [13901, explains("独木难支。主公，该找些同袍了。")],
    [13902, "打开军团。"],
    [13903, explains("军团中可与同袍一起捐献、挑战首领。", "创建或加入一个军团，共图大业吧！")],
  ]),
};

/** `told` guides are started by the game itself and are not listed. */
const guide = (
  id: number,
  oepn_level: number,
  mission_desc: string,
  modules_name: string,
  module: string,
  plot_reward: string,
  told = false,
) => ({
  id,
  oepn_level,
  plot: told ? 1 : 0,
  isShow: told ? 0 : 1,
  mission_desc,
  pro_num: 1,
  plot_reward,
  modules_name,
  modules_icon: module && emblemOf(module),
});

/**
 * The four reward lists are shared text, so a changed amount reaches every guide that names the
 * list. This one serves guides that open from level 1 to level 10.
 */
const small = list(silver(5000), soul(2000));
/**
 * Used by guides between level 6 and level 24, so it overlaps with the lists before and after it.
 * The level doesn't choose the list; each guide names its own.
 */
const pills = list(silver(10000), item(12071, 100));
/**
 * The reward of the later guides, from level 18 up to the last one at level 41.
 */
const stones = list(silver(20000), item(12061, 30));
/**
 * Spread most widely, from the sign-in guide at level 5 to the partners at level 30.
 */
const orders = list(silver(20000), item(12082, 2));

/**
 * Each row is stored under its guide's id, which must also be the id of the guide's first step.
 * The order of the lines has no effect on the result, because keys that are whole numbers are
 * enumerated in ascending order: 13203 comes before 13302 although it opens at level 35 and the
 * other at 26. Only 10101 passes `told`, so it gets `plot` 1 and `isShow` 0. A chain that merely
 * continues another needs no row: 10614 is reached from 10626.
 */
export const JsonGuideNews = Object.fromEntries(
  [
    guide(10101, 1, "招募一位武将", "招募", "Gashapon", small, true),
    guide(10301, 1, "击退黄巾贼", "挂机", "HangupThree", small),
    guide(10401, 2, "领取新手大礼", "武将升级", "Formation", small),
    guide(10701, 3, "培养武将", "培养", "Formation", small),
    guide(10611, 4, "穿戴装备", "装备", "Formation", small),
    guide(10801, 5, "领取签到奖励", "签到", "CheckIn", orders),
    guide(12701, 5, "领取任务奖励", "任务", "Mission", small),
    guide(10621, 6, "强化装备", "强化", "Formation", pills),
    guide(10851, 7, "晋升官阶", "官阶", "Formation", orders),
    guide(11401, 8, "挑战试炼塔", "试炼塔", "TrialTower", pills),
    guide(11203, 9, "武将进阶", "进阶", "Formation", pills),
    guide(10502, 10, "派遣武将上阵", "阵容", "Formation", small),
    guide(10902, 10, "讨伐山贼", "天下大势", "MapPopup", orders),
    guide(11102, 11, "习武强身", "习武", "Fitness", pills),
    guide(12603, 12, "竞技场比试", "竞技场", "Arena", orders),
    guide(11851, 13, "招降野外武将", "招降", "World", orders),
    guide(11602, 14, "派遣探索", "探索", "Explore", pills),
    guide(11501, 15, "合成武将", "祭坛", "Synthesis", orders),
    guide(10601, 16, "挑选一件兵器", "装备", "Formation", pills),
    guide(11803, 17, "名将招募一次", "招募", "Gashapon", orders),
    guide(12102, 18, "夺取银币宝藏", "银币宝藏", "DailyTreasure", stones),
    guide(12802, 19, "赠送美食", "好感", "Formation", pills),
    guide(13901, 20, "加入军团", "军团", "Union", orders),
    guide(12202, 21, "夺取将魂宝藏", "将魂宝藏", "DailyTreasure", stones),
    guide(12503, 22, "研习阵法", "阵法", "Temperament", stones),
    guide(11303, 23, "解锁新的队伍", "队伍", "Formation", pills),
    guide(11702, 24, "探访世界首领", "世界首领", "Boss", pills),
    guide(13002, 25, "提升武将成长", "成长", "Formation", stones),
    guide(13203, 35, "猎取命格", "命格", "Halo", stones),
    guide(12302, 27, "夺取进阶宝藏", "进阶宝藏", "DailyTreasure", stones),
    guide(13703, 28, "集市购物", "集市", "Transaction", stones),
    guide(12902, 29, "占领矿洞", "矿战", "Mine", stones),
    guide(13801, 30, "派遣武将助战", "助战", "Formation", orders),
    guide(13401, 32, "佩戴符石", "符石", "Shop", stones),
    guide(12402, 33, "夺取精炼宝藏", "精炼宝藏", "DailyTreasure", stones),
    guide(13603, 34, "精炼装备", "精炼", "Formation", stones),
    guide(13302, 26, "激活命格", "命格", "Halo", stones),
    guide(13102, 39, "夺取升星宝藏", "升星宝藏", "DailyTreasure", stones),
    guide(13502, 40, "参加排位赛", "排位赛", "RankMatch", stones),
    guide(11902, 37, "武将进化", "进化", "Formation", stones),
    guide(12002, 41, "重塑性格", "性格", "Formation", stones),
  ].map((row) => [row.id, row]),
);

/**
 * Describes which columns point at rows of other tables. A guide's own `id` is among them, since
 * it doubles as the id of a step. A key with a space in it, such as `nextstep skip`, gives several
 * columns the same rule. A new column that holds an id belongs here too.
 */
export const references: ref.References = {
  JsonGuideNews: { id: ref.key("JsonGuideNewSteps"), plot_reward: ref.items },
  JsonGuideNewSteps: {
    "nextstep skip": ref.key("JsonGuideNewSteps"),
    // The value arrives as text, hence the comparison with a string. The default -1 means no jump
    // and gives an empty list, as there is no step of that id; 10105 gives one reference, to step
    // 10191.
    jump_id: (value) => (value === "-1" ? [] : [ref.to("JsonGuideNewSteps", value)]),
    desc: ref.talk,
  },
};
