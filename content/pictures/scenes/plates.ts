// Large single pictures with transparent parts: the title of the game, results, backdrops of popups.
import { blur, corners, linear, moved, plate, radial, spiral, svg } from "../style.ts";

/** Brush lettering in gold with a dark edge and a shine. */
export const lettering = (text: string, x: number, y: number, size: number, fill = "url(#letter)"): string =>
  [
    `fill="#000" stroke="#000" stroke-width="${size / 7}" opacity="0.55" transform="translate(0 ${size / 22})" filter="url(#soft4)"`,
    `fill="#3a0f08" stroke="#3a0f08" stroke-width="${size / 8}"`,
    `fill="#ffe9b0" stroke="#ffe9b0" stroke-width="${size / 26}"`,
    `fill="${fill}"`,
  ]
    .map(
      (look) =>
        `<text x="${x}" y="${y}" text-anchor="middle" font-family="Ma Shan Zheng" font-size="${size}" stroke-linejoin="round" ${look}>${text}</text>`,
    )
    .join("");

/**
 * Fill of the id `letter`, which `lettering` uses unless it gets another one, so a picture with
 * gold letters has to carry this among its definitions. The stops at 0.45 and 0.55 lie close
 * together: the jump from bright to dark gold reads as a shiny edge across the letters.
 */
export const letterGold = linear("letter", [
  [0.1, "#fff7cf"],
  [0.45, "#f3bd4a"],
  [0.55, "#c77f1f"],
  [1, "#8a3f10"],
]);

/**
 * A curl of cloud with a tail, drawn in one colour without filling. `side` of -1 mirrors it,
 * because only the horizontal scale changes its sign: at x 540 and a scale of 0.8 the tail ends
 * near x 446, while the same cloud at x 66 with side 1 ends near 160. The line width of 5 scales
 * along and becomes 4. `replace` turns the first M of the second spiral into an L, which joins it
 * to the line before it instead of starting a new piece.
 */
export const cloud = (x: number, y: number, s: number, colour: string, side = 1): string =>
  `<g transform="translate(${x} ${y}) scale(${s * side} ${s})" fill="none" stroke="${colour}" stroke-linecap="round" stroke-width="5"><path d="${spiral(0, 0, 16, 1.5, -1, 1.57)}M0 16H86M30 16${spiral(36, 4, 12, 1.3, -1, 1.57).replace("M", "L")}M86 16Q112 16 118 2"/></g>`;

/** A stroke of ink that swept over the paper. */
const stroke = (w: number, h: number, colour: string, seed: number): string =>
  `<filter id="bristles" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.004 0.14" numOctaves="3" seed="${seed}" result="hair"/><feDisplacementMap in="SourceGraphic" in2="hair" scale="26" result="rough"/><feColorMatrix in="hair" values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  0 0 0 -7 4.600" result="gaps"/><feComposite in="rough" in2="gaps" operator="in"/></filter>
  <path d="M${w * 0.05} ${h * 0.46}Q${w * 0.3} ${h * 0.14} ${w * 0.7} ${h * 0.2}Q${w * 0.97} ${h * 0.24} ${w * 0.95} ${h * 0.48}Q${w * 0.9} ${h * 0.8} ${w * 0.45} ${h * 0.84}Q${w * 0.06} ${h * 0.86} ${w * 0.05} ${h * 0.46}Z" fill="${colour}" filter="url(#bristles)"/>`;

/**
 * Painted in layers: the sweep of ink, a cloud on either side, the lettering and a tilted seal.
 * `stroke` writes its filter under the fixed id `bristles`, so a picture can hold just one such
 * sweep with its own seed. The result is a finished SVG text that `plates` uses under several
 * names. `mevo_logo_new` also nests it in a taller picture by putting a y of 106 into the opening
 * tag, which centres 256 in 469. That replacement relies on the text containing the tag followed
 * by a space.
 */
