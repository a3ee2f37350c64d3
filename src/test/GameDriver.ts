import { text } from "@com/component/helper/StringHelper.ts";
import { isHome } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName, type ModuleName, type ModuleOf, moduleNames } from "@com/manager/ModuleName.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { clearWay } from "@com/modules/controls/jumps.ts";
import { preloaded } from "@com/modules/controls/loading/preload.ts";
import { closePopups } from "@com/modules/controls/popup.ts";
import { hidePopup, openPopup, type PopupArguments, type PopupName } from "@com/modules/controls/popups.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { DAY_SECONDS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { LatLng } from "@com/utils/Mathf.ts";
import { type Node, setCookie, storage, ticker } from "@engine";
import { practice } from "@practice/controls.ts";
import type { Fault } from "@practice/faults.ts";
import type { Liberty } from "@practice/liberties.ts";
import { clock, sleep } from "./clock.ts";
import { Driver } from "./Driver.ts";
import { differences, dotDifferences } from "./differences.ts";
import { followTutorial } from "./following.ts";
import { line } from "./line.ts";
import { coverOf, isShown, nameOf, within } from "./nodes.ts";
import { OtherPlayer, type Start, serverOf } from "./OtherPlayer.ts";
import { position } from "./position.ts";
import { compare, takePicture } from "./reopening.ts";
import { serverPlayer } from "./ServerPlayer.ts";
import { describeCover, findAll, NotYet, type Target } from "./targets.ts";
import { refusal, traffic } from "./traffic.ts";

const inSeconds = { seconds: 1, minutes: 60, hours: HOUR_SECONDS, days: DAY_SECONDS };

/** Whether a result screen has this part, which may still be fading in. */
const offers = (result: Node, part: string): boolean =>
  within(result, { hidden: true }).some((it) => nameOf(it) === part && it.visible);

/** Plays the whole client against the practice server. A page holds one client, so a test file tells one story. */
export class GameDriver extends Driver {
  /** Sets up and inspects the player on the server: `give`, `change`, `record`, `countOf`, `area`. */
  readonly player = serverPlayer(
    () => DataManager.userValue.id,
    () => this.#heard(),
  );
  /**
   * Levels come with almost any reward, so the driver closes the level-up screen, and with it drops the notice, gift and
   * guide that a tap would start. A test that wants them sets this, and goes through them with `levelUp`.
   */
  showsLevelUps = false;
  #others = 0;

