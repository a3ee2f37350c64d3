import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { DataManager } from "@com/data/DataManager.ts";

/** The most characters that the strip can show legibly. */
const LONGEST = 100;

/** Broadcasts come as "text,colour|text|…"; players' names may be in them. A long one is cut short. */
export function marqueeHtml(line: string): string {
  let html = "";
  let room = LONGEST;
  for (const part of line.split("|")) {
    const [text = "", field = ""] = part.split(",");
    const characters = [...text];
    if (characters.length === 0) continue;
    const shown = characters.length > room ? `${characters.slice(0, room).join("")}…` : text;
    const color = /^#?[\da-z]+$/i.test(field) ? field : "#ffffff";
    const style = `font:bold 22px py;stroke:2;strokeColor:#000000;color:${color}`;
    html += `<span style="${style}">${HtmlTranslator.escape(shown)}</span>`;
    room -= characters.length;
    if (room < 0) break;
  }
  return html;
}

let last = 0;

/** A random line of the table, never the same twice in a row. */
export function anyMarquee(): string {
  const lines = DataManager.getRows("JsonMarquee").filter((it) => it.index === 0);
  let pick = Math.floor(Math.random() * lines.length);
  if (pick === last) pick = (pick + 1) % lines.length;
  last = pick;
  return marqueeHtml(lines[pick]?.name ?? "");
}
