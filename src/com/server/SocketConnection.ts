import { GameConfig } from "@com/config/GameConfig.ts";
import { Logger } from "@com/utils/Logger.ts";
import { EventDispatcher, Owner, Socket } from "@engine";
import { type Frame, readFrame, writeFrame } from "./frame.ts";

type ConnectionEvents = {
  connect: [];
  /** Connecting has failed, or an open connection has. */
  error: [];
  /** The server or the network has ended the connection; never after `disconnect`. */
  close: [];
  /** The connection has closed; the argument says whether that was unexpected. */
  end: [lost: boolean];
  frame: [frame: Frame];
  ErrorMessage: [text: string];
  /** Every frame, for a log viewer, while `GameConfig.isSocketLogger` is set. */
  SendMessage: [text: string];
  RecvMessage: [text: string];
};

/** The persistent connection to the game server; `SocketChatConnection` is the one to the chat server. */
export class SocketConnection extends EventDispatcher<ConnectionEvents> {
  static readonly instance = new SocketConnection();

  readonly #socket = new Socket();
  #host = "";
  #port = 0;

  constructor() {
    super();
    this.listen(this.#socket, "open", () => {
      Logger.log("Socket连接成功");
      this.dispatchEvent("connect");
    });
    this.listen(this.#socket, "error", () => {
      Logger.log("connect io error.");
      this.dispatchEvent("error");
    });
    this.listen(this.#socket, "close", () => {
      Logger.log("socket disconnect.");
      this.dispatchEvent("end", true);
      this.dispatchEvent("close");
    });
    this.listen(this.#socket, "message", this.#read);
  }

  get isConnected(): boolean {
    return this.#socket.connected;
  }

  /** Connects, by default to the last address. Returns whether it succeeded. */
  connect(host = "", port = 0): Promise<boolean> {
    if (this.isConnected) return Promise.resolve(true);
    if (host && port > 0) {
      this.#host = host;
      this.#port = port;
    }
    Logger.log(`Socket开始连接:${this.#host}:${this.#port}`);
    this.#socket.connect(this.#host, this.#port);
    return new Promise((done) => {
      const settle = (connected: boolean) => (): void => {
        attempt.releaseOwned();
        done(connected);
      };
      const attempt = new Owner();
      attempt.listen(this, "connect", settle(true));
      attempt.listen(this, ["error", "end"], settle(false));
    });
  }

  disconnect(): void {
    this.#socket.close();
    this.dispatchEvent("end", false);
  }

  /** Returns whether the frame was sent. */
  send(frame: Frame): boolean {
    const bytes = writeFrame(frame);
    if (!this.#socket.send(bytes)) {
      Logger.log("socket未连接,无法发送消息至服务器.");
      return false;
    }
    if (GameConfig.isSocketLogger) this.dispatchEvent("SendMessage", `发送${describe(frame, bytes)}`);
    return true;
  }

  #read(bytes: Uint8Array): void {
    const frame = readFrame(bytes);
    if (!frame) {
      Logger.log("读取value失败: 数据小于len小于len");
      this.dispatchEvent("ErrorMessage", "读取value失败，数据小于len");
      return;
    }
    if (GameConfig.isSocketLogger) this.dispatchEvent("RecvMessage", `返回${describe(frame, bytes)}`);
    this.dispatchEvent("frame", frame);
  }
}

const describe = ({ dest, cmd, sn, time }: Frame, { length }: Uint8Array): string =>
  `(dest:${dest}  cmd:${cmd}  sn:${sn}  time:${time}  length:${length})`;

export class SocketChatConnection extends SocketConnection {
  static override readonly instance = new SocketChatConnection();
}
