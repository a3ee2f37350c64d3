/*
 * Connects what the server answers to what the screen draws. The view asks for the list of its
 * selected page, the model stores the reply and dispatches an event, and a handler here calls the
 * matching open method of the view, which returns without drawing if another page is selected by
 * then. The red dots are set in the same events but without looking at the page, so they also
 * change while another tab is open.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { FriendModel } from "./FriendModel.ts";
import type { FriendView } from "./FriendView.ts";

const GIFT_NOTICES = [
  ["getFriendGiftSuccessEvent", "friend_givesuccess"],
  ["getFriendOneGiftSuccessEvent", "friend_allgivesuccess"],
  ["getFriendGetGiftSuccessEvent", "friend_getsuccess"],
  ["getFriendOneGetGiftSuccessEvent", "friend_allgetsuccess"],
] as const;

/** Draws a reply if its page is still the selected one, and keeps the red dots of applications and gifts true. */
export class FriendController extends Controller<FriendView, FriendModel> {
  override initialize(): void {
    const { view, model } = this;
    const global = GlobalModel.instance;
    this.listen(view, "display", this.#onShown);
    view.listen(global, "outdated", () => view.renew());
    view.listen(global, "GetAddPlayerBlackSuccessEvent", () => model.doGetFriend());
    view.listen(global, "newsLit", () => view.follow());
    view.listen(global, "GetFriendAddSuccessEvent", () => LabelAlert.Show(text("friend_wait")));
    this.listen(global, "getFriendApplyUpSuccessEvent", ({ type }) => type === 1 && model.doGetFriend());
    this.listen(model, ["getFriendSuccessEvent", "getFriendDeleteSuccessEvent"], () => view.openMyFriend());
    this.listen(model, "getFriendRecommandSuccessEvent", () => view.openAddFriend());
    // A search without hits still passes an empty array, which keeps the page on search results.
    // Only `undefined` makes it fall back on the recommended players.
    this.listen(model, "getFriendSearchSuccessEvent", () => view.openAddFriend(model.friendSearchInfo?.values));
    this.listen(model, ["getFriendBlackSuccessEvent", "getFriendBlackRemoveSuccessEvent"], () => view.openBlacklist());
    this.listen(
      model,
      ["getFriendApplyInfoSuccessEvent", "getFriendApplySuccessEvent", "getFriendRefuseSuccessEvent"],
      () => {
        // The slot holds a flag and not a count: three waiting applicants give 1, an empty or
        // unfetched list gives 0.
        const waiting = model.friendApplyInfo?.values.length ? 1 : 0;
        global.redChange(RedSlot.FriendApplications, waiting);
        view.openApplicationList();
      },
    );
    this.listen(
      model,
      [
        "getFriendSuccessEvent",
        "getFriendDeleteSuccessEvent",
        "getFriendGetGiftSuccessEvent",
        "getFriendOneGetGiftSuccessEvent",
      ],
      () => global.redChange(RedSlot.Contact, Number(model.hasGifts)),
    );
    // Who has applied since the list was fetched is not on it.
    this.listen(model, ["getFriendApplySuccessEvent", "getFriendRefuseSuccessEvent"], () => {
      // The reply comes back as `getFriendApplyInfoSuccessEvent`, which this handler doesn't
      // listen to, so an empty answer can't start a loop.
      if (model.friendApplyInfo?.values.length === 0) model.doGetFriendApplyInfo();
    });
    for (const [event, notice] of GIFT_NOTICES) {
      this.listen(model, event, () => {
        LabelAlert.Show(text(notice));
        // Giving to all at once changes no row in the model, so the buttons show the new state
        // only after the list is fetched again.
        view.ask();
      });
    }
  }

  /** The screen opens on the friends whatever tab a jump names. The jump's way back becomes the next target. */
  #onShown(): void {
    GlobalModel.instance.followWayBack();
    this.view.onSelectTab(0);
  }
}
