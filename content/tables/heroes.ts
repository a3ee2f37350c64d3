// The game's heroes. All other hero data (skills, bonds, values) is built on this list.

/** Shu, Wei, Wu, the lords of the provinces (豪) and the ambitious ones (枭). */
export type Race = 1 | 2 | 3 | 4 | 5;

/** Guard, fighter, strategist, healer. */
export type Role = 1 | 2 | 3 | 4;

/**
 * A closed set, so a misspelt weapon in either list below fails to compile. The figures of the
 * players draw on the same names as the heroes. Each name is carried by at least one person, some
 * by a single one: `fists` belongs to 孟获 alone. The type is gone at run time, so code that needs
 * to go through the weapons has to keep a list of its own.
 */
export type Weapon =
  | "sword"
  | "twinSwords"
  | "blade"
  | "glaive"
  | "spear"
  | "serpentSpear"
  | "halberd"
  | "twinHalberds"
  | "axe"
  | "hammer"
  | "bow"
  | "fan"
  | "staff"
  | "scroll"
  | "zither"
  | "whip"
  | "fists";

/**
 * One entry describes a person, not a row of the hero table. `form` in the hero tables turns it
 * into one row, or into three if `rises` accepts its quality, adding 0, 1 and 2 to both the id and
 * the quality. 关羽, with id 10229 and quality 6, becomes 10229, 10230 and 10231 with qualities 6, 7
 * and 8. Players' figures pick only four of these fields, so code that handles both can't count on
 * `race`, `quality` or `role`.
 */
export interface Person {
  /**
   * Hero id of the person's first form, and the `model_id` of all forms: portrait, head and figure carry it.
   * The two ids after it belong to the famed (名) and the godly (神) form, which people of quality 5 and 6 can reach.
   */
  id: number;
  /**
   * Serves as a key as well as a label, so it must be unique and written alike everywhere.
   * Biographies, bonds, the speakers in the guides and the choice of heads all go by it. A renamed
   * hero shows up differently in each: a guide that lets him speak throws an error, while the list
   * of heads just loses him without a word.
   */
  name: string;
  /**
   * Copied as a number into `race_new` of every form, so evolution doesn't change a person's camp.
   */
  race: Race;
  /**
   * The quality of the first form; the list uses 2 to 7. Higher doesn't mean more forms: `rises`
   * accepts exactly 5 and 6, so 黄忠 with 7 has a single row of stage 0, whose `evolve_next` is 0.
   * The highest value that results is 8, from 6 plus two steps, and `JsonHeroAdvanced` has rows up
   * to just that. The type is a plain number, so the compiler won't stop a value beyond this
   * range.
   */
  quality: number;
  /**
   * The hero table turns `m` into 1 and anything else into 2, so a third value would be counted as
   * female there.
   */
  sex: "m" | "f";
  /**
   * Independent of the role: a sword is carried by the guard 孙权, the fighter 李典 and the strategist
   * 曹操. Don't derive one from the other.
   */
  weapon: Weapon;
  /**
   * Becomes both `hero_position` and `intimacy`, and the latter is a key of `JsonIntimacy`, so a
   * new role needs its own entry in `favours`. Whoever has role 4 is also listed in
   * `JsonHeroHeal`, with the ids of all forms: 刘备 adds 10226, 10227 and 10228.
   */
  role: Role;
}

/**
 * Ids advance by three, from 10001 to 10268, which leaves room for two more forms behind each
 * person. The gap is kept even for those who never evolve, so a free id inside the list isn't a
 * place for somebody new; the next one is 10271. With a smaller gap, the evolved form of one hero
 * would take the id of the next. Ids must also stay clear of the players' figures from 11111 on,
 * because `JsonDress` puts both into one table. The order follows the ids, not the quality: people
 * of quality 7 stand between those of 5 and 6.
 */
