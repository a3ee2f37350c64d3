// Everything that is pressed. A button's picture holds three looks below each other: normal, pressed or selected,
// disabled.
import { type MaterialName, mark, thing } from "../icons.ts";
import { linear, moved, type Picture, plate, spiral, svg } from "../style.ts";

/**
 * `top`, `middle` and `bottom` feed the gradient made by `shadeOf`; `line` is the pale stroke that
 * `plateButton` uses for its scrolls and inner rim.
 */
interface Face {
  top: string;
  middle: string;
  bottom: string;
  line: string;
}

/**
 * `satisfies` checks every entry but keeps the exact keys, from which `Colour` is made. Grey
 * doubles as the face of disabled buttons, so a grey plate tells normal from disabled by its rim
 * alone.
 */
const faces = {
  gold: { top: "#ffe39a", middle: "#e2a63f", bottom: "#b06f1d", line: "#fff6cf" },
  red: { top: "#e8644a", middle: "#b52c1f", bottom: "#7a1510", line: "#ffc0a0" },
  green: { top: "#74c95c", middle: "#2c8a36", bottom: "#175a26", line: "#d2ffc8" },
  blue: { top: "#6db0d8", middle: "#2d6d9c", bottom: "#164468", line: "#c9efff" },
  white: { top: "#fffdf3", middle: "#efe0bb", bottom: "#cfb37c", line: "#ffffff" },
  brown: { top: "#9a6844", middle: "#643a22", bottom: "#3d2012", line: "#e8c39a" },
  purple: { top: "#b58add", middle: "#6d3f9e", bottom: "#432069", line: "#ead2ff" },
  grey: { top: "#7b766e", middle: "#57534d", bottom: "#403d39", line: "#aaa59b" },
} satisfies Record<string, Face>;

type Colour = keyof typeof faces;

/**
 * The order is the order of the looks in the picture from top to bottom. `stacked` and
 * `signButton` both work out their offsets from it, so they must go through the same list.
 */
const looks = ["normal", "pressed", "disabled"] as const;
type Look = (typeof looks)[number];

/** Stacks the three looks of one button. */
function stacked(
  name: string,
  w: number,
  h: number,
  draw: (look: Look, id: string) => string,
  slice?: Picture["slice"],
): Picture {
  // All three looks share one SVG document, so each gets its own id, `s0` to `s2`, for its
  // gradient; with one id for all, they would share a single gradient. At a height of 52 the looks
  // start at 0, 52 and 104.
  const body = looks.map((look, i) => moved(0, i * h, draw(look, `s${i}`))).join("");
  // The height covers all looks, 156 for a button of 52, while `slice` is measured on one look.
  // Without a slice the key is left out altogether.
  return { name, svg: svg(w, h * looks.length, body), ...(slice && { slice }) };
}

/**
 * Pressing turns the light round: gold then runs from its dark `#b06f1d` at the top to `#ffe39a`
 * at the foot, so the plate looks sunk in. Disabled keeps the upright order and differs only by
 * the face passed in.
 */
const shadeOf = (face: Face, look: Look): [number, string][] =>
  look === "pressed"
    ? [
        [0, face.bottom],
        [0.25, face.middle],
        [0.8, face.middle],
        [1, face.top],
      ]
    : [
        [0, face.top],
        [0.48, face.middle],
        [0.54, face.middle],
        [1, face.bottom],
      ];

