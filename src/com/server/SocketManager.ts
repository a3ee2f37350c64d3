import { Logger } from "@com/utils/Logger.ts";

import { noteServerTime, unixTime } from "@com/utils/time.ts";
import { guarded, Timer } from "@engine";

import { connectionState } from "./ConnectionState.ts";
import type { Frame } from "./frame.ts";
import { ObjectTranslator } from "./ObjectTranslator.ts";
import { openRequests } from "./OpenRequests.ts";
import { SocketChatConnection, SocketConnection } from "./SocketConnection.ts";
import type { AnyService } from "./SocketService.ts";
import { decode, type Message, type MessageClass } from "./wire/index.ts";

const LAST_SN = 2147483646;

const addressOf = ({ dest, cmd }: { dest: number; cmd: number }): string => `${dest}-${cmd}`;

function bodyOf({ operation }: AnyService, data: object | null): Uint8Array {
  if (operation.socket === "chat") return new TextEncoder().encode(JSON.stringify(data));
  return (data as Message | null)?.toBytes() ?? new Uint8Array();
}

/** Numbers requests, and routes the replies and pushes of both connections to their services. */
export class SocketManager {
  static readonly game = SocketConnection.instance;
  static readonly chat = SocketChatConnection.instance;
  /** The service that gets an address's pushes: the first that registered. */
  static readonly protocolMap = new Map<string, AnyService>();
  static readonly #timer = new Timer();
  static #sn = 0;

  static registerCallback(service: AnyService): void {
    const address = addressOf(service.operation);
    if (SocketManager.protocolMap.has(address)) Logger.log(`已经注册协议${address}回调函数.`);
    else SocketManager.protocolMap.set(address, service);
  }

  /** Frees the address, if the service holds it. */
  static removeCallback(service: AnyService): void {
    const address = addressOf(service.operation);
    if (SocketManager.protocolMap.get(address) === service) SocketManager.protocolMap.delete(address);
  }

  static buildSN(): number {
    SocketManager.#sn = SocketManager.#sn === LAST_SN ? 1 : SocketManager.#sn + 1;
    return SocketManager.#sn;
  }

  /**
   * Returns whether the request was sent, or the one before it is equal and still pending. The game server takes
   * messages, the chat server JSON text. What screens ask during a reconnection fails here, and they ask again after it.
   * What the game has asked for in vain goes out after a pause. What the player wants goes at once, and in its place.
   */
  static sendMessage(service: AnyService, data: object | null, hasPaused = false): boolean {
    const { dest, cmd, socket, reply, repeats, signsIn } = service.operation;
    let body: Uint8Array;
    try {
      if (!repeats && openRequests.holdsBack(service, data)) return true;
      body = bodyOf(service, data);
    } catch (error) {
      // A field holds what its message can't carry, such as a number from outside where a text belongs.
      console.error(`${dest}-${cmd}:`, error);
      SocketManager[socket].dispatchEvent(
        "ErrorMessage",
        `发送失败: ${error instanceof Error ? error.message : error}`,
      );
      service.fail(data);
      return false;
    }
    const pause = repeats || hasPaused ? 0 : service.pause;
    if (pause > 0) {
      const send = () => openRequests.retry(() => SocketManager.sendMessage(service, data, true));
      SocketManager.#timer.once(pause, service, send, [], false);
      return false;
    }
    if (!hasPaused) SocketManager.#timer.clearAll(service);
    const frame = { dest, cmd, sn: SocketManager.buildSN(), time: unixTime(), body };
    const isExpected = signsIn ? connectionState.takesSignIn : connectionState.takesRequests;
    if (!isExpected || !SocketManager[socket].send(frame)) {
      if (isExpected && socket === "game") connectionState.lost();
      service.fail(data);
      return false;
    }
    openRequests.add(`${addressOf(frame)}-${frame.sn}`, service, data);
    if (reply)
      Logger.log(
        () => `发送消息至服务器:${addressOf(frame)}  sn:${frame.sn}  value:\n${ObjectTranslator.toString(data)}`,
      );
    return true;
  }

  /**
   * A reply goes to the service that sent the request, even if others use the same address. A frame that answers no
   * request is a push.
   */
  static callback(frame: Frame): void {
    const address = addressOf(frame);
    const request = openRequests.take(`${address}-${frame.sn}`);
    // Pushes may come from a machine with another clock.
    if (request?.service.operation.socket === "game") noteServerTime(frame.time);
    // A sign-in that has timed out has begun anew.
    if (request?.isLate && request.service.operation.signsIn) return;
    const service = request?.service ?? SocketManager.protocolMap.get(address);
    if (!service) {
      Logger.log(`未注册协议${address}回调函数`);
      return;
    }
    const content = SocketManager.#read(service, frame);
    if (content === null) {
      if (request) openRequests.unreadable(request);
      else service.fail(null);
      return;
    }
    // What always answers late must not end the connection each time.
    if (request && !request.isLate) service.missed = 0;
    const respond = (): void => service.response(content, request?.data ?? null);
    guarded(() => (request?.isRetry ? openRequests.retry(respond) : respond()));
  }

  /** Null for a body that cannot be decoded; other frames are not affected. */
  static #read({ operation }: AnyService, { dest, cmd, sn, body }: Frame): Message | number | null {
    // The heartbeat alone answers with a bare number.
    if (!operation.reply) {
      return body.length < 4 ? 0 : new DataView(body.buffer, body.byteOffset).getInt32(0, true);
    }
    try {
      const message = decode(operation.reply as MessageClass, body);
      Logger.log(() => `服务器返回消息:${dest}-${cmd}  sn:${sn}  value:\n${ObjectTranslator.toString(message)}`);
      return message;
    } catch (error) {
      console.error(`${dest}-${cmd}:`, error);
      return null;
    }
  }
}

for (const socket of ["game", "chat"] as const) {
  const connection = SocketManager[socket];
  connection.subscribe("frame", (frame) => {
    if (socket === "game") openRequests.heard();
    SocketManager.callback(frame);
  });
  connection.subscribe("end", (lost) => openRequests.connectionEnded(socket, lost));
}