export const people: Person[] = [
  { id: 10001, name: "简雍", race: 1, quality: 2, sex: "m", weapon: "scroll", role: 4 },
  { id: 10004, name: "满宠", race: 2, quality: 2, sex: "m", weapon: "bow", role: 2 },
  { id: 10007, name: "张昭", race: 3, quality: 2, sex: "m", weapon: "scroll", role: 3 },
  { id: 10010, name: "孔融", race: 4, quality: 2, sex: "m", weapon: "scroll", role: 3 },
  { id: 10013, name: "管亥", race: 5, quality: 2, sex: "m", weapon: "axe", role: 2 },
  { id: 10016, name: "周仓", race: 1, quality: 3, sex: "m", weapon: "glaive", role: 1 },
  { id: 10019, name: "廖化", race: 1, quality: 3, sex: "m", weapon: "blade", role: 2 },
  { id: 10022, name: "于禁", race: 2, quality: 3, sex: "m", weapon: "spear", role: 1 },
  { id: 10025, name: "李典", race: 2, quality: 3, sex: "m", weapon: "sword", role: 2 },
  { id: 10028, name: "程普", race: 3, quality: 3, sex: "m", weapon: "serpentSpear", role: 1 },
  { id: 10031, name: "韩当", race: 3, quality: 3, sex: "m", weapon: "bow", role: 2 },
  { id: 10034, name: "陶谦", race: 4, quality: 3, sex: "m", weapon: "staff", role: 4 },
  { id: 10037, name: "卢植", race: 4, quality: 3, sex: "m", weapon: "scroll", role: 3 },
  { id: 10040, name: "李傕", race: 5, quality: 3, sex: "m", weapon: "blade", role: 2 },
  { id: 10043, name: "张梁", race: 5, quality: 3, sex: "m", weapon: "blade", role: 4 },
  { id: 10046, name: "牛辅", race: 5, quality: 3, sex: "m", weapon: "axe", role: 1 },
  { id: 10049, name: "徐庶", race: 1, quality: 4, sex: "m", weapon: "sword", role: 3 },
  { id: 10052, name: "马岱", race: 1, quality: 4, sex: "m", weapon: "blade", role: 2 },
  { id: 10055, name: "关平", race: 1, quality: 4, sex: "m", weapon: "glaive", role: 2 },
  { id: 10058, name: "徐晃", race: 2, quality: 4, sex: "m", weapon: "axe", role: 2 },
  { id: 10061, name: "曹仁", race: 2, quality: 4, sex: "m", weapon: "blade", role: 1 },
  { id: 10064, name: "程昱", race: 2, quality: 4, sex: "m", weapon: "scroll", role: 3 },
  { id: 10067, name: "鲁肃", race: 3, quality: 4, sex: "m", weapon: "scroll", role: 4 },
  { id: 10070, name: "周泰", race: 3, quality: 4, sex: "m", weapon: "blade", role: 1 },
  { id: 10073, name: "凌统", race: 3, quality: 4, sex: "m", weapon: "twinSwords", role: 2 },
  { id: 10076, name: "徐盛", race: 3, quality: 4, sex: "m", weapon: "bow", role: 2 },
  { id: 10079, name: "于吉", race: 4, quality: 4, sex: "m", weapon: "staff", role: 4 },
  { id: 10082, name: "皇甫嵩", race: 4, quality: 4, sex: "m", weapon: "sword", role: 1 },
  { id: 10085, name: "刘表", race: 4, quality: 4, sex: "m", weapon: "sword", role: 3 },
  { id: 10088, name: "沙摩柯", race: 4, quality: 4, sex: "m", weapon: "hammer", role: 2 },
  { id: 10091, name: "袁术", race: 5, quality: 4, sex: "m", weapon: "sword", role: 1 },
  { id: 10094, name: "张绣", race: 5, quality: 4, sex: "m", weapon: "spear", role: 2 },
  { id: 10097, name: "张宝", race: 5, quality: 4, sex: "m", weapon: "staff", role: 3 },
  { id: 10100, name: "张飞", race: 1, quality: 5, sex: "m", weapon: "serpentSpear", role: 1 },
  { id: 10103, name: "马超", race: 1, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10106, name: "姜维", race: 1, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10109, name: "黄月英", race: 1, quality: 5, sex: "f", weapon: "fan", role: 4 },
  { id: 10112, name: "魏延", race: 1, quality: 5, sex: "m", weapon: "glaive", role: 2 },
  { id: 10115, name: "法正", race: 1, quality: 5, sex: "m", weapon: "scroll", role: 3 },
  { id: 10118, name: "夏侯惇", race: 2, quality: 5, sex: "m", weapon: "blade", role: 1 },
  { id: 10121, name: "典韦", race: 2, quality: 5, sex: "m", weapon: "twinHalberds", role: 1 },
  { id: 10124, name: "郭嘉", race: 2, quality: 5, sex: "m", weapon: "scroll", role: 3 },
  { id: 10127, name: "夏侯渊", race: 2, quality: 5, sex: "m", weapon: "bow", role: 2 },
  { id: 10130, name: "张郃", race: 2, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10133, name: "孙策", race: 3, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10136, name: "太史慈", race: 3, quality: 5, sex: "m", weapon: "twinHalberds", role: 2 },
  { id: 10139, name: "孙尚香", race: 3, quality: 5, sex: "f", weapon: "bow", role: 2 },
  { id: 10142, name: "大乔", race: 3, quality: 5, sex: "f", weapon: "zither", role: 4 },
  { id: 10145, name: "黄盖", race: 3, quality: 5, sex: "m", weapon: "whip", role: 1 },
  { id: 10148, name: "公孙瓒", race: 4, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10151, name: "颜良", race: 4, quality: 5, sex: "m", weapon: "blade", role: 2 },
  { id: 10154, name: "祝融夫人", race: 4, quality: 5, sex: "f", weapon: "blade", role: 2 },
  { id: 10157, name: "文丑", race: 4, quality: 5, sex: "m", weapon: "spear", role: 2 },
  { id: 10160, name: "孟获", race: 4, quality: 5, sex: "m", weapon: "fists", role: 1 },
  { id: 10163, name: "董卓", race: 5, quality: 5, sex: "m", weapon: "axe", role: 1 },
  { id: 10166, name: "高顺", race: 5, quality: 5, sex: "m", weapon: "spear", role: 1 },
  { id: 10169, name: "贾诩", race: 5, quality: 5, sex: "m", weapon: "fan", role: 3 },
  { id: 10172, name: "华雄", race: 5, quality: 5, sex: "m", weapon: "glaive", role: 2 },
  { id: 10175, name: "李儒", race: 5, quality: 5, sex: "m", weapon: "fan", role: 3 },
  { id: 10178, name: "黄忠", race: 1, quality: 7, sex: "m", weapon: "bow", role: 2 },
  { id: 10181, name: "许褚", race: 2, quality: 7, sex: "m", weapon: "hammer", role: 1 },
  { id: 10184, name: "甘宁", race: 3, quality: 7, sex: "m", weapon: "blade", role: 2 },
  { id: 10187, name: "孙坚", race: 4, quality: 7, sex: "m", weapon: "blade", role: 2 },
  { id: 10190, name: "兀突骨", race: 5, quality: 7, sex: "m", weapon: "hammer", role: 1 },
  { id: 10193, name: "庞统", race: 1, quality: 6, sex: "m", weapon: "fan", role: 3 },
  { id: 10196, name: "荀彧", race: 2, quality: 6, sex: "m", weapon: "scroll", role: 4 },
  { id: 10199, name: "甄姬", race: 2, quality: 6, sex: "f", weapon: "zither", role: 4 },
  { id: 10202, name: "邓艾", race: 2, quality: 6, sex: "m", weapon: "blade", role: 1 },
  { id: 10205, name: "吕蒙", race: 3, quality: 6, sex: "m", weapon: "halberd", role: 2 },
  { id: 10208, name: "小乔", race: 3, quality: 6, sex: "f", weapon: "fan", role: 4 },
  { id: 10211, name: "左慈", race: 4, quality: 6, sex: "m", weapon: "staff", role: 3 },
  { id: 10214, name: "蔡文姬", race: 4, quality: 6, sex: "f", weapon: "zither", role: 4 },
  { id: 10217, name: "马腾", race: 4, quality: 6, sex: "m", weapon: "spear", role: 1 },
  { id: 10220, name: "陈宫", race: 5, quality: 6, sex: "m", weapon: "scroll", role: 3 },
  { id: 10223, name: "邹氏", race: 5, quality: 6, sex: "f", weapon: "fan", role: 4 },
  { id: 10226, name: "刘备", race: 1, quality: 6, sex: "m", weapon: "twinSwords", role: 4 },
  { id: 10229, name: "关羽", race: 1, quality: 6, sex: "m", weapon: "glaive", role: 2 },
  { id: 10232, name: "诸葛亮", race: 1, quality: 6, sex: "m", weapon: "fan", role: 3 },
  { id: 10235, name: "赵云", race: 1, quality: 6, sex: "m", weapon: "spear", role: 2 },
  { id: 10238, name: "曹操", race: 2, quality: 6, sex: "m", weapon: "sword", role: 3 },
  { id: 10241, name: "司马懿", race: 2, quality: 6, sex: "m", weapon: "fan", role: 3 },
  { id: 10244, name: "张辽", race: 2, quality: 6, sex: "m", weapon: "halberd", role: 2 },
  { id: 10247, name: "孙权", race: 3, quality: 6, sex: "m", weapon: "sword", role: 1 },
  { id: 10250, name: "周瑜", race: 3, quality: 6, sex: "m", weapon: "zither", role: 3 },
  { id: 10253, name: "陆逊", race: 3, quality: 6, sex: "m", weapon: "sword", role: 3 },
  { id: 10256, name: "袁绍", race: 4, quality: 6, sex: "m", weapon: "sword", role: 1 },
  { id: 10259, name: "华佗", race: 4, quality: 6, sex: "m", weapon: "staff", role: 4 },
  { id: 10262, name: "吕布", race: 5, quality: 6, sex: "m", weapon: "halberd", role: 2 },
  { id: 10265, name: "貂蝉", race: 5, quality: 6, sex: "f", weapon: "whip", role: 4 },
  { id: 10268, name: "张角", race: 5, quality: 6, sex: "m", weapon: "staff", role: 3 },
];

/** Figures of the players themselves, one for each sex and identity. Their heads are `character_<id>`. */
export const characters: Pick<Person, "id" | "name" | "sex" | "weapon">[] = [
  { id: 11111, name: "将军", sex: "m", weapon: "blade" },
  { id: 11112, name: "枭雄", sex: "m", weapon: "spear" },
  { id: 11113, name: "谋士", sex: "m", weapon: "fan" },
  { id: 11114, name: "豪杰", sex: "m", weapon: "staff" },
  { id: 11115, name: "将军", sex: "f", weapon: "blade" },
  { id: 11116, name: "枭雄", sex: "f", weapon: "spear" },
  { id: 11117, name: "谋士", sex: "f", weapon: "fan" },
  { id: 11118, name: "豪杰", sex: "f", weapon: "staff" },
];
