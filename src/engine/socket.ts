import { EventDispatcher } from "./events.ts";

/**
 * A persistent connection for binary messages; it can connect again after closing. "error" also reports a failure to
 * connect; "close" reports that the peer or the network ended an open connection.
 */
export class Socket extends EventDispatcher<{ open: []; message: [Uint8Array]; close: []; error: [] }> {
  #socket: WebSocket | null = null;

  get connected(): boolean {
    return this.#socket?.readyState === WebSocket.OPEN;
  }

  /** Drops any existing connection and connects, with TLS if the page uses it. Times out after `limit` milliseconds. */
  connect(host: string, port: number, limit = 10_000): void {
    this.close();
    const scheme = globalThis.location?.protocol === "https:" ? "wss" : "ws";
    let socket: WebSocket;
    try {
      socket = new WebSocket(`${scheme}://${host}:${port}`);
    } catch {
      // An invalid address is reported like an unreachable one: asynchronously.
      setTimeout(() => this.dispatchEvent("error"));
      return;
    }
    socket.binaryType = "arraybuffer";
    this.#socket = socket;
    let opened = false;
    // Events of a dropped connection are ignored.
    const whileCurrent = (run: () => void) => () => this.#socket === socket && run();
    // Without a timeout, browsers may keep trying for minutes while the screen is covered.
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
