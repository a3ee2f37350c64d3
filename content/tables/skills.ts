// Skills: each hero has a normal attack that depends on the weapon, and a rage skill.

import { type Blow, cell, describe } from "./cells.ts";
import { type Person, people, type Weapon } from "./heroes.ts";
import { art, materialOf } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId } from "./rows.ts";

/**
 * Rage cost handed to `skill` for the heroes' own skills, where it ends up in `comsume_rage`;
 * weapon skills pass 0 instead. The number does a second job: `skill` tests `rage > 0` to choose
 * the icon's material, so lowering this to 0 would make the skills free and also turn their icons
 * to iron, whatever the hero's quality.
 */
const FULL_RAGE = 4;

// biome-ignore format: one row a line
const weaponSkills: Record<Weapon, Blow & { name: string; icon: string }> = {
  sword: { name: "挥剑", icon: "sword", aim: "front", look: "slash", sound: "blade", power: 100 },
  twinSwords: { name: "双剑连斩", icon: "twin-swords", aim: "front", look: "crossSlash", sound: "blade", power: 104, pieces: 2 },
  blade: { name: "劈砍", icon: "sabre", aim: "front", look: "slash", sound: "blade", power: 102 },
  glaive: { name: "偃月斩", icon: "glaive", aim: "front", look: "slash", sound: "blade", power: 106 },
  spear: { name: "突刺", icon: "spear", aim: "front", look: "thrust", sound: "spear", power: 104 },
  serpentSpear: { name: "蛇矛突", icon: "spear", aim: "front", look: "thrust", sound: "spear", power: 105 },
  halberd: { name: "戟扫", icon: "halberd", aim: "front", look: "whirl", sound: "spear", power: 106 },
  twinHalberds: { name: "双戟乱舞", icon: "twin-halberds", aim: "front", look: "crossSlash", sound: "blunt", power: 104, pieces: 2 },
  axe: { name: "巨斧劈", icon: "axe", aim: "front", look: "smash", sound: "blunt", power: 104 },
  hammer: { name: "重锤", icon: "hammer", aim: "front", look: "smash", sound: "blunt", power: 104 },
  bow: { name: "劲射", icon: "bow", aim: "back", look: "arrow", sound: "bow", power: 98 },
  fan: { name: "羽扇飞火", icon: "fan", aim: "back", look: "fireball", sound: "fire", power: 96 },
  staff: { name: "符咒", icon: "talisman", aim: "back", look: "talisman", sound: "magic", power: 96 },
  scroll: { name: "奇谋", icon: "bamboo-scroll", aim: "back", look: "talisman", sound: "magic", power: 95 },
  zither: { name: "琴音", icon: "zither", aim: "back", look: "note", sound: "music", power: 95 },
  whip: { name: "鞭舞", icon: "whip", aim: "front", look: "thrust", sound: "spear", power: 98 },
  fists: { name: "蛮拳", icon: "fist", aim: "front", look: "smash", sound: "blunt", power: 104 },
};

