import { Controller } from "@com/base/Controller.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GuildNotice } from "@com/data/guildCodes.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ApplyState, type UnionModel } from "./UnionModel.ts";
import type { UnionView } from "./UnionView.ts";

const openHall = (): void => void ModuleManager.openByClass("UnionJoin", { toggle: false });

function openHallForMember(): void {
  if (DataManager.userValue.family_id > 0) openHall();
}

/** The hall's information tells the player's record of the new guild. */
async function joinUnseen(): Promise<void> {
  (await ModuleManager.registerModule("UnionJoin"))?.model.doFamilyMainInfo();
}

/** Follows the answers to applications, and hands over to the hall once the player has a guild. */
export class UnionController extends Controller<UnionView, UnionModel> {
  override initialize(): void {
    const { view, model } = this;
    const global = GlobalModel.instance;
    view.listen(global, "GunionApplyEvent", (id, refused) =>
      model.isStateFalim(id, refused === ApplyState.Applied ? ApplyState.Open : ApplyState.Applied),
    );
    view.listen(global, "unionPushEvent", ({ type, familyId }) => {
      if (type === GuildNotice.Accepted) openHall();
      else if (type === GuildNotice.Refused) model.isStateFalim(familyId, ApplyState.Open);
    });
    this.listen(model, "founded", () => (view.onStage ? openHall() : joinUnseen()));
    // A guild that accepts everybody may do so by its reply alone. The acceptance may have been lost with the connection,
    // and tasks lead members here too.
    view.listen(global, ["guildChanged", "reconnected"], openHallForMember);
    view.listen(model, "unionInfoUpSuccessEvent", openHallForMember);
  }
}
