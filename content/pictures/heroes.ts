// How each hero looks. The drawn portraits and the small animated figures both follow these lines.
import { type Person, people } from "../tables/heroes.ts";

export type Skin = "fair" | "warm" | "tan" | "dark" | "red";
export type Age = "young" | "prime" | "old";
export type Mood = "calm" | "gentle" | "proud" | "fierce" | "sly" | "wild";
export type Beard = "none" | "moustache" | "goatee" | "short" | "long" | "full" | "wild";
export type Hair = "black" | "brown" | "grey" | "white" | "red";

export type Headwear =
  /** Hair knot in a small golden crown; the beaded crown of rulers. */
  | "crown"
  | "beads"
  /** Helmet with a plume, with horns, and the crown with two long pheasant feathers. */
  | "helmet"
  | "horned"
  | "pheasant"
  /** Soft cap of a warrior, folded cap of a strategist, stiff black hat of an official. */
  | "cloth"
  | "scholar"
  | "official"
  /** Headband, yellow turban, lotus crown of a Taoist, feathers of the southern tribes. */
  | "band"
  | "turban"
  | "lotus"
  | "feathers"
  /** Loose hair; for women also pinned up, in two rings, or in a high tail. */
  | "loose"
  | "pinned"
  | "rings"
  | "tail";

/** Full armour, light armour over cloth, scholar's robe, ruler's robe, Taoist robe, silk dress, furs. */
export type Outfit = "armour" | "light" | "robe" | "royal" | "taoist" | "silk" | "furs";

export interface HeroLook extends Person {
  skin: Skin;
  age: Age;
  mood: Mood;
  beard: Beard;
  hair: Hair;
  head: Headwear;
  outfit: Outfit;
  /** Main and second colour of the clothes. */
  cloth: string;
  trim: string;
}

type Row = [number, Skin, Age, Mood, Beard, Hair, Headwear, Outfit, cloth: string, trim: string];

