// Bonds between people who belong together in history or legend.

import { type Attribute, bonus, sayBonus } from "./attributes.ts";
import { people } from "./heroes.ts";
import * as ref from "./references.ts";
import { byId } from "./rows.ts";

/**
 * The amounts used below belong to rates and are tenths of a percent, so 180 means 18%.
 */
type Gift = [Attribute, number];

/**
 * The position of a bond makes its id, 101 for the first, so an entry put in the middle renumbers
 * those after it. Members are split at single spaces and must be spelled as in people.
 */
const groups: [name: string, members: string, ...gifts: Gift[]][] = [
  ["桃园结义", "刘备 关羽 张飞", ["attackRate", 180], ["hpRate", 120]],
  ["五虎上将", "关羽 张飞 赵云 马超 黄忠", ["attackRate", 250]],
  ["卧龙凤雏", "诸葛亮 庞统", ["mattackRate", 150]],
  ["三顾茅庐", "刘备 诸葛亮", ["mattackRate", 120]],
  ["走马荐贤", "徐庶 诸葛亮", ["mattackRate", 100]],
  ["隆中佳偶", "诸葛亮 黄月英", ["hpRate", 120]],
  ["长坂单骑", "赵云 刘备", ["defenceRate", 120]],
  ["薪火相传", "诸葛亮 姜维", ["attackRate", 120]],
  ["父子同心", "关羽 关平 周仓", ["hpRate", 150]],
  ["西凉马家", "马腾 马超 马岱", ["attackRate", 160]],
  ["定军之谋", "法正 黄忠", ["attackRate", 130]],
  ["反骨", "魏延 马岱", ["defenceRate", 100]],
  ["蜀中先锋", "廖化 姜维", ["hpRate", 100]],
  ["涿郡故交", "刘备 简雍", ["hpRate", 80]],
  ["龙凤姻缘", "刘备 孙尚香", ["hpRate", 120]],
  ["同窗之谊", "刘备 公孙瓒 卢植", ["attackRate", 140]],
  ["让徐州", "陶谦 刘备", ["hpRate", 90]],
  ["虎卫双雄", "典韦 许褚", ["hpRate", 160]],
  ["五子良将", "张辽 张郃 徐晃 于禁", ["attackRate", 200]],
  ["夏侯兄弟", "夏侯惇 夏侯渊", ["attackRate", 120]],
  ["曹氏宗亲", "曹操 曹仁 夏侯惇", ["defenceRate", 150]],
  ["颍川谋士", "荀彧 郭嘉 程昱", ["mattackRate", 160]],
  ["青梅煮酒", "曹操 刘备", ["attackRate", 120]],
  ["知遇之恩", "曹操 郭嘉", ["mattackRate", 120]],
  ["合肥三将", "张辽 李典", ["defenceRate", 110]],
  ["宛城之变", "典韦 张绣 邹氏 贾诩", ["hpRate", 180]],
  ["冢虎麒麟", "司马懿 姜维", ["mattackRate", 130]],
  ["灭蜀之功", "邓艾 司马懿", ["attackRate", 130]],
  ["洛神赋", "甄姬 曹操", ["hpRate", 110]],
  ["守樊之战", "曹仁 满宠 徐晃", ["defenceRate", 140]],
  ["江东双璧", "孙策 周瑜", ["attackRate", 150]],
  ["江东二乔", "大乔 小乔", ["cure", 150]],
  ["英雄美人", "孙策 大乔", ["hpRate", 120]],
  ["琴瑟和鸣", "周瑜 小乔", ["mattackRate", 120]],
  ["东吴都督", "周瑜 鲁肃 吕蒙 陆逊", ["mattackRate", 220]],
  ["孙氏一门", "孙坚 孙策 孙权 孙尚香", ["hpRate", 200]],
  ["苦肉计", "周瑜 黄盖", ["attackRate", 120]],
  ["神亭之交", "孙策 太史慈", ["attackRate", 120]],
  ["恩怨化解", "甘宁 凌统", ["attackRate", 120]],
  ["江表虎臣", "程普 韩当 黄盖 周泰", ["defenceRate", 180]],
  ["内事外事", "张昭 周瑜 孙权", ["defenceRate", 140]],
  ["既生瑜", "周瑜 诸葛亮", ["mattackRate", 140]],
  ["守江之将", "徐盛 陆逊", ["defenceRate", 110]],
  ["河北四庭柱", "颜良 文丑", ["attackRate", 130]],
  ["河北霸主", "袁绍 颜良 文丑", ["hpRate", 160]],
  ["四世三公", "袁绍 袁术", ["defenceRate", 110]],
  ["南蛮王夫妇", "孟获 祝融夫人", ["hpRate", 140]],
  ["七擒七纵", "诸葛亮 孟获", ["defenceRate", 130]],
  ["藤甲蛮兵", "孟获 兀突骨 沙摩柯", ["defenceRate", 180]],
  ["方外三仙", "左慈 于吉 华佗", ["cure", 180]],
  ["刮骨疗毒", "华佗 关羽", ["hpRate", 130]],
  ["文姬归汉", "蔡文姬 曹操", ["mattackRate", 110]],
  ["平定黄巾", "皇甫嵩 卢植", ["attackRate", 100]],
  ["荆襄之主", "刘表 刘备", ["defenceRate", 100]],
  ["北海求援", "孔融 太史慈", ["hpRate", 100]],
  ["十八路诸侯", "袁绍 曹操 孙坚 公孙瓒", ["attackRate", 220]],
  ["连环美人计", "吕布 貂蝉 董卓", ["attackRate", 200]],
  ["人中吕布", "吕布 高顺 陈宫", ["attackRate", 180]],
  ["三英战吕布", "吕布 刘备 关羽 张飞", ["attackRate", 220]],
  ["黄巾三雄", "张角 张宝 张梁", ["mattackRate", 180]],
  ["黄天余部", "张角 管亥", ["hpRate", 80]],
  ["西凉旧部", "董卓 李傕 牛辅 华雄", ["attackRate", 180]],
  ["毒士双谋", "贾诩 李儒", ["mattackRate", 130]],
  ["西凉谋主", "董卓 李儒", ["defenceRate", 110]],
];

