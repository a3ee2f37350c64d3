import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipRow, stoneRow } from "@com/data/thingRows.ts";
import { ResolveType } from "@com/global/areas/training.ts";
import { equipExtra, equipsToUse, heroExtra, stoneExtra } from "@com/global/formation/extras.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HeroSelectItemRender } from "@com/modules/controls/pickers/HeroSelectItemRender.ts";
import { idleHeroTest, raceTabs } from "@com/modules/controls/pickers/heroFilters.ts";
import { highestFirst } from "@com/modules/controls/pickers/order.ts";
import type { SelectData } from "@com/modules/controls/pickers/Picks.ts";
import { EquipSelectItemRender, StoneSelectItemRender } from "@com/modules/controls/pickers/thingCells.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { Node } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** An owned hero, piece or stone, as the breakdown lists it. */
export interface BreakdownRow extends SelectData<unknown> {
  pid: number;
  quality: number;
  level: number;
  /** What sets it apart from ordinary ones, which one key leaves to the player's own hand. */
  extra: number;
  /** The index of its filter; a hero's race. */
  group: number;
}

/** What differs between the tabs of the breakdown. */
export interface BreakdownKind {
  type: number;
  cell: new () => Node & { dataSource: SelectData<unknown> };
  /** All that the player owns of the kind. */
  rows(): BreakdownRow[];
  filters(): string[];
  /** The quality of the first filter; heroes are filtered by race instead. */
  firstQuality?: number;
  texts: Record<
    | "name"
    | "action"
    | "yields"
    | "picked"
    | "free"
    | "empty"
    | "onlySpecial"
    | "locked"
    | "nothing"
    | "warning"
    | "warningTitle",
    TextKey
  >;
}

/** Free heroes of other qualities can't be broken down. */
const HERO_QUALITIES = { lowest: 2, highest: 7 };

export const heroes: BreakdownKind = {
  type: ResolveType.Heroes,
  cell: HeroSelectItemRender,
  filters: raceTabs,
  rows() {
    const isIdle = idleHeroTest();
    return (DataManager.Heros ?? []).flatMap((thing) => {
      if (!thing.heroValue) return [];
      const { pid, id, quality, level } = thing.heroValue;
      const locked = !isIdle(thing);
      const group = DataManager.getJsonItem("JsonHero", id)?.race_new ?? 0;
      const isListed = locked || (quality >= HERO_QUALITIES.lowest && quality <= HERO_QUALITIES.highest);
      const extra = heroExtra(thing);
      return isListed ? { thing, selected: false, locked, pid, quality, level, extra, group } : [];
    });
  },
  texts: {
    name: "breakdown_xianjiHero",
    action: "breakdown_xianji",
    yields: "breakdown_fjheroText",
    picked: "breakdown_ajlyfr",
    free: "breakdown_akfjjl",
    empty: "breakdown_awjl",
    onlySpecial: "picker_onlyheroes",
    locked: "breakdown_ayszjlwfxz",
    nothing: "breakdown_aqxzjl",
    warning: "breakdown_jiancejingl",
    warningTitle: "breakdown_bjlxj",
  },
};

function wornRow(
  thing: { pid: number; heroPid: number; level: number },
  quality = 0,
  extra: number,
  firstQuality: number,
): BreakdownRow {
  const { pid, heroPid, level } = thing;
  return { thing, selected: false, locked: heroPid !== 0, pid, quality, level, extra, group: quality - firstQuality };
}

const equipment: BreakdownKind = {
  type: ResolveType.Equips,
  cell: EquipSelectItemRender,
  filters: () => text("breakdown_jlxianjwb").split(","),
  firstQuality: 2,
  rows: () => equipsToUse().map((it) => wornRow(it, equipRow(it)?.quality, equipExtra(it), 2)),
  texts: {
    name: "breakdown_zb",
    action: "breakdown_fenjie",
    yields: "breakdown_desc",
    picked: "breakdown_yfrzb",
    free: "breakdown_kfjzb",
    empty: "breakdown_wzbfj",
    onlySpecial: "picker_onlyequips",
    locked: "breakdown_zbwffj",
    nothing: "breakdown_noequip",
    warning: "breakdown_jcdgpz",
    warningTitle: "breakdown_zbfj",
  },
};

const stones: BreakdownKind = {
  type: ResolveType.Stones,
  cell: StoneSelectItemRender,
  filters: () => text("breakdown_cjxianjwb").split(","),
  firstQuality: 1,
  rows: () => (DataManager.Stone ?? []).map((it) => wornRow(it, stoneRow(it)?.quality, stoneExtra(it), 1)),
  texts: {
    name: "breakdown_xianjiStone",
    action: "breakdown_fenjie",
    yields: "breakdown_fjstoneText",
    picked: "breakdown_cjlyfr",
    free: "breakdown_ckfjjl",
    empty: "breakdown_cwjl",
    onlySpecial: "picker_onlystones",
    locked: "breakdown_cyszjlwfxz",
    nothing: "breakdown_cqxzjl",
    warning: "breakdown_jiancechunj",
    warningTitle: "breakdown_bcjxji",
  },
};

/** In the order of the tabs. */
export const breakdownKinds = [heroes, equipment, stones] as const;

/** The rows under a filter: the weakest first, of equals the ordinary ones, and what is in use last. */
export function listedRows(kind: BreakdownKind, filter: number): BreakdownRow[] {
  const showsAll = kind === heroes && filter === 0;
  const rows = kind.rows().filter((it) => showsAll || it.group === filter);
  return highestFirst(rows, ({ locked, quality, level, extra }) =>
    locked ? [0, -quality] : [1, -quality, -level, -extra],
  );
}

export const titleOf = (kind: BreakdownKind): string =>
  text(kind === heroes ? "breakdown_jlfj" : "breakdown_cjfj", text(kind.texts.name));

/** Shows what has come, also when the popup has closed by then. */
function showYield(values: readonly ResourceValue[], view: number, type: number): void {
  const kind = breakdownKinds.find((it) => it.type === type) ?? heroes;
  if (view !== 0) RewardPopup.Show(values, titleOf(kind), text("breakdown_hdyxzy"));
}

/** Asks what things would yield (view 0), or breaks them down (1). */
export function requestBreakdown({ type }: BreakdownKind, pids: string, view: 0 | 1): void {
  const global = GlobalModel.instance;
  global.listen(global, "resolveEvent", showYield);
  if (type === ResolveType.Equips) global.doResolveEquip(pids, view);
  else global.doResolve(pids, type, view);
}
