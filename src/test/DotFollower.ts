import { Attention } from "@com/component/Attention.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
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

/** What a player presses on marked pages that mark no control, before their main button or in place of it. */
const unmarked: Target[] = [
  "FormationGrownUseView/Row1/BtnAdd",
  "HaloStrengthenView/HaloList/0",
  "MultipleHeroPopup/PickList/1",
  "MultipleHeroPopup/PickList/2",
  "FriendList/Rows/0/Action1",
  "MineModule/Mine2",
  "UnionEnvelopeGrab/RedList/0",
  "DescLj",
];

/** The main button of a page or dialog is golden, and green where it gives a reward. */
const isMainButton = (node: Node): boolean =>
  node instanceof Button && /btn_(gold|green)/.test(node.skin) && !node.unlit && !node.locked;

/** Notices, and what others cause at any time: news, red envelopes, and the floating button that their words light. */
const passing = /^(LabelAlert|MarqueePopup|RedEnvelopeRender|CitySubNavigationsItemRender2|The dot GuildRedEnvelopes)/;

/** What stays lit whatever one does: the chat's dot goes out when the chat is closed. */
const CHAT = "Tab0,ContactModule,TabList/0";

/** So many presses that each brought something show that a dot is right. */
const ENOUGH = 4;

/** A control with a red dot, or one that pulses in its place. */
interface Marked {
  control: Node;
  /** To know it again. */
  id: string;
  /** It, or the entry of a list that it is in. */
  row: Node;
  /** For messages. */
  label: string;
  /** It is a tab, and its page is open. */
  isOpen: boolean;
  /** It and the tabs beside it, or the list that holds them. */
  tabs: readonly Node[];
}

const isDot = (node: Node): boolean => node instanceof Image && node.skin.includes("/red_dot");
/** The best offer pulses all the time. */
const isPulse = (node: Node): boolean =>
  node instanceof Attention && node.isPlaying && shortName(node.parent!) !== "Btnzcdlb";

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

const markedControls = (screen: Node): Node[] =>
  [...new Set(marksIn(screen).flatMap((mark) => controlUnder(mark) ?? []))].filter((it) => !isDear(it));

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
const screenName = (view: Node): string =>
  view instanceof HubView ? view.Title.text : view.name || view.constructor.name;

