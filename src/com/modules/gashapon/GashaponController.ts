import { Controller } from "@com/base/Controller.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { GashaponModel } from "./GashaponModel.ts";
import { GashaponOneSuccessPopup } from "./GashaponOneSuccessPopup.ts";
import { GashaponTenSuccessPopup } from "./GashaponTenSuccessPopup.ts";
import { type GashaponView, SummonTab } from "./GashaponView.ts";

/** Opens the summon screen at the tab of a jump, and shows what was drawn. */
export class GashaponController extends Controller<GashaponView, GashaponModel> {
  override initialize(): void {
    const { view, model } = this;
    view.watch(GlobalModel.instance, "outdated", () => model.doGetGashapon());
    this.listen(view, "display", () => view.onSelectTabbar(this.#readJump()));
    this.listen(view, "undisplay", this.onViewRemove);
    this.listen(model, "getGashaponSuccessEvent", () => view.commitData());
    this.listen(model, "getGashaponRewardSuccessEvent", this.onUpdataGashaponReward);
  }

  onViewRemove(): void {
    if (!GlobalModel.instance.jump.target.name) GlobalModel.instance.modelNameAndIndex("");
  }

  onUpdataGashaponReward(bonus: ResourceValue | null, results: readonly ResourceValue[]): void {
    const [first] = results;
    this.view.commitData();
    if (!first) return;
    if (results.length === 1) GashaponOneSuccessPopup.Show(first, bonus);
    else GashaponTenSuccessPopup.Show(results, bonus);
    this.view.onSelectTabbar(first.bid === ResourceType.HeroBid ? SummonTab.Heroes : SummonTab.Equipment);
    ModuleManager.getViewByName("Formation")?.equipUp();
  }

  /** Takes the tab from a jump to this screen, and leaves its way back for the next module. */
  #readJump(): number {
    const { name, tab } = GlobalModel.instance.jump.target;
    if (name !== "Gashapon") return SummonTab.Heroes;
    GlobalModel.instance.finishJump();
    return tab;
  }
}
