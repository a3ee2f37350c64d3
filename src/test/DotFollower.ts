import { Attention } from "@com/component/Attention.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RedDot } from "@com/modules/controls/common/RedDot.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { Price } from "@com/modules/controls/items/Price.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { Button, hit, Image, List, type Node, priceAt, stage, Tab, View } from "@engine";
import type * as battle from "@practice/areas/battle.ts";
import { held } from "./differences.ts";
import type { GameDriver } from "./GameDriver.ts";
import { areaOf, isShown, lineage, screens, shortName, textsIn, within } from "./nodes.ts";
import { problems } from "./problems.ts";
import { findAll, reach, type Target } from "./targets.ts";

/** What a player presses on marked pages that mark no control, and have no main button for it. */
const unmarked: Target[] = [
  "HaloStrengthenView/AutomaticSelection",
  "FriendList/Rows/0/Action1",
  "MineModule/Mine2",
  "UnionEnvelopeGrab/RedList/0",
  "DescLj",
];

/** The main button of a page or dialog is golden, and green where it gives a reward. */
const isMainButton = (node: Node): boolean =>
  node instanceof Button && /btn_(gold|green)/.test(node.skin) && !node.unlit && !node.locked;

/** The floating button, which what others write lights at any time. */
const CONTACT = "CitySubNavigationsItemRender2";

/** The tab of the chat: its dot goes out when the chat is closed. */
const CHAT = "Tab0,ContactModule,TabList/0";

/** So many presses that each brought something show that a dot is right. */
const ENOUGH = 4;

/** A control with a red dot, or one that pulses in its place. */
interface Marked {
  control: Node;
  /** To know it again. */
  id: string;
  /** For messages. */
  label: string;
  /** The page that it leads to is open. */
  isOpen: boolean;
  /** Of several that each lead to a page, the one whose page is open. */
  openTab: Node | undefined;
}

const isDot = (node: Node): boolean => node instanceof Image && node.skin.includes("/red_dot");
const canBeLit = (node: Node): boolean => isDot(node) && !(node instanceof RedDot && node.slots.length === 0);
const isPulse = (node: Node): boolean => node instanceof Attention && node.isPlaying;

function isCell(node: Node): boolean {
  if (node.parent instanceof Tab) return true;
  const list = node.parent?.parent;
  return list instanceof List && list.selectEnable && list.cells.includes(node);
}

const isControl = (node: Node): boolean => node.hasEventListener("click") || isCell(node);

/** What a mark stands on: what holds it, or else what lies under its lower left corner. */
function controlUnder(mark: Node): Node | undefined {
  const holder = lineage(mark).find(isControl);
  if (holder && holder.width < stage.width * 0.98) return holder;
  const { left, bottom } = areaOf(mark);
  return lineage(hit(stage, left + 2, bottom - 2) ?? stage).find(isControl);
}

/** The marks that are on. A pulse can't be seen all the time. */
const marksIn = (root: Node): Node[] =>
  within(root, { hidden: true }).filter(
    (it) => (isDot(it) || isPulse(it)) && lineage(it).every(({ visible }) => visible),
  );

function markedControls(screen: Node): Node[] {
  const found = marksIn(screen).flatMap((mark) => {
    const control = controlUnder(mark);
    // What can have a dot may pulse without it.
    const isDark = control && !marksIn(control).some(isDot) && within(control, { hidden: true }).some(canBeLit);
    return control && !(isPulse(mark) && isDark) ? control : [];
  });
  return [...new Set(found)].filter((it) => !isDear(it));
}

/** Whether it takes gold or real money. */
function isDear(control: Node): boolean {
  const path = lineage(control);
  const price = priceAt(path);
  // The cornucopia gives more than it takes.
  if (path.some((it) => it.constructor.name === "CornucopiaView")) return false;
  return price !== null && !(price instanceof Price && !price.takesGold);
}

