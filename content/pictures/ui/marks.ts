// Small things that stand on others: bars, stars, currencies, badges, arrows, locks.
import { goodPicture } from "../goods/index.ts";
import { type MaterialName, mark, thing } from "../icons.ts";
import { blur, linear, moved, type Picture, plate, qualityColours, raceColours, radial, svg } from "../style.ts";

/** A progress bar holds two looks below each other: the empty trough and the full bar. */
/** Lies on a bar of rage, and parts it into quarters. */
const quarters: Picture = {
  name: "quarters",
  svg: svg(84, 8, [21, 42, 63].map((x) => `<path d="M${x} 0V8" stroke="#1a0f0a" stroke-width="3"/>`).join("")),
};

/**
 * The empty trough takes the rows 0 to h and the full bar the rows h to 2h, so whoever shows the
 * bar has to cut the picture at h. The layers are inset by fixed steps of up to 2.5 a side, so h
 * has to stay well above 5.
 */
export function progress(name: string, h: number, light: string, middle: string, dark: string): Picture {
  const w = 120;
  // One less than half the height makes the ends nearly half circles: h 16 gives r 7. The layers
  // inside take r - 1 and r - 1.5, so that their curves follow the outer rim.
  const r = h / 2 - 1;
  // The trough is a golden rim, a dark hollow and a shadow under its upper edge. The group then
  // moves down by h to draw the full bar, whose inset of 2.5 keeps it inside the hollow once the
  // two looks lie on each other.
  const body = `<rect x="0.5" y="0.5" width="${w - 1}" height="${h - 1}" rx="${r}" fill="url(#goldUp)"/>
    <rect x="2" y="2" width="${w - 4}" height="${h - 4}" rx="${r - 1}" fill="#0d0a09"/>
    <rect x="4" y="3" width="${w - 8}" height="${h / 4}" rx="${h / 8}" fill="#000" opacity="0.7"/>
    <g transform="translate(0 ${h})"><rect x="2.500" y="2.500" width="${w - 5}" height="${h - 5}" rx="${r - 1.5}" fill="url(#bar)"/>
    <rect x="5" y="3.300" width="${w - 10}" height="${(h - 5) / 3}" rx="${(h - 5) / 6}" fill="#fff" opacity="0.45"/></g>`;
  // Both insets come from h, the height of one look, not from the doubled picture. With h 16, end
  // is 9 and clears the round end, while edge is 7 and leaves 16 - 14 = 2 rows to stretch. They go
  // into slice as top, right, bottom, left.
  const [end, edge] = [Math.ceil(r) + 2, Math.floor(h / 2) - 1];
  return {
    name,
    slice: [edge, end, edge, end],
    svg: svg(
      w,
      h * 2,
      body,
      linear("bar", [
        [0, light],
        [0.45, middle],
        [1, dark],
      ]),
    ),
  };
}

/**
 * Ten corners, 36 degrees apart, alternate between a long and a short radius and start straight
 * up. Size 30 gives radii 14.4 and 6.45, so the first tip lies at 15, 1.5. The centre sits at 0.53
 * of the height because the two lower tips reach down only 0.81 of the long radius. The inset
 * shortens both radii by the same amount.
 */
const starShape = (size: number, inset = 0): string =>
  `${Array.from({ length: 10 }, (_, i) => {
    const r = (i % 2 ? size * 0.215 : size * 0.48) - inset;
    const angle = (i * Math.PI) / 5 - Math.PI / 2;
    return `${i ? "L" : "M"}${(size / 2 + r * Math.cos(angle)).toFixed(2)} ${(size * 0.53 + r * Math.sin(angle)).toFixed(2)}`;
  }).join("")}Z`;

