/*
 * Tries the socket, web requests and the reload of the game, mostly against a real server on this
 * machine that speaks HTTP and WebSocket on one port. The path of a request chooses how the server
 * behaves: it echoes, refuses or stays silent. Tests that need another page address or a hanging
 * network replace globals and put them back at their end.
 */
import { createServer, type Server } from "node:http";
import { type AddressInfo, createServer as createTcpServer } from "node:net";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { WebSocketServer } from "ws";
import { host, useHost } from "./host.ts";
import { httpRequest, secured } from "./http.ts";
import { Socket } from "./socket.ts";

let server: Server;
let sockets: WebSocketServer;
let port: number;

beforeAll(async () => {
  server = createServer((request, response) => {
    if (request.url === "/silent") return;
    if (request.url === "/refused") response.statusCode = 500;
    let body = "";
    request.on("data", (part) => (body += part));
    request.on("end", () => response.end(`${request.method} ${request.headers["content-type"]} ${body}`));
  });
  sockets = new WebSocketServer({ server });
  // Echoes each message and hangs up at an empty one.
  sockets.on("connection", (socket) =>
    socket.on("message", (data: Buffer) => (data.length > 0 ? socket.send(data) : socket.close())),
  );
  // Port 0 lets the system pick a free one, so the number is known once the server listens.
  await new Promise<void>((ready) => server.listen(0, "127.0.0.1", ready));
  port = (server.address() as AddressInfo).port;
});
afterAll(() => {
  sockets.close();
  // `close` leaves connections in use open and waits for them, so they are cut first.
  server.closeAllConnections();
  server.close();
});

test("a socket carries bytes, tells its end and connects again", async () => {
  const socket = new Socket();
  const log: string[] = [];
  for (const type of ["open", "close", "error"] as const) socket.subscribe(type, () => log.push(type));
  socket.subscribe("message", (data: Uint8Array) => log.push(`message ${data.join()}`));
  expect(socket.send(new Uint8Array([1]))).toBe(false);

  // The second round shows that the same object, with its listeners, can be used again after the
  // server has hung up.
  for (let round = 0; round < 2; round++) {
    log.length = 0;
    socket.connect("127.0.0.1", port);
    await vi.waitFor(() => expect(log).toEqual(["open"]));
    // The byte 255 is not valid in UTF-8 text, so it arrives unchanged only in a binary message.
    expect(socket.send(new Uint8Array([1, 255]))).toBe(true);
    await vi.waitFor(() => expect(log).toEqual(["open", "message 1,255"]));
    socket.send(new Uint8Array());
    await vi.waitFor(() => expect(log).toEqual(["open", "message 1,255", "close"]));
    expect(socket.connected).toBe(false);
  }

  log.length = 0;
  socket.connect("127.0.0.1", 1);
  await vi.waitFor(() => expect(log).toEqual(["error"]));
  // A name with a space gives no valid address; this too has to come as an event, not as an
  // exception from `connect`.
  socket.connect("no host", 1);
  await vi.waitFor(() => expect(log).toEqual(["error", "error"]));

  // A server that accepts the connection and never answers.
  const silent = createTcpServer().listen(0);
  log.length = 0;
  // The connection itself stands, so no failure comes from the network; the limit of 50
  // milliseconds has to end the wait.
  socket.connect("127.0.0.1", (silent.address() as AddressInfo).port, 50);
  await vi.waitFor(() => expect(log).toEqual(["error"]));
  silent.close();

  // A dropped connection is silent, even while it is being made.
  log.length = 0;
  socket.connect("127.0.0.1", port);
  socket.connect("127.0.0.1", port);
  await vi.waitFor(() => expect(log).toEqual(["open"]));
  socket.close();
  // Leaves time for a late "close", which would break the next check.
  await new Promise((done) => setTimeout(done, 50));
  expect(log).toEqual(["open"]);
});

test("a request sends a form, and fails when refused or not answered in time", async () => {
  const url = `http://127.0.0.1:${port}`;
  const answer = await httpRequest(url, { method: "post", body: "name=%E5%85%B3&x=1" });
  expect(answer).toBe("POST application/x-www-form-urlencoded name=%E5%85%B3&x=1");
  expect(await httpRequest(`${url}/?a=1`)).toMatch(/^GET/);
  await expect(httpRequest(`${url}/refused`)).rejects.toThrow("500");
  await expect(httpRequest(`${url}/silent`, { limit: 50 })).rejects.toThrow();
});

test("a secure page asks securely, and others as they are told", () => {
  const asked = () => ["http://a.test:80/x?y=1", "http://a.test:8080/x", "https://a.test/x", "/x"].map(secured);
  vi.stubGlobal("location", { protocol: "https:" });
  // Port 80 is the default of HTTP and vanishes when the address is parsed, so the secure one uses
  // its own default; 8080 stays as given.
  expect(asked()).toEqual(["https://a.test/x?y=1", "https://a.test:8080/x", "https://a.test/x", "/x"]);
  vi.stubGlobal("location", { protocol: "http:" });
  expect(asked()[0]).toBe("http://a.test:80/x?y=1");
  vi.unstubAllGlobals();
});

test("the game is reloaded only when its page can be had", async () => {
  const reload = vi.fn();
  const pageAt = (port: number, path = "") => {
    const { protocol, href } = new URL(`http://127.0.0.1:${port}/${path}`);
    vi.stubGlobal("location", { protocol, href, reload });
  };
  const fetched = vi.spyOn(globalThis, "fetch");
  // Waits until each request has ended, well or badly; without it the check that nothing was
  // reloaded would come before the answers.
  const answered = () => Promise.allSettled(fetched.mock.results.map(({ value }) => value));
  for (const [at, path] of [
    [1, ""],
    [port, "refused"],
  ] as const) {
    pageAt(at, path);
    host.reload();
    await answered();
  }
  expect(reload).not.toHaveBeenCalled();
  pageAt(port);
  host.reload();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
  vi.unstubAllGlobals();
});

test("downloads that hang don't keep the game from being reloaded", async () => {
  // They hold all connections, so the page can't come before they are stopped.
  const reload = vi.fn();
  // Calling `stop` settles the promise that each `fetch` waits for, so the page can arrive only
  // after the reload has stopped the other loading.
  const connection = new Promise<void>((free) => vi.stubGlobal("stop", free));
  vi.stubGlobal("fetch", () => connection.then(() => new Response()));
  vi.stubGlobal("location", { protocol: "http:", href: "http://a.test/", reload });
  useHost(null);
  host.reload();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
  vi.unstubAllGlobals();
});
