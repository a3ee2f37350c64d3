import { EventDispatcher } from "./events.ts";

/**
 * A lasting connection for binary messages; it can connect again after it was closed.
 * "error" tells also that connecting failed, "close" that the other side or the network ended an open connection.
 */
export class Socket extends EventDispatcher<{ open: []; message: [Uint8Array]; close: []; error: [] }> {
  #socket: WebSocket | null = null;

  get connected(): boolean {
    return this.#socket?.readyState === WebSocket.OPEN;
  }

  /** Drops what there was and connects again, encrypted where the page is. It has failed after `limit` milliseconds. */
  connect(host: string, port: number, limit = 10_000): void {
    this.close();
    const scheme = globalThis.location?.protocol === "https:" ? "wss" : "ws";
    let socket: WebSocket;
    try {
      socket = new WebSocket(`${scheme}://${host}:${port}`);
    } catch {
      // An impossible address is told like an unreachable one: after this call.
      setTimeout(() => this.dispatchEvent("error"));
      return;
    }
    socket.binaryType = "arraybuffer";
    this.#socket = socket;
    let opened = false;
    // Whatever a dropped connection still has to say is of no interest.
    const whileCurrent = (run: () => void) => () => this.#socket === socket && run();
    // Browsers may wait for minutes, behind whatever covers the screen meanwhile.
    const overdue = whileCurrent(() => {
      this.close();
      this.dispatchEvent("error");
    });
    const waiting = setTimeout(overdue, limit);
    socket.onopen = whileCurrent(() => {
      clearTimeout(waiting);
      opened = true;
      this.dispatchEvent("open");
    });
    socket.onerror = whileCurrent(() => this.dispatchEvent("error"));
    socket.onclose = whileCurrent(() => {
      clearTimeout(waiting);
      this.#socket = null;
      if (opened) this.dispatchEvent("close");
    });
    socket.onmessage = ({ data }) => {
      if (this.#socket === socket && data instanceof ArrayBuffer) this.dispatchEvent("message", new Uint8Array(data));
    };
  }

  /** Sends one message; false when there is no connection to send it over. */
  send(message: Uint8Array<ArrayBuffer>): boolean {
    if (!this.connected) return false;
    this.#socket!.send(message);
    return true;
  }

  /** Ends the connection without any event. */
  close(): void {
    const socket = this.#socket;
    this.#socket = null;
    socket?.close();
  }
}
