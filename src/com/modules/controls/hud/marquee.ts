import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";

/** Broadcasts come as "text,colour|text|…"; players' names may be in them. */
export function marqueeHtml(line: string): string {
  const span = (part: string): string => {
    const [text = "", field = ""] = part.split(",");
    const color = /^#?[\da-z]+$/i.test(field) ? field : "#ffffff";
    const style = `font:bold 22px py;stroke:2;strokeColor:#000000;color:${color}`;
    return `<span style="${style}">${HtmlTranslator.escape(text)}</span>`;
  };
  return line.split("|").map(span).join("");
}

let last = 0;

/** A random line of the table, never the same twice in a row. */
export function anyMarquee(): string {
  const lines = DataManager.getRows("JsonMarquee").filter((it) => it.index === 0);
  let pick = Math.floor(Math.random() * lines.length);
  if (pick === last) pick = (pick + 1) % lines.length;
  last = pick;
  return marqueeHtml(StringHelper.unicodeDecode(lines[pick]?.name));
}
