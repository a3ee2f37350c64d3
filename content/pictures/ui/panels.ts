// What other things lie on: windows, panels, rows, plates, frames.
import { blur, corners, linear, moved, type Picture, plate, qualityColours, radial, spiral, svg } from "../style.ts";

/** A bronze fitting that holds the corner of a window. */
const fittingShape =
  "M0 0H62C60 10 52 13 45 10C46 20 38 27 28 23C27 26 26 27 23 28C27 38 20 46 10 45C13 52 10 60 0 62Z";
/**
 * Drawn for the upper left corner, with the corner itself at 0, 0; corners brings it to the
 * others. It reaches 62 pixels along both edges, and the inset of the window has to cover that.
 * The two spirals mirror each other across the diagonal and therefore wind in opposite directions.
 */
const fitting = `
  <path d="${fittingShape}" fill="#000" opacity="0.5" transform="translate(1 2)" filter="url(#soft2)"/>
  <path d="${fittingShape}" fill="url(#gold)" stroke="#3a1d0c" stroke-width="1.4"/>
  <path d="M4 4H54C50 8 46 7 41 5.5C42 15 36 21 27 18C25 22 22 25 18 27C21 36 15 42 5.500 41C7 46 8 50 4 54Z" fill="url(#goldFlat)" opacity="0.6"/>
  <g fill="none" stroke="#5d3510" stroke-width="1.6" stroke-linecap="round" opacity="0.85">
    <path d="${spiral(34, 12, 6, 1.5, -1, Math.PI)}"/><path d="${spiral(12, 34, 6, 1.5, 1, -Math.PI / 2)}"/>
    <path d="M8 8C14 8 18 10 21 15M8 8C8 14 10 18 15 21"/>
  </g>
  <circle cx="8" cy="8" r="3.2" fill="#fff3c4" stroke="#5d3510"/>`;

/**
 * Clear up to 0.4 of the radius, then darker towards the edge, up to 0.45. The centre lies
 * slightly above the middle.
 */
const vignette = radial(
  "shade",
  [
    [0.4, "#000", 0],
    [1, "#000", 0.45],
  ],
  "50%,45%",
  "75%",
);

/** The frame of a popup: rosewood with golden lines around dark silk, or around paper. */
function window(name: string, inside: "silk" | "paper"): Picture {
  // Paper needs less shade and a brown inner line, since gold would hardly show on it. The shade
  // is drawn at 0.35, so at its darkest it is 0.45 * 0.35, about 0.16.
  const paper = inside === "paper";
  // The layers go from the outside in, each covering the middle of the one before: shadow, dark
  // edge, wood, golden line, dark gap, filling. The word in inside is also the id of the filling,
  // so a new material needs a definition of that name. The fittings come last and stand out by one
  // pixel around the dark edge.
  const body = `<rect x="5" y="7" width="250" height="250" rx="8" fill="#000" opacity="0.55" filter="url(#soft2)"/>
    <rect x="4" y="3" width="252" height="252" rx="7" fill="#1a0906"/>
    <rect x="5.5" y="4.5" width="249" height="249" rx="6" fill="url(#wood)"/>
    <rect x="7.5" y="6.5" width="245" height="245" rx="5" fill="none" stroke="#a9643f" stroke-width="1" opacity="0.7"/>
    <rect x="10" y="9" width="240" height="240" rx="3" fill="none" stroke="url(#gold)" stroke-width="1.6"/>
    <rect x="17" y="16" width="226" height="226" fill="#0a0403"/>
    <rect x="18.5" y="17.5" width="223" height="223" fill="url(#${inside})"/>
    <rect x="18.5" y="17.5" width="223" height="223" fill="url(#shade)" opacity="${paper ? 0.35 : 1}"/>
    <rect x="19" y="18" width="222" height="222" fill="none" stroke="url(#gold)" stroke-width="1.6"/>
    <rect x="24" y="23" width="212" height="212" fill="none" stroke="${paper ? "#8a5a2a" : "#d9a954"}" stroke-width="0.8" opacity="0.45"/>
    ${moved(3, 2, corners(254, 254, fitting))}`;
  // A fitting ends at 62 plus its shift of 3, and its shadow a little later, so 72 keeps it whole.
  // Below 144 pixels a side the fixed corners no longer have room beside each other.
  return { name, slice: [72, 72, 72, 72], svg: svg(260, 260, body, vignette) };
}