/** A lacquered plate with a golden rim; cloud scrolls sit at both ends of the wide ones. */
function plateButton(name: string, w: number, h: number, colour: Colour, scrolls = true, chosen?: Colour): Picture {
  // Corners grow with the height up to 10: a height of 38 gives 7.6, while 52 and 70 both give 10.
  const r = Math.min(10, h / 5);
  const draw = (look: Look, id: string): string => {
    // Choices light up in another colour instead of giving way.
    const lit = look === "pressed" ? chosen : undefined;
    // Disabled wins over any colour. `btn_choice` has gold as `chosen`, so its second look takes
    // the gold face instead of brown.
    const face = look === "disabled" ? faces.grey : faces[lit ?? colour];
    // A choice that lights up does not count as pressed, so it keeps the upright gradient, the
    // gloss and the bright rim.
    const pressed = look === "pressed" && !lit;
    // Four characters must fit between them.
    const [x, y, s] = [7 + w / 24, h / 2 - 1, w / 24];
    // Starting at the angle π puts the spiral's outer end at (x - s, y), exactly where the second
    // stroke begins its curl downwards, so the two join. The same string is mirrored for the right
    // end.
    const scroll = scrolls
      ? `<path d="${spiral(x, y, s, 1.6, 1, Math.PI)}M${x - s} ${y}q0 ${h / 4} ${h / 4.5} ${h / 3.6}" fill="none" stroke="${face.line}" stroke-width="1.4" stroke-linecap="round" opacity="0.55"/>`
      : "";
    // Painted from back to front, each plate set further in than the one before, so that only a
    // thin border of the lower one stays visible. The dark plate ends 3 above the foot of the
    // look, which leaves room for the shadow. `gold`, `goldUp` and `soft1` come from the
    // definitions that `svg` puts into each document.
    return `
      <defs>${linear(id, shadeOf(face, lit ? "normal" : look))}</defs>
      <path d="${plate(1, 2.5, w - 2, h - 3, r)}" fill="#000" opacity="0.45" filter="url(#soft1)"/>
      <path d="${plate(1, 1, w - 2, h - 4, r)}" fill="#2b120a"/>
      <path d="${plate(2.2, 2.2, w - 4.4, h - 6.4, r)}" fill="${look === "disabled" ? "#99938a" : `url(#${pressed ? "goldUp" : "gold"})`}"/>
      <path d="${plate(4.4, 4.4, w - 8.8, h - 10.8, r)}" fill="#2b120a" opacity="0.75"/>
      <path d="${plate(5.2, 5.2, w - 10.4, h - 12.4, r)}" fill="url(#${id})"/>
      ${pressed ? "" : `<path d="M${r + 6} 6H${w - r - 6}" stroke="#fff" stroke-width="1.2" opacity="0.6"/><path d="${plate(7, 7, w - 14, h / 2 - 8, r - 1)}" fill="#fff" opacity="0.13"/>`}
      <path d="${plate(7.6, 7.6, w - 15.2, h - 17.2, r)}" fill="none" stroke="${face.line}" stroke-width="0.8" opacity="${pressed ? 0.25 : 0.5}"/>
      ${scroll}<g transform="translate(${w} 0) scale(-1 1)">${scroll}</g>`;
  };
  // The sides of 30 take in the whole scroll, which ends near 24 on the 200 wide button, so
  // stretching does not distort it. A third of the height is kept at top and foot: 17 each of 52,
  // with 18 left to stretch.
  const [edge, side] = [Math.round(h / 3), scrolls ? 30 : 16];
  return stacked(name, w, h, draw, [edge, side, edge, side]);
}

/** A round bronze medal with a sign on it. */
function roundButton(
  name: string,
  size: number,
  colour: Colour,
  sign?: { icon: string; material: MaterialName },
): Picture {
  const c = size / 2;
  const draw = (look: Look, id: string): string => {
    const face = look === "disabled" ? faces.grey : faces[colour];
    // The sign takes 56 percent of the button: about 24.6 of 44, with 9.7 free on either side.
    const inner = size * 0.56;
    // The discs sit half a unit above the middle and the shadow lower, so that it shows below
    // them. At a size of 44 their radii are 20, 19, 16.6 and 15.6. The last argument of `thing`
    // contains `id` and so differs from look to look.
    return `
      <defs>${linear(id, shadeOf(face, look))}</defs>
      <circle cx="${c}" cy="${c + 1.5}" r="${c - 2}" fill="#000" opacity="0.5" filter="url(#soft1)"/>
      <circle cx="${c}" cy="${c - 0.5}" r="${c - 2}" fill="#2b120a"/>
      <circle cx="${c}" cy="${c - 0.5}" r="${c - 3}" fill="url(#${look === "pressed" ? "goldUp" : "gold"})"/>
      <circle cx="${c}" cy="${c - 0.5}" r="${c - size * 0.1 - 1}" fill="#2b120a"/>
      <circle cx="${c}" cy="${c - 0.5}" r="${c - size * 0.1 - 2}" fill="url(#${id})"/>
      <ellipse cx="${c}" cy="${size * 0.3}" rx="${size * 0.3}" ry="${size * 0.16}" fill="#fff" opacity="${look === "pressed" ? 0 : 0.2}"/>
      ${sign ? thing(sign.icon, (size - inner) / 2, (size - inner) / 2 - 0.5, inner, look === "disabled" ? "iron" : sign.material, id + sign.material) : ""}`;
  };
  // No slice is given, since stretching parts of a circle would spoil its shape.
  return stacked(name, size, size, draw);
}

/** A round button with a sign of golden brush strokes; `strokes` is drawn around (0, 0) in a box of 2 x 2. */
function signButton(name: string, size: number, colour: Colour, strokes: string): Picture {
  const round = roundButton(name, size, colour);
  // Widths are in units of the 2 x 2 box and grow with the scale set below. At a size of 40 the
  // scale is 7.2, so 0.86 comes out about 6.2 wide and 0.54 about 3.9.
  const line = (stroke: string, width: number, more = ""): string =>
    `<path d="${strokes}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" ${more}/>`;
  // One sign for each look, placed on the centre of its disc: 19.5, 59.5 and 119.5 - 20 = 99.5 at
  // a size of 40. The scale follows the translation, so it works around that centre.
  const signs = looks.map((look, i) =>
    moved(
      size / 2,
      (i + 0.5) * size - 0.5,
      `${line("#2b0c06", 0.86)}${line(look === "disabled" ? "#d8d4cb" : "#f0c76c", 0.54)}${line("#fff6d8", 0.16, 'opacity="0.8" transform="translate(-0.04 -0.06)"')}`,
      ` scale(${size * 0.18})`,
    ),
  );
  // The signs go in just before the closing tag, after all the discs, because what comes later in
  // an SVG is painted on top.
  return { ...round, svg: round.svg.replace("</svg>", `${signs.join("")}</svg>`) };
}

/** A tab: a dark slip of wood, which turns to lit red lacquer when selected. */
function tab(name: string, w: number, h: number): Picture {
  // The sides run straight down to the foot without rounding, so the tab joins what lies below it.
  const outline = `M3 ${h}V12Q3 3 12 3H${w - 12}Q${w - 3} 3 ${w - 3} 12V${h}Z`;
  const draw = (look: Look, id: string): string => {
    const on = look === "pressed";
    const [top, bottom] = on
      ? ["#d9573d", "#7d1811"]
      : look === "disabled"
        ? ["#6b6660", "#3e3b37"]
        : ["#4d3327", "#27160f"];
    // The dark copy is moved up by 1.5 and shows as an edge above the rim. The strip of 2 at the
    // foot turns gold when the tab is selected.
    return `<defs>${linear(id, [
      [0, top],
      [1, bottom],
    ])}</defs>
      <path d="${outline}" fill="#140704" transform="translate(0 -1.500)"/>
      <path d="${outline}" fill="url(#${on ? "gold" : "bronze"})"/>
      <path d="M5 ${h}V13Q5 5 13 5H${w - 13}Q${w - 5} 5 ${w - 5} 13V${h}Z" fill="url(#${id})"/>
      <path d="M13 7H${w - 13}" stroke="#fff" stroke-width="1.200" opacity="${on ? 0.5 : 0.18}"/>
      <path d="M8 ${h}V14Q8 8 14 8H${w - 14}Q${w - 8} 8 ${w - 8} 14V${h}" fill="none" stroke="${on ? "#ffd98a" : "#c99a5c"}" stroke-width="0.800" opacity="${on ? 0.8 : 0.35}"/>
      <rect x="3" y="${h - 2}" width="${w - 6}" height="2" fill="${on ? "#ffd98a" : "#000"}" opacity="${on ? 0.9 : 0.4}"/>`;
  };
  // The slice keeps 16 at the top, past the rounded corners that end at 14, and 8 at the foot for
  // the strip. At a height of 38 that leaves 14 to stretch.
  return stacked(name, w, h, draw, [16, 18, 8, 18]);
}

/** A small box or disc that is ticked: normal, ticked, disabled. */
function choice(name: string, size: number, round: boolean): Picture {
  const c = size / 2;
  // A filled shape, not an outline: the next one, set further in, covers its middle. Square
  // corners tighten with the inset, from about 3.7 at 1 to 2.7 at 4.
  const ring = (inset: number, fill: string): string =>
    round
      ? `<circle cx="${c}" cy="${c}" r="${c - inset}" fill="${fill}"/>`
      : `<rect x="${inset}" y="${inset}" width="${size - 2 * inset}" height="${size - 2 * inset}" rx="${4 - inset / 3}" fill="${fill}"/>`;
  return stacked(name, size, size, (look) => {
    // The tick is stroked twice along one path, dark and then gold. At a size of 32 the widths are
    // 6.4 and 3.84, so a dark edge of about 1.3 remains on each side.
    const ticked = round
      ? `<circle cx="${c}" cy="${c}" r="${size * 0.2}" fill="url(#gold)"/>`
      : `<path d="M${size * 0.24} ${size * 0.5}L${size * 0.44} ${size * 0.7}L${size * 0.84} ${size * 0.16}" fill="none" stroke="#1c0d05" stroke-width="${size * 0.2}" stroke-linecap="round" stroke-linejoin="round"/><path d="M${size * 0.24} ${size * 0.5}L${size * 0.44} ${size * 0.7}L${size * 0.84} ${size * 0.16}" fill="none" stroke="url(#gold)" stroke-width="${size * 0.12}" stroke-linecap="round" stroke-linejoin="round"/>`;
    // The insets 1, 2 and 4 leave a dark edge of 1 and a rim of 2 around the dark middle. The mark
    // appears in the second look only; disabled is drawn empty.
    return `${ring(1, "#1c0d05")}${ring(2, look === "disabled" ? "#777" : "url(#gold)")}${ring(4, "#0f1a1e")}${look === "pressed" ? ticked : ""}`;
  });
}

/** An arrow head cut from gold, to page through things. On a dark disc it is seen over any picture. */
function arrowButton(name: string, size: number, turn: number, onDisc = false): Picture {
  const middle = size / 2;
  const disc = onDisc
    ? `<circle cx="${middle}" cy="${middle}" r="${middle - 2}" fill="#1d0f0a" fill-opacity="0.82" stroke="#e9bd62" stroke-width="1.500"/>`
    : "";
  // Follows the rotation in the same transform, so it acts on the arrow first: the head shrinks to
  // 68 percent and moves slightly towards its tail, whichever way it is turned.
  const shrink = onDisc ? ` translate(${middle} ${middle}) scale(0.68) translate(${-middle - 1} ${-middle})` : "";
  // Drawn pointing right, with a notch at the back. `turn` runs clockwise: 90 points down, 180
  // left, 270 up.
  const d = `M${size * 0.3} ${size * 0.12}L${size * 0.82} ${size / 2}L${size * 0.3} ${size * 0.88}L${size * 0.42} ${size / 2}Z`;
  // The disc stays outside the turned group. The wide dark strokes under the gold head form its
  // edge.
  return stacked(
    name,
    size,
    size,
    (look) =>
      `${disc}<g transform="rotate(${turn} ${middle} ${middle})${shrink}" stroke-linejoin="round"><path d="${d}" fill="#000" opacity="0.5" stroke="#000" stroke-width="5" filter="url(#soft1)"/><path d="${d}" fill="#2b120a" stroke="#2b120a" stroke-width="5"/><path d="${d}" fill="${look === "disabled" ? "#8b867d" : look === "pressed" ? "url(#goldUp)" : "url(#gold)"}" stroke="#ffe9a8" stroke-width="0.800"/></g>`,
  );
}

/** The way back: a curved arrow on a dark slip at the left edge of the screen. */
const back = stacked("back", 84, 60, (look) => {
  const on = look === "pressed";
  // The shapes start at x = 0, flush with the edge of the screen, and the thin inner line is left
  // open there. The arrow is drawn twice, the dark one slightly lower as its shadow.
  return `<path d="M0 5H58L80 30L58 55H0Z" fill="#000" opacity="0.5" filter="url(#soft2)"/>
    <path d="M0 4H58L80 29L58 54H0Z" fill="url(#gold)"/><path d="M0 6.500H57L77 29L57 51.500H0Z" fill="#2b120a"/>
    <path d="M0 8H56L75 29L56 50H0Z" fill="${look === "disabled" ? "#666" : on ? "#7d1811" : "url(#wood)"}"/>
    <path d="M0 11H54.500L71 29L54.500 47H0" fill="none" stroke="#e9bd62" stroke-width="0.800" opacity="0.6"/>
    ${mark("return-arrow", 15, 11, 36, "#2b120a", "")}${mark("return-arrow", 14, 9.5, 36, "url(#goldFlat)")}`;
});

/**
 * Eight colours in three sizes make 24 plates. The small ones go without scrolls and so get the
 * narrower slice of 16.
 */
export const buttons: Picture[] = [
  ...(["gold", "red", "green", "blue", "white", "brown", "purple", "grey"] as const).flatMap((colour) => [
    plateButton(`btn_${colour}`, 140, 52, colour),
    plateButton(`btn_${colour}_big`, 200, 70, colour),
    plateButton(`btn_${colour}_small`, 80, 38, colour, false),
  ]),
  plateButton("btn_choice", 140, 52, "brown", true, "gold"),
  roundButton("btn_round", 56, "brown"),
  signButton("btn_plus", 40, "green", "M-1 0H1M0 -1V1"),
  signButton("btn_minus", 40, "red", "M-1 0H1"),
  roundButton("shuoming", 44, "blue", { icon: "help", material: "ivory" }),
  signButton("Btn_Close", 52, "red", "M-0.9 -0.9L0.9 0.9M0.9 -0.9L-0.9 0.9"),
  tab("sy_tab", 120, 45),
  tab("tab_small", 88, 38),
  choice("checkbox", 32, false),
  choice("radio", 32, true),
  arrowButton("btn_right", 44, 0, true),
  arrowButton("btn_left", 44, 180, true),
  arrowButton("btn_up", 44, 270),
  arrowButton("btn_down", 44, 90),
  back,
];
