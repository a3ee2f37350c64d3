import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** One entry of a grid of things to choose from. */
export class GoodsData {
  /** `tid` is the pid of the owned hero, piece or stack; a hero's `ctype` its quality; `id` 0 an empty place. */
  resourceValue = new ResourceValue();
  /** Kept here and not in the cell, which serves other entries as well. */
  selected = false;

  constructor(resourceValue?: ResourceValue) {
    if (resourceValue) this.resourceValue = resourceValue;
  }
}
