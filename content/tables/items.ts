// Resources, consumables, catch items and food.

import { people } from "./heroes.ts";
import { rises } from "./heroTables.ts";
import { art, materialOf } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId, exp, gold, hero, item, list, silver, soul, table } from "./rows.ts";

/**
 * `desc` and `info` get the same text, so a counter's wording is changed in one place. No id is
 * returned: the key in the table below is where the number stands.
 */
const counter = (name: string, quality: number, head_icon: string, desc: string) => ({
  name,
  quality,
  head_icon,
  desc,
  info: desc,
});

/**
 * Reward strings name these keys by number. The dry rations in `JsonItemDirect` give
 * "9,99904,500", which is 500 of the grain in row 99904, so renumbering a row means changing such
 * strings too.
 */
export const JsonResBase = table({
  99901: counter("银币", 3, art("ingot", "silver"), "通用货币，培养武将与装备都离不开它。"),
  99902: counter("元宝", 6, art("ingot", "gold"), "珍贵的货币，可购买各种稀有物品。"),
  99903: counter("将魂", 4, art("soul", "purple"), "武将升级所需的魂力。"),
  99904: counter("粮草", 2, art("grain", "straw"), "兵马未动，粮草先行。可补充远征值。"),
  99906: counter("捕魂", 4, art("caught-soul", "blue"), "在天下大势中收服名将、讨伐强敌所得，可在声望商店兑换。"),
  99907: counter("声望", 4, art("fame", "blue"), "竞技场比试所得，可在声望商店兑换。"),
  99911: counter("经验", 3, art("bamboo-scroll", "jade"), "提升主公等级。"),
  99921: counter("威望", 5, art("tiger-tally", "gold"), "军团作战与冠军赛所得，可在威望商店兑换。"),
  99925: counter("战魂", 5, art("battle-soul", "red"), "跨服竞技场所得，可在战魂商店兑换。"),
  99928: counter("商币", 4, art("coins", "bronze"), "远征护送商队所得，可在神秘商人处购物。"),
  99930: counter("威望令", 5, art("token-merit", "red"), "记录威望的令牌。"),
  99940: counter("友情点", 3, art("knot", "red"), "好友互赠所得，可用于友情招募。"),
});

/** How the bag offers an item for use. */
const use = {
  many: 1,
  once: 2,
  withKey: 3,
  never: 4,
  pouch: 5,
  all: 6,
  choose: 7,
  casket: 8,
  keepsake: 9,
  gift: 10,
  activate: 11,
  equipShards: 12,
  heroShards: 13,
} as const;
/** The bag that using an item fills. */
const fills = { none: 0, heroes: 1, equipment: 2, halos: 3, runes: 4 } as const;

/**
 * What an item may add to the basic columns. `thing` copies each field by hand and supplies the
 * default, so a new field here has no effect until `thing` writes it to the row.
 */
interface More {
  /**
   * A key of the map above, not its number. Left out, it counts as "never", so the refining stone
   * 12061 gets `minor_type` 4.
   */
  use?: keyof typeof use;
  /**
   * Also a key, which lands in the row as `islimit`: "runes" becomes 4, and nothing becomes 0.
   */
  fills?: keyof typeof fills;
  /** What using one gives; read by the game's rules. */
  gives?: string;
  /**
   * The choices from which the player picks one. The two "choose" items set this and leave `gives`
   * empty; the other items do the reverse or set neither.
   */
  preview?: string;
  /**
   * The other half of a pair. Chest 13011 names key 13012 and the key names the chest, so using
   * either can lead to the other; change both together.
   */
  need_item?: number;
  /**
   * Pieces needed for one whole: 50 for hero shards, 20 for the iron fragments 13031. The
   * descriptions repeat the number as plain text and must be changed along with it.
   */
  need_item_num?: number;
  /**
   * Id of the bound twin that can't be traded: 12074 points to 12078 and 12075 to 12079. The twins
   * don't point back.
   */
  isWorldId?: number;
  /**
   * Marks goods for the market, such as the brocade 12080. The bound twins go without it, in
   * keeping with their descriptions.
   */
  isSubmit?: 0 | 1;
  /**
   * Defaults to 1, not 0 like the other numbers here; the rune casket 13053 asks for 30.
   */
  use_level?: number;
  /**
   * With 0 there is no limit. The gift box 13055 sets 3, and its description names VIP3 in words
   * as well.
   */
  vip_limit?: number;
}

