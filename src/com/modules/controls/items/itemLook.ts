import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { numberedText, StringHelper } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { Label } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsData } from "./GoodsData.ts";

// What all cells share that show a hero, an item, a currency or any other thing.

export interface ItemLook {
  name: string;
  quality: number;
  color: string;
  /** Path of its picture; empty for what has none. */
  icon: string;
  /** A hero's divine grade; 0 for none. */
  god: number;
}

/** Null for what no table knows. An entry may bring a quality and a name of its own for its hero. */
export function itemLook(entry: ResourceValue | null, heroQuality = entry?.tid ?? 0): ItemLook | null {
  const row = entry && ResourceHelper.row(entry.bid, entry.id);
  if (!row) return null;
  const isHero = entry.bid === ResourceType.HeroBid;
  const quality = isHero && heroQuality > 0 ? heroQuality : row.quality;
  return {
    name: (isHero && entry.heroName) || StringHelper.unicodeDecode(row.name),
    quality,
    color: ColorHelper.GetColorStr(quality),
    icon: ResourceHelper.GetResFromUrl(entry).icon,
    god: isHero ? Number(row.if_god) || 0 : 0,
  };
}

/** "x12", or nothing when there is no count. */
export const timesText = (count: number): string => (count > 0 ? `x${StringHelper.formatNumber(count)}` : "");

/** Where a text too long for its label goes on: near its middle, and neither in a number nor before a closing mark. */
function breakOf(name: string): number {
  const half = Math.ceil(name.length / 2);
  const cost = (at: number): number => {
    if (/[）·.\d万亿]/.test(name[at]!) || /[（x]/.test(name[at - 1]!)) return name.length;
    return Math.abs(at - half) - (name[at] === "x" ? 3 : name[at] === "（" || name[at - 1] === "·" ? 1.5 : 0);
  };
  return Array.from({ length: name.length - 1 }, (_, i) => i + 1).reduce((a, b) => (cost(b) < cost(a) ? b : a), half);
}

/** A name takes a second line before its letters become smaller. */
export function writeName(label: Label, name: string): void {
  label.text = name;
  if (label.textWidth <= label.width || name.length < 4) return;
  const at = breakOf(name);
  label.text = `${name.slice(0, at)}\n${name.slice(at)}`;
}

/** A cell that shows a thing in one line. */
interface Line {
  Icon: { show(entry: ResourceValue | null): void };
  Name: Label;
}

/** Shows picture, name and count in the colour of the thing; a cell whose entry no table knows is emptied. */
export function showItem({ Icon, Name }: Line, entry: ResourceValue | null, count = timesText(entry?.num ?? 0)): void {
  const look = itemLook(entry);
  Icon.show(entry);
  writeName(Name, look ? look.name + count : "");
  if (look) Name.color = look.color;
}

const godColors: Record<number, string> = { 1: "#FFD502", 2: "#ff5c5a" };

export function writeGod(label: Label, god: number): void {
  label.text = god > 0 ? numberedText("common_god", god) : "";
  label.color = godColors[god] ?? label.color;
}

/** Tells what a thing is and where to get more of it. */
export function openItem(entry: ResourceValue | null): void {
  if (entry) void openPopup("WayIntroductionPopup", entry);
}

/** Shows a hero as the tables describe it, not one that somebody owns. */
export function openHero(entry: ResourceValue | null): void {
  if (!entry) return;
  const { bid, id, heroName } = entry;
  void openPopup("HeroShowPopup", new GoodsData(new ResourceValue({ bid, id, heroName })));
}

/** A hero shows itself, anything else tells where it comes from. */
export const openDetails = (entry: ResourceValue | null): void =>
  entry?.bid === ResourceType.HeroBid ? openHero(entry) : openItem(entry);
