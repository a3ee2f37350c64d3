import { type Node, type Timeline, Tween } from "@engine";

/** An animation of a view, or an effect node that carries one. */
type Playable = Pick<Timeline, "isPlaying" | "count" | "play" | "gotoAndStop">;

function find(view: Node, name: string): Playable | null {
  const member: unknown = Reflect.get(view, name) ?? view.getChildByName(name);
  return member && typeof member === "object" && "gotoAndStop" in member ? (member as Playable) : null;
}

function run(animation: Playable | null, play: boolean): void {
  if (!animation) return;
  if (!play) animation.gotoAndStop(animation.count);
  else if (!animation.isPlaying) animation.play();
}

/** Starts and stops the small animations that draw attention to something. */
export class AnimHelper {
  /** Starts one animation of a view, or brings it to its end, and before that ends those in `stop`. */
  static planAndStopAnim(name: string, play: boolean, view: Node, suffix = "", stop: readonly string[] = []): void {
    AnimHelper.planImgAndStopAnim([name + suffix], play, view, stop);
  }

  static planImgAndStopAnim(names: readonly string[], play: boolean, view: Node, stop: readonly string[] = []): void {
    for (const name of stop) run(find(view, name), false);
    for (const name of names) run(find(view, name), play);
  }

  /** Pulses parts of a view once. */
  static palnTweenOneAmin(names: readonly string[], view: Node): void {
    for (const name of names) {
      const node = (Reflect.get(view, name) ?? view.getChildByName(name)) as Node | null;
      if (!node) continue;
      const shrink = (): void => void Tween.to(node, { scale: 1 }, 300);
      Tween.to(node, { scale: 1.2 }, 300, { complete: shrink });
    }
  }
}
