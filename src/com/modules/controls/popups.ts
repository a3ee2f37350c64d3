import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Logger } from "@com/utils/Logger.ts";

interface PopupClass {
  Show(...args: unknown[]): unknown;
}

/** The popups of all features. Their code comes when they are first wanted. */
const files = import.meta.glob<Record<string, PopupClass>>("/src/com/modules/**/*Popup.ts");

const pathOf = (name: string): string | undefined => Object.keys(files).find((it) => it.endsWith(`/${name}.ts`));

/** For what comes up by itself: nobody wants to hear that it is not built yet. */
export const hasPopup = (name: string): boolean => pathOf(name) !== undefined;

/** Opens a popup of another feature by its name; one that is not built yet says so. */
export async function openPopup(name: string, ...args: unknown[]): Promise<void> {
  const path = pathOf(name);
  if (!path) {
    Logger.log(`The popup ${name} is not built yet.`);
    LabelAlert.Show(DataManager.GetLanguage("common_notopen") ?? "敬请期待");
    return;
  }
  const code = await files[path]!();
  code[name]?.Show(...args);
}
