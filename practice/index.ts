import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { WebSocketServer } from "ws";
import { tick } from "./clock.ts";
import { controlPath, fromJson, toJson } from "./controls.ts";
import { type Areas, controlsOf } from "./controlsOf.ts";
import { Faults } from "./faults.ts";
import { bodyOf, callService, isService } from "./services.ts";
import { Session } from "./session.ts";
import { TEST_START } from "./testTime.ts";
import { World } from "./world.ts";

const areas: Areas = import.meta.glob(["./areas/**/*.ts", "!./areas/**/*.test.ts"], { eager: true });

export interface PracticeOptions {
  /** The host name that the sockets listen on. */
  host?: string;
  /** Lets tests inject network faults and give things to players. Time passes only as they say. */
  controlled?: boolean;
}

export interface Practice {
  readonly world: World;
  readonly faults: Faults;
  readonly ports: { game: number; chat: number };
  /** Answers the web services of the game; everything else goes on to `next`. */
  httpHandler(request: IncomingMessage, response: ServerResponse, next: () => void): void;
  /** Breaks all connections. */
  disconnect(): void;
  close(): Promise<void>;
}

async function listen(host: string, connected: WebSocketServer): Promise<{ port: number; close(): Promise<void> }> {
  const server = createServer();
  server.on("upgrade", (request, socket, head) => {
    connected.handleUpgrade(request, socket, head, (client) => connected.emit("connection", client));
  });
  await new Promise<void>((done) => server.listen(0, host, done));
  return {
    port: (server.address() as AddressInfo).port,
    close: () => new Promise((done) => server.close(() => done())),
  };
}

/**
 * A game server for one developer: it speaks the real protocol to the real client and keeps everything in memory. Its
 * handlers are in `areas`: one file for each feature, or a folder of files for a large one.
 */
export async function startPractice({
  host = "localhost",
  controlled = false,
}: PracticeOptions = {}): Promise<Practice> {
  const world = controlled ? new World(() => TEST_START) : new World();
  const faults = new Faults();
  const clients = new WebSocketServer({ noServer: true });
  clients.on("connection", (socket) => new Session(world, socket, faults));
  const servers = await Promise.all([listen(host, clients), listen(host, clients)]);
  const ports = { game: servers[0].port, chat: servers[1].port };
  const clock = setInterval(() => {
    try {
      if (!controlled) tick(world);
    } catch (error) {
      console.error(error);
    }
  }, 1000);

  const practice: Practice = {
    world,
    faults,
    ports,
    async httpHandler(request, response, next) {
      const path = request.url?.split("?")[0] ?? "";
      try {
        if (controlled && path === controlPath) {
          const [name, ...args] = fromJson(await bodyOf(request));
          response.end(toJson((controls as unknown as Record<string, (...args: unknown[]) => unknown>)[name](...args)));
        } else if (isService(path)) {
          const reply = await callService(request, world, ports);
          response.setHeader("Content-Type", Buffer.isBuffer(reply) ? "image/jpeg" : "application/json");
          response.end(Buffer.isBuffer(reply) ? reply : JSON.stringify(reply));
        } else {
          next();
        }
      } catch (error) {
        console.error(`${path}:`, error);
        response.statusCode = 500;
        response.end(String(error));
      }
    },
    disconnect() {
      for (const client of clients.clients) client.terminate();
    },
    async close() {
      clearInterval(clock);
      practice.disconnect();
      await Promise.all(servers.map((server) => server.close()));
    },
  };
  const controls = controlsOf(practice, areas);
  return practice;
}