/** Name of the rage skill, its icon and what it does. */
// biome-ignore format: one row a line
const rageSkills: Record<string, [name: string, icon: string, blow: Blow]> = {
  简雍: ["巧言令色", "letter-surrender", { aim: "wounded", look: "heal", sound: "heal", power: -150 }],
  满宠: ["守城连弩", "crossbow", { aim: "backRow", look: "arrowRain", sound: "bow", power: 110 }],
  张昭: ["进退之策", "torn-scroll", { aim: "back", look: "talisman", sound: "magic", power: 170 }],
  孔融: ["让梨", "pear", { aim: "frontRow", look: "wind", sound: "wind", power: 105 }],
  管亥: ["黄巾怒斩", "axe", { aim: "front", look: "smash", sound: "blunt", power: 185 }],
  周仓: ["扛刀护主", "shield", { aim: "self", look: "rally", sound: "horn", power: 0, buff: "taunting" }],
  廖化: ["先锋开路", "ring-blade", { aim: "front", look: "crossSlash", sound: "blade", power: 190, pieces: 2 }],
  于禁: ["毅重军威", "banner", { aim: "frontRow", look: "smash", sound: "blunt", power: 110, buff: "weaker", chance: 40 }],
  李典: ["儒将奇袭", "twin-swords", { aim: "weakest", look: "thrust", sound: "spear", power: 175 }],
  程普: ["铁脊蛇矛", "spear", { aim: "frontRow", look: "whirl", sound: "spear", power: 125 }],
  韩当: ["百步穿杨", "bow", { aim: "back", look: "arrow", sound: "bow", power: 195 }],
  陶谦: ["仁德让州", "seal", { aim: "allies", look: "heal", sound: "heal", power: -70 }],
  卢植: ["海内大儒", "book", { aim: "backRow", look: "spell", sound: "magic", power: 120 }],
  李傕: ["西凉乱刀", "sabre", { aim: "front", look: "crossSlash", sound: "blade", power: 195, pieces: 3 }],
  张梁: ["人公符水", "gourd", { aim: "wounded", look: "heal", sound: "heal", power: -170, buff: "healing" }],
  牛辅: ["蛮力碎甲", "hammer", { aim: "front", look: "smash", sound: "blunt", power: 175, buff: "bare", chance: 60 }],
  徐庶: ["击剑长歌", "sword-spin", { aim: "frontRow", look: "whirl", sound: "blade", power: 140 }],
  马岱: ["谁敢杀我", "glaive", { aim: "strongest", look: "slash", sound: "blade", power: 215 }],
  关平: ["将门虎刀", "glaive", { aim: "frontRow", look: "slash", sound: "blade", power: 145 }],
  徐晃: ["长驱直入", "axe", { aim: "frontRow", look: "smash", sound: "blunt", power: 140, buff: "bare", chance: 40 }],
  曹仁: ["八门金锁", "yin-yang-disc", { aim: "allies", look: "rally", sound: "horn", power: 0, buff: "shielded" }],
  程昱: ["十面埋伏", "encirclement", { aim: "enemies", look: "fire", sound: "fire", power: 95 }],
  鲁肃: ["榻上之策", "map", { aim: "allies", look: "heal", sound: "heal", power: -90 }],
  周泰: ["浴血护主", "lamellar", { aim: "self", look: "rally", sound: "horn", power: -120, buff: "taunting" }],
  凌统: ["旋风双剑", "spinning-blades", { aim: "front", look: "crossSlash", sound: "blade", power: 220, pieces: 3 }],
  徐盛: ["火箭疑城", "flaming-arrow", { aim: "backRow", look: "arrowRain", sound: "bow", power: 125, buff: "burning", chance: 50 }],
  于吉: ["太平清领", "talisman", { aim: "allies", look: "heal", sound: "heal", power: -80, buff: "healing", revive: 20 }],
  皇甫嵩: ["火烧长社", "burning-forest", { aim: "frontRow", look: "fire", sound: "fire", power: 130, buff: "burning", chance: 60 }],
  刘表: ["坐镇荆襄", "pagoda", { aim: "enemies", look: "flood", sound: "water", power: 95 }],
  沙摩柯: ["铁蒺藜骨朵", "hammer", { aim: "front", look: "smash", sound: "blunt", power: 210, buff: "stunned", chance: 40 }],
  袁术: ["僭号称帝", "crown", { aim: "frontRow", look: "rocks", sound: "blunt", power: 135 }],
  张绣: ["百鸟朝凰", "feather-wound", { aim: "front", look: "thrust", sound: "spear", power: 225, pieces: 3 }],
  张宝: ["地公妖雾", "talisman", { aim: "enemies", look: "venom", sound: "wind", power: 80, buff: "poisoned", chance: 70 }],
  张飞: ["燕人怒吼", "shouting", { aim: "frontRow", look: "smash", sound: "blunt", power: 160, buff: "stunned", chance: 40, grand: true }],
  马超: ["西凉铁骑", "horned-helmet", { aim: "frontRow", look: "thrust", sound: "spear", power: 185, grand: true }],
  姜维: ["九伐中原", "spears", { aim: "frontRow", look: "whirl", sound: "spear", power: 175, buff: "weaker", chance: 40 }],
  黄月英: ["木牛流马", "grain", { aim: "allies", look: "heal", sound: "heal", power: -100, buff: "shielded" }],
  魏延: ["子午奇谋", "mountain-road", { aim: "weakest", look: "slash", sound: "blade", power: 260 }],
  法正: ["恩怨必偿", "token-merit", { aim: "strongest", look: "talisman", sound: "magic", power: 235, buff: "weaker" }],
  夏侯惇: ["拔矢啖睛", "bleeding-eye", { aim: "frontRow", look: "slash", sound: "blade", power: 150, buff: "taunting", buffAim: "self" }],
  典韦: ["恶来双戟", "twin-halberds", { aim: "front", look: "crossSlash", sound: "blunt", power: 255, pieces: 4, grand: true }],
  郭嘉: ["遗计定辽", "letter-name", { aim: "backRow", look: "ice", sound: "ice", power: 155, buff: "frozen", chance: 35 }],
  夏侯渊: ["三日五百里", "bow", { aim: "backRow", look: "arrowRain", sound: "bow", power: 170 }],
  张郃: ["巧变", "compass", { aim: "frontRow", look: "thrust", sound: "spear", power: 170, buff: "bare", chance: 50 }],
  孙策: ["江东小霸王", "tiger-tally", { aim: "frontRow", look: "thrust", sound: "spear", power: 185, grand: true }],
  太史慈: ["神亭酣战", "twin-halberds", { aim: "strongest", look: "crossSlash", sound: "blade", power: 255, pieces: 3 }],
  孙尚香: ["弓腰姬", "bow", { aim: "backRow", look: "arrowRain", sound: "bow", power: 165, buff: "bare", chance: 40 }],
  大乔: ["国色清音", "zither", { aim: "allies", look: "heal", sound: "music", power: -115 }],
  黄盖: ["苦肉诈降", "letter-surrender", { aim: "enemies", look: "fire", sound: "fire", power: 110, buff: "burning", chance: 50 }],
  公孙瓒: ["白马义从", "horse", { aim: "frontRow", look: "thrust", sound: "spear", power: 180 }],
  颜良: ["河北刀魂", "sabre", { aim: "front", look: "slash", sound: "blade", power: 270 }],
  祝融夫人: ["火神飞刀", "thrown-daggers", { aim: "enemies", look: "fire", sound: "blade", power: 115, buff: "burning", chance: 40 }],
  文丑: ["河间枪王", "spear", { aim: "front", look: "thrust", sound: "spear", power: 265, pieces: 2 }],
  孟获: ["南蛮入侵", "elephant", { aim: "frontRow", look: "rocks", sound: "blunt", power: 160, buff: "stunned", chance: 30, grand: true }],
  董卓: ["酒池肉林", "wine-jar", { aim: "frontRow", look: "smash", sound: "blunt", power: 165, buff: "weaker", chance: 50 }],
  高顺: ["陷阵营", "shield", { aim: "allies", look: "rally", sound: "horn", power: 0, buff: "shielded", grand: true }],
  贾诩: ["文和乱武", "snake", { aim: "enemies", look: "venom", sound: "wind", power: 90, buff: "confused", chance: 25 }],
  华雄: ["西凉骁将", "glaive", { aim: "front", look: "slash", sound: "blade", power: 265 }],
  李儒: ["鸩酒毒计", "wine-cup", { aim: "backRow", look: "venom", sound: "magic", power: 145, buff: "poisoned" }],
  黄忠: ["定军神射", "bullseye", { aim: "strongest", look: "arrow", sound: "bow", power: 320, grand: true }],
  许褚: ["裸衣虎痴", "tiger-head", { aim: "frontRow", look: "smash", sound: "blunt", power: 200, buff: "stunned", chance: 40, grand: true }],
  甘宁: ["百骑劫营", "bell", { aim: "backRow", look: "slash", sound: "blade", power: 215, grand: true }],
  孙坚: ["江东猛虎", "tiger", { aim: "frontRow", look: "slash", sound: "blade", power: 215, grand: true }],
  兀突骨: ["藤甲蛮兵", "lamellar", { aim: "frontRow", look: "rocks", sound: "blunt", power: 180, buff: "shielded", buffAim: "self", grand: true }],
  庞统: ["连环计", "crossed-chains", { aim: "enemies", look: "fire", sound: "fire", power: 125, buff: "weaker", chance: 50, grand: true }],
  荀彧: ["王佐之才", "jade-disc", { aim: "allies", look: "heal", sound: "heal", power: -130, buff: "stronger", grand: true }],
  甄姬: ["洛神惊鸿", "water-splash", { aim: "allies", look: "heal", sound: "music", power: -135, buff: "healing", grand: true }],
  邓艾: ["偷渡阴平", "peaks", { aim: "backRow", look: "rocks", sound: "blunt", power: 180, grand: true }],
  吕蒙: ["白衣渡江", "sail", { aim: "backRow", look: "flood", sound: "water", power: 195, grand: true }],
  小乔: ["春风拂面", "flowers", { aim: "allies", look: "heal", sound: "music", power: -135, buff: "shielded", grand: true }],
  左慈: ["遁甲天书", "yin-yang-disc", { aim: "enemies", look: "thunder", sound: "thunder", power: 130, buff: "confused", chance: 25, grand: true }],
  蔡文姬: ["胡笳十八拍", "flute", { aim: "allies", look: "heal", sound: "music", power: -145, grand: true }],
  马腾: ["伏波之后", "horse", { aim: "frontRow", look: "thrust", sound: "spear", power: 165, buff: "taunting", buffAim: "self", grand: true }],
  陈宫: ["明智之策", "book", { aim: "backRow", look: "thunder", sound: "thunder", power: 185, buff: "stunned", chance: 30, grand: true }],
  邹氏: ["宛城夜宴", "lotus-flower", { aim: "allies", look: "heal", sound: "heal", power: -125, buff: "stronger", grand: true }],
  刘备: ["桃园结义", "peach", { aim: "allies", look: "heal", sound: "horn", power: -140, buff: "stronger", grand: true }],
  关羽: ["青龙偃月", "sea-dragon", { aim: "frontRow", look: "slash", sound: "blade", power: 230, buff: "bare", chance: 50, grand: true }],
  诸葛亮: ["借东风", "wind-hole", { aim: "enemies", look: "fire", sound: "fire", power: 150, buff: "burning", chance: 60, grand: true }],
  赵云: ["七进七出", "spear", { aim: "enemies", look: "thrust", sound: "spear", power: 145, pieces: 3, grand: true }],
  曹操: ["魏武挥鞭", "royal-sword", { aim: "enemies", look: "thunder", sound: "thunder", power: 140, buff: "stronger", buffAim: "allies", grand: true }],
  司马懿: ["鹰视狼顾", "wolf-head", { aim: "enemies", look: "ice", sound: "ice", power: 135, buff: "frozen", chance: 30, grand: true }],
  张辽: ["威震逍遥津", "halberd", { aim: "enemies", look: "whirl", sound: "spear", power: 135, buff: "weaker", chance: 50, grand: true }],
  孙权: ["坐断东南", "seal", { aim: "frontRow", look: "flood", sound: "water", power: 170, buff: "shielded", buffAim: "allies", grand: true }],
  周瑜: ["火烧赤壁", "fire-wave", { aim: "enemies", look: "fire", sound: "fire", power: 155, buff: "burning", chance: 50, grand: true }],
  陆逊: ["火烧连营", "campfire", { aim: "backRow", look: "fire", sound: "fire", power: 210, buff: "burning", grand: true }],
  袁绍: ["四世三公", "arrow-cluster", { aim: "enemies", look: "arrowRain", sound: "bow", power: 130, grand: true }],
  华佗: ["青囊济世", "pill", { aim: "allies", look: "heal", sound: "heal", power: -170, buff: "healing", revive: 40, grand: true }],
  吕布: ["天下无双", "halberd", { aim: "enemies", look: "whirl", sound: "spear", power: 165, grand: true }],
  貂蝉: ["闭月倾城", "moon", { aim: "allies", look: "heal", sound: "music", power: -125, buff: "confused", chance: 40, buffAim: "strongest", grand: true }],
  张角: ["黄天当立", "lightning-storm", { aim: "enemies", look: "thunder", sound: "thunder", power: 150, buff: "stunned", chance: 20, grand: true }],
};

