// Pictures that are fetched one by one.
import { readdirSync } from "node:fs";
import { namedPictures } from "../tables/namedPictures.ts";
import { cardFrames, cardPicture } from "./figures/cards.ts";
import { bust, fullBody, headIcon } from "./figures/portraits.ts";
import { goodPicture, isRecipe } from "./goods/index.ts";
import { heroLooks } from "./heroes.ts";
import { thing } from "./icons.ts";
import { featureSprites } from "./index.ts";
import { backgrounds } from "./scenes/backgrounds.ts";
import { plates, results } from "./scenes/plates.ts";
import { type Sprite, svg } from "./style.ts";
import { rings } from "./ui/frames.ts";
import { panels } from "./ui/panels.ts";

/**
 * The key of each drawing becomes the name of its file, and `ending` settles the kind. No `cut` or
 * `size` is set, so the whole drawing is shown.
 */
const folder = (name: string, ending: "png" | "jpg", drawings: Record<string, string>): Sprite[] =>
  Object.entries(drawings).map(([picture, drawing]) => ({
    path: `sprites/${name}/${picture}.${ending}`,
    svg: drawing,
  }));

/** Things of the tables, whose names are their recipes. */
const things: Sprite[] = namedPictures()
  .filter(({ name }) => isRecipe(name))
  .flatMap(({ folder: place, name }) => folder(place, "png", { [name]: goodPicture(name) }));

/**
 * Each look gives four pictures in a row. The `own` inside is a flag that hides the function `own`
 * further down.
 */
const heroes: Sprite[] = heroLooks.flatMap((look) => {
  // The players' own figures start at 11111.
  const own = look.id > 11110;
  // Only the first two paths depend on whose figure it is: 11111 gives `Hero/body_11111.png` and
  // `HeadIcon/character_11111.png`, while 11110 would give `HeroBreand/11110.png` and
  // `HeadIcon/hero_11110.png`.
  return [
    { path: own ? `sprites/Hero/body_${look.id}.png` : `sprites/HeroBreand/${look.id}.png`, svg: fullBody(look) },
    { path: `sprites/HeadIcon/${own ? "character" : "hero"}_${look.id}.png`, ...headIcon(look) },
    { path: `sprites/Background/${look.id}.png`, ...bust(look) },
    { path: `sprites/HeroCard/${look.id}.jpg`, svg: cardPicture(look) },
  ];
});

/**
 * Takes the first player figure of that sex in the order of `heroLooks`. The `!` checks nothing at
 * run time, so the list must hold one of each.
 */
const own = (sex: "m" | "f"): string => fullBody(heroLooks.find((look) => look.id > 11110 && look.sex === sex)!);

/** The adviser who guides new players. */
const guide: Sprite = {
  path: "sprites/Background/zhiyin.png",
  svg: bust(heroLooks.find(({ name }) => name === "黄月英")!).svg,
  cut: [20, 40, 280, 280],
  size: [181, 181],
};

/**
 * These panels are written out a second time below as sprites, with the first "bg" of the name
 * turned into "frame": `item_bg_x` becomes `item_frame_x`.
 */
const cells = panels.filter(({ name }) => name.startsWith("item_bg_"));

/** Each file of `places` exports a list of pictures. */
const places: Sprite[] = [];
// Sorting keeps the order of the sprites independent of the file system. The folder is found
// relative to this module, not to the working directory.
for (const file of readdirSync(new URL("places", import.meta.url)).sort()) {
  // Whatever lies in the folder is imported, so each entry needs a default export that can be
  // spread. The await at top level finishes before `sprites` below copies `places`; filled later,
  // the pictures would be absent there.
  places.push(...(await import(`./places/${file.replace(/\.ts$/, "")}.ts`)).default);
}

export const sprites: Sprite[] = [
  ...folder("Background", "jpg", backgrounds),
  ...folder("Background", "png", { ...plates, boy: own("m"), girl: own("f") }),
  ...folder("Battle", "png", results),
  ...folder("IconFrame", "png", { ...rings, ...cardFrames }),
  ...folder("IconFrame", "png", Object.fromEntries(cells.map((cell) => [cell.name.replace("bg", "frame"), cell.svg]))),
  ...folder("HeadIcon", "png", { tx_null: svg(100, 100, thing("character", 18, 16, 64, "iron")) }),
  ...folder("DailyTreasure", "png", {
    treasure_1: goodPicture("silver-chest_wood", 160),
    treasure_2: goodPicture("chest_purple", 160),
    treasure_3: goodPicture("chest_red", 160),
    treasure_4: goodPicture("chest_blue", 160),
    treasure_5: goodPicture("open-chest_red", 160),
  }),
  ...places,
  guide,
  { ...guide, path: "sprites/Controls/guide_nv_v.png" },
  ...heroes,
  ...things,
  ...featureSprites,
];