const logo = svg(
  640,
  256,
  `<g opacity="0.82">${stroke(640, 256, "#1a1412", 5)}</g>${cloud(66, 190, 0.8, "#d9a74e")}${cloud(540, 190, 0.8, "#d9a74e", -1)}
  ${lettering("三国英雄", 298, 164, 124)}
  <g transform="translate(574 104) rotate(6)"><rect width="46" height="62" rx="5" fill="#a3261a" stroke="#ffe0a8" stroke-width="2"/><text x="23" y="27" text-anchor="middle" font-family="Ma Shan Zheng" font-size="24" fill="#fff3dc">群</text><text x="23" y="53" text-anchor="middle" font-family="Ma Shan Zheng" font-size="24" fill="#fff3dc">英</text></g>`,
  letterGold,
);

/** The word over the result of a fight. */
const result = (text: string, won: boolean): string =>
  svg(
    420,
    150,
    `<g opacity="0.9">${stroke(420, 150, won ? "#8f1d16" : "#2b3238", 9)}</g>${lettering(text, 210, 106, 96, won ? "url(#letter)" : "url(#cold)")}`,
    letterGold +
      linear("cold", [
        [0, "#f4f8fa"],
        [0.5, "#a8b6c0"],
        [1, "#4a5864"],
      ]),
  );

/**
 * Wedges from the centre to the top edge, each turned by its share of the circle: 20 rays stand 18
 * degrees apart. Widths cycle through three values and opacity through two, so the pattern repeats
 * after six rays and looks uneven. At a size of 640 a wedge reaches 22.4, 33.6 or 44.8 to either
 * side at its outer end. The group refers to the mask `fade`, so the picture must also contain
 * `fade`, called with the same size.
 */
const rays = (size: number, count: number, colour: string): string =>
  `<g mask="url(#fade)">${Array.from({ length: count }, (_, i) => `<path d="M${size / 2} ${size / 2}L${size / 2 - size * 0.035 * (1 + (i % 3) / 2)} 0H${size / 2 + size * 0.035 * (1 + (i % 3) / 2)}Z" fill="${colour}" opacity="${0.5 + (i % 2) * 0.3}" transform="rotate(${(i * 360) / count} ${size / 2} ${size / 2})"/>`).join("")}</g>`;

/**
 * The mask that lets the rays die away outwards. White shows what lies under it in proportion to
 * its opacity: fully at the start of the gradient, 65 percent at 0.4 and nothing at its end. The
 * rectangle has to cover the whole picture, because whatever lies outside it is hidden. Both ids
 * are fixed, so one picture takes one such mask.
 */
const fade = (size: number): string =>
  `${radial("f", [
    [0, "#fff", 1],
    [0.4, "#fff", 0.65],
    [1, "#fff", 0],
  ])}<mask id="fade"><rect width="${size}" height="${size}" fill="url(#f)"/></mask>`;

/** A hanging scroll of silk on which a boss is announced. */
const wanted = svg(
  486,
  495,
  `<rect x="30" y="24" width="426" height="455" fill="#000" opacity="0.5" filter="url(#soft8)"/><rect x="30" y="20" width="426" height="452" fill="url(#wood)"/><rect x="34" y="24" width="418" height="444" fill="none" stroke="url(#gold)" stroke-width="2.400"/>
  <rect x="52" y="44" width="382" height="404" fill="url(#paper)"/><rect x="52" y="44" width="382" height="404" fill="url(#stain)"/><rect x="60" y="52" width="366" height="388" fill="none" stroke="#a33a26" stroke-width="1.600" opacity="0.7"/>
  ${moved(64, 56, corners(358, 380, `<path d="M0 34V0H34M8 26V8H26V18H16" fill="none" stroke="#a33a26" stroke-width="2.400"/>`))}
  ${[8, 466].map((y) => `<rect x="8" y="${y}" width="470" height="20" rx="8" fill="url(#roll)" stroke="#1a0906" stroke-width="2"/><rect x="0" y="${y + 2}" width="20" height="16" rx="4" fill="url(#gold)" stroke="#3a1d0c"/><rect x="466" y="${y + 2}" width="20" height="16" rx="4" fill="url(#gold)" stroke="#3a1d0c"/>`).join("")}`,
  linear("roll", [
    [0, "#5a2a1b"],
    [0.3, "#9a5a3c"],
    [1, "#220c07"],
  ]) +
    radial(
      "stain",
      [
        [0.5, "#8a5a2a", 0],
        [1, "#8a5a2a", 0.4],
      ],
      "50%,50%",
      "75%",
    ),
);

