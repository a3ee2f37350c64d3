import { Color } from "pixi.js";
import type { Run } from "./lineBreaks.ts";

/** How a stretch of rich text looks. */
export interface RunStyle {
  color: string;
  size: number;
  bold: boolean;
  /** Width of the outline; 0 for none. */
  stroke: number;
  strokeColor: string;
  underline: boolean;
}

/** A line of the source that ends with a break is one break, not two. */
const token = /<\/?(br)\b[^<>]*>[ \t]*(?:\r?\n)?|<(\/?)([a-z][\w-]*)([^<>]*)>|&(#?\w+);|[^<&]+|[<&]/gi;
const attribute = /([\w-]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/g;
const entities: Record<string, string> = { nbsp: "\u00a0", lt: "<", gt: ">", amp: "&", quot: '"', apos: "'" };

function isColor(text: string): boolean {
  try {
    return text !== "" && Boolean(new Color(text));
  } catch {
    return false;
  }
}

const sizeOf = (text: string): number | undefined => {
  const size = Number.parseFloat(text);
  // Markup comes from servers and players: an unlimited font size could exhaust memory.
  return size >= 1 && size <= 200 ? size : undefined;
};

/** Applies one `style` declaration or attribute; unknown or invalid ones are ignored. */
function apply(style: RunStyle, name: string, value: string): void {
  switch (name.toLowerCase()) {
    case "color":
      if (isColor(value)) style.color = value;
      break;
    case "size":
    case "font-size":
      style.size = sizeOf(value) ?? style.size;
      break;
    case "font":
      style.size = sizeOf(/[\d.]+px/.exec(value)?.[0] ?? "") ?? style.size;
      style.bold ||= /\bbold\b/.test(value);
      break;
    case "font-weight":
      style.bold = /bold|[6-9]00/.test(value);
      break;
    case "stroke":
      style.stroke = Math.max(0, Math.min(20, Number.parseFloat(value) || 0));
      break;
    case "strokecolor":
      if (isColor(value)) style.strokeColor = value;
      break;
    case "text-decoration":
      style.underline = value.includes("underline");
      break;
    case "style":
      for (const declaration of value.split(";")) {
        const [property = "", ...rest] = declaration.split(":");
        apply(style, property.trim(), rest.join(":").trim());
      }
  }
}

/**
 * Reads the markup of rich texts: `font`, `span`, `a` (a link only by its look), `br` and entities. Other tags are left
 * out, their text stays.
 */
export function parseMarkup(markup: string, base: RunStyle): Run<RunStyle>[] {
  const runs: Run<RunStyle>[] = [];
  const open: { tag: string; outer: RunStyle }[] = [];
  let style = base;
  const add = (text: string) => runs.push({ text, style });

  for (const [text, lineBreak, closing, name, attributes = "", entity] of markup.matchAll(token)) {
    const tag = name?.toLowerCase();
    if (lineBreak) add("\n");
    else if (entity) add(entityText(entity) ?? text);
    else if (!tag) add(text);
    else if (closing) {
      const at = open.findLastIndex((it) => it.tag === tag);
      if (at >= 0) style = open.splice(at)[0]!.outer;
    } else if (tag === "font" || tag === "span" || tag === "a") {
      open.push({ tag, outer: style });
      style = { ...style, underline: style.underline || tag === "a" };
      for (const [, key = "", ...values] of attributes.matchAll(attribute)) {
        apply(style, key, values.find((it) => it !== undefined) ?? "");
      }
    }
  }
  return runs;
}

/** The words of a rich text, without its markup. */
export function plainText(markup: string): string {
  const base = { color: "", size: 0, bold: false, stroke: 0, strokeColor: "", underline: false };
  return parseMarkup(markup, base)
    .map((it) => it.text)
    .join("");
}

function entityText(entity: string): string | undefined {
  if (!entity.startsWith("#")) return entities[entity.toLowerCase()];
  const code = /^#x/i.test(entity) ? Number.parseInt(entity.slice(2), 16) : Number(entity.slice(1));
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : undefined;
}
