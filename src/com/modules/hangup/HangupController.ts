import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HomeController } from "@com/modules/controls/home/HomeController.ts";
import { HangupFloorBoxView } from "./HangupFloorBoxView.ts";
import type { HangupModel } from "./HangupModel.ts";
import type { HangupView } from "./HangupView.ts";

/** What "PersonalPlayerEvent" tells has changed. */
const Changed = { Name: 1, Look: 5 } as const;
/** After so many idle records the player's figure is shown anew. */
const RECORDS_A_LOOK = 3;

/** Adds what only this home has: the staged fights, and the player's figure on the map. */
export class HangupController extends HomeController<HangupView, HangupModel> {
  protected readonly foldDelay = 2000;
  #upAnimCount = 0;

  protected get floorBoxView(): HangupFloorBoxView | null {
    return HangupFloorBoxView.current();
  }

  override initialize(): void {
    super.initialize();
    this.listen(this.model, "getHangupInfoEvent", this.onGetHangupInfo);
    this.listen(GlobalModel.instance, "PersonalPlayerEvent", this.onUpdateFashion);
  }

  onGetHangupInfo(): void {
    // Without a floor record there is no enemy to show; the model has asked for it.
    if (this.model.curFloorValue) this.view.mapView?.startPlayFight();
    this.#upAnimCount = (this.#upAnimCount + 1) % RECORDS_A_LOOK;
    if (this.#upAnimCount === 0) this.onUpdateFashion(Changed.Look);
  }

  onUpdateFashion(type: number): void {
    const party = this.view.mapView?.mineRoleView;
    if (type === Changed.Look) party?.updateRole();
    else if (type === Changed.Name) party?.updateName();
  }

  protected override reportLevel(): void {
    if (GameConfig.LOGIN_PLATFORM !== "pellum_h5_web") super.reportLevel();
  }
}
