import { vocabulary } from "@engine";
import { ClaimButton } from "./ClaimButton.ts";
import { CountStepper } from "./CountStepper.ts";
import { RoleAnimItemRender } from "./itemrender/figures.ts";
import { GoodsItemRender } from "./itemrender/GoodsItemRender.ts";
import { GoodsItemRender2 } from "./itemrender/GoodsItemRender2.ts";
import { GoodsItemRender3 } from "./itemrender/GoodsItemRender3.ts";
import { GoodsItemRender4 } from "./itemrender/GoodsItemRender4.ts";
import { GoodsItemRender5 } from "./itemrender/GoodsItemRender5.ts";
import { GoodsItemRender7 } from "./itemrender/GoodsItemRender7.ts";
import { GoodsItemRender8 } from "./itemrender/GoodsItemRender8.ts";
import { GoodsSelectItemRender } from "./itemrender/GoodsSelectItemRender.ts";
import { LevellimitRender } from "./itemrender/LevellimitRender.ts";
import {
  HItemListRender,
  HItemListRender2,
  HItemListRender3,
  HItemListRender4,
  HItemListRender5,
  HItemListRender6,
} from "./itemrender/strips.ts";
import { RedDot } from "./RedDot.ts";

/** The widgets of this folder that scene files may name, as they name components. */
const widgets = {
  ClaimButton,
  CountStepper,
  GoodsItemRender,
  GoodsItemRender2,
  GoodsItemRender3,
  GoodsItemRender4,
  GoodsItemRender5,
  GoodsItemRender7,
  GoodsItemRender8,
  GoodsSelectItemRender,
  HItemListRender,
  HItemListRender2,
  HItemListRender3,
  HItemListRender4,
  HItemListRender5,
  HItemListRender6,
  LevellimitRender,
  RedDot,
  RoleAnimItemRender,
};

type Instances = { [Name in keyof typeof widgets]: InstanceType<(typeof widgets)[Name]> };

declare module "../../component/components.ts" {
  interface Widgets extends Instances {}
}

/** After `initComponents`. */
export function initWidgets(): void {
  Object.assign(vocabulary.components, widgets);
}