/**
 * Key order is id order here. String keys keep the order in which they are written, so `sword` is
 * index 0 and gets 1001, `spear` is index 4 and gets 1005, and `fists` is last with 1017. A row
 * put in the middle of `weaponSkills` renumbers the skills and steps after it, so a new weapon
 * belongs at the end. `Object.keys` returns plain strings, hence the cast; the `Record<Weapon, …>`
 * type makes the compiler demand a row for each weapon, so `indexOf` in `normalSkillOf` finds its
 * entry.
 */
const weapons = Object.keys(weaponSkills) as Weapon[];
/**
 * Builds one row of `JsonSkill` from a blow. The text in `info` comes from `describe(blow)`, the
 * same object that `cell` turns into the step, so description and effect change together when a
 * number in the tables is edited. `quality` is capped at 7 in the row, while `materialOf` receives
 * it uncapped. A rage of 0 marks a weapon skill and gives an iron icon. `skill_cell_group` is the
 * id as a string, so `JsonSkillCell` must hold a step under that same id.
 */
const skill = (id: number, name: string, icon: string, quality: number, rage: number, blow: Blow) => ({
  id,
  name,
  info: describe(blow),
  quality: Math.min(7, quality),
  skill_icon: art("skill", rage > 0 ? materialOf(quality) : "iron", icon),
  comsume_rage: rage,
  skill_cell_group: `${id}`,
});