/** A faceted star: each point has a lit and a shaded side. */
function star(name: string, size: number, light: string, middle: string, dark: string): Picture {
  // This has to be the same centre as in starShape, or the facets slide off the star below them.
  const [cx, cy] = [size / 2, size * 0.53];
  // Each of the five tips gets two triangles, which share the line from the centre to the tip.
  const facets = Array.from({ length: 5 }, (_, i) => {
    const tip = (i * 2 * Math.PI) / 5 - Math.PI / 2;
    // Turns a radius and an angle into a point of the path. As y grows downwards, a growing angle
    // runs clockwise.
    const at = (r: number, a: number): string =>
      `${(cx + r * Math.cos(a)).toFixed(2)} ${(cy + r * Math.sin(a)).toFixed(2)}`;
    // The long radius stays just inside the inset body: for size 30 it is 13.2 against 14.4 - 1 =
    // 13.4.
    const [long, short] = [size * 0.44, size * 0.195];
    // The clockwise side of each tip is shaded and the other one lit, so the upper tip is dark on
    // its right. Both are translucent and let the middle colour through.
    return `<path d="M${cx} ${cy}L${at(long, tip)}L${at(short, tip + Math.PI / 5)}Z" fill="${dark}" opacity="0.55"/><path d="M${cx} ${cy}L${at(long, tip)}L${at(short, tip - Math.PI / 5)}Z" fill="${light}" opacity="0.75"/>`;
  }).join("");
  // The full outline, moved down by 1, is the shadow, and the body inset by 1 lies on it, which
  // leaves a dark rim. The facets come last, since the body would hide them.
  const body = `<path d="${starShape(size)}" fill="#000" opacity="0.5" transform="translate(0 1)" stroke="#000" stroke-width="1.500" stroke-linejoin="round"/>
    <path d="${starShape(size, 1)}" fill="${middle}" stroke="#3a1d0c" stroke-width="1.600" stroke-linejoin="round"/>${facets}`;
  return { name, svg: svg(size, size, body) };
}

/**
 * The margins leave a little more room below than above: at size 40 the drawing runs from 3.2 to
 * 36.8 across and from 2.8 to 36.4 down.
 */
const icon = (name: string, source: string, material: MaterialName, size: number): Picture => ({
  name,
  svg: svg(size, size, thing(source, size * 0.08, size * 0.07, size * 0.84, material)),
});

/** A good by its recipe, under another name. */
export const goodMark = (name: string, recipe: string, size = 40): Picture => ({
  name,
  svg: goodPicture(recipe, size),
});

/** A seal of stone with one character, cut white into colour. */
export function seal(name: string, character: string, colour: string, size = 40): Picture {
  // Insets are fixed pixels while corners and letter grow with the size, so the size has to stay
  // above 8. At 40 the coloured face runs from 4 to 36, the sheen ends at 20, exactly half way,
  // and the character is 26.4 high with its baseline at 29.2. Painting the stroke first keeps it
  // from eating into the white.
  const body = `<rect x="2" y="3" width="${size - 4}" height="${size - 4}" rx="${size / 9}" fill="#000" opacity="0.5" filter="url(#soft1)"/>
    <rect x="1.500" y="1.500" width="${size - 3}" height="${size - 3}" rx="${size / 9}" fill="#2b120a"/><rect x="2.500" y="2.500" width="${size - 5}" height="${size - 5}" rx="${size / 10}" fill="url(#goldFlat)"/>
    <rect x="4" y="4" width="${size - 8}" height="${size - 8}" rx="${size / 13}" fill="${colour}"/><rect x="4" y="4" width="${size - 8}" height="${size / 2 - 4}" rx="${size / 13}" fill="#fff" opacity="0.14"/>
    <text x="${size / 2}" y="${size * 0.73}" font-family="Ma Shan Zheng" font-size="${size * 0.66}" text-anchor="middle" fill="#fff8e4" stroke="#00000055" stroke-width="1" paint-order="stroke">${character}</text>`;
  return { name, svg: svg(size, size, body) };
}

