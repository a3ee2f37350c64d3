/*
 * Builds the guild hall's model, view and controller together, so each instance of the module
 * starts with its own empty guild record.
 */
import { Module } from "@com/base/Module.ts";
import { UnionJoinController } from "./UnionJoinController.ts";
import { UnionJoinModel } from "./UnionJoinModel.ts";
import { UnionJoinView } from "./UnionJoinView.ts";

/** The hall of the player's guild. */
export class UnionJoinModule extends Module {
  readonly model = new UnionJoinModel();
  readonly view = new UnionJoinView();
  override readonly controller = new UnionJoinController();
}
