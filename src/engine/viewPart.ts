import { Node } from "./node.ts";
import { Owner } from "./owner.ts";

/**
 * One concern of a screen, as an object of its own: a countdown, a folding menu. It is not a node; it works on nodes of
 * its view, and its listeners, timers and tweens are active while that view is on the stage.
 */
export class ViewPart<V extends Node = Node> extends Owner {
  protected readonly view: V;

  constructor(view: V) {
    super(view.onStage);
    this.view = view;
    const node: Node = view;
    node.subscribe("display", () => this.resumeOwned());
    node.subscribe("undisplay", () => this.pauseOwned());
    node.subscribe("released", () => this.releaseOwned());
  }

  protected override owns(source: object): boolean {
    return source instanceof Node && this.view.contains(source);
  }
}
