import { SuperFirstRechargePanel } from "@com/modules/controls/offers/SuperFirstRechargePanel.ts";
import { ActivityScreen } from "./ActivityScreen.ts";

/** The panel of the super first recharge brings its own banner, and asks the global model for its state. */
export class SuperFirstRechargeView extends ActivityScreen {
  constructor(...args: ConstructorParameters<typeof ActivityScreen>) {
    super(...args);
    this.Nothing.visible = false;
    const panel = this.addChild(new SuperFirstRechargePanel());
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
