import { Model } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { halo } from "@com/server/operations/heroes.ts";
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
      this.star = reply.star;
      this.dispatchEvent(event);
    };
    this.addRequest(halo.getHalo, moved("getHaloSuccesEvent"), { busy: false });
    this.addRequest(halo.getHaloStartTop, moved("getHaloStartTopSuccesEvent"), { busy: false });
    this.addRequest(halo.getHaloStart, this.#drawn, { busy: false, refused: this.#failed });
  }

  doGetHalo(): void {
    this.request(halo.getHalo);
  }

  doGetHaloStart(num: number): void {
    if (this.request(halo.getHaloStart, new GenuineStartRequest({ num }))) LoadBar1.instance.Show();
  }

  doGetHaloStartTop(): void {
    this.request(halo.getHaloStartTop);
  }

  #drawn({ star, values }: GenuineStartResponse): void {
    LoadBar1.instance.Hide();
    this.star = star;
    DataManager.userValue.ext_First[FirstFlag.Halo] = 0;
    this.dispatchEvent("getHaloStartSuccesEvent", values);
  }

  #failed(): void {
    LoadBar1.instance.Hide();
    if (DataManager.userValue.step_point === TutorialStep.HaloDraw) hooks.tutorial.hide();
  }
}
