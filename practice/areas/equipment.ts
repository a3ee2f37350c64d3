import { ResourceType } from "@com/data/ResourceType.ts";
import { core, formation } from "@com/server/operations/index.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { item, silver } from "@content/tables/rows.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { HeroEquipValue } from "@generated/proto/com/data/vo/hero.ts";
import { computeEquip } from "../belongings.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { extrasOf, mastery, masteryBonus, refresh, statsOf } from "../strength.ts";
import { row } from "../tables.ts";
import { giveAny, heroOf } from "./heroes.ts";

const kindOf = ({ equipId }: EquipValue) => row("JsonItemArm", equipId)!;
const feesOf = (equip: EquipValue) => row("JsonEquipFee", kindOf(equip).strengthenfee_id)!;
const equipOf = (player: Player, pid: number): EquipValue => player.own.equips.find(pid) ?? refuse("2_5_1");

/** The wearer and the new attributes of a trained piece; no wearer for an unworn one. */
function wearerOf(player: Player, heroPid: number): HeroEquipValue | null {
  const hero = player.own.heroes.find(heroPid);
  if (!hero) return null;
  refresh(player, hero);
  const { speed: _, ...values } = statsOf(hero);
  return new HeroEquipValue(values);
}

handle(formation.heroEquip, (player, request) => {
  const { pid, equipPid, minorType, type, isSubmit } = request;
  if (type !== 3) expects(request, { isSubmit: 1 });
  const hero = heroOf(player, pid);
  const before = player.own.equips.wornBy(pid);
  const wear = (equip: EquipValue) => {
    for (const worn of player.own.equips.wornBy(pid))
      if (kindOf(worn).minor_type === kindOf(equip).minor_type) worn.heroPid = 0;
    Object.assign(equip, { heroPid: pid, isBind: 1 });
  };
  if (type === 1) {
    const equip = equipOf(player, equipPid);
    if (equip.heroPid > 0 || kindOf(equip).minor_type !== minorType) refuse("2_5_1");
    wear(equip);
  } else if (type === 2) {
    const equip = equipOf(player, equipPid);
    if (equip.heroPid !== pid || kindOf(equip).minor_type !== minorType) refuse("2_5_1");
    equip.heroPid = 0;
  } else {
    expects(request, { type: 3, equipPid: 0, minorType: 0 });
    const worth = (it: EquipValue) => kindOf(it).qualifications * 1e6 + it.level * 1e3 + it.refineLevel;
    // The best first, and of equals a bound one, so that no piece is bound in vain.
    const free = player.own.equips
      .wornBy(0)
      .filter((it) => isSubmit === 1 || it.isBind === 1)
      .sort((a, b) => worth(b) - worth(a) || b.isBind - a.isBind);
    for (const equip of free) {
      const rival = player.own.equips.wornBy(pid).find((it) => kindOf(it).minor_type === kindOf(equip).minor_type);
      if (!rival || worth(equip) > worth(rival)) wear(equip);
    }
  }
  refresh(player, hero);
  const { speed: _, ...values } = statsOf(hero);
  const worn = player.own.equips.wornBy(pid).map((it) => it.pid);
  // Lists everything worn, changed or not: the client reads an empty list as nothing worn.
  return { ...values, equips: worn, unequips: before.map((it) => it.pid).filter((it) => !worn.includes(it)) };
});

/** Strengthens a piece as far as level and silver allow; returns the levels gained. */
function strengthenEquip(player: Player, equip: EquipValue, levels: number): number {
  const costs = new Map(
    feesOf(equip)
      .upgrade_cost.split("|")
      .map((it) => readNumbers(it) as [number, number]),
  );
  let risen = 0;
  while (risen < levels && equip.level < 2 * player.record.level) {
    const cost = costs.get(equip.level);
    if (!cost || player.countOf(ResourceType.ResourceBid, ResourceType.SilverID) < cost) break;
    player.pay(silver(cost));
    equip.level++;
    risen++;
  }
  if (risen === 0) return 0;
  computeEquip(equip);
  player.deeds.report("strengthen", risen);
  return risen;
}

handle(core.doEquipStrength, (player, request) => {
  const { pid, num } = request;
  const equip = equipOf(player, pid);
  expects(request, { num: 5 });
  if (equip.level >= 2 * player.record.level) refuse("51_5_1");
  if (strengthenEquip(player, equip, num) === 0) refuse("9_99901");
  return { cirt: 0, equip, hero: wearerOf(player, equip.heroPid) };
});

handle(formation.heroEquipOneLevel, (player, { heroPid }) => {
  heroOf(player, heroPid);
  const equips = player.own.equips.wornBy(heroPid);
  const risen = equips.filter((it) => strengthenEquip(player, it, 1) > 0);
  if (risen.length === 0) refuse("51_5_1");
  return { cirts: equips.map(() => 0), equips, hero: wearerOf(player, heroPid) };
});

/** The silver and stones that a piece has been given. They come back when it is used up or recast. */
export function spentOnEquip(equip: EquipValue): string[] {
  const { upgrade_cost, refine_cost } = feesOf(equip);
  const sumBelow = (fees: string, end: number) =>
    sumOf(fees.split("|").map((fee) => (Number.parseInt(fee, 10) < end ? readNumbers(fee)[1] : 0)));
  return [
    silver(sumBelow(upgrade_cost, equip.level)),
    item(ResourceType.EquipRefineItemId, sumBelow(refine_cost, equip.refineLevel + 1)),
  ];
}

handle(core.doEquipRefine, (player, { pid, refinePids }) => {
  const equip = equipOf(player, pid);
  const steps = feesOf(equip).refine_cost.split("|").map(readNumbers);
  const step = steps.find(([level]) => level === equip.refineLevel + 1) ?? refuse("formation_equiprefinelimitlabel");
  const pieces = [...new Set(refinePids)].map((it) => equipOf(player, it));
  const { quality } = kindOf(equip);
  const fits = (it: EquipValue) =>
    it !== equip && it.heroPid === 0 && it.isBind === 1 && kindOf(it).quality === quality;
  if (pieces.length !== step[2] || !pieces.every(fits)) refuse("51_6_1");
  player.pay(item(ResourceType.EquipRefineItemId, step[1]));
  player.useUp(player.own.equips, pieces);
  equip.refineLevel++;
  computeEquip(equip);
  return { equip, hero: wearerOf(player, equip.heroPid), values: giveAny(player, ...pieces.flatMap(spentOnEquip)) };
});

handle(core.doHeroSuit, (player, { heroPid }) => {
  const hero = heroOf(player, heroPid);
  return { hero: [hero], attrAdd: extrasOf(player, hero) };
});

handle(core.doGetEquipMaster, (player, { heroPid }) => {
  const { up, refined } = mastery(player.own.equips.wornBy(heroPid));
  return {
    upLevel: up,
    refineLevel: refined,
    curUpAttr: masteryBonus(up),
    nextUpAttr: masteryBonus(up + 1),
    curRefineAttr: masteryBonus(refined),
    nextRefineAttr: masteryBonus(refined + 1),
  };
});
