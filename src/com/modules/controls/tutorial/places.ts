import { DataManager } from "@com/data/DataManager.ts";
import type { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName, ModuleOf } from "@com/manager/ModuleName.ts";
import { openedPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { List, Node } from "@engine";
import type { Find, Guide, Route, StepHandler } from "./stepHandlers.ts";

// Functions with which steps find their controls. Each finds nothing once the player is past that control.

/** A module's view while it is on the stage. */
export function screen<Name extends ModuleName>(name: Name): NonNullable<ModuleOf<Name>["view"]> | null {
  const view = ModuleManager.getViewByName(name);
  return view?.onStage ? view : null;
}

export const dialog = openedPopup;

/** A named node of a scene whose class is not known here, such as a list's cell or a hero tab. */
export function part(owner: object | null | undefined, name: string): Node | null {
  const node: unknown = owner && Reflect.get(owner, name);
  return node instanceof Node ? node : null;
}

/** The cell of the first row that fits, scrolled into view and held there. */
export function cell<Row>(guide: Guide, list: Node | null | undefined, fits: (row: Row, index: number) => unknown) {
  if (!(list instanceof List)) return null;
  const index = (list.array as Row[]).findIndex(fits);
  if (index < 0) return null;
  guide.lockList(list, index);
  return list.getCell(index) as Node | null;
}

export const nth = (wanted: number) => (_: unknown, index: number) => index === wanted;

// Handlers

export const point =
  (route: Route): StepHandler =>
  (guide) =>
    guide.playHand(route);

export const describe: StepHandler = (guide) => guide.playDesc();

/** For the first step of a guide, which may be started over any screen, but waits for a fight or a story to end. */
export const fromHome =
  (handler: StepHandler): StepHandler =>
  (guide) => {
    if (GlobalModel.instance.isBattle || dialog("DialoguePopup")) {
      guide.pause();
      guide.wait(500, () => fromHome(handler)(guide));
      return;
    }
    guide.openHangupView();
    handler(guide);
  };

/** The first step of a guide that begins by pointing. */
export const begin = (route: Route): StepHandler => fromHome(point(route));

// The home screen

export const home = () => GlobalModel.instance.isUboThreeView();

export const isIn = (name: string) => (): boolean => home()?.userInfoView?.isModelName === name;

/** An entry of the navigation bar. */
export const nav =
  (name: string): Find =>
  (guide) =>
    !isIn(name)() && cell<{ name: string }>(guide, home()?.userInfoView?.listMain, (it) => it.name === name);

/** Leaves the map or the open window. */
export const back: Find = () => dialog("MapPopup")?.BtnBack ?? part(ModuleManager.showingWindow, "BtnBack");

/** An icon of the home screen's list of features. */
export const feature =
  (name: string): Find =>
  (guide) => {
    guide.conversion();
    return part(
      cell<{ name: string }>(guide, home()?.BottomList, (it) => it.name === name),
      "button",
    );
  };

/** The way to a tab of a hub. */
export const toTab = (name: "Play" | "Battlefield" | "Courtesy", index: number): [tab: Find, entry: Find] => [
  (guide) => {
    const hub = screen(name);
    return hub?.currentIndex !== index && cell<{ index: number }>(guide, hub?.TabList, (it) => it.index === index);
  },
  nav(name),
];

/** The hint of a screen that any tap closes. */
export const anywhere = (hint: Node | null | undefined) => hint && { anywhere: hint };

export const closeReward: Find = () => anywhere(RewardPopup.instance()?.CloseLabel);

// The lineup screen

export const lineup = () => screen("Formation");
export const toLineup = nav("Formation");

export const selectedHero = () => lineup()?.model.selectedHero?.heroValue;

/** The head of a slot. A tap on the selected one would replace its hero. */
export const head = (guide: Guide, slot: number) =>
  lineup()?.model.curSelectHeroIndex !== slot && cell(guide, lineup()?.ListHead, nth(slot));

/** The first open slot without a hero; -1 when there is none. */
export const freeSlot = (): number =>
  DataManager.upHeros.findIndex((it) => !it.heroInfo && it.openLevel <= DataManager.userValue.level);

/** A control of a hero tab. */
export const onTab =
  (training: Training, name: string): Find =>
  () =>
    part(lineup()?.tabViews[training], name);

/** The way to a hero tab. A tap on the open one would close it. */
export const toHeroTab = (training: Training): [tab: Find, entry: Find] => [
  (guide) =>
    lineup()?.curSelect !== training && cell<{ type: number }>(guide, lineup()?.TabList, (it) => it.type === training),
  toLineup,
];

/** A step that waits for a hero tab to open. */
export function openHeroTab(training: Training): Route {
  const [at, entry] = toHeroTab(training);
  return { at, via: [entry], done: () => lineup()?.curSelect === training };
}
