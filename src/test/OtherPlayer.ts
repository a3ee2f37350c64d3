import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { isSignable, signatureIn, signFor } from "@com/component/helper/signatures.ts";
import { type Frame, readFrame, writeFrame } from "@com/server/frame.ts";
import { createCharacter, login } from "@com/server/operations/login.ts";
import type { Operation, Push } from "@com/server/operations/operation.ts";
import { decode, type Init, type Message, type MessageClass } from "@com/server/wire/index.ts";
import { unixTime } from "@com/utils/time.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { AccountValue, EnterValue, type PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type * as campaign from "@practice/areas/campaign.ts";
import { practice } from "@practice/controls.ts";
import { serverPlayer } from "./ServerPlayer.ts";

/** How a new character begins. */
export interface Start {
  nickname?: string;
  /** On the second server, where everything is open from the start. */
  veteran?: boolean;
  /** Meets the tutorial, with its lineup and its supplies, as a real new player does. Others begin without it. */
  tutorial?: boolean;
  /** Earns the idle income each minute, as a real player does. For others no amount changes by itself. */
  earns?: boolean;
  /** "kind,id,count|…", on top of what everybody gets. */
  goods?: string;
  /** Changes to the player's record, such as `{ level: 30 }`. */
  record?: Init<PlayerValue>;
}

export const serverOf = ({ veteran }: Start): number => (veteran ? 2 : 1);

type Fields<Request> = Request extends Message ? [fields: Init<Request>] : Request extends null ? [] : [Request];

/** A player without a screen, on connections of their own: `await rival.ask(friend.apply, { id })`. */
export class OtherPlayer {
  id = 0;
  readonly nickname: string;
  /** Sets this player up and inspects them on the server. */
  readonly player = serverPlayer(
    () => this.id,
    async () => {},
  );
  readonly #sockets = new Map<Operation["socket"], WebSocket>();
  readonly #waiting = new Map<number, { done(frame: Frame): void; failed(error: Error): void }>();
  #pushes: Frame[] = [];
  #sn = 0;
  #account = { userid: "", loginToken: "", serverId: 0, chatPort: 0 };

  private constructor(nickname: string) {
    this.nickname = nickname;
  }

  /** Creates a character for the guest account of a device, without entering the game. */
  static async create(start: Start & { nickname: string }, udid: string): Promise<OtherPlayer> {
    const { nickname, goods = "", record = {} } = start;
    const other = new OtherPlayer(nickname);
    const serverId = serverOf(start);
    const { userid, privateKey, ports } = await practice.guest(udid);
    const loginToken = EncodeHelper.SignKey(`${userid}${privateKey}`);
    other.#account = { userid, loginToken, serverId, chatPort: ports.chat };
    await other.#connect("game", ports.game);
    const accountValue = new AccountValue({ userid, privateKey, serverid: serverId, udid });
    await other.ask(login.loginToServer, { accountValue });
    const character = { nickname, sex: 1, role: 1, status: 1 };
    const entry = { userid, loginToken, serverId, domin: location.hostname };
    const created = await other.ask(createCharacter.createCharacter, { ...entry, ...character });
    other.id = created.characterId;
    await other.player.change(start.tutorial ? record : { stepPoint: 0, ...record });
    await other.player.give(goods);
    if (!start.earns) await other.player.area<typeof campaign>("campaign").stopIncome();
    return other;
  }

  async enter(): Promise<void> {
    const { chatPort, ...account } = this.#account;
    const entry = { ...account, characterId: this.id };
    await this.ask(login.enterGame, { enterValue: new EnterValue({ ...entry, domin: location.hostname }) });
    await this.#connect("chat", chatPort);
    await this.ask(login.loginToChatServer, entry);
  }

  /** Signs and sends a request, and gives the reply. A refusal is thrown, with its code in the message. */
  async ask<Request extends object | null, Reply extends Message>(
    operation: Operation<Request, Reply, false>,
    ...[fields]: Fields<NoInfer<Request>>
  ): Promise<Reply> {
    const { dest, cmd, socket } = operation;
    const body = await this.#bodyOf(operation as Operation, fields);
    const sn = ++this.#sn;
    const frame = await new Promise<Frame>((done, failed) => {
      this.#waiting.set(sn, { done, failed });
      this.#sockets.get(socket)!.send(writeFrame({ dest, cmd, sn, time: unixTime(), body }));
    }).finally(() => this.#waiting.delete(sn));
    const reply = decode(operation.reply as MessageClass, frame.body);
    const result = reply instanceof ActionResult ? reply : (reply as { actionResult?: ActionResult }).actionResult;
    if (result && !result.result) throw new Error(`${dest}-${cmd} of ${this.nickname} was refused: ${result.msg}`);
    return reply as Reply;
  }

  /** The pushes of one kind that have come so far. */
  pushed<Content extends Message>({ dest, cmd, reply }: Push<Content>): Content[] {
    const frames = this.#pushes.filter((it) => it.dest === dest && it.cmd === cmd);
    return frames.map(({ body }) => decode(reply as MessageClass, body) as Content);
  }

  leave(): void {
    for (const socket of this.#sockets.values()) socket.close();
  }

  async #bodyOf({ socket, request }: Operation, fields: unknown): Promise<Uint8Array> {
    if (socket === "chat") return new TextEncoder().encode(JSON.stringify(fields));
    if (!request) return new Uint8Array();
    const message = fields instanceof request ? fields : new request(fields as never);
    if (isSignable(message) && !signatureIn(message)) signFor(await this.player.signer(), message);
    return message.toBytes();
  }

  #connect(name: Operation["socket"], port: number): Promise<unknown> {
    const socket = new WebSocket(`ws://${location.hostname || parent.location.hostname}:${port}`);
    this.#sockets.set(name, socket);
    socket.binaryType = "arraybuffer";
    socket.onmessage = ({ data }) => {
      const frame = readFrame(new Uint8Array(data));
      const request = frame && this.#waiting.get(frame.sn);
      if (request) request.done(frame);
      else if (frame) this.#pushes.push(frame);
    };
    return new Promise((opened, failed) => {
      socket.onopen = opened;
      socket.onclose = () => {
        const error = new Error(`The connection of ${this.nickname} has ended.`);
        failed(error);
        for (const request of this.#waiting.values()) request.failed(error);
      };
    });
  }
}