const isOpen = (control: Node): boolean =>
  ["selected", "select"].some((it) => Reflect.get(Object(Reflect.get(control, "dataSource")), it) === true) ||
  within(control).some(
    (it) =>
      (it instanceof Button && it.selected) ||
      (it instanceof Image && /row_select/.test(it.skin)) ||
      // The guild's open tab. Today's place in the check-in has the same frame, and can be pressed.
      (it instanceof Image && /card_select/.test(it.skin) && shortName(it) === "BtnSelect"),
  );

/** The hubs share a class. */
const screenName = (view: View): string =>
  view instanceof HubView ? view.Title.text : view.name || view.constructor.name;

function describe(control: Node): Marked {
  const path = lineage(control);
  const list = path.find((it) => it instanceof List || it instanceof Tab);
  const cells: readonly (Node | null)[] =
    list instanceof Tab ? list.options : (list?.array.map((_, i) => list.getCell(i)) ?? []);
  const cell = path.find((it) => cells.includes(it));
  const names = [list && `${shortName(list)}/${cells.indexOf(cell ?? null)}`, control !== cell && shortName(control)];
  const id = names.filter(Boolean).join("/");
  const caption = [control, cell ?? control].flatMap(textsIn).find((it) => /\D/.test(it));
  return {
    control,
    id: [...path.filter((it) => it instanceof View).map(screenName), id].join(),
    label: caption ? `${id} (${caption})` : id,
    isOpen: isOpen(control),
    openTab: control.parent!.children.find((it) => isControl(it) && !(it instanceof Tab) && isOpen(it)),
  };
}

/** What the player has, as the client knows it. */
const belongings = (): string =>
  JSON.stringify([{ ...DataManager.userValue, ext_icon: null }, held()], (_, it) =>
    typeof it === "bigint" ? `${it}` : it,
  );

/**
 * Follows all red dots like a player: from home to the control under each, which he presses as long as it brings
 * something. Notes each dot that promises what the game then doesn't do.
 */
export class DotFollower {
  /** What was pressed, each with the way there. */
  readonly pressed: string[] = [];
  /** What a dot has promised and not kept, likewise. */
  readonly lies: string[] = [];
  readonly #game: GameDriver;
  #way: string[] = [];
  #pressing = "";
  /** How often each control has brought something. */
  readonly #gains = new Map<string, number>();
  /** What is lit for a known reason: it has brought enough, has lied, or leads to such. */
  readonly #known = new Set([CHAT]);

  constructor(game: GameDriver) {
    this.#game = game;
  }

  /**
   * Follows the dots from home on until none is left that can be put out, looks behind the dark ones, and sees whether they
   * stay so. Gives the lies.
   */
  async follow({ reconnects = true } = {}): Promise<string[]> {
    const game = this.#game;
    await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
    problems.report = (problem) => this.#lie(problem);
    // An effect may cover a control for some seconds, and a veteran's entry takes longer.
    game.timeout = 60_000;
    try {
      await game.closeAll();
      await this.#explore([], new Set(), () => false);
      await this.#lookBehindDark();
      await this.#expectDark("a little income", () => game.player.give("9,99901,1|9,99903,1"));
      if (reconnects) await this.#expectDark("a new connection", () => this.#reconnect());
      this.#way = ["after a new login"];
      for (const dot of await game.wrongDots()) this.#lie(dot);
    } finally {
      problems.report = null;
      problems.take();
    }
    return this.lies;
  }

  /** Nothing is lit again by what brings nothing to do. Some rewards come with the time. */
  async #expectDark(after: string, happens: () => Promise<unknown>): Promise<void> {
    await happens();
    await this.#game.settle(1000);
    for (;;) {
      const again = this.#marked(new Set()).find((it) => !this.#known.has(it.id) && !it.id.startsWith(CONTACT));
      if (!again) return;
      this.#way = [`after ${after}`, again.label];
      const gains = await this.#press(again, false);
      if (!gains && !this.#known.has(again.id)) this.#lie("is lit again", again.id);
    }
  }

