import { text } from "@com/component/helper/StringHelper.ts";
import { SuperFirstRechargePanel } from "@com/modules/controls/offers/SuperFirstRechargePanel.ts";
import { isClaimed, isReady } from "../records.ts";
import { ActivityScreen } from "./ActivityScreen.ts";

/** In the hub the main button says what it will do. */
class GiftPanel extends SuperFirstRechargePanel {
  override onSelectTab(index: number): void {
    super.onSelectTab(index);
    const days = this.gifts[index]?.values ?? [];
    const isPaid = days.some((it) => isReady(it) || isClaimed(it));
    this.Recharge.label = text(isPaid ? "superfirstrecharge_receive" : "superfirstrecharge_recharge");
    this.Recharge.visible = !days.every(isClaimed);
  }
}

/** The panel of the super first recharge brings its own banner, and asks the global model for its state. */
export class SuperFirstRechargeView extends ActivityScreen {
  constructor(...args: ConstructorParameters<typeof ActivityScreen>) {
    super(...args);
    this.Waiting.visible = false;
    const panel = this.addChild(new GiftPanel());
    panel.scale = this.height / panel.height;
    panel.x = (this.width - panel.width * panel.scale) / 2;
  }

  commitData(): void {}
  protected draw(): void {}
  protected get record() {
    return null;
  }
  protected override get banner(): string {
    return "";
  }
}