/** An impression of a stamp, slightly turned, such as on things already claimed. It covers what lies below, to be read. */
function stamp(name: string, text: string, colour: string, w: number, h: number): Picture {
  // The dark ground and the coloured frame share this box, so they cannot drift apart. Its margins
  // leave room for the turn: at 84 by 46 the box is 74 by 33.12, and turned by 8 degrees it is
  // about 78 by 43.
  const box = `x="5" y="${h * 0.14}" width="${w - 10}" height="${h * 0.72}" rx="4"`;
  // The letters take their size from the width: 0.28 of 84 is 23.5, so three full-width characters
  // need about 71 of the 74 inside the box, and a fourth would not fit. Only the coloured frame
  // passes through the worn filter; the ground and the text stay whole and readable.
  const body = `<g transform="rotate(-8 ${w / 2} ${h / 2})"><rect ${box} fill="#1c0f0b" fill-opacity="0.82"/><rect ${box} fill="${colour}" fill-opacity="0.16" stroke="${colour}" stroke-width="2.400" filter="url(#worn)"/>
    <text x="${w / 2}" y="${h * 0.5 + w * 0.1}" font-family="Noto Serif SC" font-weight="900" font-size="${w * 0.28}" text-anchor="middle" fill="${colour}">${text}</text></g>`;
  // The matrix turns the noise into a mask with alpha 4.3 - 5a: full where the noise has alpha
  // 0.66 or less, gone from 0.86 on. The composite keeps the frame only where that mask is. The
  // fixed seed gives the same wear on every run.
  const worn = `<filter id="worn"><feTurbulence type="fractalNoise" baseFrequency="0.35" numOctaves="2" seed="4"/><feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  0 0 0 -5 4.300" result="n"/><feComposite in="SourceGraphic" in2="n" operator="in"/></filter>`;
  return { name, svg: svg(w, h, body, worn) };
}

/**
 * A light rim of 1.5 sets the red off from whatever it lies on. The centre of the gradient is
 * moved up and left to agree with the highlight.
 */
const dot: Picture = {
  name: "red_dot",
  svg: svg(
    22,
    22,
    `<circle cx="11" cy="12" r="9.500" fill="#000" opacity="0.5"/><circle cx="11" cy="11" r="9.500" fill="#fff3c4"/><circle cx="11" cy="11" r="8" fill="url(#d)"/><ellipse cx="9" cy="7.500" rx="3.600" ry="2.200" fill="#fff" opacity="0.75"/>`,
    radial(
      "d",
      [
        [0, "#ff6a4a"],
        [1, "#b01208"],
      ],
      "40%,35%",
      "70%",
    ),
  ),
};

/**
 * The outer corners have radius 12 and begin at x 1, so their curve ends at x 13, the side inset.
 * That leaves 34 - 26 = 8 columns to stretch for longer numbers.
 */
const badge: Picture = {
  name: "badge",
  slice: [12, 13, 12, 13],
  svg: svg(
    34,
    28,
    `<rect x="1" y="1" width="32" height="26" rx="12" fill="#2b0906"/><rect x="2" y="2" width="30" height="24" rx="11.500" fill="#ffe2a8"/><rect x="3.500" y="3.500" width="27" height="21" rx="10.500" fill="url(#d)"/>`,
    linear("d", [
      [0, "#f0573c"],
      [1, "#9c1409"],
    ]),
  ),
};

/** The plate behind an amount of money in the top bar. */
const numberPlate: Picture = {
  name: "number_plate",
  slice: [14, 16, 14, 16],
  svg: svg(
    100,
    32,
    `<rect x="1" y="1" width="98" height="30" rx="15" fill="url(#goldUp)"/><rect x="2.400" y="2.400" width="95.200" height="27.200" rx="13.600" fill="#0f1517"/><rect x="8" y="4" width="84" height="8" rx="4" fill="#000" opacity="0.5"/>`,
  ),
};

/**
 * The middle stays open, unlike the filled discs that frames.ts makes under the same names. Width
 * 5 on size 80 gives radius 35, so the stroke reaches 37.5 and is not cut at the edge. Ring_1_over
 * in modules.ts has the same radius and covers this ring exactly.
 */
