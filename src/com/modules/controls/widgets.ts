/*
 * Puts the widget classes into the engine's component registry, so that a scene can create them by
 * name. One table serves both sides: initWidgets copies it at run time, and the types derived from
 * it extend the Widgets interface, so a class added there becomes known to the registry and the
 * type checker together.
 */
import { ClaimButton } from "@com/modules/controls/common/ClaimButton.ts";
import { RedDot } from "@com/modules/controls/common/RedDot.ts";
import { CountStepper } from "@com/modules/controls/counts/CountStepper.ts";
import { RoleAnimItemRender } from "@com/modules/controls/items/figures.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { GoodsItemRender2 } from "@com/modules/controls/items/GoodsItemRender2.ts";
import { GoodsItemRender3 } from "@com/modules/controls/items/GoodsItemRender3.ts";
import { GoodsItemRender4 } from "@com/modules/controls/items/GoodsItemRender4.ts";
import { GoodsItemRender5 } from "@com/modules/controls/items/GoodsItemRender5.ts";
import { GoodsItemRender7 } from "@com/modules/controls/items/GoodsItemRender7.ts";
import { GoodsItemRender8 } from "@com/modules/controls/items/GoodsItemRender8.ts";
import { GoodsSelectItemRender } from "@com/modules/controls/items/GoodsSelectItemRender.ts";
import { LevellimitRender } from "@com/modules/controls/items/LevellimitRender.ts";
import { Price } from "@com/modules/controls/items/Price.ts";
import {
  HItemListRender,
  HItemListRender2,
  HItemListRender3,
  HItemListRender4,
  HItemListRender5,
  HItemListRender6,
} from "@com/modules/controls/items/strips.ts";
import { ThingIcon } from "@com/modules/controls/items/ThingIcon.ts";
import { sceneRegistry } from "@engine";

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
  Price,
  RedDot,
  RoleAnimItemRender,
  ThingIcon,
};

/**
 * Turns each class into the type of its objects: the key Price stands for a Price instance, not
 * for its constructor.
 */
type Instances = { [Name in keyof typeof widgets]: InstanceType<(typeof widgets)[Name]> };

/**
 * Merges into the interface that components.ts declares. An interface can't extend a mapped type
 * written inline, hence the named Instances.
 */
declare module "@com/component/components.ts" {
  interface Widgets extends Instances {}
}

/** After `initComponents`. */
export function initWidgets(): void {
  // The shorthand keys become the registry names, so renaming one breaks scenes that use it. An
  // entry already there under the same name is replaced.
  Object.assign(sceneRegistry.components, widgets);
}
