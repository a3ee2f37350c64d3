// What heroes wear, from the skin to the cloak.
import type { HeroLook } from "../heroes.ts";
import {
  belt,
  boots,
  brocade,
  cape,
  cloak,
  lapels,
  narrowSleeve,
  neck,
  type Pose,
  pair,
  pauldron,
  scales,
  type Wearer,
  wideSleeve,
} from "./body.ts";
import { type Brush, gold, ink, lightOf, lines, mix, type Point, shadeOf, variant } from "./brush.ts";
import { skins } from "./head.ts";

export interface Dressed {
  behind: string;
  body: string;
  /** One sleeve for each arm, drawn before the weapon. */
  arms: [left: string, right: string];
}

/** Breastplate with two mirrors, skirts of plates, cloak. */
function armour(wearer: Wearer): Dressed {
  const { brush, look, wide: w } = wearer;
  const { cloth, trim } = look;
  const metal = mix(cloth, "#9aa2ac", 0.18);
  const chest = `M${200 - 50 * w} 204Q200 228 ${200 + 50 * w} 204L${200 + 62 * w} 226Q${200 + 60 * w} 280 ${200 + 50 * w} 326Q200 344 ${200 - 50 * w} 326Q${200 - 60 * w} 280 ${200 - 62 * w} 226Z`;
  const skirt = `M${200 + 4 * w} 326L${200 + 52 * w} 316Q${200 + 78 * w} 380 ${200 + 84 * w} 446Q${200 + 52 * w} 462 ${200 + 18 * w} 450Z`;
  const kind = variant(look.id, 3);
  const disc = (x: number, y: number, r: number, fill: string): string =>
    `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;
  const mirror = (x: number, y: number, r: number): string =>
    `${disc(x, y, r + 7, ink)}${disc(x, y, r + 5, gold)}${disc(x, y, r + 1, ink)}${disc(x, y, r, "#e8edf2")}<path d="M${x - r * 0.6} ${y + r * 0.3}Q${x - r * 0.5} ${y - r * 0.7} ${x + r * 0.5} ${y - r * 0.7}" stroke="#fff" stroke-width="3" fill="none"/><path d="M${x - r * 0.7} ${y + r * 0.5}Q${x + r * 0.2} ${y + r * 1.2} ${x + r * 0.8} ${y}" stroke="#8a97a6" stroke-width="3" fill="none"/>`;
  // Two polished mirrors, the mask of a beast, or a broad golden band.
  const front = [
    () => mirror(200 - 25 * w, 262, 11.5 * w) + mirror(200 + 25 * w, 262, 11.5 * w),
    () =>
      `${brush.part("M200 238Q218 232 228 244Q236 262 224 278Q216 292 200 296Q184 292 176 278Q164 262 172 244Q182 232 200 238Z", gold, { line: 2.4, depth: 5 })}<path d="M178 250L196 261M222 250L204 261" stroke="${ink}" stroke-width="4" stroke-linecap="round"/><path d="M194 270Q200 264 206 270Q200 276 194 270M182 288Q200 272 218 288M187 284L190 291L193 281M213 284L210 291L207 281" stroke="${ink}" stroke-width="2.400" fill="none" stroke-linecap="round"/><path d="M178 244Q170 232 174 226M222 244Q230 232 226 226" stroke="${gold}" stroke-width="5" fill="none" stroke-linecap="round"/>`,
    () =>
      brush.part(
        `M${200 - 58 * w} 252Q200 282 ${200 + 58 * w} 252L${200 + 56 * w} 274Q200 304 ${200 - 56 * w} 274Z`,
        gold,
        {
          line: 2.2,
          depth: 5,
          over: lines(
            "M150 268Q160 258 170 270Q180 262 190 276Q200 266 210 276Q220 262 230 270Q240 258 250 268",
            shadeOf(gold),
            2.6,
            0.9,
          ),
        },
      ) + mirror(200, 276, 9),
  ][kind]!();
  const panel = brush.part(
    `M${200 - 21 * w} 330H${200 + 21 * w}L${200 + 26 * w} 470L200 492L${200 - 26 * w} 470Z`,
    trim,
    {
      depth: 5,
      over: `<path d="M${200 - 15 * w} 334L${200 - 19 * w} 464L200 482L${200 + 19 * w} 464L${200 + 15 * w} 334" stroke="${gold}" stroke-width="2.200" fill="none"/>${lines("M200 362Q188 374 200 386Q212 374 200 362M200 400Q184 416 200 432Q216 416 200 400", shadeOf(trim, 0.5), 2.2)}`,
    },
  );
  const collar = brush.part(
    `M${200 - 38 * w} 200Q${200 - 26 * w} 180 200 192Q${200 + 26 * w} 180 ${200 + 38 * w} 200Q${200 + 20 * w} 232 200 232Q${200 - 20 * w} 232 ${200 - 38 * w} 200Z`,
    trim,
    { depth: 5, over: lines("M176 206Q200 226 224 206M184 198Q200 212 216 198", shadeOf(trim, 0.5), 2) },
  );
  const arm = (side: -1 | 1): string =>
    narrowSleeve(wearer, side, shadeOf(trim, 0.12), metal) + pauldron(wearer, side, metal);
  return {
    behind: cape(wearer, cloak(look)),
    body: `${neck(wearer)}${boots(wearer, mix(metal, "#2b2226", 0.55), cloth)}
      ${pair(brush.part(skirt, metal, { depth: 7, over: `${scales(skirt)}<path d="M${200 + 15 * w} 448Q${200 + 52 * w} 460 ${200 + 86 * w} 444" stroke="${gold}" stroke-width="8" fill="none"/>` }))}${panel}
      ${brush.part(chest, metal, { depth: 9, over: `${scales(chest)}${kind ? "" : `<path d="M200 220V330" stroke="${gold}" stroke-width="5"/>`}` })}${front}${belt(wearer, shadeOf(trim, 0.45))}${collar}`,
    arms: [arm(-1), arm(1)],
  };
}

/** A coat to the knee with one plated shoulder. */
function light(wearer: Wearer): Dressed {
  const { brush, look, wide: w } = wearer;
  const { cloth, trim } = look;
  const coat = `M${200 - 44 * w} 200Q200 222 ${200 + 44 * w} 200L${200 + 60 * w} 224Q${200 + 56 * w} 290 ${200 + 46 * w} 326Q${200 + 78 * w} 400 ${200 + 90 * w} 478Q${200 + 50 * w} 496 ${200 + 14 * w} 470L200 420L${200 - 14 * w} 470Q${200 - 50 * w} 496 ${200 - 90 * w} 478Q${200 - 78 * w} 400 ${200 - 46 * w} 326Q${200 - 56 * w} 290 ${200 - 60 * w} 224Z`;
  const hem = `M${200 - 92 * w} 474Q${200 - 50 * w} 490 ${200 - 14 * w} 466L200 416L${200 + 14 * w} 466Q${200 + 50 * w} 490 ${200 + 92 * w} 474`;
  const chest = `M${200 - 36 * w} 236Q200 252 ${200 + 36 * w} 236Q${200 + 46 * w} 280 ${200 + 40 * w} 312Q200 326 ${200 - 40 * w} 312Q${200 - 46 * w} 280 ${200 - 36 * w} 236Z`;
  const leather = mix(trim, "#4a2c1c", 0.62);
  return {
    behind: "",
    body: `${neck(wearer)}${boots(wearer, mix(cloth, "#2b1d1a", 0.7), trim)}
      ${brush.part(coat, cloth, { depth: 9, over: `<path d="${hem}" stroke="${trim}" stroke-width="15" fill="none"/><path d="${hem}" stroke="${gold}" stroke-width="2" fill="none" transform="translate(0 -9)"/>${lines(`M${200 - 34 * w} 340Q${200 - 52 * w} 410 ${200 - 56 * w} 466M${200 + 34 * w} 340Q${200 + 52 * w} 410 ${200 + 56 * w} 466M${200 - 16 * w} 350L${200 - 22 * w} 440M${200 + 16 * w} 350L${200 + 22 * w} 440`, shadeOf(cloth, 0.55), 2)}` })}
      ${lapels(wearer, trim)}${brush.part(chest, leather, { depth: 6, over: `${scales(chest, 0.4)}<path d="${chest}" stroke="${gold}" stroke-width="5" fill="none"/>` })}${belt(wearer, leather)}`,
    arms: [
      narrowSleeve(wearer, -1, cloth, leather) + pauldron(wearer, -1, leather),
      narrowSleeve(wearer, 1, cloth, leather) + (look.sex === "f" ? "" : pauldron(wearer, 1, leather)),
    ],
  };
}

/** The long gown under robes of all kinds. */
function gown({ brush, wide: w }: Wearer, colour: string, edge: string, more = ""): string {
  const d = `M${200 - 42 * w} 200Q200 222 ${200 + 42 * w} 200L${200 + 60 * w} 224Q${200 + 56 * w} 290 ${200 + 48 * w} 326Q${200 + 74 * w} 440 ${200 + 88 * w} 562Q${200 + 40 * w} 578 200 570Q${200 - 40 * w} 578 ${200 - 88 * w} 562Q${200 - 74 * w} 440 ${200 - 48 * w} 326Q${200 - 56 * w} 290 ${200 - 60 * w} 224Z`;
  const hem = `M${200 - 92 * w} 556Q${200 - 40 * w} 574 200 564Q${200 + 40 * w} 574 ${200 + 92 * w} 556`;
  const folds = lines(
    `M${200 - 38 * w} 350Q${200 - 52 * w} 460 ${200 - 58 * w} 550M${200 - 20 * w} 350Q${200 - 26 * w} 470 ${200 - 26 * w} 556M${200 + 12 * w} 356Q${200 + 20 * w} 470 ${200 + 18 * w} 552M${200 + 36 * w} 350Q${200 + 52 * w} 460 ${200 + 58 * w} 548`,
    shadeOf(colour, 0.55),
    2.4,
  );
  const shoes = pair(
    brush.part(
      `M${200 + 18 * w} 560H${200 + 62 * w}Q${200 + 72 * w} 568 ${200 + 68 * w} 577H${200 + 22 * w}Z`,
      "#3a2a2a",
      { line: 2.2, depth: 3 },
    ),
  );
  return (
    shoes +
    brush.part(d, colour, {
      depth: 10,
      over: `${brocade(d)}${folds}${more}<path d="${hem}" stroke="${edge}" stroke-width="20" fill="none"/><path d="${hem}" stroke="${gold}" stroke-width="2.200" fill="none" transform="translate(0 -12)"/>`,
    })
  );
}

/** A cord with a jade ring and a tassel that hangs from the belt. */
const pendant = (x: number, colour: string): string =>
  `<path d="M${x} 334V372" stroke="${colour}" stroke-width="3"/><circle cx="${x}" cy="382" r="9" fill="none" stroke="${ink}" stroke-width="7"/><circle cx="${x}" cy="382" r="9" fill="none" stroke="#7fd0a8" stroke-width="4.400"/><path d="M${x - 5} 396L${x - 7} 434H${x + 7}L${x + 5} 396Z" fill="${colour}" stroke="${ink}" stroke-width="2"/><path d="M${x} 398V432" stroke="${ink}" stroke-width="1" opacity="0.5"/>`;

function robe(wearer: Wearer): Dressed {
  const { cloth, trim } = wearer.look;
  return {
    behind: "",
    body: `${neck(wearer)}${gown(wearer, cloth, trim)}${lapels(wearer, trim)}${belt(wearer, mix(trim, cloth, 0.4), 318, false)}${pendant(224, "#c8402f")}`,
    arms: [wideSleeve(wearer, -1, cloth, trim), wideSleeve(wearer, 1, cloth, trim)],
  };
}

/** The robe of a ruler: broad golden belt, a coiled dragon on the chest, plated collar. */
function royal(wearer: Wearer): Dressed {
  const { brush, wide: w } = wearer;
  const { cloth, trim } = wearer.look;
  const dragon = `<g transform="translate(200 268)"><circle r="${25 * w}" fill="${shadeOf(cloth, 0.35)}" stroke="${gold}" stroke-width="2.600"/>${lines("M-14 6C-16 -12 4 -18 12 -8C18 2 6 12 -2 6C-8 0 0 -8 5 -3M-14 6Q-10 16 2 16Q12 15 17 6M-4 15L-8 20M6 15L9 20M12 -8L19 -12M8 -12L11 -18", gold, 3, 1)}</g>`;
  const collar = brush.part(
    `M${200 - 26 * w} 190L${200 - 74 * w} 214Q${200 - 70 * w} 240 ${200 - 56 * w} 246Q${200 - 20 * w} 232 200 238Q${200 + 20 * w} 232 ${200 + 56 * w} 246Q${200 + 70 * w} 240 ${200 + 74 * w} 214L${200 + 26 * w} 190Q200 222 ${200 - 26 * w} 190Z`,
    trim,
    {
      depth: 6,
      over: `<path d="M${200 - 60 * w} 243Q${200 - 20 * w} 228 200 234Q${200 + 20 * w} 228 ${200 + 60 * w} 243" stroke="${gold}" stroke-width="5" fill="none"/>${lines("M150 226Q160 214 170 226M180 222Q188 212 196 224M204 224Q212 212 220 222M230 226Q240 214 250 226", shadeOf(trim, 0.5), 2.2)}`,
    },
  );
  const front = brush.part(
    `M${200 - 24 * w} 336H${200 + 24 * w}L${200 + 30 * w} 520Q200 536 ${200 - 30 * w} 520Z`,
    trim,
    {
      depth: 6,
      over: `<path d="M${200 - 17 * w} 340L${200 - 22 * w} 514Q200 526 ${200 + 22 * w} 514L${200 + 17 * w} 340" stroke="${gold}" stroke-width="2.200" fill="none"/>${lines("M186 380Q200 366 214 380Q200 394 186 380M184 420Q200 404 216 420Q200 436 184 420M182 464Q200 446 218 464Q200 482 182 464", shadeOf(trim, 0.45), 2.4)}`,
    },
  );
  return {
    behind: cape(wearer, shadeOf(cloth, 0.3)),
    body: `${neck(wearer)}${gown(wearer, cloth, trim)}${dragon}${front}${belt(wearer, "#3a2020")}`,
    arms: [wideSleeve(wearer, -1, cloth, trim, 84), `${wideSleeve(wearer, 1, cloth, trim, 84)}${collar}`],
  };
}

/** A plain gown under a sleeveless coat with the sign of the two forces. */
function taoist(wearer: Wearer): Dressed {
  const { brush, wide: w } = wearer;
  const { cloth, trim } = wearer.look;
  const coat = pair(
    brush.part(
      `M${200 + 20 * w} 196L${200 + 58 * w} 214Q${200 + 64 * w} 330 ${200 + 84 * w} 520L${200 + 34 * w} 530Q${200 + 26 * w} 350 ${200 + 20 * w} 196Z`,
      cloth,
      {
        depth: 7,
        over: `<path d="M${200 + 22 * w} 196Q${200 + 28 * w} 350 ${200 + 37 * w} 530" stroke="${gold}" stroke-width="6" fill="none"/>${lines(`M${200 + 50 * w} 340Q${200 + 58 * w} 440 ${200 + 62 * w} 514`, shadeOf(cloth, 0.55), 2.2)}`,
      },
    ),
  );
  const sign = `<g transform="translate(200 392)"><circle r="21" fill="${ink}"/><circle r="18.500" fill="#f7f2e2"/><path d="M0 -18.500A18.500 18.500 0 0 1 0 18.500A9.250 9.250 0 0 1 0 0A9.250 9.250 0 0 0 0 -18.500Z" fill="#26222c"/><circle cy="-9.250" r="3" fill="#26222c"/><circle cy="9.250" r="3" fill="#f7f2e2"/></g>`;
  return {
    behind: "",
    body: `${neck(wearer)}${gown(wearer, trim, cloth)}${lapels(wearer, cloth)}${belt(wearer, shadeOf(cloth, 0.3), 318, false)}${sign}${coat}`,
    arms: [wideSleeve(wearer, -1, trim, cloth, 104), wideSleeve(wearer, 1, trim, cloth, 104)],
  };
}

/** A high skirt, a short jacket, and a long scarf around the arms. */
function silk(wearer: Wearer): Dressed {
  const { brush, look, pose } = wearer;
  const { cloth, trim } = look;
  const skirt = "M164 292Q200 304 236 292Q252 380 290 556Q250 580 200 572Q150 580 110 556Q148 380 164 292Z";
  const blossoms = (
    [
      [150, 520],
      [186, 546],
      [232, 530],
      [262, 548],
      [132, 548],
      [208, 500],
    ] as Point[]
  )
    .map(
      ([x, y]) =>
        `<g transform="translate(${x} ${y})">${[0, 72, 144, 216, 288].map((turn) => `<ellipse cy="-5" rx="3.600" ry="5" fill="${trim}" transform="rotate(${turn})"/>`).join("")}<circle r="2" fill="${gold}"/></g>`,
    )
    .join("");
  const bodice = brush.part("M166 214Q200 244 234 214L246 232Q244 270 238 300Q200 314 162 300Q156 270 154 232Z", trim, {
    depth: 6,
  });
  const wrap = brush.part("M164 262Q200 276 236 262L240 304Q200 318 160 304Z", cloth, {
    depth: 5,
    over: lines("M162 270Q200 284 238 270M161 296Q200 310 239 296", gold, 2.4, 0.9),
  });
  const scarfColour = lightOf(cloth, 0.55);
  const [lx, ly] = pose.left.elbow;
  const [rx, ry] = pose.right.elbow;
  const scarf =
    brush.band(
      [
        [lx - 14, ly - 6],
        [lx - 46, ly + 70],
        [lx - 18, ly + 150],
        [lx - 52, ly + 230],
      ],
      [16, 26, 22, 30],
      scarfColour,
      { line: 2.2, depth: 5, opacity: 0.92 },
    ) +
    brush.band(
      [
        [rx + 14, ry - 6],
        [rx + 44, ry + 60],
        [rx + 20, ry + 150],
        [rx + 54, ry + 236],
      ],
      [16, 26, 22, 30],
      scarfColour,
      { line: 2.2, depth: 5, opacity: 0.92 },
    );
  const loop = brush.band(
    [
      [lx - 14, ly - 4],
      [150, 352],
      [200, 372],
      [250, 352],
      [rx + 14, ry - 4],
    ],
    [14, 20, 22, 20, 14],
    scarfColour,
    { line: 2.2, depth: 4, opacity: 0.92 },
  );
  return {
    behind: scarf,
    body: `${neck(wearer)}${brush.part(skirt, cloth, { depth: 10, over: `<path d="M100 470Q200 520 300 470V590H100Z" fill="${lightOf(cloth, 0.5)}" opacity="0.55"/>${lines("M172 320Q150 430 134 552M186 324Q176 440 166 566M200 326V566M214 324Q224 440 234 566M228 320Q250 430 266 552", shadeOf(cloth, 0.5), 2.2)}${blossoms}<path d="M106 552Q150 574 200 566Q250 574 294 552" stroke="${gold}" stroke-width="4" fill="none"/>` })}${bodice}${lapels(wearer, lightOf(cloth, 0.2), 290)}${wrap}
      <path d="M196 306Q186 350 178 392M204 306Q210 350 222 400" stroke="${ink}" stroke-width="9" fill="none" stroke-linecap="round"/><path d="M196 306Q186 350 178 392M204 306Q210 350 222 400" stroke="${gold}" stroke-width="5.500" fill="none" stroke-linecap="round"/>`,
    arms: [wideSleeve(wearer, -1, trim, cloth, 70), `${wideSleeve(wearer, 1, trim, cloth, 70)}${loop}`],
  };
}

/** Bare arms, straps and pelts. */
function furs(wearer: Wearer): Dressed {
  const { brush, look, wide: w } = wearer;
  const { cloth, trim } = look;
  const skin = skins[look.skin];
  const woman = look.sex === "f";
  const chest = `M${200 - 46 * w} 204Q200 216 ${200 + 46 * w} 204L${200 + 60 * w} 226Q${200 + 58 * w} 290 ${200 + 48 * w} 330H${200 - 48 * w}Q${200 - 58 * w} 290 ${200 - 60 * w} 226Z`;
  const muscle = woman
    ? ""
    : lines(
        `M200 232V318M${200 - 44 * w} 252Q${200 - 20 * w} 276 200 262Q${200 + 20 * w} 276 ${200 + 44 * w} 252M${200 - 22 * w} 288H${200 + 22 * w}M${200 - 22 * w} 306H${200 + 22 * w}`,
        shadeOf(skin, 0.4),
        2.6,
        0.7,
      );
  const pelt = `M${200 - 56 * w} 322L${200 + 56 * w} 322Q${200 + 78 * w} 380 ${200 + 82 * w} 436L${200 + 66 * w} 428L${200 + 60 * w} 458L${200 + 42 * w} 438L${200 + 28 * w} 470L${200 + 12 * w} 444L200 474L${200 - 14 * w} 444L${200 - 28 * w} 470L${200 - 42 * w} 438L${200 - 60 * w} 458L${200 - 66 * w} 428L${200 - 82 * w} 436Q${200 - 78 * w} 380 ${200 - 56 * w} 322Z`;
  const spots = Array.from(
    { length: 16 },
    (_, i) =>
      `<ellipse cx="${138 + ((i * 37) % 124)}" cy="${350 + ((i * 23) % 90)}" rx="6" ry="4.500" fill="none" stroke="${shadeOf(cloth, 0.75)}" stroke-width="4"/>`,
  ).join("");
  const mane = brush.part(
    `M${200 - 66 * w} 236L${200 - 78 * w} 208L${200 - 58 * w} 206L${200 - 52 * w} 186L${200 - 32 * w} 194L200 202L${200 + 32 * w} 194L${200 + 52 * w} 186L${200 + 58 * w} 206L${200 + 78 * w} 208L${200 + 66 * w} 236L${200 + 48 * w} 228L${200 + 36 * w} 244L${200 + 18 * w} 230L200 246L${200 - 18 * w} 230L${200 - 36 * w} 244L${200 - 48 * w} 228Z`,
    mix(cloth, "#e8d0a0", 0.35),
    {
      depth: 6,
      over: lines(
        "M150 212L146 226M170 208L168 224M230 208L232 224M250 212L254 226M190 214V228M210 214V228",
        shadeOf(cloth, 0.4),
        2.4,
      ),
    },
  );
  const strap = brush.band(
    [
      [200 + 52 * w, 214],
      [200, 268],
      [200 - 46 * w, 326],
    ],
    [15, 15, 15],
    mix(trim, "#3a2218", 0.5),
    { line: 2.2, depth: 3 },
  );
  const top = woman
    ? brush.part(
        `M${200 - 46 * w} 238Q200 250 ${200 + 46 * w} 238L${200 + 50 * w} 292Q200 304 ${200 - 50 * w} 292Z`,
        cloth,
        {
          depth: 5,
          over: `<path d="M${200 - 50 * w} 288Q200 300 ${200 + 50 * w} 288" stroke="${gold}" stroke-width="6" fill="none"/>`,
        },
      )
    : "";
  const arm = (side: -1 | 1): string => narrowSleeve(wearer, side, skin, mix(trim, "#4a2c1c", 0.45));
  return {
    behind: "",
    body: `${neck(wearer)}${boots(wearer, mix(cloth, "#3a2418", 0.5), skin)}${brush.part(chest, skin, { depth: 8, over: muscle })}${top}${strap}${brush.part(pelt, cloth, { depth: 7, over: spots })}${belt(wearer, mix(trim, "#3a2218", 0.4))}`,
    arms: [arm(-1), `${arm(1)}${mane}`],
  };
}

/** Heavy weapons want heavy men; scholars are slender. */
export function build({ sex, weapon, outfit }: HeroLook): number {
  if (sex === "f") return 0.74;
  if (weapon === "axe" || weapon === "hammer" || weapon === "fists") return 1.16;
  return outfit === "robe" || outfit === "taoist" ? 0.92 : 1;
}

const outfits = { armour, light, robe, royal, taoist, silk, furs };

export const dress = (brush: Brush, look: HeroLook, pose: Pose): Dressed =>
  outfits[look.outfit]({ brush, look, pose, wide: build(look) });
