/*
 * Builds the buttons and labels over the map once and passes taps on to the host, while the help
 * window is opened and closed here. Status texts stay empty and no level is marked until
 * `showStatus` and `showLevel` are called.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { levelNames, worldActivity } from "../mapObjects.ts";
import { box, button, picture } from "./elements.ts";
import type { MapHost } from "./MapSurface.ts";

/** What lies on top of the web map: the way back, the levels, the help, the stamina and the world activity. */
export class WebControls {
  readonly element: HTMLElement;
  readonly #activity = box("map-activity");
  readonly #stamina = box("map-stamina");
  readonly #levels: HTMLButtonElement[];
  readonly #help = box(
    "map-window map-help",
    box("map-title", text("common_worldtitle")),
    button("map-close", () => this.hideHelp(), "×"),
    box("map-text", text("common_trueworld")),
  );

  constructor(host: MapHost, recentre: () => void) {
    // Levels count from 1, the array from 0: the third name reports `onLevel(3)`. The tap itself
    // marks nothing; that is left to `showLevel`.
    this.#levels = levelNames().map((name, i) => button("map-round map-level", () => host.onLevel(i + 1), name));
    const help = button("map-round map-explain", () => (this.#help.hidden = false), "?");
    this.element = box(
      "map-controls",
      box("map-status", this.#activity, box("map-line", help, this.#stamina)),
      button("map-button map-back", () => host.onBack(), text("返回")),
      box("map-levels", ...this.#levels),
      button("map-center", recentre, picture(GameConfig.getWebImagePath("map_center"), text("map_recentre"))),
      this.#help,
    );
    // The help box is built visible, so it has to be hidden once before first use.
    this.hideHelp();
  }

  hideHelp(): void {
    this.#help.hidden = true;
  }

  showLevel(level: number): void {
    // Level 2 presses index 1 and sets the others to "false"; a level outside the list leaves none
    // pressed.
    for (const [i, it] of this.#levels.entries()) it.setAttribute("aria-pressed", String(i + 1 === level));
  }

  showStatus(): void {
    const { orders, orders_max } = DataManager.userValue;
    this.#activity.textContent = worldActivity()?.name ?? "";
    this.#stamina.textContent = `${text("personal_tl")}${orders}/${orders_max}`;
    // The second argument sets the class outright, so repeated calls don't flip it: 0 orders adds
    // it, 1 removes it.
    this.#stamina.classList.toggle("map-spent", orders <= 0);
  }
}
