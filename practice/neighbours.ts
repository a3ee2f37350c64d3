import { givenNames, surnames } from "@com/component/helper/names.ts";
import { floorEnemies, floorLevel } from "@content/tables/growth.ts";
import { RoleValue } from "@generated/proto/com/data/vo.ts";
import { formation } from "./areas/formation.ts";
import { refuse } from "./operations.ts";
import { Player } from "./player.ts";
import { refresh } from "./strength.ts";
import { table } from "./tables.ts";
import { perWorld, type World } from "./world.ts";

const COUNT = 36;
const FIRST_ID = 820_101;
const STRANGERS = 1024;
const SERVERS = 4;

/** The first simulated players are the neighbours. `strength`, from 0 to 35, stands for a floor of the campaign. */
function simulate(world: World, i: number, strength = i, serverId = 1): Player {
  const floor = 3 + Math.floor(strength ** 1.8);
  const shift = i < COUNT ? 0 : Math.floor(i / surnames.length);
  const nickname = surnames[(i * 7) % surnames.length] + givenNames[(i * 11 + shift) % givenNames.length];
  const account = { userid: "", username: nickname, password: "", privateKey: "", isGuest: false, udid: "" };
  const player = new Player(world, account, serverId, FIRST_ID + i, nickname);
  const heads = Object.values(table("JsonDress"));
  const level = Math.floor(floorLevel(floor));
  Object.assign(player.record, { level, sex: 1 + (i % 2), fashionId: heads[i % heads.length].id, vipLv: i % 7 });

  const team = floorEnemies(floor).map(({ heroId, level, relive, star }) => {
    const [hero] = player.own.heroes.add(heroId);
    const qualifications = Math.max(star, hero.heroValue!.qualifications);
    Object.assign(hero.heroValue!, { level, reliveLevel: relive, qualifications });
    return hero;
  });
  const quality = Math.min(7, 1 + Math.floor(level / 12));
  const armour = Object.values(table("JsonItemArm")).filter((it) => it.quality === quality && it.suit % 10 === 1);
  for (const { heroValue } of team) {
    for (const { id } of armour) player.own.equips.add(id)[0].heroPid = heroValue!.pid;
  }
  refresh(player, ...team);
  formation(player).setLineup(1, team);
  return player;
}

/** The simulated players of the world, for real players to meet, trade with and fight. */
export const neighbours = perWorld((world) => Array.from({ length: COUNT }, (_, i) => simulate(world, i)));

/** Simulated players of all servers, who are met only in cross-server contests. Few of them are strong. */
export const strangers = perWorld((world) =>
  Array.from({ length: STRANGERS }, (_, i) => {
    const strength = (COUNT - 1) * (((i * 397) % STRANGERS) / STRANGERS) ** 2;
    return simulate(world, COUNT + i, 4 + 0.9 * strength, 1 + (Math.floor(i / 3) % SERVERS));
  }),
);

const strangerById = (world: World, id: number): Player | undefined =>
  id >= FIRST_ID + COUNT ? strangers(world)[id - FIRST_ID - COUNT] : undefined;

/** Simulated and real players. */
export const everybody = (world: World): Player[] => [...world.players.values(), ...neighbours(world)];

export const playerById = (world: World, id: number): Player =>
  everybody(world).find((it) => it.id === id) ?? strangerById(world, id) ?? refuse("54_1_1");

/** A player as lists, chat and profiles show them. */
export function roleOf(player: Player): RoleValue {
  const { id, nickname, level, sex, fashionId, battleNum, familyName, familyPlace, vipLv } = player.record;
  const herosId = formation(player)
    .lineup()
    .map((it) => it.heroValue!.id);
  const person = { id, nickname, level, sex, fashionId, battleNum, familyName, familyPlace, vip: vipLv };
  return new RoleValue({ ...person, herosId: herosId.join(","), serverId: player.serverId });
}

/** Whether the server plays this player, and no client. */
export const isSimulated = (player: Player): boolean => !player.world.players.has(player.id);

/** Seconds since a player was last online; 0 = online now. Simulated ones have been away for minutes, hours or days. */
export function secondsAway(player: Player): number {
  if (isSimulated(player)) return [0, 30, 0, 900, 7200, 0, 180_000][player.id % 7];
  return Math.ceil((player.world.now - player.lastSeen) / 1000);
}