/** A flat panel: one material, a golden hairline, small notched corners. */
function panel(
  name: string,
  size: number,
  fill: string,
  line: string,
  more: { opacity?: number; r?: number; inner?: number } = {},
): Picture {
  // The defaults apply only to what is left out, so an opacity of 0 given on purpose is kept.
  const { opacity = 1, r = 7, inner = 0.35 } = more;
  // The opacity thins the ground and the shadow but not the golden lines, so a glass panel keeps a
  // clear edge. The shadow has to follow, as it would otherwise show through: 0.35 * 0.72 is about
  // 0.25. The inner line cuts its corners by r - 1.5, so r must be larger than 1.5.
  const body = `<path d="${plate(2, 3, size - 4, size - 4, r)}" fill="#000" opacity="${0.35 * opacity}" filter="url(#soft1)"/>
    <path d="${plate(1.5, 1.5, size - 3, size - 3, r)}" fill="${fill}" fill-opacity="${opacity}"/>
    <path d="${plate(2, 2, size - 4, size - 4, r)}" fill="none" stroke="${line}" stroke-width="1.4"/>
    <path d="${plate(5.5, 5.5, size - 11, size - 11, r - 1.5)}" fill="none" stroke="${line}" stroke-width="0.7" opacity="${inner}"/>`;
  // Has to reach past the notch of the inner line, which ends at 5.5 + r - 1.5. With r 7 that is
  // 11 against an edge of 17, with r 4 it is 8 against 10; below an r of about 3 the edge would be
  // too short.
  const edge = Math.round(r * 2.4);
  return { name, slice: [edge, edge, edge, edge], svg: svg(size, size, body) };
}

/** A row of a list: lacquer that fades from left to right under a golden line. */
function row(name: string, from: string, to: string, line: string, glow = ""): Picture {
  // The closing 0 makes the gradient run from left to right; without it, it would run from top to
  // bottom.
  const defs = linear(
    "row",
    [
      [0, from],
      [1, to],
    ],
    0,
  );
  // The plate ends at y 77.5 of 80 to leave room for its shadow. The glow is a blurred line just
  // inside the border and is left out when no colour is given. The upright stroke at x 9 lies in
  // the left inset of 20, so it keeps its width and only grows longer with the row.
  const body = `<path d="${plate(2, 3, 196, 76, 6)}" fill="#000" opacity="0.4" filter="url(#soft1)"/>
    <path d="${plate(1.5, 1.5, 197, 76, 6)}" fill="url(#row)"/>
    <path d="M9 3.5H191" stroke="#fff" opacity="0.16"/>
    <path d="${plate(2, 2, 196, 75, 6)}" fill="none" stroke="${line}" stroke-width="1.3"/>
    ${glow ? `<path d="${plate(4, 4, 192, 71, 5)}" fill="none" stroke="${glow}" stroke-width="3" opacity="0.5" filter="url(#soft1)"/>` : ""}
    <path d="M9 12V68" stroke="${line}" stroke-width="2.4" opacity="0.7"/>`;
  return { name, slice: [18, 20, 18, 20], svg: svg(200, 80, body, defs) };
}

/** The plaque that carries a window's title. */
function titlePlate(name: string, face: "red" | "wood"): Picture {
  // Both faces have their stops at the same places, light above and dark below, so the plaques
  // differ in colour alone.
  const defs = linear(
    "face",
    face === "red"
      ? [
          [0, "#c9442f"],
          [0.5, "#8f1f16"],
          [1, "#5c0f0b"],
        ]
      : [
          [0, "#7c4a30"],
          [0.5, "#4c2416"],
          [1, "#2d120a"],
        ],
  );
  // Only the left wing is drawn, from x 0 to 48, with its spiral and veins in one string, so that
  // the right one can be its mirror image.
  const wing = `<path d="M0 32C14 30 20 14 44 10C40 16 42 20 48 22C40 24 38 30 42 34C36 34 34 40 40 46C20 44 14 34 0 32Z" fill="url(#gold)" stroke="#3a1d0c" stroke-width="1.2"/><path d="${spiral(33, 21, 5, 1.4, -1, 0)}M6 32C18 32 24 26 28 21M12 33C22 35 28 38 34 42" fill="none" stroke="#5d3510" stroke-width="1.3" stroke-linecap="round"/>`;
  // The mirror maps x to 340 - x, which puts the second wing at 292 to 340. The wings are drawn
  // before the plaque, which starts at x 40 and hides their inner ends, so they seem to grow out
  // from behind it.
  const body = `<path d="${plate(42, 8, 256, 50, 12)}" fill="#000" opacity="0.55" filter="url(#soft2)"/>
    ${wing}<g transform="translate(340 0) scale(-1 1)">${wing}</g>
    <path d="${plate(40, 4, 260, 52, 12)}" fill="#1f0a06"/><path d="${plate(41.5, 5.5, 257, 49, 11)}" fill="url(#gold)"/>
    <path d="${plate(44.5, 8.5, 251, 43, 10)}" fill="#1f0a06"/><path d="${plate(45.5, 9.5, 249, 41, 10)}" fill="url(#face)"/>
    <path d="M60 11.500H280" stroke="#fff" opacity="0.3"/>
    <path d="${plate(49, 13, 242, 34, 8)}" fill="none" stroke="#ffd98a" stroke-width="0.9" opacity="0.6"/>`;
  // The side inset of 76 holds a wing and the cut corners of the plaque, the innermost of which
  // ends at x 57. Only the 188 columns between them stretch with the length of the title.
  return { name, slice: [28, 76, 28, 76], svg: svg(340, 64, body, defs) };
}

