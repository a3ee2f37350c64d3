import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { LikeButtonUI } from "@generated/ui/controls/ranks/LikeButtonUI.ts";

export interface Like {
  /** Likes received, where the ranking tells them. */
  count?: number;
  /** The player has given theirs. */
  given: boolean;
  /** Another word for the button, in either state. */
  label?: string;
  /** The button pulses until the like is given. */
  pulses?: boolean;
  onLike(): void;
  /** A tap after the like was given; without it the button is disabled then. */
  onRepeat?(): void;
}

/** Likes a ranked player once, and counts the likes. */
export class LikeButton extends LikeButtonUI {
  show(like: Like | undefined): void {
    this.visible = Boolean(like);
    if (!like) return;
    this.BtnLike.label = like.label ?? text(like.given ? "rank_liked" : "rank_like");
    this.BtnLike.unlit = like.given;
    this.BtnLike.locked = like.given && !like.onRepeat;
    AnimHelper.planAndStopAnim("Swell", Boolean(like.pulses) && !like.given, this);
    this.Counter.visible = like.count !== undefined;
    this.Likes.text = StringHelper.formatNumber(like.count ?? 0);
    this.height = this.Counter.visible ? 64 : 40;
    this.onTap(this.BtnLike, () => (like.given ? like.onRepeat?.() : like.onLike()));
  }
}
