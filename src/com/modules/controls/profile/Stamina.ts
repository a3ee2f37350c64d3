import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { ViewPart } from "@engine";
import type { PersonalPopupUI } from "@generated/ui/controls/profile/PersonalPopupUI.ts";

/** The stamina in the profile, with the time to its next point. It keeps the player's record current while it counts. */
export class Stamina extends ViewPart<PersonalPopupUI> {
  readonly #countdown = new Countdown(
    this.view,
    (seconds) => this.#tick(seconds),
    () => this.#gain(),
  );
  /** The seconds from the next point to the last one. */
  #afterNext = 0;

  /** The record's times are those of the login, so the count waits for fresh ones. */
  refresh(): void {
    this.#countdown.stop();
    this.off(this.#count);
    if (this.#draw() <= 0) return;
    this.listenOnce(GlobalModel.instance, "RefreshUserData", this.#count);
    GlobalModel.instance.doUpdateCharacter();
  }

  /** Returns how many points are missing. */
  #draw(): number {
    const { orders, orders_max } = DataManager.userValue;
    this.view.NumYs.text = orders;
    this.view.NumYs.color = orders >= orders_max ? ColorHelper.GreenString : ColorHelper.RedString;
    this.view.NumMax.text = `/${orders_max}`;
    this.view.isTime.text = "";
    return orders_max - orders;
  }

  #count(): void {
    const { order_left_time, order_full_time } = DataManager.userValue;
    this.#afterNext = Math.max(0, order_full_time - order_left_time);
    if (this.#draw() > 0 && order_left_time > 0) this.#countdown.start(order_left_time);
  }

  #tick(seconds: number): void {
    this.view.isTime.text = StringHelper.formatTime4(seconds);
    DataManager.userValue.order_full_time = this.#afterNext + seconds;
  }

  #gain(): void {
    const { userValue } = DataManager;
    const missing = userValue.orders_max - ++userValue.orders;
    if (missing > 0) userValue.order_left_time = Math.ceil(userValue.order_full_time / missing);
    this.#count();
  }
}
