/*
 * Binds the mailbox's state, its screen and its controller into one module, creating one of each
 * per instance.
 */
import { Module } from "@com/base/Module.ts";
import { MailController } from "./MailController.ts";
import { MailModel } from "./MailModel.ts";
import { MailView } from "./MailView.ts";

/** The player's mailbox. */
export class MailModule extends Module {
  readonly model = new MailModel();
  readonly view = new MailView();
  override readonly controller = new MailController();
}
