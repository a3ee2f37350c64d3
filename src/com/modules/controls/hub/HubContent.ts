import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import {
  endOfBattle,
  hidePopup,
  isPopupOpen,
  openPopup,
  type PopupArguments,
  type PopupName,
} from "@com/modules/controls/popups.ts";
import type { View } from "@engine";

/** What a tab of a hub shows. */
export interface HubContent {
  name: ModuleName | PopupName;
  /** Settles when the content is shown, or has failed to open. */
  open(): Promise<unknown>;
  /** Also keeps content that is still being loaded from opening. */
  close(): void;
  isShown(): boolean;
}

/** A popup that opened while the content was loading must stay in front: its overlay covers the hub's back button. */
function putBehindPopups(content: View | null): void {
  if (content?.parent === LayerManager.top) content.parent?.setChildIndex(content, 0);
}

/** The view of a module, as a popup above the hub. One that has more to do than to close has `closeCurrentPopup`. */
export function hostModule(name: ModuleName, layer: "top" | "modal" = "top"): HubContent {
  const view = (): (View & { closeCurrentPopup?(): void }) | null => ModuleManager.getViewByName(name);
  let isWanted = false;
  return {
    name,
    async open() {
      isWanted = true;
      if (!(await ModuleManager.registerModule(name))) return;
      // The player may leave a battle that has begun meanwhile for somewhere else.
      await endOfBattle();
      if (isWanted) await ModuleManager.openByClass(name, { as: "popup", layer: LayerManager[layer], modal: false });
      putBehindPopups(view());
    },
    close() {
      isWanted = false;
      const shown = view();
      if (shown?.closeCurrentPopup) shown.closeCurrentPopup();
      else shown?.close();
    },
    isShown: () => view()?.onStage ?? false,
  };
}

/** The view of a module, as a window in the hub's place. It outlives the hub, and leads back to it by itself. */
export function hostWindow(name: ModuleName): HubContent {
  let isWanted = false;
  return {
    name,
    async open() {
      isWanted = true;
      if ((await ModuleManager.registerModule(name)) && isWanted) await ModuleManager.openByClass(name);
    },
    close() {
      isWanted = false;
    },
    isShown: () => false,
  };
}

/** A popup. To leave the tabs within reach it is defined with `{ layer: "top", modal: false, effect: false }`. */
export function hostPopup<Name extends PopupName>(name: Name, ...args: PopupArguments<Name>): HubContent {
  return {
    name,
    open: () => openPopup(name, ...args).then(putBehindPopups),
    close: () => hidePopup(name),
    isShown: () => isPopupOpen(name),
  };
}

/** The activities of a category (0 recharge, 1 welfare), or the one that a jump has named in `isPulistId`. */
export function hostActivities(category: 0 | 1): HubContent {
  const hub = hostModule("PuList");
  return {
    ...hub,
    open() {
      const global = GlobalModel.instance;
      ModuleManager.getModelByName("PuList")?.deafultIdAndPid(global.isPulistId > 0 ? global.isPulistId : category);
      global.isPulistId = -1;
      return hub.open();
    },
  };
}
