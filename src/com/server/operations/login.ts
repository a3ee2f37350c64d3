import { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  CreateCharacterRequest,
  CreateCharacterResponse,
} from "@generated/proto/com/modules/createCharacter/data/vo.ts";
import {
  enterGameRequest,
  enterGameResponse,
  loginToServerRequest,
  loginToServerResponse,
} from "@generated/proto/com/modules/login/data/vo.ts";
import { type Operation, operation } from "./operation.ts";

/** Requests on the chat socket are JSON text, so this one is no message. */
export interface ChatLogin {
  userid: string;
  characterId: number;
  loginToken: string;
  serverId: number;
}

const chatLogin: Operation<ChatLogin, ActionResult, false> = {
  dest: 999,
  cmd: 1,
  socket: "chat",
  push: false,
  request: null,
  reply: ActionResult,
  signsIn: true,
};

export const login = {
  enterGame: { ...operation(1, 2, enterGameRequest, enterGameResponse), signsIn: true },
  loginToServer: { ...operation(99, 1, loginToServerRequest, loginToServerResponse), signsIn: true },
  loginToChatServer: chatLogin,
};

export const createCharacter = {
  createCharacter: { ...operation(1, 1, CreateCharacterRequest, CreateCharacterResponse), signsIn: true },
};
