import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { numberedText, StringHelper } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { gradeOf } from "@com/global/formation/extras.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { Label } from "@engine";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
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

/** Null for a thing that is in no table. A hero's entry may override its quality and name. */
export function itemLook(entry: ResourceValue | null, heroQuality = entry?.tid ?? 0): ItemLook | null {
  const row = entry && ResourceHelper.row(entry.bid, entry.id);
  if (!row) return null;
  const isHero = entry.bid === ResourceType.HeroBid;
  const quality = isHero && heroQuality > 0 ? heroQuality : row.quality;
  return {
    name: (isHero && entry.heroName) || row.name,
    quality,
    color: ColorHelper.GetColorStr(quality),
    icon: ResourceHelper.GetResFromUrl(entry).icon,
    god: isHero ? Number(row.if_god) || 0 : 0,
  };
}

/** "x12", or nothing when there is no count. */
export const timesText = (count: number): string => (count > 0 ? `x${StringHelper.formatNumber(count)}` : "");

/** Where to break a text that is too long for its label: near the middle, not inside a number or before punctuation. */
function breakOf(name: string): number {
  const half = Math.ceil(name.length / 2);
  const cost = (at: number): number => {
    if (/[）·.\d万亿]/.test(name[at]!) || /[（x]/.test(name[at - 1]!)) return name.length;
    return Math.abs(at - half) - (name[at] === "x" ? 3 : name[at] === "（" || name[at - 1] === "·" ? 1.5 : 0);
  };
  return Array.from({ length: name.length - 1 }, (_, i) => i + 1).reduce((a, b) => (cost(b) < cost(a) ? b : a), half);
}

/** A name takes a second line before its letters become smaller. */
function writeName(label: Label, name: string): void {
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

/** Shows picture, name and count in the thing's colour; the cell is emptied for a thing that is in no table. */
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

/** A piece's special grade, such as "神品 +40%"; nothing for an ordinary one. */
export function writeGrade(label: Label, equip: EquipValue | null | undefined): void {
  const grade = equip && gradeOf(equip);
  label.text = grade?.words;
  if (grade) label.color = grade.color;
}

/** Shows what a thing is and where to get more of it. */
export function openItem(entry: ResourceValue | null): void {
  if (entry) void openPopup("WayIntroductionPopup", entry);
}

/** Shows a hero as the tables describe it, not one that somebody owns. */
export function openHero(entry: ResourceValue | null): void {
  if (!entry) return;
  const { bid, id, heroName } = entry;
  void openPopup("HeroShowPopup", new GoodsData(new ResourceValue({ bid, id, heroName })));
}

/** Opens a hero's details, or for anything else its sources. */
export const openDetails = (entry: ResourceValue | null): void =>
  entry?.bid === ResourceType.HeroBid ? openHero(entry) : openItem(entry);
