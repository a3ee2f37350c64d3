/*
 * Connects the frame's shared `above` object to the game's controls, so that code holding that
 * object can raise notices, alerts and loading displays without knowing the controls. The hooks
 * are set only when handInControls runs, and the `instance` getters are read at each call, not
 * here.
 */
import { above } from "../../base/above.ts";
import { DataManager } from "../../data/DataManager.ts";
import { CombatPower } from "./CombatPower.ts";
import { CustomAlert } from "./CustomAlert.ts";
import { LabelAlert } from "./LabelAlert.ts";
import { LoadBar } from "./LoadBar.ts";
import { LoadServiceBar } from "./LoadServiceBar.ts";
import { RewardPopup } from "./RewardPopup.ts";
import { UseItemAlert } from "./sources/UseItemAlert.ts";

/** Gives the frame its voice: notices, alerts, the busy mark and the loading veil. After the tables are there. */
export function handInControls(): void {
  Object.assign(above, {
    language: (key) => DataManager.GetLanguage(key),
    notice: (text, ms) => LabelAlert.Show(text, ms),
    alert: (text, title, confirm) => CustomAlert.Show(text, { title, closable: false, onClose: confirm }),
    busy: (shown) => (shown ? LoadServiceBar.instance.Show(false) : LoadServiceBar.instance.Hide()),
    // No player owns an infinite amount, so the check can't find enough; whatever isn't "gold" is
    // treated as HEROSOUL.
    shortage: (what) =>
      UseItemAlert.CheckShow(what === "gold" ? UseItemAlert.GOLD : UseItemAlert.HEROSOUL, Number.POSITIVE_INFINITY),
    load: (entries) => LoadBar.instance.startLoad(entries),
    rewards: (values, title, text) => RewardPopup.Show(values, title, text),
    power: (change) => CombatPower.Show(change),
  } satisfies Partial<typeof above>);
}
