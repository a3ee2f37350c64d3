import { attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { HaloHelper } from "@com/component/helper/HaloHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { equipEntry, haloEntry, stoneEntry } from "@com/data/thingRows.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import type { Node } from "@engine";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HeroSelectItemRender } from "./HeroSelectItemRender.ts";
import type { SelectData } from "./Picks.ts";
import { EquipSelectItemRender, HaloSelectItemRender, StoneSelectItemRender } from "./thingCells.ts";

/** What the panel under the grid says about a thing. */
export interface Details {
  entry: ResourceValue;
  /** The one attribute of a thing that is worn. */
  attribute?: string;
  /** The six of a hero. */
  lines?: string[];
  /** Beside the name. */
  note?: { text: string; color: string };
}

/** How the picker shows one kind of thing. */
export interface PickerKind<Thing> {
  cell: new () => Node & { dataSource: SelectData<Thing> };
  title: TextKey;
  empty: TextKey;
  pidOf(thing: Thing): number;
  details(thing: Thing): Details;
}

const valueLabels = [
  "common_hplabel",
  "common_patklabel",
  "common_matklabel",
  "common_pdeflabel",
  "common_mdeflabel",
  "common_speedlabel",
] as const;

export const heroKind: PickerKind<HeroInfo> = {
  cell: HeroSelectItemRender,
  title: "common_selectherolabel",
  empty: "synthesis_wjlxz",
  pidOf: (hero) => hero.heroValue?.pid ?? 0,
  details({ heroValue }) {
    const hero = heroValue!;
    const power = StringHelper.formatNumber(HeroHelper.GetAbilityNum(hero));
    return {
      entry: new ResourceValue({ bid: ResourceType.HeroBid, id: hero.id, tid: hero.quality, heroName: hero.heroName }),
      lines: sixValues(hero).map((value, i) => text(valueLabels[i]!) + StringHelper.formatNumber(value)),
      note: { text: text("common_totalabilitylabel") + power, color: "#f7dd9c" },
    };
  },
};

export const equipKind: PickerKind<EquipValue> = {
  cell: EquipSelectItemRender,
  title: "common_selectequiplabel",
  empty: "synthesis_wzbxz",
  pidOf: (equip) => equip.pid,
  details(equip) {
    const [value, label] = EquipHelper.getEquipBaseAttrInfo(equip);
    const grade = equip.strength ? DataManager.getJsonItem("JsonWorldEquip", equip.strength) : null;
    return {
      entry: equipEntry(equip),
      attribute: `${label}：+${value}${grade ? `(${equip.strengthAttr}%)` : ""}`,
      note: grade ? { text: grade.name, color: grade.colour } : undefined,
    };
  },
};

export const stoneKind: PickerKind<StoneValue> = {
  cell: StoneSelectItemRender,
  title: "stone_xzcj",
  empty: "stone_wcjxz",
  pidOf: (stone) => stone.pid,
  details(stone) {
    const [main] = readBonuses(stone.mainAttr);
    return { entry: stoneEntry(stone), attribute: main && `${attributeName(main[0])}：${main[1]}` };
  },
};

export const haloKind: PickerKind<GenuineValue> = {
  cell: HaloSelectItemRender,
  title: "picker_halotitle",
  empty: "halo_none",
  pidOf: (halo) => halo.pid,
  details: (halo) => ({ entry: haloEntry(halo), attribute: HaloHelper.attributeText(halo.genuineId, halo.level) }),
};