  constructor() {
    super();
    position.install();
    ticker.add(() => this.#dropLevelUp());
  }

  override async answered(): Promise<void> {
    await super.answered();
    this.#dropLevelUp();
  }

  /** Whoever has paid and got no answer has to close a box that tells him so. It stays until a test taps anything else. */
  protected override makeWay(target: Target): void {
    const warning = text("quotes_unanswered");
    const open = CustomPopUpManager.dialogs.find((it) => it instanceof CustomAlert && it.TxtLabel.text === warning);
    if (open && !findAll(target).some((it) => open.contains(it))) open.close();
  }

  /** Starts the client on a new device, with a server that knows nobody, and waits for the login screen. */
  async start(): Promise<void> {
    await this.#reset();
    await this.launch();
  }

  /** Starts the client with what device and server remember, and waits for the login screen. */
  async launch(): Promise<void> {
    await clock.resume();
    line.slowsRequests = line.slowsBattles = await practice.takes("slowRequests");
    await import("../index.ts");
    // Loading needs no frames.
    await this.until(async () => {
      await sleep(50);
      return ModuleManager.getViewByName("Login")?.onStage;
    }, "for the login screen");
    await preloaded();
  }

  /** Starts the client and brings a new character to the home screen: `enter({ record: { level: 30 } })`. */
  async enter(start: Start = {}): Promise<void> {
    await this.#reset();
    const udid = crypto.randomUUID();
    (await OtherPlayer.create({ nickname: "刘玄德", ...start }, udid)).leave();
    // A device that has played on this server.
    storage.set("udid", udid);
    storage.set("nearChannel", JSON.stringify({ defaultServer: serverOf(start) }));
    await this.resume();
  }

  /** Starts the client on the device that `enter` has used, as after a reload, and goes to the home screen. */
  async resume(): Promise<void> {
    await this.launch();
    await this.until(() => DataManager.Notice, "for the announcement, which covers the button");
    await this.answered();
    hidePopup("AnnouncementPopup");
    await this.tap("EnterButton");
    await this.until(() => ModuleManager.getViewByName(GlobalModel.instance.isUboThreeName())?.onStage, "for home");
    // From level 3 on, the letter about login gifts would cover the home screen.
    hidePopup("GiveGiftPopup");
    await this.settle(100);
  }

  /** Brings another player into the game, by default on the first player's server. */
  async join(start: Start = {}): Promise<OtherPlayer> {
    const veteran = ModuleManager.getModelByName("Login")?.channelData.serverId === "2";
    const nickname = `路人${"甲乙丙丁戊己庚辛壬癸"[this.#others++ % 10]}`;
    const other = await OtherPlayer.create({ nickname, veteran, ...start }, crypto.randomUUID());
    await other.enter();
    return other;
  }

  /** Waits until a module is shown, and gives its view. */
  screen<Name extends ModuleName>(name: Name): Promise<ModuleOf<Name>["view"]> {
    return this.until(() => {
      const view = ModuleManager.getViewByName(name);
      return view && isShown(view) && view;
    }, `for the module ${name}`) as never;
  }

  /** Opens a module or a popup by its name, for where no button leads to it. */
  open(name: ModuleName): Promise<void>;
  open<Name extends PopupName>(name: Name, ...args: NoInfer<PopupArguments<Name>>): Promise<void>;
  async open(name: string, ...args: unknown[]): Promise<void> {
    const opened = isModuleName(name)
      ? await ModuleManager.openByClass(name, { toggle: false })
      : await openPopup(name as PopupName, ...(args as never));
    await this.answered();
    if (!opened) throw new Error(`${name} doesn't open: it is unknown, or it declines these arguments.`);
  }

  /** The modules that are open over the home screen, by their views. */
  openModules(): Map<Node, ModuleName> {
    const names = moduleNames.filter((it) => !isHome(it));
    const views = names.map((name) => [ModuleManager.getViewByName(name) as Node, name] as const);
    return new Map(views.filter(([view]) => view?.onStage));
  }

  /** Gets back to the bare home screen, without taps. */
  async closeAll(): Promise<void> {
    if (GlobalModel.instance.isBattle) {
      await this.fight(null);
      await this.#turnCard();
      // The result may close by itself before a tap reaches it.
      clearWay();
    }
    closePopups(() => true);
    for (const view of this.openModules().keys()) CustomPopUpManager.removePopUp(view);
    await this.settle(400);
  }

  /**
   * Gets through the fight that has been started: skips it whatever the player's level, and leaves its result screen by
   * `button`. Gives that screen's texts. With null the screen stays open. Fails if something covers the fight.
   */
  async fight(button: string | null = "Confirm"): Promise<string[]> {
    const view = await this.screen("Battle");
    await this.until(() => view.playback, "for the battle's files");
    if (!this.shows("BattleResult")) await this.#seesBattle(view);
    view.battleStart();
    view.skipDialogue(true);
    const result = await this.sees("BattleResult");
    const texts = this.texts("BattleResult");
    if (button === null) return texts;
    await this.#turnCard();
    // The report of a replay or a world boss has no button.
    if (button === "Confirm" && !offers(result, "Confirm")) await this.dismiss("BattleResult");
    else await this.tap(`BattleResult/${button}`);
    return texts;
  }

  /** Who wins in the cross-server arena has to turn one before leaving. */
  async #turnCard(): Promise<void> {
    if (offers(await this.sees("BattleResult"), "LuckyBox")) await this.tap("BattleResult/Reward1");
  }