function describe(control: Node): Marked {
  const path = lineage(control);
  const list = path.find((it) => it instanceof List || it instanceof Tab);
  const cells: readonly (Node | null)[] =
    list instanceof Tab ? list.options : (list?.array.map((_, i) => list.getCell(i)) ?? []);
  const cell = path.find((it) => cells.includes(it));
  const names = [list && `${shortName(list)}/${cells.indexOf(cell ?? null)}`, control !== cell && shortName(control)];
  const id = names.filter(Boolean).join("/");
  // Tabs are alike, and one of them is open.
  const alike = control.parent!.children.filter((it) => it.width === control.width && it.height === control.height);
  const caption = [control, cell ?? control].flatMap(textsIn).find((it) => /\D/.test(it));
  return {
    control,
    row: cell ?? control,
    id: [...path.filter((it) => it instanceof View).map(screenName), id].join(),
    label: caption ? `${id} (${caption})` : id,
    isOpen: isOpen(control),
    tabs: !alike.some(isOpen) ? [] : list && cell === control ? [list] : alike,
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
  /** How often each control has brought something. */
  readonly #gains = new Map<string, number>();
  /** What has brought nothing once. It is pressed again, since what it promises may have come only then. */
  readonly #doubted = new Set<string>();
  /** What was followed to its end and stays lit. */
  readonly #known = new Set([CHAT]);

  constructor(game: GameDriver) {
    this.#game = game;
  }

  /**
   * Follows the dots from home on until none is left that can be put out, looks behind the dark ones, and sees whether they
   * stay so. Gives the lies.
   */
  async follow(): Promise<string[]> {
    const game = this.#game;
    await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
    problems.report = (problem) => this.#lie(problem);
    // An effect may cover a control for some seconds, and a veteran's entry takes longer.
    game.timeout = 60_000;
    try {
      await game.closeAll();
      await this.#explore(new Set(), () => false);
      this.#way = ["after all was pressed"];
      for (const dot of await game.wrongDots()) if (!passing.test(dot)) this.#lie(dot);
      await this.#lookBehindDark();
      await this.#expectDark("a little income", () => game.player.give("9,99901,1|9,99903,1"));
      await this.#expectDark("a new connection", () => this.#reconnect());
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
    this.#way = [`after ${after}`];
    for (;;) {
      const again = this.#marked(new Set()).find((it) => !this.#known.has(it.id) && !passing.test(it.id));
      if (!again) break;
      const gained = await this.#press(again, new Set(), () => false);
      if (!gained && !this.#isMarked(again, new Set())) this.#lie(`${again.label} is lit again`);
    }
    this.#way = [];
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

  #lie(what: string): void {
    const line = `${this.#way.join(" → ")}: ${what}`;
    if (!this.lies.includes(line)) this.lies.push(line);
  }

  /** What is marked on the screens that cover the others, without what is in `behind`. */
  #marked(behind: Set<Node>): Marked[] {
    const own = screens().filter((it) => !behind.has(it));
    return own
      .flatMap(markedControls)
      .filter((it) => !lineage(it).some((node) => behind.has(node)))
      .map(describe);
  }

  #isMarked({ id }: Marked, behind: Set<Node>): boolean {
    return this.#marked(behind).some((it) => it.id === id);
  }

  /** What is pressed there where no control is marked. */
  #unmarked(behind: Set<Node>): Marked[] {
    const named = unmarked.flatMap((it) => findAll(it).slice(0, 1));
    const own = screens().filter((it) => !behind.has(it));
    return own.reverse().flatMap((screen) => {
      const controls = [...named.filter((it) => screen.contains(it)), ...within(screen).filter(isMainButton)];
      return controls.filter((it) => !isDear(it)).map((it) => ({ ...describe(it), isOpen: false, tabs: [] }));
    });
  }

  /** Long lists have cells only for what is in view. */
  #longLists(behind: Set<Node>): List[] {
    const own = screens().filter((it) => !behind.has(it));
    const lists = own.flatMap((it) => within(it)).filter((it) => it instanceof List) as List[];
    return lists.filter((it) => it.cells.length < it.array.length && !behind.has(it));
  }

  /** Scrolls one of them on, unless all are at their ends or were there before. */
  #scrollOn(behind: Set<Node>, tried: Set<string>): boolean {
    const list = this.#longLists(behind).find((it) => !it.getCell(it.array.length - 1));
    const last = list?.array.findIndex((_, i) => list.getCell(i) === list.cells.at(-1)) ?? 0;
    const place = `${list && shortName(list)} from ${last}`;
    if (!list || tried.has(place)) return false;
    tried.add(place);
    list.scrollTo(last);
    return true;
  }

  /**
   * Presses all that is marked in front of `behind`: the screens and tabs that have led here, from a control that may still
   * be marked. Tells whether anything is left there that is known.
   */
  async #explore(behind: Set<Node>, isPromised: () => boolean): Promise<boolean> {
    let leaves = false;
    const tried = new Set<string>();
    for (const list of this.#longLists(behind)) list.scrollTo(0);
    for (;;) {
      const marked = this.#marked(behind);
      const offered = marked.length === 0 && isPromised() ? this.#unmarked(behind) : marked;
      // The tabs of a page wait for those that lead to it.
      const outer = offered.find((it) => it.tabs.length > 0)?.tabs[0];
      const left = offered.filter(
        ({ id, tabs }) => !this.#known.has(id) && !tried.has(id) && (tabs.length === 0 || tabs[0] === outer),
      );
      const next = left.find((it) => it.isOpen) ?? left.find((it) => it.tabs.length === 0) ?? left[0];
      if (!next) leaves ||= offered.some((it) => this.#known.has(it.id));
      if (!next && this.#scrollOn(behind, tried)) continue;
      if (!next) return leaves;
      if (await this.#hasWaitedFor(next)) continue;
      if (await this.#press(next, behind, isPromised)) tried.clear();
      else if (!marked.includes(next)) tried.add(next.id);
    }
  }

  /** Presses a control, and whatever is marked behind it. Tells whether that has brought something. */
  async #press(marked: Marked, behind: Set<Node>, isPromised: () => boolean): Promise<boolean> {
    const { control, row, id, label } = marked;
    const wasMarked = this.#isMarked(marked, behind);
    const isStillMarked = wasMarked ? () => this.#isMarked(marked, behind) : isPromised;
    this.#way.push(label);
    this.pressed.push(this.#way.join(" → "));
    const before = new Set(screens());
    const had = belongings();
    const texts = textsIn(row).join();
    const { gold } = DataManager.userValue;
    if (!marked.isOpen) await this.#tap(control);
    const opened = screens().filter((it) => !before.has(it));
    const notices = opened.filter((it) => it instanceof LabelAlert).flatMap((it) => textsIn(it));
    await this.#passRewards();
    if (opened.some((it) => it.constructor.name === "MoneyAlert")) this.#lie("asks for more gold than there is");
    if (DataManager.userValue.gold < gold) this.#lie(`takes ${gold - DataManager.userValue.gold} gold`);
    const pages = screens().filter((it) => !before.has(it) && !passing.test(screenName(it)));
    const tabs = wasMarked && control.onStage ? describe(control).tabs : [];
    const isBrought = belongings() !== had;
    let leaves = false;
    if (pages.length > 0 || tabs.length > 0) {
      leaves = await this.#explore(new Set([...behind, ...(pages.length > 0 ? before : tabs)]), isStillMarked);
    }
    // Of friends and the like the player's record tells nothing.
    const isChanged = (row.onStage && textsIn(row).join() !== texts) || (!wasMarked && !isStillMarked());
    const gained = isChanged || belongings() !== had;
    const refuses = notices.length > 0 && pages.length === 0 && tabs.length === 0;
    if (!gained && refuses) this.#lie(`says "${notices.join(" ")}"`);
    const stays = pages.length > 0 ? pages.some((it) => it.onStage) : tabs.length > 0;
    // What a hub's tab opens is a part of the hub.
    if (pages.length > 0 && !lineage(control).some((it) => it instanceof HubView)) await this.#leave(before);
    // A page that stays open was followed to its end.
    if (gained && (isBrought || !stays || !wasMarked)) {
      const times = (this.#gains.get(id) ?? 0) + 1;
      this.#gains.set(id, times);
      if (times >= ENOUGH) this.#known.add(id);
    } else if (wasMarked && isStillMarked()) {
      if (leaves || this.#doubted.has(id)) this.#known.add(id);
      if (!leaves && this.#known.has(id)) this.#lie("stays lit, but behind it nothing is");
      this.#doubted.add(id);
    }
    this.#way.pop();
    return gained;
  }

  /** Opens whatever at home could have a dot, and has none. */
  async #lookBehindDark(): Promise<void> {
    for (const screen of screens()) {
      const dots = within(screen, { hidden: true }).filter(isDot);
      for (const control of new Set(dots.flatMap((it) => lineage(it).find(isControl) ?? []))) {
        // Some entries of home's lists never have one.
        const { istype } = Object(Reflect.get(control.parent ?? {}, "dataSource")) as { istype?: number[] };
        const isMarked = () => markedControls(screen).includes(control);
        if (!isShown(control) || istype?.length === 0 || isMarked()) continue;
        const behind = new Set(screens());
        this.#way = [describe(control).label];
        await this.#tap(control);
        // An activity's own entry tells nothing of the others beside it.
        const isOther = (it: Marked) => it.id.includes("PuListModule,PuList/") && !/^BtnRend[34]/.test(this.#way[0]!);
        const lit = this.#marked(behind).filter((it) => !this.#known.has(it.id) && !isOther(it));
        await this.#leave(behind);
        // What has come meanwhile lights the control, too.
        if (!isMarked()) for (const it of lit) this.#lie(`is dark, but behind it ${it.label} is lit`);
      }
    }
    this.#way = [];
  }

  /** An effect, a fight or a receipt may cover a control for a while, and change what is marked. */
  async #hasWaitedFor({ control, id, label }: Marked): Promise<boolean> {
    try {
      reach(control);
      return false;
    } catch {}
    const isReached = async () => {
      await this.#passRewards();
      return reach(control);
    };
    await this.#game.until(isReached).catch((error: Error) => {
      this.#known.add(id);
      this.#lie(`${label} can't be reached: ${error.message}`);
    });
    return true;
  }

  /** A series that goes on by itself brings its next thing within a second. A fight may take longer to begin. */
  async #tap(control: Node): Promise<void> {
    await this.#game.tap(control);
    await this.#game.settle(1000);
    await this.#game.until(() => !connectionState.isCovered);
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
