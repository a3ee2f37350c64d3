// How each hero looks. The drawn portraits and the small animated figures both follow these lines.
import { mix } from "@tools/figures/svg.ts";
import { characters, type Person, people } from "../tables/heroes.ts";
import { designs } from "./designs.ts";
import { type PoseName, posesOf } from "./figures/poses.ts";
import { weapons } from "./figures/weapons.ts";

/**
 * The first place of a row picks from here by key, and the look carries the colour itself. The key
 * "red" exists in `hairs` too, with another value: in the first place of a row it means "#dc6a4e",
 * in the fifth "#b03c22".
 */
const skins = { fair: "#ffe0c6", warm: "#f9cfa6", tan: "#e8ae7c", dark: "#b97a52", red: "#dc6a4e" };
const hairs = { black: "#2c2638", brown: "#6a3c26", grey: "#9a98a6", white: "#f2f0ee", red: "#b03c22" };

/**
 * `lookOf` only asks whether someone is young. That gives a man a fringe, and, unless he counts as
 * a giant, a fine jaw and a lighter body. Prime and old lead to the same derived parts.
 */
export type Age = "young" | "prime" | "old";
/**
 * Of these, only wild changes what `lookOf` derives: it turns a fighter who is not young into a
 * giant. The others pass into the look unchanged.
 */
export type Mood = "calm" | "gentle" | "proud" | "stern" | "fierce" | "sly" | "wild" | "merry";
export type Beard = "none" | "moustache" | "goatee" | "short" | "long" | "flowing" | "full" | "wild";
/**
 * Not part of a row. `lookOf` gives soft to women, square or round to giants, fine to other young
 * men, square to other fighters, and gaunt or fine to the men who remain.
 */
export type Jaw = "soft" | "fine" | "square" | "round" | "gaunt";
/**
 * `lookOf` itself hands out petals to women, fire, wind or thunder to fighters, and trigrams to
 * everyone else. Dragon, moon and sun have to come from `designs`.
 */
export type Aura = "fire" | "wind" | "thunder" | "dragon" | "trigrams" | "petals" | "moon" | "sun";

/**
 * The headband also decides the fringe: whoever has a fringe and wears "band" gets the messy one,
 * where others get swept or parted by id.
 */
export type Headwear =
  /** Hair knot in a small crown; the beaded crown of rulers; the crown with two pheasant feathers. */
  | "crown"
  | "beads"
  | "pheasant"
  /** Helmets: with a plume, with wings, with horns, with a beast's face and mane. */
  | "helmet"
  | "winged"
  | "horned"
  | "lion"
  /** Soft cap of a warrior, folded cap of a strategist, stiff black hat of an official, straw hat. */
  | "cloth"
  | "scholar"
  | "official"
  | "straw"
  /** Headband, yellow turban, lotus crown of a Taoist, feathers of the southern tribes. */
  | "band"
  | "turban"
  | "lotus"
  | "feathers"
  /** No hat: shaved, knotted, loose, in a high tail; for women also pinned up, in two loops or in two buns. */
  | "bald"
  | "knot"
  | "loose"
  | "tail"
  | "pinned"
  | "loops"
  | "rings";

/** Full armour, light armour over cloth, scholar's robe, ruler's robe, Taoist robe, silk dress, furs. */
export type Outfit = "armour" | "light" | "robe" | "royal" | "taoist" | "silk" | "furs";

/**
 * One finished look, with nothing left for the drawing to work out from rarity or camp. Optional
 * parts that do not apply are left out as keys, not set to undefined. `quality` is filled in even
 * where the person has none.
 */
