import project from "../../package.json" with { type: "json" };
import { refuse } from "../operations.ts";
import { channel } from "../payments.ts";
import { serve } from "../services.ts";
import type { Account, World } from "../world.ts";

// The channel record, the user centre, and the notices shown before login.

const notice = `<font color="#7a2e12">各位主公：</font><br/>　　这里是练习服务器，账号随意，元宝管够。<br/>
　　在「1-10区」的「虎牢关前」创建角色，即可以60级老将之身畅玩全部玩法。<br/>
　　跨服竞技场在这里天天开放。<br/>
　　服务器一停，一切从头再来。`;

const repairs = `<font color="#7a2e12">各位主公：</font><br/>　　长坂坡正在修桥，暂时无法通行。<br/>　　请先往别处征战。`;

/** The newest server is recommended; characters on the second start as veterans; the last one is always closed. */
const servers = [
  { name: "桃园结义", flag: 0 },
  { name: "虎牢关前", flag: 0 },
  { name: "官渡烽烟", flag: 1 },
  { name: "长坂坡", flag: 2 },
];
const isClosed = (serverId: string): boolean => servers[Number(serverId) - 1]?.flag === 2;

serve("/serverlist/channel", ({ world, origin, ports, fields: { type = "" } }) => {
  channel(world).givesFullVip = type.endsWith("_bt_fv");
  return {
    dataset: {
      prehost: origin.origin,
      datapath: origin.origin,
      version: project.version,
      pay: true,
      vip: true,
      skip: false,
      serrange: 10,
      debug: 0,
      chargeurl: `${origin.origin}/charge`,
      isfeeback: true,
      data: servers.map(({ name, flag }, index) => ({
        id: index + 1,
        serverid: String(index + 1),
        name,
        host: origin.hostname,
        port: ports.game,
        chatport: ports.chat,
        ucport: Number(origin.port || 80),
        flag,
      })),
    },
  };
});

// Under the development server files keep their names. A build brings this file itself.
serve(`/version${project.version}.json`, () => ({}));

serve("/vercode/vercode", () => ({ content: "本地练习服务器，仅供开发使用" }));
serve("/notice/notice", ({ world, fields: { serverid } }) => {
  if (!isClosed(serverid)) return { content: notice, reward: "0#0" };
  return world.takes("wordlessRepairs") ? { reward: "0#1" } : { content: repairs, reward: "0#1" };
});
serve("/recommand/recommand", () => ({ content: "我的推荐码是{0}，快来与我并肩作战！" }));

const accountReply = (world: World, account: Account) => ({
  result: true,
  msg: "",
  data: {
    userid: account.userid,
    privatekey: account.privateKey,
    refreshkey: account.privateKey,
    isguest: account.isGuest ? 1 : 0,
    time: world.seconds,
    ip: "127.0.0.1",
    info: {},
  },
});

const guestOf = (world: World, udid: string) =>
  [...world.accounts.values()].find((it) => it.isGuest && it.udid === udid);

serve("/api/qo_dev/guestRegister", ({ world, fields: { udid } }) => {
  return accountReply(
    world,
    guestOf(world, udid) ?? world.createAccount({ username: "", password: "", isGuest: true, udid }),
  );
});

serve("/api/qo_dev/normalRegister", ({ world, fields: { username, password, udid } }) => {
  if (!username || !password || world.findAccount(username)) refuse("login_1_1");
  return accountReply(world, world.createAccount({ username, password, isGuest: false, udid }));
});

// Accounts are lost when the server restarts, but browsers keep their credentials: unknown accounts are accepted.
serve("/api/qo_dev/normalLogin", ({ world, fields: { username, password, udid } }) => {
  const account = world.findAccount(username) ?? world.createAccount({ username, password, isGuest: false, udid });
  if (account.password !== password) refuse("login_1_2");
  return accountReply(world, account);
});

serve("/api/qo_dev/normalSDKLogin", ({ world, fields: { pid, pname, udid } }) => {
  const username = `${pid}@store`;
  // Who has played on this device without the store goes on with that character.
  const known = world.findAccount(username) ?? guestOf(world, udid);
  return accountReply(world, known ?? world.createAccount({ username, password: pname, isGuest: false, udid }));
});

serve("/api/orvik/feedback", ({ fields: { desc } }) => (desc ? { result: true, msg: "" } : refuse("login_1_3")));
