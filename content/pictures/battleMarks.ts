// What the battle screen draws on and around its field.
import { linear, type Picture, radial, svg } from "./style.ts";

/** A light and a dark colour for each side; the player's comes first. */
const sides = { 1: ["#5aa8f0", "#173f78"], 2: ["#f06a4a", "#7c1a12"] } as const;

/** A glowing ring on the ground, with four points. */
function groundRing(name: string, colour: string): Picture {
  // Glow and bright line share this ellipse, so they stay exactly on top of each other. Callers
  // must give a fill in more, because an SVG ellipse without one is filled black.
  const ring = (width: number, stroke: string, more = ""): string =>
    `<ellipse cx="62" cy="28" rx="50" ry="18" stroke="${stroke}" stroke-width="${width}" ${more}/>`;
  // The ring spans 12 to 112 across and 10 to 46 down. The bases of the points touch or slightly
  // overlap that edge, and their tips reach to 2 from the sides of the canvas.
  const points = `<path d="M2 28l12-5v10ZM122 28l-12-5v10ZM62 2l-8 8h16ZM62 54l-8-8h16Z" fill="#fff6d8" stroke="${colour}"/>`;
  // The filter soft2, like the gradient gold further down, is not passed as a definition, so these
  // pictures rely on svg to supply it.
  const glow = ring(9, colour, `fill="${colour}" fill-opacity=".35" filter="url(#soft2)"`);
  return { name, svg: svg(124, 56, glow + ring(2.5, "#fff6d8", 'fill="none"') + points) };
}

/** What a unit of an army stands on. */
function footing(name: string, side: 1 | 2): Picture {
  const [light, dark] = sides[side];
  // The fill is half transparent, so the ground shows through, while the light rim stays solid and
  // tells the sides apart.
  const disc = `<ellipse cx="38" cy="14" rx="35" ry="11" fill="${dark}" fill-opacity=".55" stroke="${light}" stroke-width="2"/>`;
  return { name, svg: svg(76, 28, disc) };
}

/** A foot soldier with spear and shield, looking right. */
function soldier(side: 1 | 2): Picture {
  const [light, dark] = sides[side];
  // Painted from back to front: spear, legs, coat and armour, head and helmet, then the shield
  // over the body. Stroke settings are inherited from the group, and the open strokes switch the
  // fill off. Only the coat, plume and shield take the side's colours.
  const body = `<g stroke="#24140c" stroke-width="1.600" stroke-linejoin="round">
    <path d="M13 94V18h3v76Z" fill="#8a5a30"/><path d="M14.500 1l5 15-5 5-5-5Z" fill="#e4ebf0"/><path d="M9 20h11l-2 9h-7Z" fill="#d8402c"/>
    <path d="M23 76h8v19H20ZM35 76h8l4 19H35Z" fill="#3a2c26"/><path d="M21 52h24l4 28H17Z" fill="${dark}"/>
    <path d="M23 53h20l1 18H22Z" fill="#8f959c"/><path d="M23 59h20M22 65h22" fill="none" stroke-width="1"/>
    <circle cx="15" cy="62" r="4.500" fill="#f0c498"/><circle cx="33" cy="40" r="14" fill="#f0c498"/>
    <path d="M17 48Q14 22 33 22T49 37H27v11Z" fill="#6d747c"/><path d="M33 22q-5-12-13-8 7 2 9 9Z" fill="${light}"/>
    <path d="M34 40l4 1.500M46 40l-3 1.500M36 42v3M44 42v3M38 49h5" fill="none" stroke-linecap="round"/>
    <path d="M50 51l12 4v18q-3 10-12 13-9-3-12-13V55Z" fill="${light}"/><circle cx="50" cy="67" r="5" fill="url(#gold)"/></g>`;
  return { name: `soldier${side}`, svg: svg(64, 100, body) };
}

/** The pennant behind a head in the order of action. */
function pennant(side: 1 | 2): Picture {
  const [light, dark] = sides[side];
  // The top is a half circle of radius 43 from x 2 to 88. With its stroke of 3 it reaches 0.5 from
  // the edge of the 90 wide canvas, so a thicker stroke would be cut.
  const cloth = `<path d="M2 45a43 43 0 0 1 86 0v64q0 5-5 5H7q-5 0-5-5Z" fill="${dark}" stroke="${light}" stroke-width="3"/>`;
  return { name: `side${side}`, svg: svg(90, 116, cloth) };
}