/**
 * Builds a row in which every column is present, whatever `more` leaves out, so readers meet 0 or
 * an empty string and not a missing field. The words in `more` become numbers here: for casket
 * 13053, "casket" gives `minor_type` 8 and "runes" gives `islimit` 4. The stack limit is the same
 * for all items.
 */
const thing = (id: number, name: string, quality: number, head_icon: string, info: string, more: More = {}) => ({
  id,
  name,
  info,
  quality,
  head_icon,
  max_stack: 99999,
  isSubmit: more.isSubmit ?? 0,
  isWorldId: more.isWorldId ?? 0,
  minor_type: use[more.use ?? "never"],
  islimit: fills[more.fills ?? "none"],
  gives: more.gives ?? "",
  preview: more.preview ?? "",
  need_item: more.need_item ?? 0,
  need_item_num: more.need_item_num ?? 0,
  use_level: more.use_level ?? 1,
  vip_limit: more.vip_limit ?? 0,
});

/** Fragments of a hero: fifty make one. Each shop of honours sells those of one quality. */
export const shardOf = (heroId: number): number => heroId + 4000;
/**
 * One row for each hero who can rise, and for those of quality 7 whether they rise or not. Hero
 * 10229 would have shard 14229, which gives one of hero 10229. The rows join the handwritten ones
 * in `JsonItemDirect`, so a hero's id plus 4000 must not hit an id used there: a hero 9001 would
 * land on the silver pouch 13001.
 */
const shards = people
  .filter((person) => rises(person) || person.quality === 7)
  .map(({ id, name, quality }) =>
    thing(shardOf(id), `${name}将符`, quality, art("tally", materialOf(quality), id), `集齐50个可合成武将${name}。`, {
      use: "heroShards",
      fills: "heroes",
      need_item_num: 50,
      gives: hero(id, 1),
    }),
  );

/**
 * For items that simply hand out fixed contents. Mind the order: `gives` comes before `info`, both
 * are strings, and a swap would still compile. A box that fills a particular bag, like 13051,
 * calls `thing` directly because `fills` can't be passed here.
 */
const chest = (id: number, name: string, quality: number, icon: string, gives: string, info: string) =>
  thing(id, name, quality, icon, info, { use: "many", gives });

/**
 * `gives` and `preview` hold rewards as "type,id,count", and `list` puts several into one string.
 * Other tables refer to these ids by bare number, as the tower does with `item(12061, …)`, so an
 * id must stay with its item. Amounts are written twice, once in the reward and once in the
 * description: 13001 gives `silver(10000)` and says 1万.
 */
