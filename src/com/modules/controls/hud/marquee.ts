import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { lettersOf } from "@engine";

/** The most characters that the strip can show legibly. */
const LONGEST = 100;

/** Broadcasts come as "text,colour|text|…"; players' names may be in them. A long one is cut short. */
export function marqueeHtml(line: string): string {
  let html = "";
  let room = LONGEST;
  for (const part of line.split("|")) {
    const [text = "", field = ""] = part.split(",");
    const letters = lettersOf(text);
    if (letters.length === 0) continue;
    const shown = letters.length > room ? `${letters.slice(0, room).join("")}…` : text;
    const color = /^#?[\da-z]+$/i.test(field) ? field : "#ffffff";
    const style = `font:bold 22px py;stroke:2;strokeColor:#000000;color:${color}`;
    html += `<span style="${style}">${HtmlTranslator.escape(shown)}</span>`;
    room -= letters.length;
    if (room < 0) break;
  }
  return html;
}
