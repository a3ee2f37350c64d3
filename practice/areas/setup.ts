import type { Signer } from "@com/component/helper/signatures.ts";
import type { Init } from "@com/server/wire/index.ts";
import type { Deed } from "@content/tables/deeds.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { computeEquip, type Shelves } from "../belongings.ts";
import type { Player } from "../player.ts";

// What the tests of every feature need of a player. They call it as `game.player.give("9,99902,500")`; what only one
// feature needs is exported by that feature's own area.

/** Gives "kind,id,count|…". */
export const give = (player: Player, goods: string): void => void player.give(goods);

/** Gives pieces of equipment that can still be traded. */
export function giveUnbound(player: Player, ...ids: number[]): void {
  for (const id of ids) player.own.equips.add(id)[0].isBind = 0;
}

/** Binds all of the player's equipment, as if heroes had worn it. */
export function bindEquips({ own }: Player): void {
  for (const equip of own.equips.all) equip.isBind = 1;
}

/** Takes "kind,id,count|…" away. */
export const take = (player: Player, goods: string): void => player.pay(goods);

/** Changes the player's record, for instance `{ level: 50 }`. */
export const change = (player: Player, record: Init<PlayerValue>): void => void Object.assign(player.record, record);

/** Counts a deed as done, for tasks and goals. */
export const report = (player: Player, deed: Deed, value: number): void => player.deeds.report(deed, value);

export const record = (player: Player): PlayerValue => player.record;

/** How much the player has of something. */
export const countOf = (player: Player, kind: number, id: number): number => player.countOf(kind, id);

/** For each kind of thing, how many the player has of each piece or stack, by pid. */
export function belongings({ own }: Player): Record<keyof Shelves, Record<number, number>> {
  return Object.fromEntries(Object.entries(own).map(([kind, shelf]) => [kind, shelf.counts()])) as never;
}

export const signer = (player: Player): Signer => player.signer;

/** Gives a hero who isn't quite new, for instance `{ intimacyExp: 125 }`. Returns the hero's pid. */
export function giveHero(player: Player, id: number, fields: Init<HeroInfo>): number {
  const [hero] = player.own.heroes.add(id);
  return Object.assign(hero, fields).heroValue!.pid;
}

/** Changes a piece of equipment, for instance `{ isBind: 0 }`. */
export function changeEquip(player: Player, pid: number, fields: Init<EquipValue>): void {
  computeEquip(Object.assign(player.own.equips.find(pid)!, fields));
}