export const JsonItemDirect = byId([
  thing(12061, "精炼石", 4, art("crystals", "blue"), "用于精炼装备。", { isSubmit: 1 }),
  // A hundred cost 20 gold in the shop: for the market, which counts in whole gold, one is too cheap.
  thing(12071, "进阶丹", 3, art("pill", "red"), "武将进阶所需的丹药。"),
  thing(12072, "升华令", 5, art("token-rise", "purple"), "武将化为名将所需的令符。"),
  thing(12073, "天命玉", 6, art("jade-disc", "jade"), "名将化为神将所需的宝玉。"),
  thing(12074, "洗髓丹", 4, art("pill", "purple"), "重塑武将性格。", { isWorldId: 12078, isSubmit: 1 }),
  thing(12075, "培元丹", 4, art("pill", "orange"), "提升武将成长。", { isWorldId: 12079, isSubmit: 1 }),
  thing(12076, "征收令", 3, art("token-levy", "jade"), "使用后增加10次探索次数。", { use: "once" }),
  thing(12077, "升星石", 4, art("star-stone", "purple"), "武将升星所需的星石。"),
  thing(12078, "洗髓丹（绑定）", 4, art("bound-pill", "purple"), "重塑武将性格，不可交易。"),
  thing(12079, "培元丹（绑定）", 4, art("bound-pill", "orange"), "提升武将成长，不可交易。"),
  thing(12080, "蜀锦", 3, art("brocade", "red"), "蜀中织锦，集市上的抢手货。", { isSubmit: 1 }),
  thing(12082, "招贤令", 4, art("token-recruit", "blue"), "招募一次武将。"),
  thing(12130, "名将招募令", 5, art("token-recruit", "gold"), "名将招募一次。"),
  thing(12186, "寻宝令", 4, art("map", "blue"), "寻觅一次装备。"),
  thing(12131, "神兵寻宝令", 5, art("map", "gold"), "神兵寻宝一次。"),
  thing(12083, "灵韵", 5, art("pearl", "pink"), "命格凝聚的灵气，可在命格商店兑换。"),
  thing(12094, "符石粉尘", 4, art("powder", "purple"), "强化和洗练符石的材料。"),
  thing(12102, "远征令", 3, art("compass", "bronze"), "刷新远征任务。"),
  thing(12169, "初级增产符", 3, art("talisman-mine", "jade"), "矿产产量提升，持续1小时。"),
  thing(12174, "中级增产符", 4, art("talisman-mine", "blue"), "矿产产量提升，持续4小时。"),
  thing(12175, "高级增产符", 5, art("talisman-mine", "red"), "矿产产量提升，持续8小时。"),
  thing(12176, "转移卡", 4, art("letter-freight", "orange"), "提升矿战声望，失守时保住更多矿产。"),
  thing(12177, "保护卡", 5, art("token-guard", "ink"), "保护矿洞不被抢占。"),
  thing(19001, "挑战券", 4, art("letter-challenge", "red"), "竞技场挑战一次。"),
  thing(20001, "充值碎片", 5, art("jade-shard", "red"), "充值所得，可在碎片商店兑换。"),

  chest(13001, "小袋银币", 2, art("silver-pouch", "blue"), silver(10000), "打开获得1万银币。"),
  chest(13002, "大箱银币", 4, art("silver-chest", "wood"), silver(200000), "打开获得20万银币。"),
  chest(13003, "小瓶将魂", 2, art("gourd", "jade"), soul(5000), "打开获得5000将魂。"),
  chest(13004, "大瓶将魂", 4, art("gourd", "orange"), soul(100000), "打开获得10万将魂。"),
  chest(13005, "兵法残卷", 3, art("torn-scroll", "red"), exp(2000), "研读获得2000经验。"),
  chest(13006, "孙子兵法", 5, art("book", "blue"), exp(50000), "研读获得5万经验。"),
  chest(13007, "元宝袋", 5, art("gold-pouch", "red"), gold(100), "打开获得100元宝。"),
  chest(13008, "进阶礼盒", 4, art("gift-box", "red"), item(12071, 1000), "打开获得1000枚进阶丹。"),
  chest(13009, "精炼礼盒", 4, art("gift-box", "blue"), item(12061, 100), "打开获得100颗精炼石。"),
  thing(13011, "青铜宝匣", 4, art("chest", "jade"), "需青铜钥匙开启，内藏财宝。", {
    use: "withKey",
    need_item: 13012,
    gives: list(silver(50000), soul(20000)),
  }),
  thing(13012, "青铜钥匙", 3, art("key", "bronze"), "用来开启青铜宝匣。", { use: "withKey", need_item: 13011 }),
  thing(13013, "行军干粮", 2, art("flatbread", "straw"), "食用获得500粮草，补充远征值。", {
    use: "all",
    gives: "9,99904,500",
  }),
  thing(13021, "紫装自选匣", 4, art("open-chest", "purple"), "任选一件紫色装备。", {
    use: "choose",
    fills: "equipment",
    preview: list("1,4011,1", "1,4012,1", "1,4013,1", "1,4014,1", "1,4015,1", "1,4016,1"),
  }),
  thing(13022, "名将自选令", 6, art("token-general", "gold"), "任选一位名臣良将。", {
    use: "choose",
    fills: "heroes",
    preview: list(hero(10229, 1), hero(10235, 1), hero(10244, 1), hero(10250, 1), hero(10262, 1)),
  }),
  thing(13031, "玄铁碎片", 4, art("ore", "iron"), "集齐20块可打造虎豹玄刀。", {
    use: "equipShards",
    fills: "equipment",
    need_item_num: 20,
    gives: "1,5011,1",
  }),
  thing(13041, "改名帖", 4, art("letter-name", "purple"), "使用后，下次登录起可免费更改一次名号。", { use: "once" }),
  thing(13051, "精铁兵器箱", 3, art("chest", "iron"), "打开获得一件蓝色兵器。", {
    use: "many",
    fills: "equipment",
    gives: "1,3011,1",
  }),
  thing(13052, "命格锦囊", 4, art("silver-pouch", "purple"), "打开获得一个紫色命格。", {
    use: "pouch",
    fills: "halos",
    gives: "12,8014,1",
  }),
  thing(13053, "符石宝匣", 4, art("chest", "purple"), "打开获得一颗紫色符石。", {
    use: "casket",
    fills: "runes",
    gives: "14,4111,1",
    use_level: 30,
  }),
  thing(13054, "桃园信物", 5, art("knot", "gold"), "桃园结义的见证，留作纪念。", { use: "keepsake" }),
  thing(13055, "贵宾礼盒", 5, art("gift-box", "purple"), "VIP3可开启，内有元宝与招贤令。", {
    use: "gift",
    gives: list(gold(200), item(12082, 2)),
    vip_limit: 3,
  }),
  thing(13056, "调将虎符", 5, art("tiger-tally", "bronze"), "激活后，一位武将前来效力。", {
    use: "activate",
    fills: "heroes",
    gives: hero(10100, 1),
  }),
  ...shards,
]);

