// Hair and what is worn on it. Same coordinates as the face. Each gives what lies behind the head and what lies on it.
import type { Headwear, HeroLook } from "../heroes.ts";
import { type Brush, both, gold, ink, lightOf, lines, mix, shadeOf, variant } from "./brush.ts";
import { hairs } from "./head.ts";

export interface Layers {
  back: string;
  front: string;
}

interface Tools {
  brush: Brush;
  look: HeroLook;
  hair: string;
  light: string;
  cloth: string;
  trim: string;
}

const jewel = (x: number, y: number, r: number, colour = "#d0321f"): string =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}" stroke="${ink}" stroke-width="1.200"/><circle cx="${x - r * 0.3}" cy="${y - r * 0.35}" r="${r * 0.3}" fill="#fff" opacity="0.85"/>`;

/** Hair combed up from the brow to the crown of the head. */
function combed({ brush, hair, light }: Tools, temples = 10): string {
  const d = `M-35 ${temples}C-42 -30 -32 -62 0 -62C32 -62 42 -30 35 ${temples}L30 ${temples - 2}C32 -14 26 -26 17 -31Q8 -26 0 -28Q-8 -26 -17 -31C-26 -26 -32 -14 -30 ${temples - 2}Z`;
  return brush.part(d, hair, {
    line: 2.2,
    depth: 5,
    over: lines(
      "M-20 -32Q-16 -50 -4 -60M-9 -29Q-7 -46 0 -60M9 -29Q7 -46 2 -60M20 -32Q16 -50 6 -60M-31 -10Q-33 -36 -14 -56M31 -10Q33 -36 14 -56",
      light,
      1.3,
    ),
  });
}

const knot = ({ brush, hair, light }: Tools, y = -66): string =>
  brush.part(`M-11 ${y + 8}Q-19 ${y - 6} -9 ${y - 15}Q0 ${y - 21} 9 ${y - 15}Q19 ${y - 6} 11 ${y + 8}Z`, hair, {
    line: 2,
    depth: 4,
    over: lines(`M-6 ${y + 4}Q-9 ${y - 6} 0 ${y - 15}M6 ${y + 4}Q9 ${y - 6} 3 ${y - 15}`, light, 1.2),
  });

/** Hair that falls down the back. */
const falling = ({ brush, hair, light }: Tools, length: number, width = 44): string =>
  brush.part(
    `M-34 -30Q-${width + 4} 10 -${width} ${length * 0.6}Q-${width - 4} ${length * 0.9} -${width - 16} ${length}Q-14 ${length * 0.93} 0 ${length * 0.97}Q14 ${length * 0.93} ${width - 16} ${length}Q${width - 4} ${length * 0.9} ${width} ${length * 0.6}Q${width + 4} 10 34 -30Z`,
    hair,
    {
      line: 2.2,
      depth: 6,
      over: lines(
        `M-34 10Q-36 ${length * 0.5} -28 ${length * 0.9}M-24 20Q-25 ${length * 0.6} -18 ${length * 0.9}M34 10Q36 ${length * 0.5} 28 ${length * 0.9}M24 20Q25 ${length * 0.6} 18 ${length * 0.9}`,
        light,
        1.4,
      ),
    },
  );

/** Strands beside the face. */
const locks = ({ brush, hair }: Tools, length = 52): string =>
  both(
    brush.part(`M-33 -24Q-41 0 -37 24Q-36 40 -31 ${length}Q-29 30 -29 12Q-29 -8 -23 -26Z`, hair, {
      line: 1.6,
      depth: 3,
    }),
  );