/** Points down at the fighter who acts. */
const turnArrow = svg(
  48,
  44,
  `<path d="M24 41L4 17h12V3h16v14h12Z" fill="url(#gold)" stroke="#4a1c06" stroke-width="4" stroke-linejoin="round"/>
   <path d="M24 41L4 17h12V3h16v14h12Z" fill="#ffd23a" stroke="#fff6c8" stroke-width="1.500" stroke-linejoin="round"/>`,
);

/**
 * The two slanted panels leave a gap of 84 around the middle at x 320. The shade lies under them
 * and goes on below: it starts to fade at 0.7 of its height, about where the panels end at 104 of
 * 150, so the header has no hard lower edge.
 */
const header = svg(
  640,
  150,
  `<rect width="640" height="150" fill="url(#shade)"/>
   <path d="M0 0H278L254 104H0Z" fill="url(#own)"/><path d="M640 0H362L386 104H640Z" fill="url(#other)"/>
   <path d="M278 0L254 104H0M362 0L386 104H640" fill="none" stroke="url(#gold)" stroke-width="2.500"/>`,
  linear("shade", [
    [0, "#120a08", 0.9],
    [0.7, "#120a08", 0.6],
    [1, "#120a08", 0],
  ]) +
    linear("own", [
      [0, sides[1][1]],
      [1, "#0c1a30"],
    ]) +
    linear("other", [
      [0, sides[2][1]],
      [1, "#300c08"],
    ]),
);

/**
 * Band and edge lines use the same four stops in different colours, so they fade out together at
 * both ends. The ids ink and edge must match the url references in the drawing.
 */
const stroke = svg(
  460,
  96,
  `<rect y="14" width="460" height="68" fill="url(#ink)"/><path d="M0 14H460v3H0ZM0 79H460v3H0Z" fill="url(#edge)"/>`,
  [
    ["ink", "#1a0c08"],
    ["edge", "#f3d489"],
  ]
    .map(([id, colour]) =>
      linear(
        id,
        [
          [0, colour, 0],
          [0.25, colour, 0.92],
          [0.75, colour, 0.92],
          [1, colour, 0],
        ],
        0,
      ),
    )
    .join(""),
);

/** Behind the hero and the name of a rage skill. */
const cutIn = svg(
  640,
  178,
  `<path d="M0 8L640 0V170L0 178Z" fill="url(#band)"/><path d="M0 10L640 2M0 176L640 168" stroke="url(#gold)" stroke-width="4"/>`,
  linear(
    "band",
    [
      [0, "#7a140c", 0.96],
      [0.55, "#3a0c10", 0.94],
      [1, "#120810", 0.9],
    ],
    0,
  ),
);

/**
 * The lighter spot sits slightly below the middle. It is a plain gradient without detail, so a
 * canvas of 32 by 56 is enough.
 */
const night = radial(
  "night",
  [
    [0, "#140a24"],
    [1, "#000000"],
  ],
  "50%,60%",
);

/**
 * The three ground rings differ only in colour and name. Soldiers and pennants build their names
 * from the side's number, giving soldier1 and side2, while the footings are named by hand: atk_bg
 * belongs to side 1, def_bg to side 2.
 */
export const battleMarks: Picture[] = [
  groundRing("target", "#ff3a24"),
  groundRing("caster", "#3ad0ff"),
  groundRing("acting", "#ffb81c"),
  { name: "turn", svg: turnArrow },
  footing("atk_bg", 1),
  footing("def_bg", 2),
  soldier(1),
  soldier(2),
  pennant(1),
  pennant(2),
  { name: "header", svg: header },
  { name: "stroke", svg: stroke },
  { name: "cut_in", svg: cutIn },
  { name: "night", svg: svg(32, 56, '<rect width="32" height="56" fill="url(#night)"/>', night) },
  {
    name: "picked",
    svg: svg(
      88,
      88,
      '<rect x="3" y="3" width="82" height="82" rx="10" fill="none" stroke="#ffe26a" stroke-width="5"/>',
    ),
  },
];