/** A band that fades out at both ends, for headings inside a window. */
function band(name: string, w: number, h: number, colour: string, line: string): Picture {
  // The ground and its two lines use the same stops, so they fade out together. Between 0.28 and
  // 0.72 the colour is even.
  const fade = (id: string, tint: string): string =>
    linear(
      id,
      [
        [0, tint, 0],
        [0.28, tint, 0.95],
        [0.72, tint, 0.95],
        [1, tint, 0],
      ],
      0,
    );
  // The diamond is 10 pixels wide and high at any size of band and sits on its middle line.
  const diamond = (x: number): string =>
    `<path d="M${x - 5} ${h / 2}L${x} ${h / 2 - 5}L${x + 5} ${h / 2}L${x} ${h / 2 + 5}Z" fill="url(#gold)"/>`;
  const body = `<rect width="${w}" height="${h}" y="0" fill="url(#band)"/>
    <rect width="${w}" height="1.4" y="1" fill="url(#line)"/><rect width="${w}" height="1.4" y="${h - 2.4}" fill="url(#line)"/>
    ${diamond(w * 0.24)}${diamond(w * 0.76)}`;
  // Covers both the fade and the diamond, so neither is stretched: at width 327 the fade ends at
  // 91.6, the diamond at 83.5, and side is 101. What remains in the middle is of one even colour
  // and can take any length.
  const side = Math.round(w * 0.31);
  // A third of the height is rounded down, so the two insets can never use up all rows: 34 gives
  // 11 and 11, which leaves 12.
  return {
    name,
    slice: [Math.floor(h / 3), side, Math.floor(h / 3), side],
    svg: svg(w, h, body, fade("band", colour) + fade("line", line)),
  };
}

/** The cell behind an item: its grade glows from below and runs along the frame. */
function cell(name: string, colour: string, grade: number): Picture {
  // The light comes from the middle of the lower edge. Grade 0 gets only a faint one, 0.1 instead
  // of 0.62, whatever its colour is; hero_bg and equip_bg pass 0 for this quiet look, while
  // equip_bg_light passes 2 to glow without golden corners. The rim runs diagonally from white
  // through the colour to dark.
  const defs =
    radial(
      "glow",
      [
        [0, colour, grade ? 0.62 : 0.1],
        [0.65, colour, grade ? 0.2 : 0.05],
        [1, colour, 0],
      ],
      "50%,100%",
      "85%",
    ) +
    linear(
      "rim",
      [
        [0, "#fff"],
        [0.25, colour],
        [0.75, colour],
        [1, "#2a1a10"],
      ],
      45,
    );
  // Drawn for the upper left corner and 15 pixels long, which just fits into the inset of 16.
  const knots = `<path d="M2.500 15V8.500Q2.500 2.500 8.500 2.500H15L11 7Q7 7 7 11Z" fill="url(#gold)" stroke="#2a1a10" stroke-width="0.7"/>`;
  // Each rectangle leaves a strip of the one below uncovered: the rim shows between 2.5 and 5.5,
  // three pixels wide. The glow has to lie on the grey ground, as it is translucent. Golden
  // corners appear from grade 3 on.
  const body = `<rect x="1" y="1" width="98" height="98" rx="8" fill="#0a0605"/>
    <rect x="2.500" y="2.500" width="95" height="95" rx="7" fill="url(#rim)"/>
    <rect x="5.500" y="5.500" width="89" height="89" rx="4.500" fill="#0c0807"/>
    <rect x="6.500" y="6.500" width="87" height="87" rx="4" fill="#262b2e"/>
    <rect x="6.500" y="6.500" width="87" height="87" rx="4" fill="url(#glow)"/>
    <rect x="7.500" y="7.500" width="85" height="85" rx="3.500" fill="none" stroke="${colour}" stroke-width="0.8" opacity="0.55"/>
    <path d="M10 8.500H90" stroke="#fff" opacity="0.12"/>
    ${grade > 2 ? corners(100, 100, knots) : ""}`;
  return { name, slice: [16, 16, 16, 16], svg: svg(100, 100, body, defs) };
}