function helmetDome({ brush, cloth }: Tools, metal: string): string {
  const dome = "M-38 -10C-42 -48 -26 -72 0 -74C26 -72 42 -48 38 -10Q20 -24 0 -22Q-20 -24 -38 -10Z";
  const guard = brush.part("M-39 -12Q-47 14 -42 38Q-36 44 -29 38Q-32 12 -29 -10Z", metal, {
    depth: 4,
    over: lines("M-44 4H-28M-44 16H-28M-43 28H-28M-36 -8V42", ink, 1, 0.5),
  });
  return `${both(guard)}${brush.part(dome, metal, { depth: 8, over: `${lines("M-17 -24Q-20 -52 -6 -72M17 -24Q20 -52 6 -72", ink, 1.4, 0.5)}<path d="M-5 -80H5V-20H-5Z" fill="${gold}" stroke="${ink}" stroke-width="1.200"/>` })}
    ${brush.part("M-41 -8Q-22 -24 0 -22Q22 -24 41 -8L40 -17Q22 -34 0 -32Q-22 -34 -40 -17Z", gold, { line: 2, depth: 3 })}
    ${brush.part("M-12 -25Q-9 -42 0 -48Q9 -42 12 -25Q5 -16 0 -14Q-5 -16 -12 -25Z", gold, { line: 1.8, depth: 3 })}${jewel(0, -29, 4.6, cloth === "#c8402f" ? "#2f8a57" : "#d0321f")}`;
}

function plume({ brush }: Tools, colour: string): string {
  return `${brush.part("M-2 -80Q-20 -104 -52 -100Q-74 -94 -82 -66Q-84 -40 -72 -20Q-70 -44 -58 -58Q-44 -72 -26 -72Q-10 -74 2 -78Z", colour, { depth: 6, over: lines("M-8 -82Q-30 -98 -54 -88Q-72 -76 -76 -44M-12 -78Q-34 -86 -54 -74Q-66 -64 -70 -40", lightOf(colour, 0.5), 1.5) })}`;
}

const spike = ({ brush }: Tools): string =>
  brush.part("M-6 -72L-3 -88L0 -98L3 -88L6 -72Z", gold, { line: 1.8, depth: 2 });

/** Wings of a phoenix at both sides of a helmet. */
const wing = ({ brush }: Tools): string =>
  brush.part(
    "M30 -22Q44 -34 46 -56Q50 -84 72 -100Q68 -86 72 -78Q66 -74 68 -64Q62 -60 62 -50Q56 -46 54 -36Q48 -22 34 -10Z",
    gold,
    {
      line: 2.2,
      depth: 5,
      over: lines("M40 -24Q54 -44 62 -84M44 -22Q58 -36 66 -62M42 -14Q54 -24 60 -44", shadeOf(gold), 1.8, 0.8),
    },
  );

const pompon = (tools: Tools, colour: string): string =>
  `${tools.brush.part("M0 -106Q18 -104 18 -88Q16 -76 0 -76Q-16 -76 -18 -88Q-18 -104 0 -106Z", colour, { line: 2, depth: 5, over: lines("M-10 -96L-13 -86M-3 -102L-4 -84M5 -102L6 -84M12 -96L14 -86", lightOf(colour, 0.5), 1.4) })}${tools.brush.part("M-8 -70Q0 -82 8 -70L6 -64H-6Z", gold, { line: 1.6, depth: 2 })}`;

const brim = ({ brush }: Tools, metal: string): string =>
  both(brush.part("M30 -20Q56 -12 58 4Q46 0 34 4Z", metal, { line: 2.2, depth: 4 }));

/** A tuft of horsehair that falls from the top of a helmet to all sides. */
const horsehair = (tools: Tools, colour: string): string =>
  `${tools.brush.part("M-3 -92Q-30 -88 -38 -52Q-32 -58 -27 -56Q-26 -64 -18 -62Q-12 -70 -5 -64Q0 -70 5 -64Q12 -70 18 -62Q26 -64 27 -56Q32 -58 38 -52Q30 -88 3 -92Z", colour, { line: 2.2, depth: 5, over: lines("M-6 -88Q-24 -82 -30 -62M-3 -86Q-12 -78 -14 -66M3 -86Q12 -78 14 -66M6 -88Q24 -82 30 -62", lightOf(colour, 0.5), 1.5) })}${tools.brush.part("M-5 -86L0 -112L5 -86Z", gold, { line: 1.8, depth: 2 })}`;

