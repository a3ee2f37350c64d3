import { hooks } from "@com/config/hooks.ts";
import { Logger } from "@com/utils/Logger.ts";
import { EventDispatcher, host, ticker } from "@engine";
import type { TextKey } from "@generated/texts.ts";
import { SocketChatConnection, SocketConnection } from "./SocketConnection.ts";
import { afterSilence, type Consequence, type Silence } from "./silence.ts";

/**
 * - signedOut: the login screen or the character creation waits for the player
 * - signingIn: on the way from there into the game
 * - entering: in the game, which still asks for the player's lists
 * - playing
 * - reconnecting: the connection was lost; a new one is opened and signs in, which leads to "entering"
 * - unreachable: the same after several attempts, of which the player has been told; the next one follows after a pause
 * - ended: only a reload of the page leads back
 */
export type State = "signedOut" | "signingIn" | "entering" | "playing" | "reconnecting" | "unreachable" | "ended";

/** Milliseconds before the game is entered again. Further failures double them, since a server may need time to start. */
const RECONNECT_DELAY = 500;
/** The longest pause between attempts. Whoever waits doesn't see when the server is back. */
const PAUSE = 5000;
/** Milliseconds after the first of several failed entries in a row, after which the player is asked to reload. */
const ENTRY_LIMIT = 45_000;

const text = (key: TextKey): string => hooks.language(key) ?? key;

/**
 * How the game stands with its server. Everything that notices something reports it here, and this alone decides what
 * follows: the next attempt, the busy indicator, the one alert, and which requests may go out.
 */
export class ConnectionState extends EventDispatcher<{ reconnect: [] }> {
  #now: State = "signedOut";
  #failedEntries = 0;
  /** When the first of them failed. */
  #failingSince = 0;
  /** An answer is late. */
  #isWaiting = false;
  #isCovered = false;
  #closeAlert: (() => void) | null = null;

  get now(): State {
    return this.#now;
  }

  /** Whether a request would reach a server that knows the player. While it does not, only the sign-in's go out. */
  get takesRequests(): boolean {
    return !["reconnecting", "unreachable", "ended"].includes(this.#now);
  }

  /** An attempt that is under way at the end must not lead back into the game. */
  get takesSignIn(): boolean {
    return this.#now !== "ended";
  }

  /** Whether the busy indicator is shown. */
  get isCovered(): boolean {
    return this.#isCovered;
  }

  // Signing in

  /** The player wants to enter the game, or a reconnection leads there by the same road. */
  signIn(): void {
    if (this.#now !== "reconnecting" && this.takesSignIn) this.#change("signingIn");
  }

  /** The sign-in has stopped: it has failed, or the player must create a character first. */
  signInStopped(): void {
    if (this.#now === "signingIn") this.#change("signedOut");
    else if (this.#now === "reconnecting") this.entryFailed();
  }

  /** The server has let the player into the game. */
  entered(): void {
    this.#dismissAlert();
    this.#change("entering");
  }

  /** All lists have arrived. */
  complete(): void {
    if (this.#now !== "entering") return;
    this.#failedEntries = 0;
    this.#change("playing");
  }

  // Trouble

  /** A late answer covers the screen. */
  wait(isWaiting: boolean): void {
    this.#isWaiting = isWaiting;
    this.#cover();
  }

  /** There is no connection any more. */
  lost(): void {
    this.follow({ kind: "tap", missed: 1, wasCut: true, isHeard: false });
  }

  /** Does what follows from a silence, and tells what that is. */
  follow(silence: Omit<Silence, "mustReload">): Consequence {
    const consequence = afterSilence({ ...silence, mustReload: hooks.mustReload() });
    if (this.#now === "playing" || this.#now === "entering") {
      if (consequence === "reload") this.askForReload();
      if (consequence === "reconnect") this.#beginAnew();
    }
    return consequence;
  }

  /** The server was reached, but the game could not be entered again: it begins anew on another connection. */
  entryFailed(): void {
    if (!["reconnecting", "entering", "playing"].includes(this.#now)) return;
    this.#now = "entering";
    this.#beginAnew();
  }

  #beginAnew(): void {
    if (this.#now === "entering" && this.#failedEntries++ === 0) this.#failingSince = ticker.now;
    if (this.#failedEntries > 0 && ticker.now - this.#failingSince >= ENTRY_LIMIT) {
      this.askForReload();
      return;
    }
    Logger.log("网络断开，重新连接");
    this.#change("reconnecting");
    this.#disconnect();
    this.after(Math.min(RECONNECT_DELAY * 2 ** Math.max(0, this.#failedEntries - 1), PAUSE), this.#reconnect);
  }

  /** Several attempts to connect have failed. `confirmed` runs when the player has pressed the alert's button. */
  unreachable(confirmed: () => void): void {
    if (this.#now === "ended") return;
    this.#failedEntries = 0;
    const isInGame = this.#now === "reconnecting";
    this.#change(isInGame ? "unreachable" : "signedOut");
    if (isInGame) this.after(PAUSE, this.#reconnect);
    if (this.#closeAlert) return;
    this.#tell(text("common_netcloserelabel"), text("common_netlabel"), () => {
      confirmed();
      // An attempt that is under way goes on, now behind the busy indicator.
      if (this.#now === "unreachable") this.#reconnect();
      else this.#cover();
    });
  }

  askForReload(reason = text("common_badnetreenter")): void {
    Logger.log("网络断开，需要重新进入游戏");
    this.end(reason, text("common_netlabel"), () => host.reload());
  }

  /** Ends the game on this page. Only a reload leads on, so the alert comes back if its button has led to none. */
  end(message: string, title: string, confirmed: () => void): void {
    if (this.#now === "ended") return;
    this.stopTimers();
    this.#change("ended");
    this.#disconnect();
    const tell = (): void =>
      this.#tell(message, title, () => {
        confirmed();
        tell();
      });
    tell();
  }

  #reconnect(): void {
    this.off(this.#reconnect);
    this.#change("reconnecting");
    this.dispatchEvent("reconnect");
  }

  #disconnect(): void {
    SocketConnection.instance.disconnect();
    SocketChatConnection.instance.disconnect();
  }

  #change(state: State): void {
    this.#now = state;
    this.#cover();
  }

  #tell(message: string, title: string, confirmed: () => void): void {
    this.#dismissAlert();
    // It lies above all alerts.
    hooks.tutorial.hide();
    this.#closeAlert = hooks.alert(message, title, () => {
      this.#closeAlert = null;
      confirmed();
    });
    this.#cover();
  }

  #dismissAlert(): void {
    this.#closeAlert?.();
    this.#closeAlert = null;
  }

  /** Shows the busy indicator while the player can do nothing but wait. */
  #cover(): void {
    const isUnderWay = ["signingIn", "entering", "reconnecting"].includes(this.#now);
    const isCovered = (isUnderWay || this.#isWaiting) && !this.#closeAlert;
    if (isCovered === this.#isCovered) return;
    this.#isCovered = isCovered;
    hooks.busy(isCovered);
  }
}

export const connectionState = new ConnectionState();