/** A frame that shines around what is chosen. */
function selection(name: string, colour: string): Picture {
  // The hook is 26 pixels long, so the inset of 28 keeps it in shape around a target of any size
  // from 56 pixels.
  const hook = `<path d="M2 26V8Q2 2 8 2H26L21 7H11Q7 7 7 11V21Z" fill="url(#gold)" stroke="#5d3510" stroke-width="0.8"/>`;
  // Nothing here is filled except the corner hooks, so the chosen thing stays visible. The wide
  // blurred line lies under the sharp one and spreads to both sides of it.
  const body = `<rect x="6" y="6" width="88" height="88" rx="7" fill="none" stroke="${colour}" stroke-width="7" opacity="0.75" filter="url(#soft2)"/>
    <rect x="5" y="5" width="90" height="90" rx="7" fill="none" stroke="#fff3c4" stroke-width="2.400"/>${corners(100, 100, hook)}`;
  return { name, slice: [28, 28, 28, 28], svg: svg(100, 100, body) };
}

/** An even colour that is stretched over the screen or a part of it. */
const overlay = (name: string, colour: string, opacity: number): Picture => ({
  name,
  slice: [2, 2, 2, 2],
  svg: svg(8, 8, `<rect width="8" height="8" fill="${colour}" opacity="${opacity}"/>`),
});

/** A dark strip with soft ends, for messages that float over everything. */
const toast: Picture = {
  name: "toast",
  slice: [20, 120, 20, 120],
  svg: svg(
    400,
    56,
    `<rect y="4" width="400" height="48" fill="url(#t)"/><rect y="4" width="400" height="1.500" fill="url(#l)"/><rect y="50.500" width="400" height="1.500" fill="url(#l)"/>`,
    linear(
      "t",
      [
        [0, "#120a07", 0],
        [0.25, "#120a07", 0.9],
        [0.75, "#120a07", 0.9],
        [1, "#120a07", 0],
      ],
      0,
    ) +
      linear(
        "l",
        [
          [0, "#e9bd62", 0],
          [0.5, "#ffe9a8", 1],
          [1, "#e9bd62", 0],
        ],
        0,
      ),
  ),
};

/** A sunken trough to write in. */
const input: Picture = {
  name: "input",
  slice: [14, 14, 14, 14],
  svg: svg(
    80,
    44,
    `<rect x="1" y="1" width="78" height="42" rx="6" fill="url(#goldUp)"/><rect x="2.500" y="2.500" width="75" height="39" rx="5" fill="#0b1316"/>
    <path d="M8 4.500H72" stroke="#000" stroke-width="3" opacity="0.6" filter="url(#soft1)"/><path d="M8 40.500H72" stroke="#6f8a90" stroke-width="0.800" opacity="0.6"/>`,
  ),
};

/** Two mirrored cloud scrolls flank a title; this is the left one. */
const flourish: Picture = {
  name: "title_xiushi",
  svg: svg(
    110,
    36,
    `<g fill="none" stroke-linecap="round">${[
      ["#2b120a", 5],
      ["url(#goldFlat)", 2.6],
    ]
      .map(
        ([stroke, width]) =>
          `<path d="M4 19H62C74 19 78 12 88 12" stroke="${stroke}" stroke-width="${width}"/><path d="${spiral(90, 19, 8, 1.5, -1, -Math.PI / 2)}" stroke="${stroke}" stroke-width="${width}"/><path d="M40 19C50 19 54 27 62 27${spiral(64, 22, 5, 1.3, -1, Math.PI / 2)}" stroke="${stroke}" stroke-width="${width}"/>`,
      )
      .join("")}</g><path d="M2 19L8 16V22Z" fill="url(#gold)"/>`,
  ),
};

/**
 * The line reaches full strength at 0.3 of 300, which is x 90, so both fades lie within the side
 * insets of 100. The diamond is drawn after the line and covers it.
 */
