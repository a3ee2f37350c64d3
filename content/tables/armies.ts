// Who holds the floors of the campaign.
import { type Person, people } from "./heroes.ts";

/** The last floor of each army, its commander, and those who fight under him. They follow the campaign's stories. */
// biome-ignore format: one line each
const armies: [lastFloor: number, commander: string, troops: string][] = [
  [5, "管亥", "廖化 管亥 周仓"],
  [10, "张梁", "管亥 张梁 周仓 张宝 廖化"],
  [20, "张宝", "管亥 周仓 廖化 张梁"],
  [30, "张角", "管亥 周仓 廖化 张梁 张宝"],
  [50, "华雄", "李傕 牛辅 张绣 李儒"],
  [75, "吕布", "李傕 牛辅 华雄 高顺 李儒"],
  [100, "董卓", "李傕 牛辅 华雄 李儒 贾诩 高顺"],
  [150, "张绣", "贾诩 邹氏 李傕 牛辅 刘表 袁术"],
  [200, "颜良", "文丑 张郃 袁术 高顺 陈宫 袁绍"],
  [300, "夏侯惇", "曹仁 徐晃 夏侯渊 张郃 张辽 郭嘉"],
  [400, "曹操", "张辽 许褚 张郃 夏侯惇 夏侯渊 荀彧"],
  [500, "孟获", "祝融夫人 兀突骨 沙摩柯"],
  [600, "孙权", "周瑜 陆逊 吕蒙 甘宁 太史慈 黄盖"],
  [700, "马腾", "马超 马岱 公孙瓒 张绣 贾诩"],
  [800, "司马懿", "邓艾 张郃 张辽 郭嘉 典韦 甄姬"],
];

/** After the last army, those of the last 600 floors return in turn. */
const [firstRound, repeated] = [800, 600];

const named = (name: string): Person => people.find((person) => person.name === name)!;

/** Who stands on a floor, the leader first. The commander leads on every fifth floor of his army's second half. */
export function defenders(floor: number, count: number): Person[] {
  const place = floor > firstRound ? firstRound - repeated + 1 + ((floor - firstRound - 1) % repeated) : floor;
  const index = armies.findIndex(([last]) => place <= last);
  const [last, commander, names] = armies[index];
  const troops = names.split(" ");
  const line = Array.from({ length: count }, (_, i) => troops[(floor + i) % troops.length]);
  const halfway = (last + (armies[index - 1]?.[0] ?? 0)) / 2;
  if (place % 5 === 0 && place > halfway) {
    const own = line.indexOf(commander);
    if (own > 0) line[own] = line[0];
    line[0] = commander;
  }
  return line.map(named);
}