export interface HeroLook extends Pick<Person, "id" | "name" | "sex" | "weapon" | "quality"> {
  age: Age;
  mood: Mood;
  jaw: Jaw;
  beard: Beard;
  /**
   * Set for women of any age and for young men. Older men get none unless `designs` adds it.
   */
  fringe?: "parted" | "swept" | "messy";
  /**
   * Copied from the last, optional place of the row.
   */
  sign?: Sign;
  head: Headwear;
  outfit: Outfit;
  /** A robe over one half of the armour. */
  halfRobe?: boolean;
  /**
   * Neither this nor `halfRobe` has a place in the row or a rule in `lookOf`, so both stay unset
   * unless `designs` gives them.
   */
  gear?: "pennants" | "shield";
  /** Width of the body; 1 is ordinary. */
  bulk: number;
  /**
   * A staff leads to conjuring or summoning. With other weapons the choice is made among the poses
   * listed for the way the weapon is held.
   */
  pose: PoseName;
  aura: Aura;
  // The rest are colours.
  skin: string;
  hair: string;
  iris: string;
  /**
   * The row's colour after `vivid`, so it differs from what is written in the table.
   */
  cloth: string;
  /**
   * Taken from the row as written, without `vivid`.
   */
  trim: string;
  /**
   * The same as `cloth`, except with a robe, where it is mixed with a dark violet.
   */
  hat: string;
  /** Armour, and its fittings. */
  plate: string;
  /**
   * Shows rarity: "#f0b840" from quality 5 up, "#c8d0dc" at 4, "#b08850" at 3 and below.
   */
  metal: string;
  /**
   * Chosen among three by id, as the iris is, so the two move together: the first iris colour
   * comes with the first jewel.
   */
  jewel: string;
  /** Plumes, tassels, ribbons and flowers. */
  plume: string;
  /** Aura, rim light and the trail of the weapon. */
  glow: string;
  /**
   * Needs a quality above 3 and armour, a ruler's robe, or light armour on a man.
   */
  cape?: string;
  /**
   * Comes with the silk outfit, as a mix of the cloth with white.
   */
  stole?: string;
  /**
   * Has no rule in `lookOf`; a collar comes from `designs`.
   */
  furCollar?: string;
}

type Sign = "eyepatch" | "scar" | "paint" | "flower";

/**
 * Read by position in `lookOf`, so the order here is part of the meaning. Cloth and trim are both
 * plain strings: swapping them passes the type check and swaps the colours. Cloth must be written
 * as "#rrggbb", because `vivid` cuts it at fixed places.
 */
type Row = [
  keyof typeof skins,
  Age,
  Mood,
  Beard,
  keyof typeof hairs,
  Headwear,
  Outfit,
  cloth: string,
  trim: string,
  sign?: Sign,
];

/**
 * Keyed by the name, which must match the `name` of the person exactly. A misspelt key raises no
 * error: the hero then falls back to `plain`. An entry in `players` for the same id goes before
 * the line here.
 */