/** Each skill has one step of the same id. */
export const normalSkillOf = (person: Person): number => 1001 + weapons.indexOf(person.weapon);
/**
 * Moves a hero's id from the range at 10000 to the one at 2000: hero 10229 has rage skill 2229.
 * The result is both the id of the skill and that of its step. Hero ids have to stay below 11001,
 * because 11001 would give 3001, which `talentCells` uses for the counterattack, and both end up
 * in `JsonSkillCell`.
 */
export const rageSkillOf = (person: Person): number => 2000 + (person.id - 10000);

/**
 * Weapon skills come first, shared by the heroes who carry that weapon, with quality 1 and rage 0;
 * then each person gets a rage skill of their own. `1001 + i` has to stay the same sum as in
 * `normalSkillOf`, since heroes find their attack through that function and not through this
 * table. The table is built while the module loads, so `weapons`, `skill` and `FULL_RAGE` must be
 * declared above it.
 */
export const JsonSkill = byId([
  ...weapons.map((weapon, i) =>
    skill(1001 + i, weaponSkills[weapon].name, weaponSkills[weapon].icon, 1, 0, weaponSkills[weapon]),
  ),
  ...people.map((person) => {
    // The lookup goes by the hero's name, not the id, so the key in `rageSkills` must match
    // `person.name` character for character. A hero without a row makes this destructuring throw
    // while the module loads, which stops the whole build of the tables. The keys are typed as
    // plain strings, so the compiler cannot tell which name is lacking. Renaming a hero therefore
    // means renaming the key too.
    const [name, icon, blow] = rageSkills[person.name];
    return skill(rageSkillOf(person), name, icon, person.quality, FULL_RAGE, blow);
  }),
]);