const divider: Picture = {
  name: "divider",
  slice: [4, 100, 4, 100],
  svg: svg(
    300,
    12,
    `<rect y="5.250" width="300" height="1.500" fill="url(#d)"/><path d="M138 6L150 0.500L162 6L150 11.500Z" fill="url(#gold)" stroke="#3a1d0c" stroke-width="0.800"/><circle cx="130" cy="6" r="2" fill="#e9bd62"/><circle cx="170" cy="6" r="2" fill="#e9bd62"/>`,
    linear(
      "d",
      [
        [0, "#e9bd62", 0],
        [0.3, "#e9bd62"],
        [0.7, "#e9bd62"],
        [1, "#e9bd62", 0],
      ],
      0,
    ),
  ),
};

/** The bar along the top or the foot of the home screen: lacquer with a meander band. */
function bar(name: string, top: boolean): Picture {
  // Has to be a multiple of 16, the step of the meander, or the band ends in a gap.
  const w = 640;
  // One hook of the meander winds inwards and is 12 wide, which leaves a gap of 4 to the next.
  const hook = (x: number): string => `M${x} 12V2H${x + 12}V10H${x + 4}V6H${x + 8}`;
  // 640 / 16 gives 40 hooks, the first starting at x 2 and the last ending at 638. Both ends keep
  // a margin of 2, half the gap between two hooks.
  const meander = Array.from({ length: w / 16 }, (_, i) => hook(2 + i * 16)).join("");
  // The band lies on the side that faces the screen: at the foot of the upper bar, at the head of
  // the lower one. One golden line closes it above and one below.
  const line = `<g transform="translate(0 ${top ? 62 : 4})"><rect width="${w}" height="14" fill="#1a0906"/><path d="${meander}" fill="none" stroke="#d9a954" stroke-width="1.400" opacity="0.8"/><rect width="${w}" height="1.200" fill="url(#goldFlat)"/><rect y="12.800" width="${w}" height="1.200" fill="url(#goldFlat)"/></g>`;
  const body = `<rect width="${w}" height="80" fill="url(#wood)"/><rect width="${w}" height="80" fill="#0c0504" opacity="0.350"/>${line}<rect y="${top ? 76 : 0}" width="${w}" height="4" fill="#000" opacity="0.4"/>`;
  // The larger inset of 20 lies on the side of the meander, which ends 4 pixels before the edge
  // and is 14 high, so its height stays fixed. There are no side insets, so the whole width
  // stretches as one.
  return { name, slice: top ? [10, 0, 20, 0] : [20, 0, 10, 0], svg: svg(w, 80, body) };
}

/** A ribbon of cloth with swallow tails. */
function ribbon(name: string, light: string, dark: string): Picture {
  // The left end with its notch at x 12. The dark triangle is the fold where the cloth turns back
  // behind the band.
  const tail = `<path d="M0 12H44V48H0L12 30Z" fill="${dark}" stroke="#1f0a06"/><path d="M30 48L44 40V48Z" fill="#000" opacity="0.5"/>`;
  // The second tail is the mirror image, with x becoming 260 - x. Both are drawn first, so that
  // the band from x 28 to 232 covers their inner parts and seems to lie in front.
  const body = `${tail}<g transform="translate(260 0) scale(-1 1)">${tail}</g>
    <path d="M28 4H232V42H28Z" fill="#000" opacity="0.4" transform="translate(0 3)" filter="url(#soft1)"/>
    <rect x="28" y="3" width="204" height="38" fill="url(#r)" stroke="#1f0a06"/><path d="M28 7.500H232M28 36.500H232" stroke="#ffd98a" stroke-width="1.200"/>`;
  // Tail and fold end at x 44, well within the side inset of 60, so a long word stretches only the
  // 140 columns of plain band.
  return {
    name,
    slice: [10, 60, 14, 60],
    svg: svg(
      260,
      52,
      body,
      linear("r", [
        [0, light],
        [1, dark],
      ]),
    ),
  };
}

/**
 * Lights fade to nothing before or at the rim of their picture, so no edge shows. The 18 rays
 * stand 20 degrees apart and fill the circle; the remainders vary their width (4, 6, 8, 5, 7) and
 * opacity (0.5, 0.875, 0.75, 0.625) without chance, so every run draws the same. The mask fades
 * them outwards.
 */
