import { EventEmitter } from "node:events";
import { resultOf } from "@com/base/Model.ts";
import { isSignable, signatureIn, signFor } from "@com/component/helper/signatures.ts";
import { type Frame, readFrame } from "@com/server/frame.ts";
import type { Operation, Push } from "@com/server/operations/operation.ts";
import { decode, type Message, type MessageClass } from "@com/server/wire/index.ts";
import type { WebSocket } from "ws";
import { rig } from "./areas/battle.ts";
import { Faults } from "./faults.ts";
import { answerTo, isError } from "./operations.ts";
import type { Player } from "./player.ts";
import { Session } from "./session.ts";
import { World } from "./world.ts";
import "./index.ts";

export interface TestPlayer {
  player: Player;
  /**
   * Signs and sends a request as the client would, and returns the reply; a refusal's code is in `actionResult.msg`. A
   * malformed request is thrown.
   */
  ask<Request extends Message | null, Reply extends Message>(
    operation: Operation<Request, Reply, false>,
    ...request: Request extends null ? [] : [Request]
  ): Reply;
  /** The pushes of one kind that have come since the last call. */
  pushed<Content extends Message>(push: Push<Content>): Content[];
}

/** A player in the game, without any connection: for tests of what areas answer. */
export function testPlayer(world = new World(), nickname = `玩家${world.players.size + 1}`): TestPlayer {
  const frames: Frame[] = [];
  const socket = Object.assign(new EventEmitter(), {
    send: (bytes: Uint8Array) => frames.push(readFrame(bytes)!),
    close() {},
  });
  const session = new Session(world, socket as unknown as WebSocket, new Faults());
  const account = world.createAccount({ username: nickname, password: "", isGuest: false, udid: "" });
  const player = world.createPlayer(account, 1, nickname);
  player.enter(session, "");
  // Nobody is there to choose skills.
  rig(player, { manual: false });
  return {
    player,
    ask({ dest, cmd, reply }, ...[request]) {
      if (request && isSignable(request) && !signatureIn(request)) signFor(player.signer, request);
      const body = request?.toBytes() ?? new Uint8Array();
      const answer = world.act(() => {
        const reply = answerTo(session, { dest, cmd, sn: 1, time: 0, body })!;
        const code = resultOf(reply)?.msg ?? "";
        if (isError(code)) throw new Error(`${dest}-${cmd}: ${code}`);
        player.update();
        player.followUp();
        player.update();
        return reply;
      });
      return decode(reply as MessageClass, answer.toBytes()) as never;
    },
    pushed({ dest, cmd, reply }) {
      const wanted = frames.filter((it) => it.dest === dest && it.cmd === cmd);
      for (const frame of wanted) frames.splice(frames.indexOf(frame), 1);
      return wanted.map(({ body }) => decode(reply as MessageClass, body)) as never;
    },
  };
}
