import type { NativeRecord } from "@com/platform/IPlatform.ts";
import type { PlatformManager } from "@com/platform/PlatformManager.ts";
import type { ShellService } from "@com/platform/shell.ts";
import { type Answer, type NativeShell, storage } from "@engine";

/** How a service of the shell answers; with null it doesn't. */
type Service = (text: string) => string | null;

/** The player closes the store's dialog, and the game hears nothing. Whatever is asked can still be answered later. */
export const silent: Service = () => null;
export const broken: Service = () => {
  throw new Error("The store is out of order.");
};

interface Question {
  service: ShellService;
  text: string;
  answer: Answer;
}

/**
 * The app around the page, with its store. It outlasts the page, and remembers what was paid until the game confirms the
 * delivery.
 *
 *     shell.does = { pay: silent };                            // from now on
 *     shell.pay(shell.orders[0]);                              // the player has paid after all
 *     shell.charge(shell.orders[0]);                           // the same, but the game doesn't hear of it
 *     shell.orders[0].answer("");                              // he has not
 *     shell.cover(); shell.uncover();                          // another app comes before the game, and goes
 */
export class TestShell implements NativeShell {
  record: NativeRecord = { os: "android", platform: "corvane_android", versionid: "1.0.0", channelType: "9", mac: "x" };
  /** The services that do otherwise than to succeed at once. */
  does: Partial<Record<ShellService, Service>> = {};
  readonly questions: Question[] = [];
  /** What it gives again, the oldest first. A store that forgets confirmations keeps it. */
  #unconfirmed: string[] = [];
  #page: { platformManager?: typeof PlatformManager.instance } = {};

  readonly #services: Record<ShellService, Service> = {
    // A character that was made for this device belongs to its player.
    enterPlatform: () => JSON.stringify({ udid: storage.get("udid") ?? undefined, ...this.record }),
    login: () => JSON.stringify({ result: 1, userId: 4711, nickName: 99, token: 123 }),
    logout: () => "1",
    pay: (text) => this.charge({ text }),
    authorize: (delivery) => {
      this.#unconfirmed = this.#unconfirmed.filter((it) => !it.includes(JSON.parse(delivery).game_orderid));
      return "";
    },
    redeliver: () => this.#unconfirmed[0] ?? "",
    roleReport: () => "",
    copy: () => "1",
    share: () => "",
  };

  /** Puts the shell around a page, or around a frame. */
  install(page: object = globalThis): this {
    Object.assign(page, { nativeShell: this });
    this.#page = page;
    return this;
  }

  remove(): void {
    Reflect.deleteProperty(globalThis, "nativeShell");
  }

  request(service: ShellService, text: string, answer: Answer): void {
    this.questions.push({ service, text, answer });
    const reply = (this.does[service] ?? this.#services[service])(text);
    if (reply !== null) answer(reply);
  }

  findClass(): null {
    return null;
  }

  asked(service: ShellService): Question[] {
    return this.questions.filter((it) => it.service === service);
  }

  get orders(): Question[] {
    return this.asked("pay");
  }

  /** The player pays an order that was left open. */
  pay(order: Question): void {
    order.answer(this.charge(order));
  }

  /** The same, but the answer is lost. The practice server takes the order for the receipt. */
  charge({ text }: Pick<Question, "text">): string {
    this.#unconfirmed.push(text);
    return text;
  }

  cover(): void {
    this.#page.platformManager?.onPause();
  }

  uncover(): void {
    this.#page.platformManager?.onResume();
  }
}
