import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";

export const ReturnName = {
  /** The name of the first thing of a reward string, with its count in front if asked: "500元宝". */
  xz(rewards: string | null | undefined, withCount = false): string {
    const thing = ResourceHelper.itemStrToValueAtOnce(rewards);
    if (!thing) return "";
    return (withCount ? thing.num : "") + (ResourceHelper.row(thing.bid, thing.id)?.name ?? "");
  },
};