const shine: Picture[] = [
  {
    name: "glow",
    svg: svg(
      160,
      160,
      `<circle cx="80" cy="80" r="80" fill="url(#g)"/>`,
      radial("g", [
        [0, "#fff6cf", 1],
        [0.25, "#ffd76a", 0.75],
        [0.6, "#f09a2a", 0.22],
        [1, "#f09a2a", 0],
      ]),
    ),
  },
  {
    name: "glow_white",
    svg: svg(
      160,
      160,
      `<circle cx="80" cy="80" r="80" fill="url(#g)"/>`,
      radial("g", [
        [0, "#fff", 1],
        [0.3, "#fff", 0.55],
        [1, "#fff", 0],
      ]),
    ),
  },
  {
    name: "rays",
    svg: svg(
      360,
      360,
      `<g mask="url(#m)">${Array.from({ length: 18 }, (_, i) => {
        const width = 4 + ((i * 7) % 5);
        return `<path d="M180 180L${180 - width * 2.2} 0H${180 + width * 2.2}Z" fill="#ffe9a8" opacity="${0.5 + ((i * 3) % 4) / 8}" transform="rotate(${i * 20} 180 180)"/>`;
      }).join("")}</g>`,
      `${radial("f", [
        [0, "#fff", 1],
        [0.35, "#fff", 0.7],
        [1, "#fff", 0],
      ])}<mask id="m"><rect width="360" height="360" fill="url(#f)"/></mask>`,
    ),
  },
  {
    name: "shadow",
    svg: svg(
      120,
      40,
      `<ellipse cx="60" cy="20" rx="58" ry="18" fill="url(#s)"/>`,
      radial("s", [
        [0, "#000", 0.6],
        [0.6, "#000", 0.35],
        [1, "#000", 0],
      ]),
    ),
  },
  {
    name: "overlay_btn",
    slice: [20, 24, 20, 24],
    svg: svg(
      140,
      64,
      `<path d="${plate(9, 9, 122, 46, 9)}" fill="none" stroke="#ffd76a" stroke-width="9" opacity="0.8" filter="url(#soft4)"/><path d="${plate(9, 9, 122, 46, 9)}" fill="none" stroke="#fff6cf" stroke-width="2.400"/>`,
      blur("soft3", 3),
    ),
  },
];

/**
 * The cells item_bg_ start at grade 0, unlike the rings in marks.ts, which start at 1, so the
 * index is the grade without any shift. A further colour in qualityColours adds its cell here by
 * itself.
 */
export const panels: Picture[] = [
  window("window", "silk"),
  window("window_paper", "paper"),
  panel("panel", 80, "url(#silk)", "#c9973f"),
  panel("panel_wood", 80, "url(#wood)", "#d9a954"),
  panel("panel_paper", 80, "url(#paper)", "#8a5a2a"),
  panel("panel_glass", 80, "#0c1114", "#b98a3f", { opacity: 0.72 }),
  panel("bg", 60, "#16100d", "#a9783a", { r: 4 }),
  panel("bg6", 80, "#15191c", "#c9973f", { opacity: 0.85 }),
  panel("bg_team", 80, "#221511", "#c9973f", { opacity: 0.9 }),
  row("row", "#34474c", "#1a282d", "#a87c3c"),
  row("row_select", "#7d2a1c", "#3a1510", "#ffd98a", "#ffb84a"),
  row("row_paper", "#f5e8c8", "#e0c996", "#9a6a32"),
  titlePlate("title_plate", "red"),
  titlePlate("title_plate_wood", "wood"),
  band("title_bg2", 327, 34, "#3a2216", "#e9bd62"),
  ...qualityColours.map((colour, grade) => cell(`item_bg_${grade}`, colour, grade)),
  cell("hero_bg", "#8a7350", 0),
  cell("equip_bg", "#6f675a", 0),
  cell("equip_bg_light", "#e9bd62", 2),
  cell("equip_bg_gee", "#57c24a", 2),
  selection("select_bg", "#ffb84a"),
  selection("IconHighLight2", "#ff6a3a"),
  overlay("overlay", "#0a0605", 0.78),
  overlay("overlay2", "#0a0605", 0.5),
  overlay("overlay_black", "#000", 0.92),
  overlay("overlay_red", "#c8200f", 0.35),
  overlay("overlay_green", "#2fa84a", 0.3),
  overlay("overlay_yellow", "#f0b62a", 0.3),
  toast,
  input,
  flourish,
  divider,
  bar("bar_top", true),
  bar("bar_bottom", false),
  ribbon("ribbon_red", "#d6402c", "#7a1510"),
  ribbon("ribbon_blue", "#3f92cf", "#164468"),
  ...shine,
];
