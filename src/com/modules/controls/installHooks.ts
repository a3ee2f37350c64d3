/*
 * Fills the shared `hooks` object with functions that lead to the popups, alerts and loading bars
 * of the controls, so that code which imports only `hooks` can reach them. The inline entries look
 * up their singleton or table when they are called, not during installation. Once the hooks are
 * set, one listener and three watchers are started.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { hubOf } from "@com/modules/controls/hub/hubs.ts";
import { LoadBar } from "@com/modules/controls/loading/LoadBar.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { watchPayments } from "@com/modules/controls/offers/purchases.ts";
import { watchChampionships } from "@com/modules/controls/ranks/championshipResult.ts";
import { CombatPower } from "@com/modules/controls/rewards/CombatPower.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { tutorialHook } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { attention } from "@engine";
import { openWorldMap } from "./jumps.ts";
import { endOfBattle, hidePopup, isPopupOpen } from "./popups.ts";
import { watchQuotes } from "./quotes.ts";

/** Installs the hooks for notices, alerts, the busy indicator and the loading overlay. Needs the tables. */
export function installHooks(): void {
  // Changes the existing object in place, so modules that have already imported `hooks` see the
  // entries too. `satisfies Partial` checks names and signatures but lets a hook be left out,
  // which then keeps its earlier value.
  Object.assign(hooks, {
    language: (key) => DataManager.GetLanguage(key),
    notice: (text, ms) => LabelAlert.Show(text, ms),
    alert: (text, title, confirm) => {
      const alert = CustomAlert.Show(text, { title, closable: false, onClose: confirm });
      // The caller gets a function that closes this one alert; it does nothing if `Show` gave
      // none.
      return () => alert?.close();
    },
    busy: (shown) => (shown ? LoadServiceBar.instance.Show(false) : LoadServiceBar.instance.Hide()),
    // Anything but "gold" counts as HEROSOUL.
    shortage: (what) =>
      UseItemAlert.CheckShow(what === "gold" ? UseItemAlert.GOLD : UseItemAlert.HEROSOUL, Number.POSITIVE_INFINITY),
    load: (entries) => LoadBar.instance.startLoad(entries),
    rewards: (values, title, text) => RewardPopup.Show(values, title, text),
    tutorial: tutorialHook,
    worldMap: { isShown: () => isPopupOpen("MapPopup"), show: openWorldMap, hide: () => hidePopup("MapPopup") },
    // Null tells the caller that no battle is running at the moment of the call.
    battle: () => (GlobalModel.instance.isBattle ? endOfBattle() : null),
    power: (change) => CombatPower.Show(change),
    hubOf,
  } satisfies Partial<typeof hooks>);
  // Goes through `hooks.notice` at the time of the event, so a hook replaced later is respected.
  attention.subscribe("hurried", () => hooks.notice(text("common_hurried"), 2000));
  watchPayments();
  watchQuotes();
  watchChampionships();
}
