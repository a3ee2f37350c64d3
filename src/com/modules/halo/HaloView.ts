import { text } from "@com/component/helper/StringHelper.ts";
import { freeSpace } from "@com/data/bagSpace.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { Node } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HaloModuleUI } from "@generated/ui/halo/HaloModuleUI.ts";
import type { HaloModel } from "./HaloModel.ts";
import { HaloStar } from "./HaloStar.ts";

const JUMP_PRICE = 7015;
const SHOP_TAB = 6;
const SERIES = 30;
const UNLIT = 0.3;
const STAR_RADIUS = 52;
/** The middles of the five positions. */
const places = [
  [76, 370],
  [96, 170],
  [280, 210],
  [470, 300],
  [460, 76],
] as const;

const priceAt = (star: number) => DataManager.getJsonItem("JsonZhenQiChoose", star)?.zhenqi_cost;

/** The ladder of the halo draw, with its three prices. */
export class HaloView extends HaloModuleUI {
  declare readonly model: HaloModel;
  readonly #lines = places.slice(1).map(([x, y], i) => {
    const [dx, dy] = [places[i][0] - x, places[i][1] - y];
    const line = this.Frame.addChild(new Node());
    line.drawRect(STAR_RADIUS, -3, Math.hypot(dx, dy) - 2 * STAR_RADIUS, 6, "#ffd76a");
    return Object.assign(line, { x, y, alpha: UNLIT, rotation: (Math.atan2(dy, dx) * 180) / Math.PI });
  });
  readonly #stars = places.map(([x, y]) =>
    Object.assign(this.Frame.addChild(new HaloStar()), { x: x - STAR_RADIUS, y: y - STAR_RADIUS }),
  );
  #isFree = false;

  override initialize(): void {
    const { model } = this;
    this.onTap(this.BlessingOne, () => this.#draw(1));
    this.onTap(this.BlessingThirty, () => this.#draw(SERIES));
    this.onTap(this.DirectAccess, this.#jump);
    this.onTap(this.Shop, this.#openShop);
    this.watch(GlobalModel.instance, "outdated", () => model.doGetHalo());
    // While the window is open, the stored jump leads back to where the player came from.
    this.listen(this, "display", () => GlobalModel.instance.finishJump());
    this.listen(model, ["getHaloSuccesEvent", "getHaloStartTopSuccesEvent"], this.#redraw);
    // The model also hears an answer that comes after the player has left.
    model.listen(model, "getHaloStartSuccesEvent", (ids) => this.#drawn(ids));
    // Also when a jump removes the window.
    this.listen(this, "removed", () => GlobalModel.instance.clearOneWayJump());
  }

  #redraw(): void {
    const { star } = this.model;
    const price = priceAt(star);
    if (price === undefined) return;
    const { step_point, ext_First } = DataManager.userValue;
    const isGuided = step_point === TutorialStep.HaloOpenDraw || step_point === TutorialStep.HaloDraw;
    this.#isFree = isGuided && ext_First[FirstFlag.Halo] === 1;
    this.Price1.show(DataManager.getJsonItem("JsonConsumeItem", JUMP_PRICE)?.info ?? null);
    this.DirectAccess.unlit = star === places.length;
    this.Price2.show(UseItemAlert.SILVER, this.#isFree ? 0 : price);
    this.Price3.show(UseItemAlert.SILVER, price * SERIES);
    const names = text("halo_positions").split(",");
    for (const [i, it] of this.#stars.entries()) it.show(i + 1, names[i], i < star);
    for (const [i, line] of this.#lines.entries()) line.alpha = i + 1 < star ? 1 : UNLIT;
    if (step_point === TutorialStep.HaloOpenDraw) advanceTutorialAt(TutorialStep.HaloOpenDraw);
    else advanceTutorialAt(TutorialStep.HaloOpenFromHome);
  }

  #draw(times: number): void {
    const price = priceAt(this.model.star);
    if (price === undefined) {
      refuse("list_waiting");
    } else if (times > freeSpace(ResourceType.GenuineEnergyBid)) {
      LabelAlert.Show(text("halo_maxnumlimit"));
    } else if (UseItemAlert.CheckShow(UseItemAlert.SILVER, this.#isFree && times === 1 ? 0 : price * times)) {
      this.model.doGetHaloStart(times);
    }
  }

  #drawn(ids: readonly number[]): void {
    const halos = ids.map((id) => new ResourceValue({ bid: ResourceType.GenuineEnergyBid, id, num: 1 }));
    RewardPopup.Show(halos, text("halo_get"), text("halo_getitems"));
    this.#redraw();
    ModuleManager.getViewByName("Formation")?.haloUp();
  }

  #jump(): void {
    // Until the star is known, no price is shown.
    if (priceAt(this.model.star) === undefined) refuse("list_waiting");
    else if (this.model.star === places.length) LabelAlert.Show(text("halo_highest"));
    else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, this.Price1.amount)) this.model.doGetHaloStartTop();
  }

  #openShop(): void {
    GlobalConst.ShopIndex = SHOP_TAB;
    this.close();
    void ModuleManager.openByClass("Shop", { toggle: false });
  }
}