/**
 * Catch items have no use, stack or contents columns, so they don't go through `thing`. No chance
 * of success is stored either; `quality`, from 3 to 6, is the only graded value in a row.
 */
const lure = (id: number, name: string, quality: number, head_icon: string, info: string) => ({
  id,
  name,
  info,
  quality,
  head_icon,
  generation: 1,
});

/** The better the gift, the likelier a wild hero follows. */
export const JsonItemCatch = byId([
  lure(202301, "劝降书", 3, art("letter-surrender", "blue"), "一纸书信，晓以大义。"),
  lure(202302, "杜康酒", 4, art("wine-jar", "leather"), "何以解忧，唯有杜康。"),
  lure(202303, "黄金甲", 5, art("golden-armour", "gold"), "宝甲赠英雄。"),
  lure(202304, "赤兔马", 6, art("horse", "red"), "人中豪杰，难拒良驹。"),
]);

/**
 * `award_gifts` is the worth of one dish and is set by hand, since it grows faster than quality:
 * 10 at quality 1, 800 at quality 6.
 */
const dish = (id: number, name: string, quality: number, head_icon: string, award_gifts: number, info: string) => ({
  id,
  name,
  info,
  quality,
  head_icon,
  award_gifts,
});

/**
 * The ids must stay consecutive and in order of worth. `JsonExploreQrew` computes them as 30001
 * plus half the band's index, at most 5, so its first band gives 30001 and its twelfth 30006.
 */
export const JsonFood = byId([
  dish(30001, "馒头", 1, art("buns", "straw"), 10, "诸葛亮所创，管饱。"),
  dish(30002, "烤羊腿", 2, art("roast", "leather"), 30, "西凉风味，香气四溢。"),
  dish(30003, "鲈鱼脍", 3, art("fish", "blue"), 60, "松江鲈鱼，左慈钓来。"),
  dish(30004, "青梅酒", 4, art("wine-cup", "bronze"), 120, "青梅煮酒，共论英雄。"),
  dish(30005, "宫廷御膳", 5, art("feast", "gold"), 300, "天子所赐，滋味非凡。"),
  dish(30006, "仙桃", 6, art("peach", "pink"), 800, "方士所赠，延年益寿。"),
]);

/**
 * A key may list several columns separated by spaces, which then share one rule. `allReferences`
 * finds this object by its export name, so renaming it would silently drop these declarations.
 */
export const references: ref.References = {
  JsonItemDirect: { "isWorldId need_item": ref.key("JsonItemDirect"), "gives preview": ref.items },
};