const heroes: Record<string, Row> = {
  简雍: ["warm", "prime", "gentle", "moustache", "black", "official", "robe", "#7a9a7a", "#e6dcc4"],
  满宠: ["warm", "prime", "sly", "moustache", "black", "official", "light", "#5f6f86", "#c4b48a"],
  张昭: ["warm", "old", "proud", "long", "grey", "official", "robe", "#8f4a3a", "#e0d4b8"],
  孔融: ["fair", "prime", "gentle", "goatee", "black", "scholar", "robe", "#c0a060", "#fff4dc"],
  管亥: ["dark", "prime", "wild", "full", "black", "turban", "furs", "#b8862c", "#5a3a24", "scar"],
  周仓: ["dark", "prime", "wild", "full", "black", "cloth", "armour", "#3a4a3a", "#a8752c"],
  廖化: ["tan", "prime", "calm", "short", "grey", "helmet", "armour", "#5f7a5a", "#a8906a"],
  于禁: ["tan", "prime", "calm", "moustache", "black", "helmet", "armour", "#5a6a7a", "#8a4a3a"],
  李典: ["fair", "young", "calm", "none", "black", "cloth", "light", "#5a80a8", "#e0d8c0"],
  程普: ["tan", "old", "calm", "full", "grey", "helmet", "armour", "#a04a34", "#b0a08a"],
  韩当: ["tan", "prime", "calm", "moustache", "black", "cloth", "armour", "#b06a3a", "#6a5a4a"],
  陶谦: ["warm", "old", "gentle", "long", "white", "official", "robe", "#a08a5a", "#f0e6cc"],
  卢植: ["warm", "old", "calm", "full", "grey", "scholar", "robe", "#7a6a5a", "#d8cca8"],
  李傕: ["tan", "prime", "wild", "short", "black", "cloth", "armour", "#5a3f4a", "#8a7a5a"],
  张梁: ["tan", "prime", "fierce", "moustache", "black", "turban", "light", "#d0a43a", "#5a4a3a"],
  牛辅: ["tan", "prime", "fierce", "full", "black", "cloth", "armour", "#4f3a52", "#9a8a6a"],
  徐庶: ["fair", "prime", "calm", "moustache", "black", "scholar", "light", "#5a8a8f", "#e6dcc4"],
  马岱: ["warm", "young", "calm", "none", "brown", "helmet", "armour", "#8a9a6a", "#d9cba0"],
  关平: ["fair", "young", "calm", "none", "black", "cloth", "armour", "#4a9a6a", "#e8d8a8"],
  徐晃: ["warm", "prime", "calm", "full", "brown", "cloth", "armour", "#4a6a8a", "#d0b080"],
  曹仁: ["tan", "prime", "fierce", "short", "black", "helmet", "armour", "#44506a", "#b08a4a"],
  程昱: ["warm", "old", "sly", "long", "grey", "official", "robe", "#4f5f7f", "#c8c0a8"],
  鲁肃: ["warm", "prime", "gentle", "short", "black", "official", "robe", "#b8604a", "#f0e0c4"],
  周泰: ["dark", "prime", "fierce", "none", "black", "band", "armour", "#7a2f2f", "#9aa0a8", "scar"],
  凌统: ["fair", "young", "fierce", "none", "black", "tail", "light", "#d05a3a", "#f2e6cc"],
  徐盛: ["warm", "prime", "calm", "moustache", "brown", "helmet", "light", "#b8523a", "#e0d0a8"],
  于吉: ["warm", "old", "gentle", "long", "white", "lotus", "taoist", "#4a8a9a", "#f0ecd8"],
  皇甫嵩: ["warm", "prime", "proud", "full", "grey", "helmet", "armour", "#8a2f24", "#d9b25a"],
  刘表: ["fair", "old", "calm", "long", "grey", "crown", "royal", "#6a7a4a", "#e8d8a8"],
  沙摩柯: ["dark", "prime", "fierce", "short", "red", "feathers", "furs", "#8a3a2a", "#4a8a6a"],
  袁术: ["warm", "prime", "proud", "moustache", "black", "beads", "royal", "#d0a020", "#7a2a5a"],
  张绣: ["fair", "young", "fierce", "none", "black", "helmet", "armour", "#7a7aa0", "#e0d8c8"],
  张宝: ["tan", "prime", "sly", "goatee", "black", "turban", "taoist", "#c8962a", "#4a3a5a"],
  张飞: ["dark", "prime", "wild", "wild", "black", "band", "armour", "#2b3140", "#a3402c"],
  马超: ["fair", "young", "fierce", "none", "brown", "horned", "armour", "#dcd6c4", "#b23a2a"],
  姜维: ["fair", "young", "calm", "none", "black", "helmet", "armour", "#3f8a7a", "#e8e0c8"],
  黄月英: ["fair", "young", "gentle", "none", "brown", "rings", "silk", "#e0b84a", "#5a8f6a"],
  魏延: ["red", "prime", "fierce", "short", "black", "horned", "armour", "#6b2f2a", "#8a9a6a", "scar"],
  法正: ["fair", "prime", "sly", "goatee", "black", "official", "robe", "#3f7a6a", "#e8dcc0"],
  夏侯惇: ["tan", "prime", "fierce", "short", "black", "helmet", "armour", "#2c4a78", "#8f9aa8", "eyepatch"],
  典韦: ["dark", "prime", "wild", "full", "black", "loose", "furs", "#5a4636", "#a33a26"],
  郭嘉: ["fair", "young", "sly", "none", "black", "loose", "robe", "#6f8fc4", "#e8ecf4"],
  夏侯渊: ["tan", "prime", "proud", "short", "black", "helmet", "armour", "#3a6a9a", "#c9a05a"],
  张郃: ["fair", "prime", "proud", "none", "black", "pheasant", "armour", "#6a5aa8", "#d8d0ec"],
  孙策: ["warm", "young", "fierce", "none", "brown", "band", "armour", "#d0452c", "#f0c76c"],
  太史慈: ["tan", "prime", "fierce", "short", "black", "helmet", "armour", "#7a3a5c", "#d9b27a"],
  孙尚香: ["fair", "young", "proud", "none", "brown", "tail", "light", "#d83a4a", "#f7d9a0"],
  大乔: ["fair", "young", "calm", "none", "black", "pinned", "silk", "#d8584a", "#ffe8cc"],
  黄盖: ["tan", "old", "fierce", "full", "white", "helmet", "armour", "#9a3a2a", "#8a7a6a"],
  公孙瓒: ["fair", "prime", "proud", "none", "black", "horned", "armour", "#f0f0ea", "#8a9ab0"],
  颜良: ["tan", "prime", "wild", "full", "brown", "helmet", "armour", "#a8752c", "#3a3a44"],
  祝融夫人: ["tan", "young", "fierce", "none", "red", "feathers", "furs", "#c2452a", "#e8b04a"],
  文丑: ["tan", "prime", "fierce", "short", "black", "horned", "armour", "#7a6a3a", "#b23a2a"],
  孟获: ["dark", "prime", "wild", "full", "brown", "feathers", "furs", "#b0702a", "#3f7a4a"],
  董卓: ["tan", "old", "fierce", "full", "black", "crown", "armour", "#4a2a4f", "#c99632"],
  高顺: ["warm", "prime", "calm", "short", "black", "helmet", "armour", "#5a6270", "#8f1f2c"],
  贾诩: ["fair", "old", "sly", "goatee", "black", "official", "robe", "#3f3350", "#9a7ab8"],
  华雄: ["tan", "prime", "fierce", "short", "brown", "helmet", "armour", "#5f2f5a", "#b8903a"],
  李儒: ["fair", "prime", "sly", "moustache", "black", "scholar", "robe", "#3a3a4a", "#a04a5a"],
  黄忠: ["tan", "old", "fierce", "full", "white", "helmet", "armour", "#b8862c", "#7a2a1c"],
  许褚: ["tan", "prime", "wild", "short", "black", "loose", "furs", "#7a5a3a", "#2c4a78", "scar"],
  甘宁: ["tan", "young", "wild", "none", "brown", "feathers", "light", "#c0392c", "#3fa0a8"],
  孙坚: ["tan", "prime", "fierce", "short", "black", "cloth", "armour", "#c23a24", "#e8b04a"],
  兀突骨: ["dark", "prime", "wild", "none", "black", "horned", "furs", "#6a7a3a", "#c2702a"],
  庞统: ["tan", "prime", "sly", "short", "black", "lotus", "taoist", "#4a6a5a", "#c9a05a"],
  荀彧: ["fair", "prime", "gentle", "goatee", "black", "official", "robe", "#5a7ab0", "#f0ecdc"],
  甄姬: ["fair", "young", "calm", "none", "black", "pinned", "silk", "#6f9ad8", "#eef4fc"],
  邓艾: ["warm", "prime", "calm", "moustache", "black", "helmet", "armour", "#4f6f8f", "#e0c080"],
  吕蒙: ["warm", "young", "calm", "none", "black", "helmet", "armour", "#e8e0d0", "#b23a2a"],
  小乔: ["fair", "young", "gentle", "none", "brown", "rings", "silk", "#f2a0a8", "#fff0e0"],
  左慈: ["warm", "old", "sly", "goatee", "white", "lotus", "taoist", "#5a4a86", "#e0d0a0"],
  蔡文姬: ["fair", "young", "calm", "none", "black", "pinned", "silk", "#a88ad0", "#f4ecfa"],
  马腾: ["warm", "old", "proud", "full", "brown", "horned", "armour", "#a08050", "#f0e8d0"],
  陈宫: ["fair", "prime", "calm", "goatee", "black", "scholar", "robe", "#5a5a7a", "#d8d0e0"],
  邹氏: ["fair", "young", "sly", "none", "black", "pinned", "silk", "#8a3a7a", "#f4d0e4"],
  刘备: ["warm", "prime", "gentle", "moustache", "black", "crown", "royal", "#2f8a57", "#f0d9a0"],
  关羽: ["red", "prime", "proud", "long", "black", "cloth", "armour", "#1f7a4a", "#d9a441"],
  诸葛亮: ["fair", "prime", "calm", "goatee", "black", "scholar", "robe", "#eef2ec", "#4a86a8"],
  赵云: ["fair", "young", "calm", "none", "black", "helmet", "armour", "#e4ebf2", "#3f7fb8"],
  曹操: ["warm", "prime", "sly", "short", "black", "crown", "royal", "#26407a", "#b23a2a"],
  司马懿: ["fair", "old", "sly", "goatee", "grey", "official", "robe", "#4a3a72", "#b9a6d8"],
  张辽: ["warm", "prime", "proud", "moustache", "black", "helmet", "armour", "#3a5a8f", "#d9a441"],
  孙权: ["warm", "young", "proud", "short", "red", "beads", "royal", "#b5321f", "#f0c76c"],
  周瑜: ["fair", "young", "proud", "none", "black", "crown", "light", "#c8402f", "#f7e6c4"],
  陆逊: ["fair", "young", "calm", "none", "black", "crown", "light", "#e9dcc0", "#c8402f"],
  袁绍: ["warm", "prime", "proud", "moustache", "black", "crown", "royal", "#b98a2a", "#5a2a6b"],
  华佗: ["warm", "old", "gentle", "long", "white", "cloth", "robe", "#d9cba0", "#5a8a5c"],
  吕布: ["fair", "prime", "proud", "none", "black", "pheasant", "armour", "#8f1f2c", "#e0b04a"],
  貂蝉: ["fair", "young", "gentle", "none", "black", "pinned", "silk", "#e37aa0", "#fbe6ee"],
  张角: ["tan", "old", "wild", "long", "grey", "turban", "taoist", "#d8a82a", "#7a4a1c"],
};