const rows: Row[] = [
  [10001, "warm", "prime", "gentle", "moustache", "black", "crown", "royal", "#2f8a57", "#f0d9a0"], // 刘备
  [10004, "red", "prime", "proud", "long", "black", "cloth", "armour", "#1f7a4a", "#d9a441"], // 关羽
  [10007, "dark", "prime", "wild", "wild", "black", "band", "armour", "#2b3140", "#a3402c"], // 张飞
  [10010, "fair", "prime", "calm", "goatee", "black", "scholar", "robe", "#eef2ec", "#4a86a8"], // 诸葛亮
  [10013, "fair", "young", "calm", "none", "black", "helmet", "armour", "#e4ebf2", "#3f7fb8"], // 赵云
  [10016, "fair", "young", "fierce", "none", "brown", "horned", "armour", "#dcd6c4", "#b23a2a"], // 马超
  [10019, "warm", "prime", "sly", "short", "black", "crown", "royal", "#26407a", "#b23a2a"], // 曹操
  [10022, "fair", "old", "sly", "goatee", "grey", "official", "robe", "#4a3a72", "#b9a6d8"], // 司马懿
  [10025, "tan", "prime", "fierce", "short", "black", "helmet", "armour", "#2c4a78", "#8f9aa8"], // 夏侯惇
  [10028, "warm", "prime", "proud", "moustache", "black", "helmet", "armour", "#3a5a8f", "#d9a441"], // 张辽
  [10031, "dark", "prime", "wild", "full", "black", "loose", "furs", "#5a4636", "#a33a26"], // 典韦
  [10034, "fair", "young", "sly", "none", "black", "loose", "robe", "#6f8fc4", "#e8ecf4"], // 郭嘉
  [10037, "warm", "young", "proud", "short", "red", "beads", "royal", "#b5321f", "#f0c76c"], // 孙权
  [10040, "fair", "young", "proud", "none", "black", "crown", "light", "#c8402f", "#f7e6c4"], // 周瑜
  [10043, "warm", "young", "fierce", "none", "brown", "band", "armour", "#d0452c", "#f0c76c"], // 孙策
  [10046, "fair", "young", "calm", "none", "black", "crown", "light", "#e9dcc0", "#c8402f"], // 陆逊
  [10049, "tan", "prime", "fierce", "short", "black", "helmet", "armour", "#7a3a5c", "#d9b27a"], // 太史慈
  [10052, "fair", "young", "proud", "none", "brown", "tail", "light", "#d83a4a", "#f7d9a0"], // 孙尚香
  [10055, "warm", "prime", "proud", "moustache", "black", "crown", "royal", "#b98a2a", "#5a2a6b"], // 袁绍
  [10058, "fair", "prime", "proud", "none", "black", "horned", "armour", "#f0f0ea", "#8a9ab0"], // 公孙瓒
  [10061, "tan", "prime", "wild", "full", "brown", "helmet", "armour", "#a8752c", "#3a3a44"], // 颜良
  [10064, "warm", "old", "gentle", "long", "white", "cloth", "robe", "#d9cba0", "#5a8a5c"], // 华佗
  [10067, "warm", "old", "sly", "goatee", "white", "lotus", "taoist", "#5a4a86", "#e0d0a0"], // 左慈
  [10070, "tan", "young", "fierce", "none", "red", "feathers", "furs", "#c2452a", "#e8b04a"], // 祝融夫人
  [10073, "tan", "old", "fierce", "full", "black", "crown", "armour", "#4a2a4f", "#c99632"], // 董卓
  [10076, "fair", "prime", "proud", "none", "black", "pheasant", "armour", "#8f1f2c", "#e0b04a"], // 吕布
  [10079, "fair", "young", "gentle", "none", "black", "pinned", "silk", "#e37aa0", "#fbe6ee"], // 貂蝉
  [10082, "tan", "old", "wild", "long", "grey", "turban", "taoist", "#d8a82a", "#7a4a1c"], // 张角
  [10085, "warm", "prime", "calm", "short", "black", "helmet", "armour", "#5a6270", "#8f1f2c"], // 高顺
  [10088, "fair", "old", "sly", "goatee", "black", "official", "robe", "#3f3350", "#9a7ab8"], // 贾诩
  [10091, "tan", "old", "fierce", "full", "white", "helmet", "armour", "#b8862c", "#7a2a1c"], // 黄忠
  [10092, "tan", "prime", "sly", "short", "black", "lotus", "taoist", "#4a6a5a", "#c9a05a"], // 庞统
  [10093, "fair", "young", "calm", "none", "black", "helmet", "armour", "#3f8a7a", "#e8e0c8"], // 姜维
  [10094, "fair", "young", "gentle", "none", "brown", "rings", "silk", "#e0b84a", "#5a8f6a"], // 黄月英
  [10095, "red", "prime", "fierce", "short", "black", "horned", "armour", "#6b2f2a", "#8a9a6a"], // 魏延
  [10096, "fair", "prime", "calm", "moustache", "black", "scholar", "light", "#5a8a8f", "#e6dcc4"], // 徐庶
  [10097, "warm", "young", "calm", "none", "brown", "helmet", "armour", "#8a9a6a", "#d9cba0"], // 马岱
  [10098, "fair", "young", "calm", "none", "black", "cloth", "armour", "#4a9a6a", "#e8d8a8"], // 关平
  [10099, "dark", "prime", "wild", "full", "black", "cloth", "armour", "#3a4a3a", "#a8752c"], // 周仓
  [10100, "tan", "prime", "calm", "short", "grey", "helmet", "armour", "#5f7a5a", "#a8906a"], // 廖化
  [10101, "warm", "prime", "gentle", "moustache", "black", "official", "robe", "#7a9a7a", "#e6dcc4"], // 简雍
  [10102, "tan", "prime", "wild", "short", "black", "loose", "furs", "#7a5a3a", "#2c4a78"], // 许褚
  [10103, "fair", "prime", "gentle", "goatee", "black", "official", "robe", "#5a7ab0", "#f0ecdc"], // 荀彧
  [10104, "fair", "young", "calm", "none", "black", "pinned", "silk", "#6f9ad8", "#eef4fc"], // 甄姬
  [10105, "tan", "prime", "proud", "short", "black", "helmet", "armour", "#3a6a9a", "#c9a05a"], // 夏侯渊
  [10106, "fair", "prime", "proud", "none", "black", "pheasant", "armour", "#6a5aa8", "#d8d0ec"], // 张郃
  [10107, "warm", "prime", "calm", "full", "brown", "cloth", "armour", "#4a6a8a", "#d0b080"], // 徐晃
  [10108, "tan", "prime", "fierce", "short", "black", "helmet", "armour", "#44506a", "#b08a4a"], // 曹仁
  [10109, "warm", "old", "sly", "long", "grey", "official", "robe", "#4f5f7f", "#c8c0a8"], // 程昱
  [10110, "tan", "prime", "calm", "moustache", "black", "helmet", "armour", "#5a6a7a", "#8a4a3a"], // 于禁
  [10111, "fair", "young", "calm", "none", "black", "cloth", "light", "#5a80a8", "#e0d8c0"], // 李典
  [10112, "warm", "prime", "sly", "moustache", "black", "official", "light", "#5f6f86", "#c4b48a"], // 满宠
  [10113, "tan", "young", "wild", "none", "brown", "feathers", "light", "#c0392c", "#3fa0a8"], // 甘宁
  [10114, "warm", "young", "calm", "none", "black", "helmet", "armour", "#e8e0d0", "#b23a2a"], // 吕蒙
  [10115, "fair", "young", "gentle", "none", "brown", "rings", "silk", "#f2a0a8", "#fff0e0"], // 小乔
  [10116, "fair", "young", "calm", "none", "black", "pinned", "silk", "#d8584a", "#ffe8cc"], // 大乔
  [10117, "tan", "old", "fierce", "full", "white", "helmet", "armour", "#9a3a2a", "#8a7a6a"], // 黄盖
  [10118, "warm", "prime", "gentle", "short", "black", "official", "robe", "#b8604a", "#f0e0c4"], // 鲁肃
  [10119, "dark", "prime", "fierce", "none", "black", "band", "armour", "#7a2f2f", "#9aa0a8"], // 周泰
  [10120, "fair", "young", "fierce", "none", "black", "tail", "light", "#d05a3a", "#f2e6cc"], // 凌统
  [10121, "tan", "old", "calm", "full", "grey", "helmet", "armour", "#a04a34", "#b0a08a"], // 程普
  [10122, "tan", "prime", "calm", "moustache", "black", "cloth", "armour", "#b06a3a", "#6a5a4a"], // 韩当
  [10123, "warm", "old", "proud", "long", "grey", "official", "robe", "#8f4a3a", "#e0d4b8"], // 张昭
  [10124, "tan", "prime", "fierce", "short", "black", "cloth", "armour", "#c23a24", "#e8b04a"], // 孙坚
  [10125, "fair", "young", "calm", "none", "black", "pinned", "silk", "#a88ad0", "#f4ecfa"], // 蔡文姬
  [10126, "warm", "old", "proud", "full", "brown", "horned", "armour", "#a08050", "#f0e8d0"], // 马腾
  [10127, "tan", "prime", "fierce", "short", "black", "horned", "armour", "#7a6a3a", "#b23a2a"], // 文丑
  [10128, "dark", "prime", "wild", "full", "brown", "feathers", "furs", "#b0702a", "#3f7a4a"], // 孟获
  [10129, "warm", "old", "gentle", "long", "white", "lotus", "taoist", "#4a8a9a", "#f0ecd8"], // 于吉
  [10130, "warm", "prime", "proud", "full", "grey", "helmet", "armour", "#8a2f24", "#d9b25a"], // 皇甫嵩
  [10131, "fair", "old", "calm", "long", "grey", "crown", "royal", "#6a7a4a", "#e8d8a8"], // 刘表
  [10132, "warm", "old", "gentle", "long", "white", "official", "robe", "#a08a5a", "#f0e6cc"], // 陶谦
  [10133, "warm", "old", "calm", "full", "grey", "scholar", "robe", "#7a6a5a", "#d8cca8"], // 卢植
  [10134, "fair", "prime", "gentle", "goatee", "black", "scholar", "robe", "#c0a060", "#fff4dc"], // 孔融
  [10135, "dark", "prime", "wild", "none", "black", "horned", "furs", "#6a7a3a", "#c2702a"], // 兀突骨
  [10136, "fair", "prime", "calm", "goatee", "black", "scholar", "robe", "#5a5a7a", "#d8d0e0"], // 陈宫
  [10137, "fair", "young", "sly", "none", "black", "pinned", "silk", "#8a3a7a", "#f4d0e4"], // 邹氏
  [10138, "tan", "prime", "fierce", "short", "brown", "helmet", "armour", "#5f2f5a", "#b8903a"], // 华雄
  [10139, "fair", "prime", "sly", "moustache", "black", "scholar", "robe", "#3a3a4a", "#a04a5a"], // 李儒
  [10140, "warm", "prime", "proud", "moustache", "black", "beads", "royal", "#d0a020", "#7a2a5a"], // 袁术
  [10141, "fair", "young", "fierce", "none", "black", "helmet", "armour", "#7a7aa0", "#e0d8c8"], // 张绣
  [10142, "tan", "prime", "sly", "goatee", "black", "turban", "taoist", "#c8962a", "#4a3a5a"], // 张宝
  [10143, "tan", "prime", "wild", "short", "black", "cloth", "armour", "#5a3f4a", "#8a7a5a"], // 李傕
  [10144, "tan", "prime", "fierce", "moustache", "black", "turban", "light", "#d0a43a", "#5a4a3a"], // 张梁
  [10145, "dark", "prime", "wild", "full", "black", "turban", "furs", "#b8862c", "#5a3a24"], // 管亥
];

/** Who has no line yet wears plain armour, or plain silk. */
const plain = (person: Person): Row =>
  person.sex === "f"
    ? [person.id, "fair", "young", "calm", "none", "black", "pinned", "silk", "#b8a0c8", "#f4ecf8"]
    : [person.id, "warm", "prime", "calm", "moustache", "black", "cloth", "armour", "#6a7078", "#c0b090"];

export const heroLooks: HeroLook[] = people.map((person) => {
  const row = rows.find(([id]) => id === person.id) ?? plain(person);
  const [, skin, age, mood, beard, hair, head, outfit, cloth, trim] = row;
  return { ...person, skin, age, mood, beard, hair, head, outfit, cloth, trim };
});
