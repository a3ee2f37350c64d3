/*
 * Reads the server list, connects a socket to its first entry and waits for the cut to close it.
 */
import { expect, test } from "vitest";
import { practice } from "./controls.ts";

test("the page finds the practice server at its own address", async () => {
  const record = await (await fetch("/serverlist/channel?type=web_pc")).json();
  const [server] = record.dataset.data;
  const socket = new WebSocket(`ws://${server.host}:${server.port}`);
  await new Promise((opened) => (socket.onopen = opened));
  // Listens before the cut, so the close event can't be missed.
  const closed = new Promise((done) => (socket.onclose = done));
  await practice.cut();
  await closed;
  expect(record.dataset.prehost).toBe(location.origin);
});
