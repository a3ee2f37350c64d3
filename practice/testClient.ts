import { Model } from "@com/base/Model.ts";
import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { createCharacter, login } from "@com/server/operations/login.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { CreateCharacterRequest } from "@generated/proto/com/modules/createCharacter/data/vo.ts";
import {
  AccountValue,
  EnterValue,
  enterGameRequest,
  loginToServerRequest,
} from "@generated/proto/com/modules/login/data/vo.ts";
import { rig } from "./areas/battle.ts";
import type { Practice } from "./index.ts";
import type { Player } from "./player.ts";

/** Enters the game with the real client and a new player, as the login module does. For tests without a page. */
export async function enterGame(practice: Practice, nickname: string): Promise<Player> {
  const guest = { username: nickname, password: "", isGuest: true, udid: "" };
  const { userid, privateKey } = practice.world.createAccount(guest);
  const account = new AccountValue({ userid, privateKey, serverid: 1 });
  const gate = new Model();
  const entered = new Promise<void>((done) => {
    const entry = {
      userid,
      serverId: 1,
      loginToken: EncodeHelper.SignKey(`${userid}${privateKey}`),
      domin: "localhost",
    };
    const character = { nickname, sex: 1, role: 1, status: 1 };
    gate.addRequest(login.loginToServer, () =>
      gate.request(createCharacter.createCharacter, new CreateCharacterRequest({ ...entry, ...character })),
    );
    gate.addRequest(createCharacter.createCharacter, ({ characterId }) => {
      // Without a screen there is no tutorial.
      practice.world.findPlayer(userid, 1)!.record.stepPoint = 0;
      gate.request(login.enterGame, new enterGameRequest({ enterValue: new EnterValue({ ...entry, characterId }) }));
    });
    gate.addRequest(login.enterGame, ({ playerValue }) => {
      DataManager.userValue.setValue(playerValue!);
      Object.assign(DataManager.userValue, { privateKey, tradeAccount: userid });
      done();
    });
  });
  await SocketConnection.instance.connect("localhost", practice.ports.game);
  gate.request(login.loginToServer, new loginToServerRequest({ accountValue: account }));
  await entered;
  gate.destroy();
  const player = practice.world.findPlayer(userid, 1)!;
  // Without a battle screen nobody chooses skills.
  rig(player, { manual: false });
  return player;
}
