import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Post } from "@com/data/guildCodes.ts";

export const postName = (post: number): string =>
  text(post === Post.Leader ? "union_scrhz" : post === Post.Vice ? "union_scrfhz" : "union_scrcy");

export const isLeader = (): boolean => DataManager.userValue.family_place === Post.Leader;

/** The leader and the vice leaders. */
export const isOfficer = (): boolean => isLeader() || DataManager.userValue.family_place === Post.Vice;

/** Whether the player may manage a member who holds this post. */
export const outranks = (post: number): boolean => isOfficer() && DataManager.userValue.family_place < post;