/** Steps that talents trigger: a counterattack, and a buff gained in a fight. */
const talentCells = {
  counter: cell(3001, { aim: "front", look: "slash", sound: "blade", power: 60 }),
  recover: cell(3002, { aim: "self", look: "heal", sound: "heal", power: -40 }),
  guard: cell(3003, { aim: "self", look: "rally", sound: "horn", power: 0, buff: "shielded" }),
  fervour: cell(3004, { aim: "self", look: "rally", sound: "horn", power: 0, buff: "stronger" }),
  care: cell(3005, { aim: "wounded", look: "heal", sound: "heal", power: -50 }),
};

/**
 * Holds the steps that skills and talents play. The first two groups repeat the id sums of
 * `JsonSkill`, which is what makes `skill_cell_group` resolve: the spear's skill 1005 has group
 * "1005" and finds step 1005 here. Index 2 of a rage row is its blow, after name and icon. The
 * talent steps were already made by `cell`, so they are spread in as they are; they have no row in
 * `JsonSkill` and are reached by id from the talents.
 */
export const JsonSkillCell = byId([
  ...weapons.map((weapon, i) => cell(1001 + i, weaponSkills[weapon])),
  ...people.map((person) => cell(rageSkillOf(person), rageSkills[person.name][2])),
  ...Object.values(talentCells),
]);

/**
 * The union of the keys of `talentCells`, from "counter" to "care". `talentCells` carries no type
 * annotation on purpose of this line: with a wider one, such as a record of strings, `keyof` would
 * lose the literal names, and a misspelt step in a talent would no longer fail to compile.
 */
export type TalentCell = keyof typeof talentCells;
/**
 * Reads the id from the finished step, so a number such as 3005 for "care" is written down only
 * once, in `talentCells`. Changing it there changes the talents that play the step as well, with
 * nothing to keep in line by hand.
 */
export const talentCellId = (name: TalentCell): number => talentCells[name].id;

/**
 * Says which columns hold ids of rows in other tables. `skill_cell_group` points at the steps
 * built above, and `buff` at `JsonSkillBuff`. A new column that stores an id needs an entry here
 * as well, or nothing in this list ties it to its target.
 */
export const references: ref.References = {
  JsonSkill: { skill_cell_group: ref.keys("JsonSkillCell") },
  JsonSkillCell: {
    // A step can carry several buffs, divided by "|", and within an entry the id is what stands
    // before the first comma. A value like "7,40|9,100" therefore refers to buffs 7 and 9; the
    // numbers after the comma are not ids and are left out.
    buff: (value) => ref.parts(value, "|").map((entry) => ref.to("JsonSkillBuff", entry.split(",")[0])),
  },
};