  /** What lies over a battle may be about to close, but must not outlast it. */
  async #seesBattle(view: Node): Promise<void> {
    let cover: Node | null = null;
    await this.until(() => {
      if (view.onStage) cover = coverOf(view);
      if (!cover) return true;
      const reason = `it is covered by ${describeCover(cover)}`;
      if (!view.onStage) throw new Error(`The battle was never seen: ${reason}.`);
      throw new NotYet(reason);
    }, "to see the battle");
  }

  /** Taps through the level-up screen and the notice of a new function, and gives their texts. Needs `showsLevelUps`. */
  async levelUp(): Promise<string[]> {
    const texts: string[] = [];
    do {
      const screen = await this.sees(texts.length > 0 ? "UpgradePopup" : "UpgradeMainPopup");
      await this.pass(1000);
      texts.push(...this.texts(screen));
      await this.tap([screen, "Close"]);
    } while (this.shows("UpgradePopup"));
    return texts;
  }

  /**
   * Plays the tutorial by tapping only where its hand points or a text waits, to its end or until the step `last` has
   * begun. Gives the steps that were passed, and fails at one that points at nothing.
   */
  follow(last?: number): Promise<number[]> {
    return followTutorial(this, last);
  }

  /** Moves the clocks of server and client ahead at once: `later({ days: 1 })`. */
  async later(span: Partial<typeof inSeconds>): Promise<void> {
    await this.answered();
    const parts = Object.entries(span).map(([unit, count]) => count * inSeconds[unit as keyof typeof inSeconds]);
    await clock.jump(1000 * sumOf(parts));
    await this.#heard();
  }

  /** Puts the device somewhere. Without a position before `enter`, the player has refused to give any. */
  moveTo(place: LatLng): void {
    position.moveTo(place);
  }

  /** Plans what happens to the next frames from the server: `disturb({ kind: "lose", on: "50-4" })`. */
  async disturb(...faults: Fault[]): Promise<void> {
    await this.answered();
    // Besides planned refusals, a request may be repeated that had been accepted.
    this.allow(refusal);
    const isOfLine = ({ kind }: Fault) => kind === "delay" || kind === "lose";
    line.faults.plan(...faults.filter(isOfLine));
    await practice.disturb(...faults.filter((it) => !isOfLine(it)));
  }

  /** Has the server take these liberties from now on, and no others. */
  async take(liberties: readonly Liberty[]): Promise<void> {
    line.slowsRequests = liberties.includes("slowRequests");
    await practice.take(liberties);
  }

  /** Drops the faults that have not struck yet. */
  async calm(): Promise<void> {
    line.faults.clear();
    await practice.calm();
  }

  /** Lets the server refuse these operations in the present test. */
  allowRefusal(...operations: Pick<Operation, "dest" | "cmd">[]): void {
    for (const { dest, cmd } of operations) this.allow(new RegExp(`^${dest}-${cmd} ${refusal.source}`));
  }

  /** Breaks all connections. */
  cut(): Promise<void> {
    this.allow(refusal);
    return practice.cut();
  }

  /** Where the client's bags and currencies differ from the server's; empty when they agree. */
  async differences(): Promise<string[]> {
    return differences(await this.player.belongings(), await this.player.record());
  }

  /** Which red dots are other than after a new login; empty when they agree. */
  async wrongDots(): Promise<string[]> {
    await this.later({ seconds: 1 });
    return dotDifferences(await this.player.record());
  }

  /**
   * What the open screens tell otherwise once they are closed and opened again by `open`; empty when they were up to date.
   */
  async outdated(open: () => Promise<unknown>): Promise<string[]> {
    await this.settle(1000);
    const before = takePicture();
    await this.closeAll();
    for (const screen of takePicture().keys()) before.delete(screen);
    await open();
    await this.settle(1000);
    return compare(before, takePicture());
  }

  /** How often the client has sent an operation. */
  sent(operation: Pick<Operation, "dest" | "cmd">): number {
    return traffic.sent(operation);
  }

  #dropLevelUp(): void {
    if (!this.showsLevelUps) hidePopup("UpgradeMainPopup");
  }

  /** A heartbeat's answer comes after everything that the server has pushed so far. */
  async #heard(): Promise<void> {
    if (SocketConnection.instance.isConnected) GlobalModel.instance.doHearBeat();
    await this.answered();
  }

  async #reset(): Promise<void> {
    await practice.reset();
    clock.restart();
    localStorage.clear();
    setCookie("nearChannel", "", 0);
  }
}
