import { core, formation } from "@com/server/operations/index.ts";
import { GenuineMasterValue, type GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { haloExp } from "../belongings.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { haloSets, refresh, statsOf } from "../strength.ts";
import { numbers, row } from "../tables.ts";
import { heroOf } from "./heroes.ts";

const kindOf = ({ genuineId }: GenuineValue) => row("JsonZhenQi", genuineId)!;
const haloOf = (player: Player, pid: number): GenuineValue => player.own.halos.find(pid) ?? refuse("2_16_1");
const wornBy = (player: Player, heroPid: number): GenuineValue[] =>
  player.own.halos.all.filter((it) => it.heroPid === heroPid);

/** The wearer's new attributes; none for an unworn halo. */
function wearerOf(player: Player, heroPid: number) {
  const hero: HeroInfo | undefined = player.own.heroes.find(heroPid);
  if (!hero) return {};
  refresh(player, hero);
  const { pid: _, ...values } = statsOf(hero);
  return { ...values, heroPid };
}

handle(formation.heroHalo, (player, { pid, genuinePid, pos, type }) => {
  const hero = heroOf(player, pid);
  const halo = haloOf(player, genuinePid);
  const gone: number[] = [];
  if (type === 1) {
    if (halo.heroPid > 0 || kindOf(halo).equip_type <= 800) refuse("2_16_1");
    if ((row("JsonZhenQiHold", pos)?.need_lv ?? Infinity) > player.record.level) refuse("2_2_2");
    const worn = wornBy(player, pid).filter((it) => it.pos !== pos);
    if (worn.some((it) => kindOf(it).equip_type === kindOf(halo).equip_type)) refuse("2_16_2");
    for (const old of wornBy(player, pid).filter((it) => it.pos === pos)) {
      Object.assign(old, { heroPid: 0, pos: 0 });
      gone.push(old.pid);
    }
    Object.assign(halo, { heroPid: pid, pos });
  } else {
    if (halo.heroPid !== pid) refuse("2_16_1");
    Object.assign(halo, { heroPid: 0, pos: 0 });
    gone.push(halo.pid);
  }
  refresh(player, hero);
  return { ...statsOf(hero), equips: type === 1 ? [halo.pid] : [], unequips: gone };
});

handle(core.doGetHaloUpLevel, (player, { pid, consPids }) => {
  const halo = haloOf(player, pid);
  if (!kindOf(halo).upgrade_able || haloExp(halo) === 0) refuse("51_8_1");
  const fed = [...new Set(numbers(consPids))].map((it) => haloOf(player, it));
  if (fed.length === 0 || fed.some((it) => it === halo || it.heroPid > 0)) refuse("2_16_1");
  for (const food of fed) {
    halo.exp += kindOf(food).value_exp;
    player.own.halos.remove(food);
  }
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
  masters: haloSets(wornBy(player, heroPid)).map((it) => new GenuineMasterValue(it)),
}));