const ring = (name: string, colour: string, width: number, size = 80): Picture => ({
  name,
  svg: svg(
    size,
    size,
    `<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2 - width}" fill="none" stroke="${colour}" stroke-width="${width}"/><circle cx="${size / 2}" cy="${size / 2}" r="${size / 2 - width * 0.6}" fill="none" stroke="#fff" stroke-width="0.800" opacity="0.6"/>`,
  ),
});

/**
 * Discs of radius 37, 36, 32 and 31 cover each other in this order, which leaves a thin dark edge,
 * four pixels of gold, a dark line and then the face. The order must stay, as each disc hides the
 * middle of the one before.
 */
const roundPlate = (name: string, light: string, dark: string): Picture => ({
  name,
  svg: svg(
    80,
    80,
    `<circle cx="40" cy="42" r="36" fill="#000" opacity="0.5" filter="url(#soft2)"/><circle cx="40" cy="39" r="37" fill="#1f0a06"/><circle cx="40" cy="39" r="36" fill="url(#gold)"/><circle cx="40" cy="39" r="32" fill="#1f0a06"/><circle cx="40" cy="39" r="31" fill="url(#p)"/><circle cx="40" cy="39" r="28.500" fill="none" stroke="#ffd98a" stroke-width="0.800" opacity="0.5"/><ellipse cx="40" cy="24" rx="20" ry="10" fill="#fff" opacity="0.1"/>`,
    radial(
      "p",
      [
        [0, light],
        [1, dark],
      ],
      "50%,40%",
      "65%",
    ),
  ),
});

/** A thick arrow between "before" and "after". */
const arrow = (name: string, light: string, dark: string, w = 44, h = 32): Picture => {
  // All but the two-pixel margins are shares of w and h, so other sizes keep the shape. At 44 by
  // 32 the shaft runs from y 10.88 to 21.12, the head starts at x 22 and ends in a tip at 42, 16,
  // and the tail is notched to x 5.28.
  const d = `M2 ${h * 0.34}H${w * 0.5}V${h * 0.08}L${w - 2} ${h / 2}L${w * 0.5} ${h * 0.92}V${h * 0.66}H2L${w * 0.12} ${h / 2}Z`;
  return {
    name,
    svg: svg(
      w,
      h,
      `<path d="${d}" fill="#000" opacity="0.5" transform="translate(0 2)" filter="url(#soft1)"/><path d="${d}" fill="url(#a)" stroke="#10200f" stroke-width="1.400" stroke-linejoin="round"/><path d="M5 ${h * 0.4}H${w * 0.54}V${h * 0.2}L${w * 0.84} ${h * 0.47}" fill="none" stroke="#fff" stroke-width="1.200" opacity="0.6"/>`,
      linear("a", [
        [0, light],
        [1, dark],
      ]),
    ),
  };
};

/**
 * The flap's curve reaches its lowest point at 30, 35, which is the centre of the golden seal. The
 * seal therefore has to be drawn after the flap and before its character.
 */
const envelope: Picture = {
  name: "red",
  svg: svg(
    60,
    80,
    `<rect x="4" y="6" width="52" height="72" rx="6" fill="#000" opacity="0.5" filter="url(#soft1)"/><rect x="3" y="3" width="54" height="73" rx="6" fill="url(#e)" stroke="#4a0a06" stroke-width="1.500"/>
    <path d="M3.500 9Q3.500 3.500 9 3.500H51Q56.500 3.500 56.500 9V24Q30 46 3.500 24Z" fill="#d93a26" stroke="#ffcf7a" stroke-width="1.200"/><circle cx="30" cy="35" r="11" fill="url(#gold)" stroke="#6b2a0c"/>
    <text x="30" y="41" font-family="Ma Shan Zheng" font-size="17" text-anchor="middle" fill="#8f1d16">福</text><path d="M9 66H51M12 70H48" stroke="#ffcf7a" stroke-width="1" opacity="0.7"/>`,
    linear("e", [
      [0, "#e8503a"],
      [1, "#9c1409"],
    ]),
  ),
};