/** The players' own figures, by dress id. */
const players: Record<number, Row> = {
  11111: ["fair", "young", "proud", "none", "black", "helmet", "armour", "#3a5f8f", "#e0b45c"],
  11112: ["tan", "young", "fierce", "none", "brown", "band", "armour", "#a3321f", "#3a3a44"],
  11113: ["fair", "young", "calm", "none", "black", "scholar", "robe", "#4a8a86", "#f2ecd8"],
  11114: ["fair", "young", "gentle", "none", "black", "lotus", "taoist", "#6a5a9a", "#e8dcb8"],
  11115: ["fair", "young", "proud", "none", "black", "tail", "armour", "#c8402f", "#f0d08a"],
  11116: ["warm", "young", "fierce", "none", "red", "feathers", "light", "#6a3a7a", "#e0a04a"],
  11117: ["fair", "young", "calm", "none", "brown", "pinned", "silk", "#5a9ac0", "#f4f0e4"],
  11118: ["fair", "young", "gentle", "none", "black", "rings", "silk", "#6fae7a", "#fff0dc"],
};

/** Who has no line yet wears plain armour, or plain silk. */
const plain: Record<Person["sex"], Row> = {
  m: ["warm", "prime", "calm", "moustache", "black", "cloth", "armour", "#6a7078", "#c0b090"],
  f: ["fair", "young", "calm", "none", "black", "pinned", "silk", "#b8a0c8", "#f4ecf8"],
};

