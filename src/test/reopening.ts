import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Button, List, type Node } from "@engine";
import { ownText, screens, shortName, visibleAreaOf, within } from "./nodes.ts";

/** What a screen says, by the name of the screen. */
export type Picture = Map<string, string[]>;

/** Countdowns go on. */
const withoutTime = (text: string): string => text.replace(/\d+(:\d\d)+|(\d+\s*(天|小时|时|分钟|分|秒))+/g, "…");

function lookOf(node: Node): string {
  const text = withoutTime(ownText(node));
  if (text) return text;
  if (/red/i.test(shortName(node))) return "shown";
  return node instanceof Button && node.unlit ? "disabled" : "";
}

/** The texts, red dots and disabled buttons of all screens that are shown, each with its name. */
export function takePicture(): Picture {
  const picture: Picture = new Map();
  for (const screen of screens()) {
    // A notice passes by itself.
    if (screen instanceof LabelAlert) continue;
    const lines = within(screen).flatMap((it) => {
      const look = lookOf(it);
      return look && visibleAreaOf(it) ? `${shortName(it)}: ${look}` : [];
    });
    picture.set(screen.name.replace(/\d+$/, "") || screen.constructor.name, lines);
  }
  return picture;
}

/** Scrolls all lists to their ends, or to a row. The result tells later which of them are elsewhere by then. */
export function scrollLists(row?: number): () => string[] {
  const lists = screens()
    .flatMap((it) => within(it))
    .filter((it) => it instanceof List && it.scrollEnable) as List[];
  for (const list of lists) list.scrollTo(row ?? list.array.length);
  const placeOf = (list: List): string => [list.children[0]!.x, list.children[0]!.y].join();
  const places = lists.map(placeOf);
  return () => lists.filter((it, i) => it.onStage && placeOf(it) !== places[i]).map(shortName);
}

function only(lines: readonly string[], others: readonly string[]): string[] {
  const rest = [...others];
  return lines.filter((line) => {
    const index = rest.indexOf(line);
    if (index >= 0) rest.splice(index, 1);
    return index < 0;
  });
}

/** The lines by which the screens differ that are in both pictures. */
export function compare(before: Picture, after: Picture): string[] {
  return [...before].flatMap(([screen, then]) => {
    const now = after.get(screen);
    if (!now) return [];
    return [...only(then, now).map((it) => `- ${screen}/${it}`), ...only(now, then).map((it) => `+ ${screen}/${it}`)];
  });
}
