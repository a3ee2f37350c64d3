import { Controller } from "../../base/Controller.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";
import type { HangupThreeView } from "./HangupThreeView.ts";

/** Brings what the server and other screens tell to the home screen. */
export class HangupThreeController extends Controller<HangupThreeView, HangupThreeModel> {
  override initialize(): void {
    this.view.addEventListener("added", this, this.onViewStart);
  }

  onViewStart(): void {
    this.model.doGetHangupInfo();
  }
}
