import { type Node, type View, ViewPart } from "@engine";

/** Shows one page at a time in a host. Each showing builds the page anew. */
export class FreshPages extends ViewPart {
  current: View | null = null;

  constructor(host: Node) {
    super(host);
  }

  /** Null leaves the host empty. */
  show(page: View | null, model: unknown = null): void {
    this.current?.removeSelf();
    // The page may be the one whose tap is being handled.
    this.current?.destroyLater();
    this.current = page;
    if (!page) return;
    page.settle(model);
    this.view.addChild(page);
  }
}