/** The mark of a VIP rank: gold letters on a winged plate. */
const vip: Picture = {
  name: "vip",
  svg: svg(
    76,
    34,
    `<path d="M2 17L12 5H64L74 17L64 29H12Z" fill="#2b120a"/><path d="M4 17L13 6.500H63L72 17L63 27.500H13Z" fill="url(#gold)"/><path d="M7 17L14.500 8.500H61.500L69 17L61.500 25.500H14.500Z" fill="#8f1d16"/>
    <text x="38" y="24" font-family="Noto Serif SC" font-weight="900" font-size="19" font-style="italic" text-anchor="middle" fill="url(#goldFlat)" stroke="#3a0c06" stroke-width="2" paint-order="stroke">VIP</text>`,
  ),
};

/** A ring of ink that turns while something loads. */
const spinner: Picture = {
  name: "spinner",
  svg: svg(
    80,
    80,
    `${Array.from({ length: 24 }, (_, i) => `<circle cx="40" cy="9" r="${(2 + i * 0.16).toFixed(2)}" fill="#ffe9a8" opacity="${(0.04 + i * 0.04).toFixed(2)}" transform="rotate(${i * 13} 40 40)"/>`).join("")}
    ${mark("yin-yang", 22, 22, 36, "#f3d489")}`,
  ),
};

/**
 * Goes with the bar hslider: the knob is 29 across against a bar 16 high, so it stands out above
 * and below it.
 */
const handle: Picture = {
  name: "hslider_handle",
  svg: svg(
    34,
    34,
    `<circle cx="17" cy="18" r="14" fill="#000" opacity="0.5" filter="url(#soft1)"/><circle cx="17" cy="16.500" r="14.500" fill="#2b120a"/><circle cx="17" cy="16.500" r="13.500" fill="url(#gold)"/><circle cx="17" cy="16.500" r="8.500" fill="#8f1d16" stroke="#5d3510"/><ellipse cx="15" cy="13" rx="4" ry="2.400" fill="#fff" opacity="0.5"/>`,
  ),
};

/** The stone on which a figure stands. */
export const pedestal: Picture = {
  name: "diban",
  svg: svg(
    140,
    68,
    `<ellipse cx="70" cy="44" rx="66" ry="22" fill="#000" opacity="0.55" filter="url(#soft2)"/>
    <path d="M8 28V38C8 52 36 61 70 61S132 52 132 38V28Z" fill="url(#side)" stroke="#1f0a06" stroke-width="1.400"/>
    <path d="M8 35C12 48 38 56 70 56S128 48 132 35" fill="none" stroke="url(#gold)" stroke-width="1.600" opacity="0.8"/>
    <ellipse cx="70" cy="28" rx="62" ry="24" fill="url(#gold)" stroke="#1f0a06" stroke-width="1.400"/><ellipse cx="70" cy="28" rx="58.500" ry="21.500" fill="url(#top)"/>
    <ellipse cx="70" cy="28" rx="46" ry="16.500" fill="none" stroke="#e3b95c" stroke-width="1" opacity="0.55"/><ellipse cx="70" cy="28" rx="30" ry="10.500" fill="none" stroke="#e3b95c" stroke-width="0.800" opacity="0.4"/>`,
    linear(
      "side",
      [
        [0, "#3a3f44"],
        [0.4, "#77808a"],
        [1, "#24282c"],
      ],
      0,
    ) +
      radial(
        "top",
        [
          [0, "#8b959e"],
          [1, "#3d454c"],
        ],
        "50%,40%",
        "60%",
      ),
  ),
};

/**
 * The index is the number of the race, and marks skips place 0. A further race needs its colour at
 * the same index in raceColours, because the lookup there is asserted and not checked.
 */
const races = ["", "蜀", "魏", "吴", "豪", "枭"];

