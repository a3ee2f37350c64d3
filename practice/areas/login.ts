import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { RedSlot, redSlotCount } from "@com/data/RedSlot.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { core, createCharacter, login } from "@com/server/operations/index.ts";
import { people } from "@content/tables/heroes.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import type { CreateCharacterRequest } from "@generated/proto/com/modules/createCharacter/data/vo.ts";
import { type EnterValue, LoginValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { giftOf, identity } from "../identity.ts";
import { everybody } from "../neighbours.ts";
import { expects, handleSession, malformed, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { makeVeteran, VETERAN_SERVER } from "../veteran.ts";
import type { Account, World } from "../world.ts";
import { welcomeBack } from "./campaign.ts";
import { formation, powerOf } from "./formation.ts";
import { enrol, FIRST_STEP } from "./tutorial.ts";

// Everything from a connection's first frame to the player entering the game.

const FIRST_TIMES = 10;

handleSession(login.loginToServer, (session, { accountValue }) => {
  const { userid, privateKey, serverid: serverId } = accountValue;
  const account = session.world.accounts.get(userid ?? "");
  // Only the account's own clients know its key.
  if (!account || account.privateKey !== privateKey) refuse("99_1_1");
  session.player?.left(session);
  Object.assign(session, { account, player: null });
  const player = session.world.findPlayer(account.userid, serverId);
  return {
    loginValue: new LoginValue({
      status: player ? 2 : 1,
      serverId,
      userid: account.userid,
      characterId: player?.id ?? (session.world.takes("strayCharacter") ? -1 : 0),
      isGuest: account.isGuest ? 1 : 0,
    }),
  };
});

/** Names reserved for the game's staff. */
const reserved = /官方|客服|管理员/;

export function checkName(world: World, nickname: string): void {
  if (!nickname.trim() || nickname.length > 7) refuse("1_1_1");
  if (reserved.test(nickname)) refuse("1_1_4");
  if (everybody(world).some((it) => it.record.nickname === nickname)) refuse("1_1_2");
}

handleSession(core.doCheckNickname, ({ world }, { nickname, serverId }) => {
  if (serverId < 1) malformed("the server is missing");
  checkName(world, nickname);
});

/** What both ways into the game prove and tell. */
function checkEntry({ userid, privateKey }: Account, entry: CreateCharacterRequest | EnterValue): void {
  expects(entry, { userid, loginToken: EncodeHelper.SignKey(`${userid}${privateKey}`) });
  if (!entry.domin) malformed("the server's address is missing");
}

handleSession(createCharacter.createCharacter, (session, request) => {
  const { nickname, sex, role, serverId } = request;
  const account = session.account ?? refuse("99_1_1");
  checkEntry(account, request);
  expects(request, { status: 1 });
  if (![1, 2].includes(sex) || role < 1 || role > 4) malformed("there is no such character");
  if (session.world.findPlayer(account.userid, serverId)) refuse("1_1_3");
  checkName(session.world, nickname);
  const player = session.world.createPlayer(account, serverId, nickname);
  equipBeginner(player, sex, role);
  if (serverId === VETERAN_SERVER) makeVeteran(player);
  return { characterId: player.id };
});

/** The record of a new character. */
function equipBeginner(player: Player, sex: number, role: number): void {
  identity(player).role = role;
  Object.assign(player.record, {
    sex,
    fashionId: 11110 + role + (sex === 2 ? 4 : 0),
    isNewer: 1,
    stepPoint: FIRST_STEP,
    silver: `${20_000 + (giftOf(player).purse ?? 0)}`,
    gold: 2000,
    orders: 100,
    ordersMax: 100,
    fsign: 3,
    enduFullTime: player.world.seconds,
    staminaNum: 16_000,
    extIcon: new Array(redSlotCount).fill(0).with(RedSlot.Silver, 1),
    extFirst: new Array(FIRST_TIMES).fill(1).with(FirstFlag.CreationGift, player.world.takes("giftUnmarked") ? 0 : 1),
  });
  const beginners = ["张飞", "孙尚香", "黄月英"].map((name) => people.find((it) => it.name === name)!);
  const heroes = beginners.flatMap(({ id }) => player.own.heroes.add(id));
  formation(player).setLineup(1, heroes.slice(0, 2));
}

handleSession(login.enterGame, (session, { enterValue }) => {
  const { userid, serverId, loginToken } = enterValue;
  const player = session.world.findPlayer(userid, serverId);
  if (!player || session.account !== player.account) refuse("1_2");
  checkEntry(player.account, enterValue);
  expects(enterValue, { characterId: player.id });
  const elsewhere = player.game;
  enrol(player);
  player.enter(session, loginToken);
  // Another device, or another tab of this one. A connection that the client has lost hears nothing of it.
  if (elsewhere && elsewhere !== session) {
    elsewhere.push(core.pushOtherDeviceLoginToServer, new ActionResult({ status: 1, result: true, msg: "99_1_2" }));
    elsewhere.close();
  }
  player.record.battleNum = BigInt(powerOf(player));
  // The client reads the server's day from this field; the opening day is 1.
  player.record.huid = `${session.world.daysSince(session.world.startedAt) + 1}`;
  welcomeBack(player);
  return { playerValue: player.record };
});

handleSession(login.loginToChatServer, (session, { userid, characterId, serverId, loginToken }) => {
  const player = session.world.findPlayer(userid, serverId);
  // Signed in the same way as the preceding game entry.
  if (player?.id !== characterId || player.token !== loginToken) refuse("99_1_1");
  session.player = player;
  player.chat = session;
});

/** For tests: the account's key expires while the line breaks. */
export function expireKey({ account, game }: Player): void {
  account.privateKey += "x";
  game?.close();
}
