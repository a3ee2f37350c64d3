/*
 * Carries the traffic of one socket. An incoming frame is answered within `world.act`, and
 * whatever goes out passes through `#send`, which stamps it with the world's time and hands it to
 * the faults. A reply repeats its request's sn, while a push carries 0. The world's liberties
 * decide whether the player's changes go out before or after the reply.
 */
import { type Frame, readFrame, writeFrame } from "@com/server/frame.ts";
import { core } from "@com/server/operations/index.ts";
import type { Push } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import type { WebSocket } from "ws";
import type { Faults } from "./faults.ts";
import { answerTo } from "./operations.ts";
import type { Player } from "./player.ts";
import { bare } from "./wording.ts";
import type { Account, World } from "./world.ts";

/** Whether a push tells how something stands, so that it may be repeated. */
const isState = (dest: number, cmd: number): boolean =>
  dest === core.pushResources.dest && cmd >= core.pushResources.cmd && cmd <= core.pushRed.cmd;

/** One connection of a client, to the game or the chat server. */
export class Session {
  readonly world: World;
  account: Account | null = null;
  player: Player | null = null;
  readonly #socket: WebSocket;
  readonly #faults: Faults;
  /** Pushes that wait for the reply to the present request. */
  #held: (() => void)[] | null = null;

  constructor(world: World, socket: WebSocket, faults: Faults) {
    this.world = world;
    this.#socket = socket;
    this.#faults = faults;
    // Nothing that one client sends may end the process.
    socket.on("error", (error) => console.error(error));
    socket.on("message", (data: Buffer) => this.#receive(data));
    socket.on("close", () => this.player?.left(this));
  }

  push<Content extends Message>({ dest, cmd }: Push<Content>, content: Content): void {
    // Encoded at once, so a held push keeps the content it had when it was made.
    const body = this.#bodyOf(content);
    const send = () => this.#send(dest, cmd, 0, body);
    const times = this.world.takes("pushesTwice") && isState(dest, cmd) ? 2 : 1;
    for (let i = 0; i < times; i++) {
      if (this.#held) this.#held.push(send);
      else send();
    }
  }

  close(): void {
    this.#socket.close();
  }

  #receive(data: Buffer): void {
    const frame = readFrame(data);
    // An unreadable frame is dropped without a reply.
    if (!frame) return;
    try {
      this.world.act(() => this.#answer(frame));
    } catch (error) {
      console.error(error);
    }
  }

  #answer(frame: Frame): void {
    const { dest, cmd, sn } = frame;
    // Answered before `answerTo`, so a heartbeat can't be refused and triggers no player update.
    if (dest === core.doHearBeat.dest && cmd === core.doHearBeat.cmd) {
      this.#send(dest, cmd, sn, new Uint8Array(4));
      return;
    }
    // Usual order: changes, reply, follow-up, its changes. Reversed: follow-up, reply, the pushes
    // held while answering, changes.
    const isReversed = this.world.takes("battlesFirst");
    const held: (() => void)[] = [];
    if (isReversed) this.#held = held;
    const reply = answerTo(this, frame, this.#faults.refuses(`${dest}-${cmd}`));
    // Cleared before the follow-up, whose pushes must precede the reply in the reversed order.
    this.#held = null;
    if (!reply) return;
    if (isReversed) this.player?.followUp();
    else this.player?.update();
    this.#send(dest, cmd, sn, this.#bodyOf(reply));
    for (const send of held) send();
    if (!isReversed) this.player?.followUp();
    this.player?.update();
  }

  #bodyOf(message: Message): Uint8Array {
    return (this.world.takes("bareMessages") ? bare(message) : message).toBytes();
  }

  #send(dest: number, cmd: number, sn: number, body: Uint8Array): void {
    // Only pushes, known by sn 0, are dated five hours ahead; replies keep the world's time.
    const ahead = sn === 0 && this.world.takes("pushesAhead") ? 5 * HOUR_SECONDS : 0;
    const frame = writeFrame({ dest, cmd, sn, time: this.world.seconds + ahead, body });
    this.#faults.pass(`${dest}-${cmd}`, sn !== 0, frame, this.#socket);
  }
}
