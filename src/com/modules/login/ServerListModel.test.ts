/*
 * Feeds fixed server records to a real ServerListModel and checks its groups, its levels and its
 * first choice. load() must fill DataManager.nearChannelJson before onLoadChannel, which reads the
 * levels and the last server from it. It also subscribes before loading, since the choice is
 * announced during the load. GameConfig is shared by all the tests, so what one load writes there
 * is still set for the next.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { expect, test, vi } from "vitest";
import { ServerListModel } from "./ServerListModel.ts";

DataManager.addJson("JsonLanguage", { login_bigserverrangelabel: "{0}-{1}区" });

const server = (id: number, flag = 0) => ({
  id: String(id),
  serverid: 100 + id,
  name: `${id}区`,
  host: `s${id}.test`,
  port: 9000 + id,
  chatport: 9100 + id,
  ucport: 80,
  flag,
});
/**
 * Out of order on purpose: 11 opens the second group before 2 opens the first, so GetBigServerList
 * has to sort. Of the two marked as new, 5 stands later in the list and wins.
 */
const servers = [server(11), server(2, 1), server(5, 1), server(10)];

function load(near: Record<string, number> | null, dataset: object = {}) {
  DataManager.nearChannelJson = near;
  const model = new ServerListModel();
  const chosen = vi.fn();
  model.subscribe("SelectChannel_Event", chosen);
  model.onLoadChannel({ dataset: { serrange: 10, prehost: "http://pre.test", data: servers, ...dataset } });
  return { model, chosen };
}

test("servers stand in groups by their number, with the levels that this device knows", () => {
  const { model } = load({ 105: 33, defaultServer: 5 });
  const shown = model.GetBigServerList().map(({ name, list }) => [name, list.map((it) => it.name)]);
  expect(shown).toEqual([
    ["1-10区", ["2区", "5区", "10区"]],
    ["11-20区", ["11区"]],
  ]);
  expect(model.GetChannelWithLevel().map(({ name, userLevel }) => [name, userLevel])).toEqual([["5区", 33]]);
  expect([model.getChannelByServerId(111)?.name, model.getChannelByServerId(9)]).toEqual(["11区", null]);
  // A record without a range leaves the groups as they are.
  expect(load(null, { serrange: 0 }).model.GetBigServerList()).toHaveLength(2);
});

// In the near record the levels go by serverid, but defaultServer is an id: 110 and 10 mean the
// same server. Id 7 is not in the list, so the choice falls to the newest.
test.each([
  ["the last one played on", { 110: 4, defaultServer: 10 }, servers, "s10.test:80"],
  ["the newest, when that is gone", { 107: 4, defaultServer: 7 }, servers, "s5.test:80"],
  ["the newest, for who is new", null, servers, "s5.test:80"],
  ["none, when no server is new", null, [server(1)], "none"],
])("the first choice is %s", (_, near, data, centre) => {
  // A value that no server gives shows whether SetChannelData ran at all; otherwise the host of
  // the row before would remain.
  GameConfig.usercenterHost = "none";
  const { chosen } = load(near, { data });
  expect([GameConfig.usercenterHost, chosen.mock.calls.length]).toEqual([centre, centre === "none" ? 0 : 1]);
});
