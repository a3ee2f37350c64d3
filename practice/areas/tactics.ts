import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { temperament } from "@com/server/operations/index.ts";
import { TemperamentValue } from "@generated/proto/com/modules/temperament/data/vo.ts";
import { tactics } from "../armyBonuses.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { refresh } from "../strength.ts";
import { row, table } from "../tables.ts";
import { forVeterans } from "../veteran.ts";

const GOLD_AN_EXP = 0.432;
const expFor = (level: number): number => 50 * level;
const tacticOf = (id: number) => row("JsonTemperaments", id) ?? refuse("2_16_1");

function recordOf(player: Player, id: number): TemperamentValue {
  const { unlocked, active } = tactics(player);
  return new TemperamentValue({ id, state: unlocked.has(id) ? 1 : 0, isOn: active === id ? 1 : 0 });
}

function progressOf(player: Player) {
  const { level, exp } = tactics(player);
  return { level, exp, maxExp: expFor(level) };
}

/** Whether the player's fragments would raise the level, or unlock the next tactic. */
function hasUsefulFragments(player: Player): boolean {
  const { level, unlocked } = tactics(player);
  const { fragments } = player.own;
  const highest = tacticOf(Math.max(...unlocked));
  if (player.record.level < highest.open_lv) return false;
  if (level < highest.open_lv) return [...unlocked].some((id) => fragments.countOf(tacticOf(id).fragment_id) > 0);
  const next = row("JsonTemperaments", highest.id + 1);
  return !!next && player.record.level >= next.open_lv && fragments.countOf(next.fragment_id) >= next.fragment_nums;
}

followRedDots((player) => [[RedSlot.Tactics, Number(hasUsefulFragments(player))]]);

forVeterans((player) => Object.assign(tactics(player), { level: tacticOf(1).open_lv }));

handle(temperament.temperament, (player) => ({
  ...progressOf(player),
  values: Object.values(table("JsonTemperaments")).map(({ id }) => recordOf(player, id)),
}));

handle(temperament.strengthtemperament, (player, request) => {
  const state = tactics(player);
  const limit = tacticOf(Math.max(...state.unlocked)).open_lv;
  if (state.level >= limit) refuse("temperament_upperlevellimit");
  if (player.record.level < limit) refuse("temperament_characterinsufficientgrade");
  const gain = (exp: number) => {
    state.exp += exp;
    while (state.level < limit && state.exp >= expFor(state.level)) state.exp -= expFor(state.level++);
  };
  if (request.type === 1) {
    const rest = expFor(state.level) - state.exp;
    player.pay(`${ResourceType.ResourceBid},${ResourceType.GoldID},${Math.ceil(rest * GOLD_AN_EXP)}`);
    gain(rest);
  } else {
    expects(request, { type: 0 });
    // Fragments of locked tactics are kept for unlocking them.
    const { fragments } = player.own;
    const spare = [...state.unlocked].map(tacticOf).filter((it) => fragments.countOf(it.fragment_id) > 0);
    if (spare.length === 0) refuse("temperament_nothing");
    for (const { fragment_id, quality } of spare) {
      while (state.level < limit && fragments.countOf(fragment_id) > 0) {
        fragments.take(fragment_id);
        gain(25 * quality);
      }
    }
  }
  refresh(player, ...player.own.heroes.all);
  return progressOf(player);
});

handle(temperament.selecttemperament, (player, { id }) => {
  if (!tactics(player).unlocked.has(id)) refuse("2_16_1");
  tactics(player).active = id;
  refresh(player, ...player.own.heroes.all);
  return { value: recordOf(player, id) };
});

handle(temperament.unlocktemperament, (player, { id }) => {
  const { open_lv, open_limit, fragment_id, fragment_nums } = tacticOf(id);
  const { unlocked, level } = tactics(player);
  if (unlocked.has(id)) refuse("2_16_1");
  if (player.record.level < open_lv) refuse("temperament_characterinsufficientgrade");
  if (open_limit && level < tacticOf(open_limit).open_lv) refuse("2_2_2");
  player.pay(`${ResourceType.TacticsBid},${fragment_id},${fragment_nums}`);
  unlocked.add(id);
  return { value: recordOf(player, id) };
});
