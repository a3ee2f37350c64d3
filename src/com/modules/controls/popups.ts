import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { isWithheld } from "@com/data/payments.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { loadClass, loadFiles, tellDelay, tellLoadFailure } from "@com/manager/CodePackage.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { type Popups, popupPackages } from "@generated/popups.ts";
import { closePopups, type ShowArguments } from "./popup.ts";

export type PopupName = keyof Popups;

export type PopupArguments<Name extends PopupName> = ShowArguments<Popups[Name]>;

interface PopupClass<Popup> {
  module: ModuleName | undefined;
  Show(...args: unknown[]): Popup | null;
}

/** Stories and lessons that go on in a battle, and notices: they stay when one begins. */
const battleCompanions: readonly string[] = ["DialoguePopup", "GuidePopup", "LabelAlert"] satisfies PopupName[];
/** By the dialog's own name, which has a number where several can be open. */
export const accompaniesBattles = (name: string): boolean => battleCompanions.includes(name.replace(/\d+$/, ""));

/** For each popup that is being loaded, the latest call that asked for it. */
const requests = new Map<string, object>();

/** A popup while it is open. */
export const openedPopup = <Name extends PopupName>(name: Name) =>
  CustomPopUpManager.dialogs.find((it) => it.name === name) as Popups[Name] | undefined;

export const isPopupOpen = (name: PopupName): boolean => openedPopup(name) !== undefined;

/** A battle may begin while a popup or module is being loaded, which must not open over it then. */
export async function endOfBattle(): Promise<void> {
  const global = GlobalModel.instance;
  while (global.isBattle)
    await new Promise<void>((resolve) => global.listenOnce(global, "battleFinish", () => resolve()));
}

/**
 * Opens a popup of any feature, after downloading its code, scenes and pictures. Null when it didn't open; where that is
 * because it could not be loaded, or sells for money while payments are off, the player is told.
 */
export async function openPopup<Name extends PopupName>(
  name: Name,
  ...args: NoInfer<PopupArguments<Name>>
): Promise<Popups[Name] | null> {
  if (isWithheld(name)) {
    hooks.notice(text("充值已关闭"));
    return null;
  }
  const code = popupPackages[name];
  const request = {};
  const wasBattle = GlobalModel.instance.isBattle;
  requests.set(name, request);
  const isWanted = (): boolean => requests.get(name) === request;
  let Popup: PopupClass<Popups[Name]>;
  try {
    tellDelay(code);
    [Popup] = await Promise.all([loadClass<typeof Popup>(code), loadFiles(code)]);
  } catch (error) {
    console.warn(`The popup ${name} could not be loaded:`, error);
    if (isWanted()) tellLoadFailure(error);
    return null;
  }
  if (Popup.module && !(await ModuleManager.registerModule(Popup.module))) return null;
  if (!wasBattle && !accompaniesBattles(name)) await endOfBattle();
  return isWanted() ? Popup.Show(...args) : null;
}

/** Closes a popup without loading it. One that is still being loaded doesn't open. */
export function hidePopup(name: PopupName): void {
  requests.delete(name);
  closePopups((it) => it.name === name);
}
