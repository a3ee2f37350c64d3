import type { WebSocket } from "ws";

/** What can happen to a frame on its way to the client. */
export interface Fault {
  /**
   * - cut: the connection breaks instead
   * - lose: it never arrives
   * - garble: its body arrives damaged
   * - short: it arrives without its end
   * - delay: it arrives `ms` later, and others may overtake it
   * - refuse: the request that it answers is refused, without any effect
   */
  kind: "cut" | "lose" | "garble" | "short" | "delay" | "refuse";
  /** Only frames of this operation, such as "99-1", or only "replies"; otherwise all. */
  on?: string;
  /** How many frames are affected; one by default. */
  times?: number;
  ms?: number;
}

/** Simulates a bad network between the practice server and its clients, for tests. */
export class Faults {
  #planned: Fault[] = [];

  plan(...faults: Fault[]): void {
    this.#planned.push(...faults.map((fault) => ({ times: 1, ...fault })));
  }

  clear(): void {
    this.#planned = [];
  }

  /** Whether a request that has just come is to be refused. */
  refuses(key: string): boolean {
    return this.strike(key, true, (it) => it.kind === "refuse") !== undefined;
  }

  pass(key: string, isReply: boolean, frame: Uint8Array, socket: WebSocket): void {
    const fault = this.strike(key, isReply, (it) => it.kind !== "refuse");
    switch (fault?.kind) {
      case "cut":
        socket.terminate();
        return;
      case "lose":
        return;
      case "garble":
        socket.send(frame.map((byte, index) => (index < 29 ? byte : byte ^ 0xff)));
        return;
      case "short":
        socket.send(frame.subarray(0, Math.min(27, frame.length - 1)));
        return;
      case "delay":
        setTimeout(() => socket.send(frame), fault.ms);
        return;
      default:
        socket.send(frame);
    }
  }

  /** What happens to a frame, if anything was planned for it. */
  strike(key: string, isReply: boolean, fits = (_: Fault) => true): Fault | undefined {
    const isMeant = ({ on = key }: Fault) => on === key || (on === "replies" && isReply);
    const fault = this.#planned.find((it) => fits(it) && isMeant(it));
    if (fault && --fault.times! <= 0) this.#planned.splice(this.#planned.indexOf(fault), 1);
    return fault;
  }
}