/**
 * The lists cut with slice(1) add 1 to the index again, so that Ring_1 gets qualityColours[1] and
 * bg_attribute_1 gets raceColours[1]. Both stars share one size and outline, so one can replace
 * the other in place. In power_plate the side inset of 60 keeps the swords, which end at x 44,
 * from being stretched.
 */
export const marks: Picture[] = [
  progress("progress_1", 16, "#b6f59a", "#45a83a", "#1c5a22"),
  progress("progress_3", 16, "#fff0a8", "#f0a92a", "#a35a10"),
  progress("hp_1", 14, "#8fd4ff", "#2f8fe8", "#12549c"),
  progress("hp_2", 14, "#ff9a7a", "#e0341e", "#8a120a"),
  progress("rage", 10, "#fff2b0", "#ffc22e", "#c87a10"),
  quarters,
  progress("hslider", 16, "#fff0a8", "#f0a92a", "#a35a10"),
  handle,
  star("star", 30, "#fff6b8", "#ffc93a", "#c26a10"),
  star("star_null", 30, "#7a7a78", "#45474a", "#1f2022"),
  goodMark("silver", "ingot_silver"),
  goodMark("gold", "ingot_gold"),
  goodMark("soul", "soul_purple"),
  goodMark("exp", "bamboo-scroll_jade"),
  goodMark("power", "twin-swords_red"),
  goodMark("medal", "tiger-tally_gold"),
  goodMark("prestige", "fame_blue"),
  icon("energy", "lightning-helix", "blue", 40),
  icon("lock", "padlock", "bronze", 36),
  icon("scroll_icon", "tied-scroll", "ivory", 36),
  icon("feedback_icon", "quill-ink", "ivory", 36),
  icon("account_icon", "body-swapping", "ivory", 36),
  goodMark("gift", "gift-box_red", 48),
  icon("tick", "check-mark", "jade", 36),
  dot,
  badge,
  numberPlate,
  vip,
  envelope,
  spinner,
  pedestal,
  stamp("red_ylq", "已领取", "#ff6b50", 84, 46),
  stamp("stamp_sold", "已售罄", "#b8b0a2", 84, 46),
  roundPlate("round_bg", "#6b3020", "#260d08"),
  ...qualityColours.slice(1).map((colour, i) => ring(`Ring_${i + 1}`, colour, 5)),
  ...races.slice(1).map((race, i) => seal(`bg_attribute_${i + 1}`, race, raceColours[i + 1]!)),
  seal("hero_bg_battle", "将", "#8f1d16", 24),
  arrow("arrow_green", "#b6f59a", "#2c7a30"),
  arrow("arrow_gold", "#fff0a8", "#b06f1d"),
  arrow("img_tutorial_arrow", "#ffe39a", "#c8402f", 60, 46),
  {
    name: "adds",
    svg: svg(
      40,
      40,
      `<g fill="none" stroke-linecap="round"><path d="M20 7V33M7 20H33" stroke="#000" stroke-width="9" opacity="0.5"/><path d="M20 7V33M7 20H33" stroke="#8a7350" stroke-width="6"/><path d="M20 7V33M7 20H33" stroke="#d9c08a" stroke-width="3"/></g>`,
      blur("b", 1),
    ),
  },
  {
    name: "power_plate",
    slice: [16, 60, 16, 60],
    svg: svg(
      260,
      44,
      `<path d="${plate(2, 3, 256, 38, 10)}" fill="#1f0a06" opacity="0.9"/><path d="${plate(3, 4, 254, 36, 10)}" fill="none" stroke="url(#gold)" stroke-width="1.600"/><path d="${plate(8, 8, 244, 28, 7)}" fill="url(#p)"/>${moved(14, 6, thing("crossed-swords", 0, 0, 30, "gold"))}`,
      linear(
        "p",
        [
          [0, "#a3301f", 0.9],
          [0.6, "#5c120c", 0.7],
          [1, "#2b0906", 0.2],
        ],
        0,
      ),
    ),
  },
];
