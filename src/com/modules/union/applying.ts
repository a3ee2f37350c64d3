import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import type { FamilyApplyValue } from "@generated/proto/com/modules/union/data/vo.ts";
import { ApplyState, type UnionModel } from "./UnionModel.ts";

/** Tells why something can't be done. */
export function decline(key: TextKey, ...args: unknown[]): false {
  LabelAlert.Show(text(key, ...args));
  return false;
}

function waitText(seconds: number): string {
  if (seconds >= HOUR_SECONDS) return StringHelper.formatTime1H(seconds);
  return seconds >= 60 ? StringHelper.formatTime1M(seconds) : StringHelper.formatTime1S(seconds);
}

/** Whether the wait after leaving a guild is over; if not, a notice says how long it is. */
export const mayJoin = ({ coolDown }: UnionModel): boolean =>
  coolDown === 0 || decline("union_tuichugonghui", waitText(coolDown));

/** Applies, or takes the application back. The lists show the new state at once, and a refusal undoes it. */
export function toggleApplication(model: UnionModel, { state, family }: FamilyApplyValue): void {
  if (!mayJoin(model) || !family) return;
  if (state !== ApplyState.Open && state !== ApplyState.Applied) return;
  model.isStateFalim(family.id, state === ApplyState.Open ? ApplyState.Applied : ApplyState.Open);
  GlobalModel.instance.doApply(family.id, state);
}
