import type { Node, Tab } from "@engine";

/** The pages behind a tab strip: one shows at a time, and each is built when it is first wanted. */
export class TabPages<Page extends Node = Node> {
  readonly #host: Node;
  readonly #create: readonly (() => Page)[];
  readonly #pages: Page[] = [];
  /** Called with a page's index after it is shown. */
  onShow: ((page: Page, index: number) => void) | null = null;
  current: Page | null = null;

  constructor(tab: Tab, host: Node, create: readonly (() => Page)[]) {
    this.#host = host;
    this.#create = create;
    tab.selectHandler = (index) => this.show(index);
  }

  show(index: number): void {
    const create = this.#create[index];
    const page = this.#pages[index] ?? create?.() ?? null;
    if (page === this.current) return;
    this.current?.removeSelf();
    this.current = page;
    if (!page) return;
    this.#pages[index] = page;
    this.#host.addChild(page);
    this.onShow?.(page, index);
  }

  /** Pages live as long as their screen, also those that are not shown. */
  destroy(): void {
    for (const page of this.#pages) page?.destroy();
  }
}
