import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** The things of a string `kind,id,count|…`, with a fourth part as their `tid` if wanted. */
export function readRewards(items: string | null | undefined, withTid = false): ResourceValue[] {
  return (items ? items.split("|") : []).map((item) => {
    const [bid = 0, id = 0, num = 0, tid] = item.split(",").map((it) => Number.parseInt(it, 10) || 0);
    return new ResourceValue({ bid, id, num, tid: withTid ? tid : null });
  });
}