const wear: Record<Headwear, (tools: Tools) => Layers> = {
  crown: (tools) => ({
    back: "",
    front: `${combed(tools)}${knot(tools)}${tools.brush.part("M-15 -58L-17 -78L-8 -71L0 -84L8 -71L17 -78L15 -58Q0 -53 -15 -58Z", gold, { line: 1.8, depth: 3 })}${jewel(0, -66, 3.6, tools.trim === "#b23a2a" ? "#d0321f" : "#2f9a8a")}<path d="M-30 -64L30 -69" stroke="${ink}" stroke-width="4.500" stroke-linecap="round"/><path d="M-30 -64L30 -69" stroke="${gold}" stroke-width="2.400" stroke-linecap="round"/>${tools.brush.part("M-15 -58L-17 -74L-8 -69L0 -78L8 -69L17 -74L15 -58Q0 -53 -15 -58Z", gold, { line: 1.6, depth: 3 })}${jewel(0, -64, 3.4)}`,
  }),
  beads: (tools) => {
    const strings = [-26, -17, -8, 8, 17, 26].map((x) =>
      Array.from(
        { length: 5 },
        (_, i) =>
          `<circle cx="${x}" cy="${-52 + i * 6.5}" r="2.200" fill="${i % 2 ? "#d0321f" : "#f7e6c4"}" stroke="${ink}" stroke-width="0.600"/>`,
      ).join(""),
    );
    return {
      back: "",
      front: `${combed(tools)}${tools.brush.part("M-24 -50L-20 -76H20L24 -50Q0 -44 -24 -50Z", "#26222c", { depth: 5 })}${tools.brush.part("M-24 -52Q0 -46 24 -52L23 -59Q0 -53 -23 -59Z", gold, { line: 1.4, depth: 2 })}${strings.join("")}${tools.brush.part("M-38 -66L38 -66L44 -76L-44 -76Z", "#2e2833", { depth: 3 })}<path d="M-38 -65.500H38" stroke="${gold}" stroke-width="2.500"/>${jewel(0, -71, 3.4)}`,
    };
  },
  helmet: (tools) => {
    const kind = variant(tools.look.id, 3);
    // Who wears white has a silver helmet.
    const pale =
      Number.parseInt(tools.cloth.slice(1, 3), 16) > 200 && Number.parseInt(tools.cloth.slice(5, 7), 16) > 180;
    const metal = pale ? "#d3dbe3" : mix(["#b9c2cc", "#d8b872", "#7d8794"][kind]!, tools.cloth, 0.14);
    const colour =
      tools.trim === "#b23a2a" ? "#f0e8d8" : ["#c8301f", "#b8382a", "#3f6fa8"][variant(tools.look.id + 5, 3)]!;
    if (kind === 0) {
      return { back: plume(tools, colour), front: `${helmetDome(tools, metal)}${spike(tools)}` };
    }
    if (kind === 1) return { back: both(wing(tools)), front: `${helmetDome(tools, metal)}${pompon(tools, colour)}` };
    return { back: "", front: `${brim(tools, metal)}${helmetDome(tools, metal)}${horsehair(tools, colour)}` };
  },
  horned: (tools) => {
    const horn = tools.brush.part("M20 -52Q46 -58 52 -80Q56 -96 46 -110Q46 -88 36 -78Q26 -68 10 -68Z", "#efe2c0", {
      depth: 5,
      over: lines("M32 -58L38 -66M42 -66L48 -76", "#8a6a3a", 1.4),
    });
    return {
      back: falling(tools, 62, 40),
      front: `${helmetDome(tools, mix("#8a8f98", tools.cloth, 0.25))}${both(horn)}`,
    };
  },
  pheasant: (tools) => {
    const feather = tools.brush.part(
      "M8 -68Q40 -118 96 -116Q138 -110 158 -66Q130 -98 96 -102Q52 -102 20 -62Z",
      "#c8402f",
      {
        line: 2,
        depth: 4,
        over: lines(
          "M40 -98L46 -84M56 -106L60 -92M74 -110L76 -96M92 -112V-98M110 -108L106 -96M126 -100L118 -90",
          "#f7e2a0",
          3.4,
          0.95,
        ),
      },
    );
    return {
      back: `${falling(tools, 70, 42)}${both(feather)}`,
      front: `${combed(tools)}${knot(tools, -62)}${tools.brush.part("M-33 -28Q-36 -48 -25 -58L-20 -48L-13 -68L-6 -54L0 -80L6 -54L13 -68L20 -48L25 -58Q36 -48 33 -28Q0 -42 -33 -28Z", gold, { line: 2, depth: 4 })}${jewel(0, -48, 5)}${jewel(-17, -42, 3, "#2f9a8a")}${jewel(17, -42, 3, "#2f9a8a")}`,
    };
  },
  cloth: (tools) => {
    const colour = mix(tools.cloth, "#2a2a30", 0.15);
    return {
      back: tools.brush.part("M18 -52Q46 -48 50 -16Q56 14 46 38Q42 22 34 8Q26 -8 20 -26Z", colour, { depth: 5 }),
      front: `${combed(tools)}${tools.brush.part("M-37 -18C-44 -56 -24 -84 2 -82C30 -82 44 -54 37 -18Q20 -34 0 -32Q-20 -34 -37 -18Z", colour, { depth: 8, over: lines("M-24 -30Q-26 -58 -6 -78M24 -30Q28 -56 12 -78M-6 -32Q-10 -56 2 -80", mix(colour, ink, 0.4), 1.6) })}${tools.brush.part("M-38 -16Q-20 -34 0 -32Q20 -34 38 -16L37 -26Q20 -43 0 -41Q-20 -43 -37 -26Z", tools.trim, { line: 1.8, depth: 3 })}${jewel(0, -37, 4, "#2f9a8a")}`,
    };
  },
  scholar: (tools) => {
    const colour = mix(tools.trim, "#2f4a5a", 0.55);
    return {
      back: both(tools.brush.part("M-24 -40Q-42 -10 -40 36L-32 40Q-32 4 -18 -26Z", colour, { depth: 3 })),
      front: `${combed(tools)}${tools.brush.part("M-31 -32Q-34 -64 -26 -92Q0 -100 26 -92Q34 -64 31 -32Q0 -44 -31 -32Z", colour, { depth: 7, over: `${lines("M-20 -38L-17 -94M-10 -40L-8 -97M0 -42V-98M10 -40L8 -97M20 -38L17 -94", lightOf(colour, 0.5), 1.8)}` })}${tools.brush.part("M-34 -26Q0 -42 34 -26L33 -37Q0 -52 -33 -37Z", lightOf(colour, 0.62), { line: 1.8, depth: 3 })}${jewel(0, -41, 3.8, "#7ad0b8")}`,
    };
  },
  official: (tools) => ({
    back: "",
    front: `${combed(tools)}${both(tools.brush.part("M28 -50Q60 -58 84 -52Q88 -46 84 -41Q58 -42 30 -40Z", "#26222c", { depth: 3 }))}${tools.brush.part("M-33 -26Q-38 -48 -31 -60Q-16 -66 -14 -84Q0 -92 14 -84Q16 -66 31 -60Q38 -48 33 -26Q0 -42 -33 -26Z", "#2b2631", { depth: 6 })}${tools.brush.part("M-34 -25Q0 -41 34 -25L34 -33Q0 -50 -34 -33Z", gold, { line: 1.6, depth: 2 })}${jewel(0, -42, 4, "#3fa08a")}`,
  }),
  band: (tools) => ({
    back: `${falling(tools, 58, 42)}${tools.brush.part("M26 -30Q60 -34 78 -12Q70 -12 64 -4Q54 -20 28 -20Z", tools.trim, { line: 1.8, depth: 3 })}`,
    front: `${tools.brush.part("M-36 10C-46 -26 -40 -58 -18 -68L-20 -78L-6 -70L0 -82L7 -71L20 -77L18 -67C40 -58 46 -26 36 10L30 4C32 -12 27 -24 20 -28L14 -18L8 -29L0 -17L-9 -29L-15 -18L-20 -28C-27 -24 -32 -12 -30 4Z", tools.hair, { line: 2.2, depth: 6, over: lines("M-22 -32Q-20 -52 -8 -66M-6 -34Q-6 -52 2 -68M10 -34Q12 -52 10 -66M24 -32Q28 -48 20 -62", tools.light, 1.4) })}${tools.brush.part("M-36 -22Q0 -42 36 -22L35 -32Q0 -52 -35 -32Z", tools.trim, { line: 1.8, depth: 3 })}${jewel(0, -37, 3.4, gold)}`,
  }),
  turban: (tools) => ({
    back: tools.brush.part("M20 -44Q48 -36 50 -4Q48 20 54 36Q40 28 36 6Q34 -16 18 -30Z", "#e0b030", { depth: 4 }),
    front: `${combed(tools)}${tools.brush.part("M-38 -16C-46 -50 -28 -80 0 -80C28 -80 46 -50 38 -16Q18 -36 0 -34Q-18 -36 -38 -16Z", "#e6b834", { depth: 8, over: lines("M-36 -24Q-10 -56 32 -62M-36 -36Q-14 -66 18 -76M38 -22Q16 -50 -22 -68M0 -34Q18 -44 38 -38", "#8a5a14", 1.8) })}${tools.brush.part("M-8 -28L0 -50L8 -28L0 -22Z", "#c8301f", { line: 1.6, depth: 2 })}`,
  }),
  lotus: (tools) => ({
    back: falling(tools, 74, 42),
    front: `${combed(tools)}${locks(tools, 46)}${knot(tools, -62)}${both(tools.brush.part("M2 -56Q22 -60 26 -84Q12 -80 2 -66Z", gold, { line: 1.6, depth: 3 }))}${tools.brush.part("M-10 -56Q-13 -78 0 -94Q13 -78 10 -56Q0 -52 -10 -56Z", gold, { line: 1.8, depth: 3 })}${jewel(0, -68, 3.6, "#3fa08a")}`,
  }),
  feathers: (tools) => {
    const feather = (turn: number, colour: string, size: number): string =>
      `<g transform="rotate(${turn} 0 -30) translate(0 ${-30 - 20}) scale(${size})">${tools.brush.part("M0 0Q-14 -30 0 -72Q14 -30 0 0Z", colour, { line: 2, depth: 4, over: lines("M0 0V-62M0 -20L-7 -30M0 -20L7 -30M0 -34L-7 -44M0 -34L7 -44", ink, 1, 0.5) })}</g>`;
    return {
      back: `${falling(tools, tools.look.sex === "f" ? 120 : 66, 46)}${feather(58, "#3fa08a", 0.8)}${feather(40, "#e8b04a", 0.95)}${feather(22, "#c8402f", 1.1)}`,
      front: `${combed(tools)}${tools.brush.part("M-36 -20Q0 -40 36 -20L36 -34Q0 -56 -36 -34Z", "#8a5a30", { line: 2, depth: 3, over: lines("M-28 -26L-22 -38L-14 -32L-8 -44L0 -36L8 -44L14 -32L22 -38L28 -26", "#f0d08a", 2, 0.9) })}${tools.brush.part("M-7 -34L0 -56L7 -34L0 -24Z", "#fff6e0", { line: 1.6, depth: 2 })}`,
    };
  },
  loose: (tools) => ({
    back: falling(tools, 92, 48),
    front: `${tools.brush.part("M-36 18C-48 -26 -36 -66 2 -66C40 -66 48 -26 36 18Q32 -4 28 -16Q14 -18 4 -34Q-8 -16 -29 -12Q-33 2 -36 18Z", tools.hair, { line: 2.2, depth: 6, over: lines("M4 -34Q4 -52 0 -64M4 -34Q-16 -36 -28 -18M4 -34Q20 -38 30 -18M-32 -8Q-34 -40 -12 -58M33 -6Q36 -38 16 -58", tools.light, 1.4) })}${locks(tools, 58)}`,
  }),
  pinned: (tools) => {
    const pin = `<path d="M20 -62L62 -74" stroke="${ink}" stroke-width="5" stroke-linecap="round"/><path d="M20 -62L62 -74" stroke="${gold}" stroke-width="3" stroke-linecap="round"/>${tools.brush.part("M56 -82Q68 -88 72 -74Q66 -62 56 -68Z", gold, { line: 1.4, depth: 2 })}<path d="M62 -66V-46M66 -68V-40" stroke="${gold}" stroke-width="1.600"/><circle cx="62" cy="-44" r="3" fill="#d23b45" stroke="${ink}" stroke-width="0.800"/><circle cx="66" cy="-38" r="3" fill="#fff" stroke="${ink}" stroke-width="0.800"/>`;
    const petal = (x: number, y: number, s: number, colour: string): string =>
      `<g transform="translate(${x} ${y}) scale(${s})">${[0, 72, 144, 216, 288].map((turn) => `<ellipse cx="0" cy="-6" rx="4.600" ry="6" fill="${colour}" stroke="${ink}" stroke-width="0.900" transform="rotate(${turn})"/>`).join("")}<circle r="3" fill="#ffd84a" stroke="${ink}" stroke-width="0.700"/></g>`;
    return {
      back: `${falling(tools, 150, 42)}${both(tools.brush.part("M8 -58Q14 -94 40 -92Q58 -84 46 -64Q34 -50 14 -48Z", tools.hair, { line: 2.2, depth: 5, over: lines("M18 -56Q24 -80 40 -82M24 -54Q34 -66 44 -72", tools.light, 1.3) }))}${tools.brush.part("M-18 -56Q-28 -100 0 -108Q28 -100 18 -56Z", tools.hair, { depth: 5, over: lines("M-8 -60Q-14 -90 0 -102M8 -60Q14 -90 4 -102", tools.light, 1.3) })}`,
      front: `${combed(tools, 14)}${locks(tools, 62)}${pin}${petal(-26, -58, 1.15, mix(tools.cloth, "#ffffff", 0.25))}${petal(-38, -46, 0.8, "#fff4f0")}${tools.brush.part("M-14 -56Q0 -72 14 -56Q0 -48 -14 -56Z", gold, { line: 1.5, depth: 2 })}${jewel(0, -58, 3.6)}`,
    };
  },
  rings: (tools) => {
    const ring = `<g transform="translate(-32 -64)">${tools.brush.part("M0 -26A20 26 0 1 0 0.100 -26ZM0 -11A8 13 0 1 1 -0.100 -11Z", tools.hair, { line: 2.2, depth: 4 })}</g>`;
    const ribbon = tools.brush.part("M-34 -44Q-52 -30 -54 2Q-46 -2 -42 2Q-44 -22 -28 -38Z", tools.cloth, {
      line: 1.6,
      depth: 3,
    });
    const bow = `<circle cx="-30" cy="-44" r="6" fill="${tools.cloth}" stroke="${ink}" stroke-width="1.600"/><circle cx="-30" cy="-44" r="2.400" fill="${gold}"/>`;
    return {
      back: `${falling(tools, 96, 40)}${both(ring + ribbon)}`,
      front: `${combed(tools, 12)}${locks(tools, 54)}${both(bow)}`,
    };
  },
  tail: (tools) => ({
    back: tools.brush.part(
      "M0 -70Q44 -96 68 -56Q88 -10 66 60Q60 80 64 96Q44 78 46 44Q52 0 36 -28Q24 -46 0 -50Z",
      tools.hair,
      { depth: 7, over: lines("M20 -70Q56 -66 64 -16Q68 30 58 70M14 -60Q46 -54 54 -10Q58 30 52 60", tools.light, 1.5) },
    ),
    front: `${combed(tools, 14)}${locks(tools, 50)}${tools.brush.part("M-8 -58Q-2 -78 18 -78Q30 -68 18 -54Z", tools.trim, { line: 1.8, depth: 3 })}${tools.brush.part("M-33 -26Q0 -44 33 -26L32 -33Q0 -52 -32 -33Z", gold, { line: 1.5, depth: 2 })}${jewel(0, -39, 3.8)}`,
  }),
};

export function headwear(brush: Brush, look: HeroLook): Layers {
  const hair = hairs[look.hair];
  return wear[look.head]({ brush, look, hair, light: lightOf(hair, 0.3), cloth: look.cloth, trim: look.trim });
}
