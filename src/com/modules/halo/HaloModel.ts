import { Model } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { halo } from "@com/server/operations/heroes.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { GenuineStartRequest, type GenuineStartResponse } from "@generated/proto/com/modules/halo/data/vo.ts";

type HaloEvents = {
  getHaloSuccesEvent: [];
  getHaloStartSuccesEvent: [ids: readonly number[]];
  getHaloStartTopSuccesEvent: [];
};

/** The star on which the ladder stands. */
export class HaloModel extends Model<HaloEvents> {
  star = 0;

  override initialize(): void {
    const moved = (event: "getHaloSuccesEvent" | "getHaloStartTopSuccesEvent") => (reply: { star: number }) => {
      LoadBar1.instance.Hide();
      this.star = reply.star;
      this.dispatchEvent(event);
    };
    this.addRequest(halo.getHalo, moved("getHaloSuccesEvent"));
    this.addRequest(halo.getHaloStartTop, moved("getHaloStartTopSuccesEvent"), {
      busy: false,
      refused: () => LoadBar1.instance.Hide(),
    });
    this.addRequest(halo.getHaloStart, this.#drawn, { busy: false, refused: this.#failed });
  }

  doGetHalo(): void {
    this.request(halo.getHalo);
  }

  doGetHaloStart(num: number): void {
    if (this.request(halo.getHaloStart, new GenuineStartRequest({ num }))) LoadBar1.instance.Show();
  }

  doGetHaloStartTop(): void {
    // No draw may follow before its new price is known.
    if (this.request(halo.getHaloStartTop)) LoadBar1.instance.Show();
  }

  #drawn({ star, values }: GenuineStartResponse): void {
    LoadBar1.instance.Hide();
    this.star = star;
    DataManager.userValue.useFirst(FirstFlag.Halo);
    this.dispatchEvent("getHaloStartSuccesEvent", values);
  }

  #failed(_: GenuineStartRequest, result: ActionResult | null): void {
    LoadBar1.instance.Hide();
    if (!result) DataManager.userValue.useFirst(FirstFlag.Halo);
    if (DataManager.userValue.step_point === TutorialStep.HaloDraw) hooks.tutorial.hide();
  }
}
