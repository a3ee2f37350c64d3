import { text } from "@com/component/helper/StringHelper.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import type { ThingIcon } from "@com/modules/controls/items/ThingIcon.ts";
import type { Label, Node } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** Fills a result popup's line with what came besides the draws, or hides it. */
export function showBonus(line: { Bonus: Node; BonusIcon: ThingIcon; Num: Label }, bonus: ResourceValue | null): void {
  const look = itemLook(bonus);
  line.Bonus.visible = look !== null;
  line.BonusIcon.show(bonus);
  line.Num.text = look && `${text("gashapon_get")}${look.name}x${bonus?.num}`;
}
