import { Module } from "@com/base/Module.ts";
import { FriendController } from "./FriendController.ts";
import { FriendModel } from "./FriendModel.ts";
import { FriendView } from "./FriendView.ts";

/** Friends, their daily gifts, applications and the blacklist. */
export class FriendModule extends Module {
  readonly model = new FriendModel();
  readonly view = new FriendView();
  override readonly controller = new FriendController();
}