  async #reconnect(): Promise<void> {
    const game = this.#game;
    // A fight for which the player is queued would end with the connection.
    await game.pass(10_000);
    await this.#passRewards();
    await game.cut();
    await game.until(() => connectionState.now !== "playing");
    await game.until(() => connectionState.now === "playing");
  }

  #lie(what: string, id = this.#pressing): void {
    this.#known.add(id);
    const line = `${this.#way.join(" → ")}: ${what}`;
    if (!this.lies.includes(line)) this.lies.push(line);
  }

  /** What is marked on the screens that cover the others, the frontmost first. */
  #marked(behind: Set<Node>): Marked[] {
    const own = screens().filter((it) => !behind.has(it));
    return own.reverse().flatMap((screen) => markedControls(screen).map(describe));
  }

  /** What is pressed there where no control is marked. */
  #unmarked(behind: Set<Node>): Marked[] {
    const named = unmarked.flatMap((it) => findAll(it).slice(0, 1));
    const own = screens().filter((it) => !behind.has(it));
    return own.reverse().flatMap((screen) => {
      const controls = [...named.filter((it) => screen.contains(it)), ...within(screen).filter(isMainButton)];
      return controls.filter((it) => !isDear(it)).map(describe);
    });
  }

  #leavesKnown(behind: Set<Node>): boolean {
    const controls = [...this.#marked(behind), ...this.#unmarked(behind)];
    return controls.some((it) => !it.isOpen && this.#known.has(it.id));
  }

  /** Long lists have cells only for what is in view. */
  #longLists(behind: Set<Node>): List[] {
    const own = screens().filter((it) => !behind.has(it));
    const lists = own.flatMap((it) => within(it)).filter((it) => it instanceof List) as List[];
    return lists.filter((it) => it.cells.length < it.array.length);
  }

  /** Scrolls one of them on, unless all are at their ends. */
  #scrollOn(behind: Set<Node>): boolean {
    const list = this.#longLists(behind).find((it) => !it.getCell(it.array.length - 1));
    list?.scrollTo(list.array.findIndex((_, i) => list.getCell(i) === list.cells.at(-1)));
    return list !== undefined;
  }

  /**
   * Presses all that is marked in front of the screens `behind`, to which a control has led that may still be marked.
   * Tells whether anything has brought something, and whether anything is left that is known.
   */
  async #explore(way: string[], behind: Set<Node>, isStillMarked: () => boolean) {
    const own = screens().filter((it) => !behind.has(it));
    const isGone = () => !own.some((it) => it.onStage);
    const result = { gains: false, leaves: false };
    let marksNothing = true;
    for (let goesOn = true; goesOn; ) {
      goesOn = false;
      const tried = new Set<string>();
      for (const list of this.#longLists(behind)) list.scrollTo(0);
      while (!isGone()) {
        const marked = this.#marked(behind);
        marksNothing &&= marked.length === 0;
        const pages = marked.filter((it) => it.isOpen);
        if (this.#leavesKnown(behind)) {
          result.leaves = true;
          for (const { id } of pages) this.#known.add(id);
        }
        const keyOf = ({ id }: Marked) => [...pages.map((it) => it.id), id].join();
        const isLeft = (it: Marked) => !it.isOpen && !tried.has(keyOf(it)) && !this.#known.has(it.id);
        const isPromised =
          marked.length > 0
            ? marked.every((it) => pages.some(({ id, control }) => control === it.openTab && !this.#known.has(id)))
            : marksNothing && isStillMarked();
        const next =
          marked.find((it) => isLeft(it) && !it.openTab) ??
          (isPromised ? this.#unmarked(behind).find(isLeft) : undefined) ??
          marked.find(isLeft);
        if (!next && this.#scrollOn(behind)) continue;
        if (!next) break;
        if (await this.#hasWaitedFor(next.control)) continue;
        const key = keyOf(next);
        this.#way = [...way, ...pages.map((it) => it.label), next.label];
        if (await this.#press(next, !marked.includes(next))) goesOn = result.gains = true;
        else tried.add(key);
      }
    }
    this.#way = way;
    for (const { id, label } of isGone() ? [] : this.#marked(behind))
      if (!this.#known.has(id)) this.#lie(`${label} stays lit, but behind it nothing is`, id);
    return result;
  }

  /** Presses a control, and whatever is marked behind it. Tells whether that has brought something. */
  async #press({ control, id }: Marked, isUnmarked: boolean): Promise<boolean> {
    const way = this.#way;
    this.#pressing = id;
    this.pressed.push(way.join(" → "));
    const behind = new Set(screens());
    const before = belongings();
    const { gold } = DataManager.userValue;
    const texts = textsIn(stage).join();
    await this.#tap(control);
    const opened = screens().filter((it) => !behind.has(it));
    const notices = opened.filter((it) => it instanceof LabelAlert).flatMap((it) => textsIn(it));
    await this.#passRewards();
    if (opened.some((it) => it.constructor.name === "MoneyAlert")) this.#lie("asks for more gold than there is");
    if (DataManager.userValue.gold < gold) this.#lie(`takes ${gold - DataManager.userValue.gold} gold`);
    // Of friends and the like the player's record tells nothing.
    let gained = belongings() !== before || (isUnmarked && textsIn(stage).join() !== texts);
    if (screens().some((it) => !behind.has(it) && !(it instanceof LabelAlert))) {
      const isStillMarked = () => isUnmarked || marksIn(control).length > 0;
      const { gains, leaves } = await this.#explore(way, behind, isStillMarked);
      gained ||= gains;
      if (leaves) this.#known.add(id);
      this.#way = way;
      this.#pressing = id;
      await this.#leave(behind);
    } else if (!gained && notices.length > 0) this.#lie(`says "${notices.join(" ")}"`);
    if (gained) this.#gains.set(id, (this.#gains.get(id) ?? 0) + 1);
    if (this.#gains.get(id) === ENOUGH) this.#known.add(id);
    return gained;
  }

  /** Opens whatever at home could have a dot, and has none. */
  async #lookBehindDark(): Promise<void> {
    const lit = new Set(this.#marked(new Set()).map((it) => it.control));
    for (const screen of screens()) {
      const dots = within(screen, { hidden: true }).filter(isDot);
      for (const control of new Set(dots.flatMap((it) => lineage(it).find(isControl) ?? []))) {
        // Some entries of home's lists never have one.
        const { istype } = Object(Reflect.get(control.parent ?? {}, "dataSource")) as { istype?: number[] };
        if (lit.has(control) || !isShown(control) || istype?.length === 0) continue;
        const behind = new Set(screens());
        this.#way = [describe(control).label];
        await this.#tap(control);
        // An activity's own entry tells nothing of the others beside it.
        const isOther = (it: Marked) => it.id.includes("PuListModule,PuList/") && !/^BtnRend[34]/.test(this.#way[0]!);
        for (const it of this.#marked(behind))
          if (!this.#known.has(it.id) && !isOther(it)) this.#lie(`is dark, but behind it ${it.label} is lit`, it.id);
        await this.#leave(behind);
      }
    }
  }

  /** An effect, a fight or a receipt may cover a control for a while, and change what is marked. */
  async #hasWaitedFor(control: Node): Promise<boolean> {
    try {
      reach(control);
      return false;
    } catch {}
    const isReached = async () => {
      await this.#passRewards();
      return reach(control);
    };
    await this.#game.until(isReached).catch((error: Error) => this.#lie(`can't be reached: ${error.message}`));
    return true;
  }

  async #tap(control: Node): Promise<void> {
    await this.#game.tapAt(reach(control).point);
    await this.#game.settle(400);
  }

  /** Gets through fights, and closes the receipts. */
  async #passRewards(): Promise<void> {
    const game = this.#game;
    for (;;) {
      const receipt = CustomPopUpManager.dialogs.find((it) => it.constructor.name === "RewardPopup" && isShown(it));
      if (GlobalModel.instance.isBattle) await game.fight();
      else if (receipt) await game.dismiss(receipt);
      else return;
      await game.pass(300);
    }
  }

  async #leave(behind: Set<Node>): Promise<void> {
    for (const dialog of CustomPopUpManager.dialogs.reverse()) if (!behind.has(dialog)) dialog.close();
    // A fight may have begun late.
    for (const [view, name] of this.#game.openModules())
      if (!behind.has(view) && name !== "Battle") CustomPopUpManager.removePopUp(view);
    await this.#game.pass(400);
  }
}