/** A strip with curled ends that a list lies on. */
const strip = svg(
  300,
  120,
  `<path d="${plate(2, 3, 296, 114, 14)}" fill="#000" opacity="0.4" filter="url(#soft2)"/><path d="${plate(2, 2, 296, 114, 14)}" fill="url(#silk)" stroke="url(#gold)" stroke-width="2.400"/><path d="${plate(8, 8, 284, 102, 11)}" fill="none" stroke="#e9bd62" stroke-width="0.900" opacity="0.5"/>`,
);

/** Whoever is not there yet: a figure of shade with a golden plus. */
const nobody = svg(
  300,
  420,
  `<ellipse cx="150" cy="396" rx="96" ry="14" fill="#000" opacity="0.4" filter="url(#soft4)"/><path d="M150 40C186 40 200 70 196 104C194 128 182 146 172 154V172C214 182 240 206 244 262L252 392H48L56 262C60 206 86 182 128 172V154C118 146 106 128 104 104C100 70 114 40 150 40Z" fill="url(#shade)" stroke="#d9a74e" stroke-width="2" stroke-dasharray="9 7" stroke-opacity="0.7"/>
  <path d="M150 226V306M110 266H190" stroke="#2b120a" stroke-width="22" stroke-linecap="round"/><path d="M150 226V306M110 266H190" stroke="url(#goldFlat)" stroke-width="13" stroke-linecap="round"/>`,
  linear("shade", [
    [0, "#3a4a50", 0.85],
    [1, "#141d20", 0.55],
  ]),
);

/** PNG files of the folder "Background". */
export const plates: Record<string, string> = {
  logo,
  corvane_logo: logo,
  dremo_logo: logo,
  mevo_logo: logo,
  mevo_logo_new: svg(640, 469, logo.replace("<svg ", '<svg y="106" ')),
  monster_bg: wanted,
  main2: strip,
  body_none: nobody,
  evolution_light: svg(640, 640, rays(640, 20, "#ffe08a"), fade(640)),
  bg_t: svg(
    272,
    73,
    `<path d="M10 4H262Q268 4 268 12V52Q268 60 260 60H60L38 71L42 60H12Q4 60 4 52V12Q4 4 10 4Z" fill="url(#paper)" stroke="#6b3a1c" stroke-width="2.200"/>`,
  ),
};

/** PNG files of the folder "Battle". */
export const results: Record<string, string> = {
  wins: result("大捷", true),
  loseb: result("败北", false),
  /** For an outcome that is written on it. */
  stroke: result("", true),
  winbg: svg(
    520,
    300,
    `<ellipse cx="260" cy="150" rx="250" ry="120" fill="url(#w)"/>${[-1, 1].map((side) => `<g transform="translate(260 160) scale(${side} 1)">${Array.from({ length: 9 }, (_, i) => `<path d="M0 0Q14 -22 0 -52Q-14 -22 0 0Z" fill="url(#gold)" stroke="#5d3510" transform="translate(${70 + i * 15} ${70 - i * i * 1.9}) rotate(${40 - i * 9}) scale(${1 - i * 0.03})"/>`).join("")}</g>`).join("")}`,
    radial("w", [
      [0, "#ffdf8a", 0.8],
      [0.5, "#e8862a", 0.3],
      [1, "#e8862a", 0],
    ]) + blur("b2", 2),
  ),
};
