// Pictures that are fetched one by one, by folder and name.
import type { Cut } from "../../tools/pictures/render.ts";
import { namedPictures } from "../tables/namedPictures.ts";
import { bust, fullBody, headIcon } from "./figures/figure.ts";
import { heroLooks } from "./heroes.ts";
import { type MaterialName, materials, thing } from "./icons.ts";
import { backgrounds } from "./scenes/backgrounds.ts";
import { plates, results } from "./scenes/plates.ts";
import { svg } from "./style.ts";
import { rings } from "./ui/frames.ts";
import { panels } from "./ui/panels.ts";

/** Folder, name with ending, drawing, and the part of it that is wanted. */
export type Sprite = [folder: string, file: string, svg: string, cut?: Cut];

const all = (folder: string, ending: "png" | "jpg", drawings: Record<string, string>): Sprite[] =>
  Object.entries(drawings).map(([name, drawing]) => [folder, `${name}.${ending}`, drawing]);

/** Things of the tables: the name says icon and material, as in "broadsword_gold". */
const things: Sprite[] = namedPictures().flatMap(({ folder, name }) => {
  const cut = name.lastIndexOf("_");
  const material = name.slice(cut + 1);
  if (!(material in materials)) return [];
  return [[folder, `${name}.png`, svg(100, 100, thing(name.slice(0, cut), 10, 9, 80, material as MaterialName))]];
});

const heroes: Sprite[] = heroLooks.flatMap((look): Sprite[] => {
  // The players' own figures start at 11111.
  const own = look.id > 11110;
  const [head, speaker] = [headIcon(look), bust(look)];
  return [
    ["HeadIcon", `${own ? "character" : "hero"}_${look.id}.png`, head.svg, head.cut],
    own ? ["Hero", `body_${look.id}.png`, fullBody(look)] : ["HeroBreand", `${look.id}.png`, fullBody(look)],
    ["Background", `${look.id}.png`, speaker.svg, speaker.cut],
  ];
});

const cells = panels
  .filter(({ name }) => name.startsWith("item_bg_"))
  .map(({ name, svg: drawing }): Sprite => ["IconFrame", `${name.replace("item_bg", "item_frame")}.png`, drawing]);

/** Places of the idle campaign: the far edge of each battlefield. */
const places = [1, 2, 3, 4, 5, 6, 7].map(
  (scene): Sprite => ["Hangup", `background${scene}.jpg`, backgrounds[`battle${scene}`]!, [0, 130, 640, 320]],
);

const [boy, girl] = ["m", "f"].map((sex) => fullBody(heroLooks.find((look) => look.id > 11110 && look.sex === sex)!));

const chest = (grade: number): Sprite => {
  const [lock, material] = (
    [
      ["chest", "bronze"],
      ["chest", "silver"],
      ["locked-chest", "blue"],
      ["locked-chest", "purple"],
      ["locked-chest", "gold"],
    ] as const
  )[grade - 1]!;
  return ["DailyTreasure", `treasure_${grade}.png`, svg(160, 160, thing(lock, 14, 14, 132, material))];
};

export const sprites: Sprite[] = [
  ...all("Background", "jpg", backgrounds),
  ...all("Background", "png", { ...plates, boy: boy!, girl: girl! }),
  ...all("Battle", "png", results),
  ...all("IconFrame", "png", rings),
  ...cells,
  ...places,
  ...heroes,
  ...things,
  ...[1, 2, 3, 4, 5].map(chest),
  ["HeadIcon", "tx_null.png", svg(100, 100, thing("character", 18, 16, 64, "iron"))],
];
