import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** Puts a player on the blacklist, after asking. */
export function askToBlock({ id, nickname }: RoleValue): void {
  CustomAlert.Show(text("friend_confrontationtips", nickname), {
    ask: true,
    onClose: (yes) => yes && GlobalModel.instance.doAddPlayerBlack(id),
  });
}