const ids = new Map(people.map(({ name, id }) => [name, id]));

function idOf(name: string): number {
  const id = ids.get(name);
  // The bond table is built while this module loads, so a misspelt member stops the import instead
  // of leaving a bond that points at nobody.
  if (!id) throw new Error(`A bond names ${name}, whom nobody knows`);
  return id;
}

export const JsonHeroUnion = byId(
  groups.map(([name, members, ...gifts], i) => {
    const names = members.split(" ");
    // The text and the data come from the same gifts and cannot drift apart. The first bond gets
    // id 101, says "攻击加成+18%，生命加成+12%" and stores "11,180|12,120".
    return {
      id: 101 + i,
      name,
      info: `${names.join("、")}同时上阵或助战，${gifts.map((gift) => sayBonus(...gift)).join("，")}。`,
      group_heros_id: names.map((member) => `7,${idOf(member)}`).join("|"),
      attribute_type: gifts.map((gift) => bonus(...gift)).join("|"),
    };
  }),
);

/** Bonds of a person, the strongest first; a hero shows at most six. */
export function bondsOf(name: string): string {
  // Ids are worked out again from the position, by the same 101 + i as in JsonHeroUnion; change
  // both or neither. Whole names are compared, and a person without bonds gets an empty string.
  const own = groups
    .map(([, members, ...gifts], i) => ({
      id: 101 + i,
      members: members.split(" "),
      worth: gifts.reduce((sum, [, n]) => sum + n, 0),
    }))
    .filter(({ members }) => members.includes(name));
  // Worth is the plain sum of the amounts, whatever the attribute. For 刘备, 桃园结义 leads with 180 +
  // 120 = 300, then come 三英战吕布 with 220 and 同窗之谊 with 140. Four of his bonds are worth 120; ties
  // keep the order of the groups, so the first three fill the list and 青梅煮酒 drops out.
  return own
    .sort((a, b) => b.worth - a.worth)
    .slice(0, 6)
    .map(({ id }) => id)
    .join(",");
}

export const references: ref.References = {
  JsonHeroUnion: { group_heros_id: ref.inEntries("JsonHero", 1), attribute_type: ref.attrs },
};
