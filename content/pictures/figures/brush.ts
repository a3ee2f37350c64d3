// How figures are painted: cel shading, lit from the upper right, with a coloured rim light from behind.
import { mix } from "@tools/figures/svg.ts";
import { oval } from "./shapes.ts";

/** Pale colours get a bluer shadow, or they would turn grey. */
export const shadeOf = (colour: string, share = 0.36): string =>
  mix(colour, Number.parseInt(colour.slice(3, 5), 16) > 200 ? "#5444a8" : "#2a1048", share);
export const lightOf = (colour: string, share = 0.3): string => mix(colour, "#fff8e2", share);
export const ink = "#1a0f18";
export const gold = "#f0b840";
export const steel = "#cfdcec";

/**
 * "full" is for portraits. "outline" draws only the thick line around a whole figure, to go below it. "quick" is for
 * the thousands of animation frames: one gradient a part, no clipping, no fine detail.
 */
export type Finish = "full" | "outline" | "quick";

export interface PartStyle {
  /** How far the shadow reaches in from the lower left edge. */
  depth?: number;
  shade?: string;
  /** Width of the line around it. */
  line?: number;
  /** Drawn inside the part, on portraits only: folds, cast shadows, ornaments. */
  over?: string;
  pattern?: keyof typeof patterns;
  shiny?: boolean;
}

const patterns = {
  scales: `width="12" height="16"><path d="M0 0Q0 8 6 8Q12 8 12 0M-6 8Q-6 16 0 16Q6 16 6 8Q6 16 12 16Q18 16 18 8" fill="none" stroke="${ink}" stroke-width="1.3" opacity=".6"/><path d="M6 5.500Q9 5 9.500 2M0 13.500Q3 13 3.500 10" fill="none" stroke="#fff" stroke-width="1.400" opacity=".5"/>`,
  plates: `width="8" height="14"><path d="M0 0V13H8V0" fill="none" stroke="${ink}" stroke-width="1.500" opacity=".55"/><path d="M5.500 2V9" stroke="#fff" stroke-width="1.600" opacity=".35"/>`,
  clouds: `width="58" height="56"><path d="M6 20q-5-9 4-10q2-8 10-4q9 0 6 8q-4 4-8 0M6 20h16q6 0 10-4M35 48q-5-9 4-10q2-8 10-4q9 0 6 8q-4 4-8 0M35 48h14" fill="none" stroke="#ffe9a8" stroke-width="1.400" stroke-linecap="round" opacity=".4"/>`,
  stripes: `width="44" height="30"><path d="M0 4Q14 2 26 10Q12 9 0 12ZM44 18Q30 16 16 25Q32 24 44 27Z" fill="${ink}" opacity=".75"/>`,
};

/** Paints the parts of one picture and collects the gradients and patterns that they use. */
export class Brush {
  readonly finish: Finish;
  readonly rim: string;
  readonly #defs = new Map<string, string>();
  #clips = 0;

  constructor(finish: Finish, rim = "#bfe4ff") {
    this.finish = finish;
    this.rim = rim;
  }

  get defs(): string {
    return [...this.#defs.values()].join("");
  }

  /** A closed shape with shadow, rim light and line. */
  part(d: string, colour: string, style: PartStyle = {}): string {
    const { depth = 7, shade = shadeOf(colour), line = 1.7, over = "", pattern, shiny = false } = style;
    if (this.finish === "outline") return line ? `<path d="${d}" fill="${ink}" stroke="${ink}" stroke-width="6"/>` : "";
    const edge = `stroke="${mix(colour, ink, 0.82)}" stroke-width="${this.finish === "quick" ? line * 2.3 : line}"`;
    if (this.finish === "quick") {
      const stops = stop(0, lightOf(colour, shiny ? 0.6 : 0.2)) + stop(0.4, colour) + stop(0.7, colour);
      const fill = this.#gradient(`q${colour}${shade}${shiny}`, stops + stop(0.72, mix(colour, shade, 0.8)));
      const texture = pattern && pattern !== "clouds" ? this.#texture(d, pattern) : "";
      return `<path d="${d}" fill="${fill}" ${edge}/>${texture}`;
    }
    const stops = shiny
      ? stop(0, colour) + stop(0.28, lightOf(colour, 0.8)) + stop(0.46, colour) + stop(1, mix(colour, shade, 0.75))
      : stop(0, lightOf(colour, 0.22)) + stop(0.45, colour) + stop(1, mix(colour, shade, 0.45));
    const fill = this.#gradient(`f${colour}${shade}${shiny}`, stops);
    if (depth < 3 && !over && !pattern) return `<path d="${d}" fill="${fill}" ${edge}/>`;
    const rim = depth >= 5 ? `<path d="${d}" fill="${mix(this.rim, colour, 0.3)}"/>` : "";
    const inside = `${rim}<path d="${d}" fill="${shade}" transform="translate(${rim ? 2.8 : 0})"/><path d="${d}" fill="${fill}" transform="translate(${depth + 1} ${-depth * 0.6})"/>`;
    return `${this.inside(d, `<path d="${d}" fill="${shade}"/>${inside}${pattern ? this.#texture(d, pattern) : ""}${over}`)}<path d="${d}" fill="none" ${edge}/>`;
  }

  metal(d: string, colour: string, style: PartStyle = {}): string {
    return this.part(d, colour, { depth: 2, shiny: true, shade: mix(colour, "#40142c", 0.5), ...style });
  }

  gem(x: number, y: number, r: number, colour: string): string {
    return this.metal(oval(x, y, r), colour, { line: 1.2 }) + this.fill(oval(x + r / 3, y - r / 3, r / 3), "#fff");
  }

  /** Cuts a drawing to a shape. */
  inside(d: string, drawing: string): string {
    if (this.finish === "outline") return "";
    const id = `c${this.#clips++}`;
    return `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${drawing}</g>`;
  }

  fill(d: string, colour: string, opacity = 1): string {
    return this.finish === "outline" ? "" : `<path d="${d}" fill="${colour}" fill-opacity="${opacity}"/>`;
  }

  line(d: string, colour: string, width = 1.5, opacity = 1): string {
    if (this.finish === "outline") return "";
    return `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-opacity="${opacity}"/>`;
  }

  /** Detail that is too small to be seen on an animated figure. */
  fine(drawing: string): string {
    return this.finish === "full" ? drawing : "";
  }

  #gradient(key: string, stops: string): string {
    const id = key.replaceAll("#", "");
    this.#defs.set(id, `<linearGradient id="${id}" x1=".9" y1="0" x2=".1" y2=".9">${stops}</linearGradient>`);
    return `url(#${id})`;
  }

  #texture(d: string, name: keyof typeof patterns): string {
    const zoom = this.finish === "quick" ? ' patternTransform="scale(1.8)"' : "";
    this.#defs.set(name, `<pattern id="${name}" patternUnits="userSpaceOnUse"${zoom} ${patterns[name]}</pattern>`);
    return `<path d="${d}" fill="url(#${name})"/>`;
  }
}

const stop = (offset: number, colour: string): string => `<stop offset="${offset}" stop-color="${colour}"/>`;

/** A whole drawing with its definitions. On portraits a thick line holds the silhouette together. */
export function paint(finish: "full" | "quick", rim: string, draw: (brush: Brush) => string): string {
  const brush = new Brush(finish, rim);
  const body = (finish === "full" ? draw(new Brush("outline")) : "") + draw(brush);
  return `<defs>${brush.defs}</defs><g stroke-linejoin="round" stroke-linecap="round">${body}</g>`;
}
