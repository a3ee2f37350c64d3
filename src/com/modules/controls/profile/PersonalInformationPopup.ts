/*
 * Adds befriending, blocking and a way to the lineup to the base card, which hands each action the
 * loaded profile. Requests go out through `GlobalModel`, and its success events, not the taps,
 * bring up the confirmations.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { vipText } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { PlayerCard } from "./PlayerCard.ts";

/** The card of a player who need not be a friend. */
export class PersonalInformationPopup extends popup("PersonalInformationPopup", PlayerCard) {
  constructor() {
    super();
    const global = GlobalModel.instance;
    this.listen(global, "GetFriendAddSuccessEvent", () => LabelAlert.Show(text("friend_wait")));
    this.listen(global, "GetAddPlayerBlackSuccessEvent", () => LabelAlert.Show(text("profile_blocked")));
    this.offer(this.AddFriend, ({ id }) => global.doGetFriendAdd(id));
    this.offer(this.Shield, ({ id, nickname }) =>
      CustomAlert.Show(text("profile_block", nickname), {
        ask: true,
        // Any answer but yes ends here, so nothing is sent.
        onClose: (yes) => yes && global.doAddPlayerBlack(id),
      }),
    );
    this.offer(this.PersonalSpace, ({ id, nickname }) => {
      this.close();
      void openPopup("LineupPreView", id, nickname);
    });
  }

  /**
   * The base card calls this while it fills in a profile. Its own version reads `JsonVipLevelup`
   * and gives an empty text for a level without a row.
   */
  override vipMark(vip: number): string {
    return vipText(vip);
  }
}