/** The light of each camp, after that of the players themselves. */
const glows = ["#ffcf5a", "#4fe0a0", "#5ab4ff", "#ff7a3a", "#ffcf5a", "#c070ff"];

/** Moves a colour away from grey, so that clothes stay bold under the shading. */
function vivid(colour: string): string {
  // The pairs of digits start at 1, 3 and 5, after the "#". A short form such as "#abc" would
  // leave the last pair empty, and NaN would spread through the average into all three channels.
  const channels = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
  // The plain average of the channels, not weighted by how bright each one looks.
  const grey = (channels[0]! + channels[1]! + channels[2]!) / 3;
  // Each channel moves 1.3 times as far from the grey, and everything gets 6 lighter. "#f2a0a8"
  // has the grey 190, so its red becomes 196 + 52 * 1.3 = 263.6 and is cut to 255; the result is
  // "#ff9da7". Without the limits a bold colour could need three digits for a channel, or a minus
  // sign.
  const moved = channels.map((value) => Math.round(Math.max(0, Math.min(255, grey + 6 + (value - grey) * 1.3))));
  // Padding matters for channels below 16: the blue of "#d0a020" falls from 32 to 8 and must be
  // written "08", or the colour would be a digit short.
  return `#${moved.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}

/** What a hero's line leaves open follows from rarity, camp and weapon; `designs.ts` has the last word. */
function lookOf(person: Pick<Person, "id" | "name" | "sex" | "weapon"> & Partial<Person>): HeroLook {
  // People without a quality count as 5, which brings the best metal and, with a fitting outfit, a
  // cape. Without a race they count as 0: the first light in `glows`, and a design looked up by id
  // instead of by name.
  const { id, name, sex, weapon, quality = 5, race = 0 } = person;
  // The first line found wins: the dress id, then the name, then the plain line for the sex. The
  // last one exists for both sexes, so there is always a row to take apart.
  const [skin, age, mood, beard, hair, head, outfit, colour, trim, sign] = players[id] ?? heroes[name] ?? plain[sex];
  // Not random: the same id gives the same choice at every build. With race 0 the id counts
  // directly, so 11115 takes the second of two choices and the first of three. With another race,
  // three ids share a number: 30, 31 and 32 all become 10. Choices from lists of equal length go
  // together. Reordering or lengthening a list changes the looks of existing heroes, and an empty
  // list would yield undefined.
  const pick = <T>(...choices: T[]): T => choices[(race ? Math.floor(id / 3) : id) % choices.length]!;
  // How the weapon is held matters twice: "heavy" makes a giant, and each way of holding has its
  // own list of poses.
  const { hold } = weapons[weapon];
  // Done once, before anything is mixed, so that cape, stole, hat, plate and a woman's plume all
  // start from the same bold colour.
  const cloth = vivid(colour);
  const woman = sex === "f";
  // Goes by clothing, not by weapon: someone in a robe or a ruler's robe is no fighter here,
  // whatever they carry. Jaw, bulk and aura depend on it.
  const fighter = outfit === "armour" || outfit === "light" || outfit === "furs";
  // Furs or a heavy weapon are enough on their own; a wild mood also needs a fighter who is not
  // young. A woman can be a giant here too, but jaw and bulk ask for `woman` first, so it changes
  // neither.
  const giant = outfit === "furs" || hold === "heavy" || (mood === "wild" && age !== "young" && fighter);
  // The brackets matter: the limit on quality holds for all three outfits, while the exception for
  // women holds for light armour alone.
  const caped = (outfit === "armour" || outfit === "royal" || (outfit === "light" && !woman)) && quality > 3;
  // The design is spread last and so replaces anything above it. It does not feed back: a design
  // that changes `cloth` leaves the hat, plate and cape mixed from the row's cloth, and has to
  // name those as well. Before designs, a man with the line of 张飞 (prime, wild, armour) is a
  // giant: bulk 1.28, jaw square or round, an aura of fire, wind or thunder. With the line of 简雍
  // and no heavy weapon he gets bulk 0.94 and trigrams.
  return {
    ...{ id, name, sex, weapon, quality, age, mood, beard, head, outfit, cloth, trim },
    ...(sign && { sign }),
    ...((woman || age === "young") && { fringe: head === "band" ? "messy" : pick("swept", "parted") }),
    ...(caped && { cape: race === 3 ? "#8a1c28" : pick(mix(cloth, "#201838", 0.25), "#b82a2a") }),
    ...(outfit === "silk" && { stole: mix(cloth, "#ffffff", 0.45) }),
    jaw: woman
      ? "soft"
      : giant
        ? pick("square", "round")
        : age === "young"
          ? "fine"
          : fighter
            ? "square"
            : pick("gaunt", "fine"),
    bulk: woman ? 0.78 : giant ? 1.28 : !fighter ? 0.94 : age === "young" ? 0.98 : 1.1,
    pose: weapon === "staff" ? pick("conjuring", "summoning") : pick(...posesOf[hold]),
    aura: woman ? "petals" : fighter ? pick("fire", "wind", "thunder") : "trigrams",
    skin: skins[skin],
    hair: hairs[hair],
    iris: pick("#a8642c", "#7a4a34", "#c08a34"),
    hat: outfit === "robe" ? mix(cloth, "#201838", 0.3) : cloth,
    plate: mix(cloth, "#69708a", quality > 3 ? 0.25 : 0.6),
    metal: quality > 4 ? "#f0b840" : quality > 3 ? "#c8d0dc" : "#b08850",
    jewel: pick("#e82c3c", "#28c8a0", "#3a9cf0"),
    plume: woman ? mix(cloth, "#ff5a8a", 0.5) : "#dc3428",
    glow: glows[race]!,
    ...designs[race ? name : id],
  };
}

/** Heroes by `model_id`, and the players' own figures. */
export const heroLooks: HeroLook[] = [...people, ...characters].map(lookOf);
