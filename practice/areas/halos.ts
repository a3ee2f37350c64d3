import { core, formation } from "@com/server/operations/index.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { GenuineMasterValue, type GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { haloExp } from "../belongings.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { haloSets, refresh, statsOf, wearerOf } from "../strength.ts";
import { row } from "../tables.ts";
import { heroOf } from "./heroes.ts";

const kindOf = ({ genuineId }: GenuineValue) => row("JsonZhenQi", genuineId)!;
const haloOf = (player: Player, pid: number): GenuineValue => player.own.halos.find(pid) ?? refuse("2_16_1");

handle(formation.heroHalo, (player, { pid, genuinePid, pos, type }) => {
  const hero = heroOf(player, pid);
  const halo = haloOf(player, genuinePid);
  const gone: number[] = [];
  if (type === 1) {
    if (halo.heroPid > 0 || kindOf(halo).equip_type <= 800) refuse("2_16_1");
    if ((row("JsonZhenQiHold", pos)?.need_lv ?? Infinity) > player.record.level) refuse("2_2_2");
    const worn = player.own.halos.wornBy(pid).filter((it) => it.pos !== pos);
    if (worn.some((it) => kindOf(it).equip_type === kindOf(halo).equip_type)) refuse("2_16_2");
    for (const old of player.own.halos.wornBy(pid).filter((it) => it.pos === pos)) {
      Object.assign(old, { heroPid: 0, pos: 0 });
      gone.push(old.pid);
    }
    Object.assign(halo, { heroPid: pid, pos });
  } else {
    if (type !== 2 || halo.heroPid !== pid || halo.pos !== pos) refuse("2_16_1");
    Object.assign(halo, { heroPid: 0, pos: 0 });
    gone.push(halo.pid);
  }
  refresh(player, hero);
  return { ...statsOf(hero), equips: type === 1 ? [halo.pid] : [], unequips: gone };
});

handle(core.doGetHaloUpLevel, (player, { pid, consPids }) => {
  const halo = haloOf(player, pid);
  if (!kindOf(halo).upgrade_able || haloExp(halo) === 0) refuse("51_8_1");
  const fed = [...new Set(readNumbers(consPids))].map((it) => haloOf(player, it));
  if (fed.length === 0 || fed.some((it) => it === halo || it.heroPid > 0)) refuse("2_16_1");
  halo.exp += sumOf(fed.map((it) => kindOf(it).value_exp));
  player.useUp(player.own.halos, fed);
  for (let need = haloExp(halo); need > 0 && halo.exp >= need; need = haloExp(halo)) {
    halo.exp -= need;
    halo.level++;
  }
  halo.expMax = haloExp(halo);
  if (halo.expMax === 0) halo.exp = 0;
  const { level, exp, expMax, attribute, heroPid } = halo;
  return { pid, level, exp, expMax, attribute, ...wearerOf(player, heroPid) };
});

handle(core.doGetHaloRelive, (player, { pid }) => {
  const halo = haloOf(player, pid);
  const { quality_up, quality_lv, quality_cost } = kindOf(halo);
  if (!quality_up || halo.level < quality_lv) refuse("51_9_1");
  player.pay(quality_cost);
  halo.genuineId = quality_up;
  halo.expMax = haloExp(halo);
  return { value: halo, ...wearerOf(player, halo.heroPid) };
});

handle(core.doGetHaloMaster, (player, { heroPid }) => ({
  masters: haloSets(player.own.halos.wornBy(heroPid)).map((it) => new GenuineMasterValue(it)),
}));
