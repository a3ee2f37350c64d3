// Pictures that are fetched one by one.
import { readdirSync } from "node:fs";
import { namedPictures } from "../tables/namedPictures.ts";
import { cardFrames, cardPicture } from "./figures/cards.ts";
import { bust, fullBody, headIcon } from "./figures/portraits.ts";
import { heroLooks } from "./heroes.ts";
import { type MaterialName, materials, thing } from "./icons.ts";
import { featureSprites } from "./index.ts";
import { backgrounds } from "./scenes/backgrounds.ts";
import { plates, results } from "./scenes/plates.ts";
import { type Sprite, svg } from "./style.ts";
import { rings } from "./ui/frames.ts";
import { panels } from "./ui/panels.ts";

const folder = (name: string, ending: "png" | "jpg", drawings: Record<string, string>): Sprite[] =>
  Object.entries(drawings).map(([picture, drawing]) => ({
    path: `sprites/${name}/${picture}.${ending}`,
    svg: drawing,
  }));

/** Things of the tables: the name says icon and material, as in "broadsword_gold". */
const things: Sprite[] = namedPictures().flatMap(({ folder: place, name }) => {
  const cut = name.lastIndexOf("_");
  const material = name.slice(cut + 1);
  if (!(material in materials)) return [];
  return folder(place, "png", {
    [name]: svg(100, 100, thing(name.slice(0, cut), 10, 9, 80, material as MaterialName)),
  });
});

const heroes: Sprite[] = heroLooks.flatMap((look) => {
  // The players' own figures start at 11111.
  const own = look.id > 11110;
  return [
    { path: own ? `sprites/Hero/body_${look.id}.png` : `sprites/HeroBreand/${look.id}.png`, svg: fullBody(look) },
    { path: `sprites/HeadIcon/${own ? "character" : "hero"}_${look.id}.png`, ...headIcon(look) },
    { path: `sprites/Background/${look.id}.png`, ...bust(look) },
    { path: `sprites/HeroCard/${look.id}.jpg`, svg: cardPicture(look) },
  ];
});

const own = (sex: "m" | "f"): string => fullBody(heroLooks.find((look) => look.id > 11110 && look.sex === sex)!);

/** The adviser who guides new players. */
const guide: Sprite = {
  path: "sprites/Background/zhiyin.png",
  svg: bust(heroLooks.find(({ name }) => name === "黄月英")!).svg,
  cut: [20, 40, 280, 280],
  size: [181, 181],
};

const cells = panels.filter(({ name }) => name.startsWith("item_bg_"));

/** Each file of `places` exports a list of pictures. */
const places: Sprite[] = [];
for (const file of readdirSync(new URL("places", import.meta.url)).sort()) {
  places.push(...(await import(`./places/${file.replace(/\.ts$/, "")}.ts`)).default);
}

const chest = (icon: string, material: MaterialName): string => svg(160, 160, thing(icon, 14, 14, 132, material));

export const sprites: Sprite[] = [
  ...folder("Background", "jpg", backgrounds),
  ...folder("Background", "png", { ...plates, boy: own("m"), girl: own("f") }),
  ...folder("Battle", "png", results),
  ...folder("IconFrame", "png", { ...rings, ...cardFrames }),
  ...folder("IconFrame", "png", Object.fromEntries(cells.map((cell) => [cell.name.replace("bg", "frame"), cell.svg]))),
  ...folder("HeadIcon", "png", { tx_null: svg(100, 100, thing("character", 18, 16, 64, "iron")) }),
  ...folder("DailyTreasure", "png", {
    treasure_1: chest("chest", "bronze"),
    treasure_2: chest("chest", "silver"),
    treasure_3: chest("locked-chest", "blue"),
    treasure_4: chest("locked-chest", "purple"),
    treasure_5: chest("locked-chest", "gold"),
  }),
  ...places,
  guide,
  ...heroes,
  ...things,
  ...featureSprites,
];
