// One step of a skill as the battle screen plays it: who is hit, how the caster moves, what is seen and heard.
import { type BuffName, buffs } from "./buffs.ts";
import { type EffectName, effects, type SoundName, sounds } from "./effects.ts";

/** A skill's targets: the target rule, and its description for the player. */
const aims = {
  front: ["1,1,1,0,1", "敌方前排一人"],
  back: ["1,2,1,0,2", "敌方后排一人"],
  frontRow: ["1,1,1,0,5", "敌方前排全体"],
  backRow: ["1,2,1,0,3", "敌方后排全体"],
  enemies: ["1,0,4,0,0", "敌方全体"],
  weakest: ["1,0,2,2,1", "敌方生命最低者"],
  strongest: ["1,0,3,1,1", "敌方攻击最高者"],
  self: ["2,0,8,0,0", "自身"],
  wounded: ["2,0,2,2,1", "我方生命最低者"],
  allies: ["2,0,4,0,0", "我方全体"],
} as const;

export type Aim = keyof typeof aims;

export interface Blow {
  aim: Aim;
  look: EffectName;
  sound: SoundName;
  /** Percent of the caster's attack; below 0 it heals. */
  power: number;
  /** Number of pieces in which the damage lands. */
  pieces?: number;
  buff?: BuffName;
  /** Percent; 100 if it never fails. */
  chance?: number;
  /** Whom the lasting effect reaches, if not the same targets. */
  buffAim?: Aim;
  /** Percent of health with which one fallen companion returns. */
  revive?: number;
  /** Darkens the field and shakes it. */
  grand?: boolean;
}

const single: Aim[] = ["front", "back", "weakest", "strongest"];

export function cell(id: number, blow: Blow) {
  const { aim, look, sound, power, pieces = 1, buff, chance = 100, buffAim = aim, grand = false } = blow;
  const flies = effects[look].use === "flight";
  const friendly = aim === "self" || aim === "wounded" || aim === "allies";
  const close = !flies && single.includes(aim);
  // Where the effect stands: beside the caster, in the middle of the own side, or of the other side.
  const place = close ? "1,70,-30" : aim === "self" ? "1,0,-30" : friendly ? "5,0,0" : "2,0,0";
  const shot = look === "arrow" || look === "bladeWave";
  const effect = flies ? effects[shot ? "thrust" : "spell"] : effects[look];
  // The blow lands while its effect is brightest, not after it has faded.
  const landsAt = flies || close ? 2 : 5;
  const frames = Array.from({ length: pieces }, (_, i) => 1 + 2 * i);
  const hit = power < 0 ? effects.mend : flies && !shot ? effects.burst : effects.strike;
  return {
    id,
    action_id: close ? "2,6" : "1,7",
    use_effect_id: `${flies ? "1,0,-40" : place},${effect.id},${landsAt},0,${flies ? 0 : sounds[sound]},0`,
    trajectory_effect_id: flies ? `${single.includes(aim) ? 1 : 5},${effects[look].id},0,${sounds[sound]},0` : "",
    hit_effect_id: `${single.includes(aim) ? 0 : 1},0,0,${hit.id},0,${power > 0 ? sounds.hit : 0},0`,
    damage_time: `1,1,${frames.join(",")}`,
    damage_type: `${pieces > 1 ? 2 : 1},${pieces},${power > 0 && !single.includes(aim) ? 1 : 0}`,
    injur_id: grand && power > 0 ? "1,1,3,0,6" : "0,1,3,0,0",
    scene_change: grand ? "2,1,0" : "",
    select_target: aims[aim][0],
    // Read by the battle rules.
    power,
    revive: blow.revive ?? 0,
    buff: buff ? `${buffs[buff].id},${chance}` : "",
    buff_target: buff ? aims[buffAim][0] : "",
  };
}

export function describe({ aim, power, pieces = 1, buff, chance = 100, buffAim = aim, revive }: Blow): string {
  const times = pieces > 1 ? `分${pieces}次` : "";
  const said: string[] = [];
  if (power > 0) said.push(`对${aims[aim][1]}${times}造成${power}%攻击的伤害`);
  if (power < 0) said.push(`为${aims[aim][1]}恢复${-power}%攻击的生命`);
  if (buff) {
    const whom = buffAim === aim && power !== 0 ? "其" : aims[buffAim][1];
    const odds = chance < 100 ? `${chance}%几率` : "";
    said.push(`${odds}使${whom}${buffs[buff].name}${buffs[buff].rounds}回合`);
  }
  if (revive) said.push(`并使一名阵亡队友以${revive}%生命复活`);
  return `${said.join("，")}。`;
}
