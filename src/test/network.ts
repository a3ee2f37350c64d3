import { SocketManager } from "@com/server/SocketManager.ts";
import { modulePackages } from "@generated/modules.ts";
import { popupPackages } from "@generated/popups.ts";
import { controlPath, practice } from "@practice/controls.ts";

/**
 * - offline: connections close, new ones fail, and so do downloads
 * - silent: as offline, but open connections stay and nothing sent arrives, as when a phone loses its signal; code that is
 *   asked for hangs until the line is back
 * - noFiles: only downloads fail
 */
export type Outage = "offline" | "silent" | "noFiles";

/** The page's way to its servers, which a test can take away for a time. The practice server's controls stay within reach. */
class Network {
  #outage: Outage | null = null;
  /** Downloads of code that hang. */
  #hanging: (() => void)[] = [];
  #isInstalled = false;

  /** Comes after the driver's own watch over the traffic, which would wait for what never comes. */
  #install(): void {
    this.#isInstalled = true;
    const { fetch, WebSocket } = window;
    window.fetch = (input, init) => {
      const isControl = String(input).endsWith(controlPath);
      return this.#outage && !isControl ? Promise.reject(new TypeError("offline")) : fetch.call(window, input, init);
    };
    window.WebSocket = new Proxy(WebSocket, {
      construct: (Socket, [url]: [string]) => {
        if (this.#isCut) throw new TypeError("offline");
        return new Socket(url);
      },
    });
    for (const code of [...Object.values(modulePackages), ...Object.values(popupPackages)]) {
      if (!code) continue;
      const load = code.load;
      code.load = async () => {
        if (this.#outage === "silent") await new Promise<void>((done) => this.#hanging.push(done));
        else if (this.#outage) throw new Error("offline");
        return load();
      };
    }
    for (const connection of [SocketManager.game, SocketManager.chat]) {
      const send = connection.send.bind(connection);
      // The frame is on its way, for all that the client can know.
      connection.send = (frame) => (this.#outage === "silent" ? connection.isConnected : send(frame));
    }
  }

  get #isCut(): boolean {
    return this.#outage === "offline" || this.#outage === "silent";
  }

  async begin(outage: Outage): Promise<void> {
    if (!this.#isInstalled) this.#install();
    this.#outage = outage;
    if (outage === "offline") await practice.cut();
  }

  async end(): Promise<void> {
    // The server has given up on connections from which it has heard nothing.
    if (this.#outage === "silent") await practice.cut();
    this.#outage = null;
    for (const goOn of this.#hanging.splice(0)) goOn();
  }
}

export const network = new Network();
