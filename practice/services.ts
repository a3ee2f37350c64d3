import type { IncomingMessage } from "node:http";
import { Refusal } from "./operations.ts";
import type { World } from "./world.ts";

export interface Call {
  world: World;
  /** The fields that were sent, from the address or the body. */
  fields: Record<string, string>;
  /** The page's address, as its player reaches it. */
  origin: URL;
  /** Where the sockets listen. */
  ports: { game: number; chat: number };
}

const services = new Map<string, (call: Call) => object>();

/** Registers a web service. The handler's result becomes the JSON reply, a buffer a picture; `refuse` makes it a refusal. */
export function serve(path: string, answer: (call: Call) => object): void {
  services.set(path, answer);
}

export const isService = (path: string): boolean => services.has(path);

export async function callService(request: IncomingMessage, world: World, ports: Call["ports"]): Promise<object> {
  const origin = new URL(request.url ?? "/", `http://${request.headers.host ?? "localhost"}`);
  const fields = new URLSearchParams(request.method === "POST" ? await bodyOf(request) : origin.search);
  try {
    const call = { world, origin, ports, fields: Object.fromEntries(fields) };
    return world.act(() => services.get(origin.pathname)!(call));
  } catch (error) {
    if (error instanceof Refusal) return { result: false, msg: error.code };
    throw error;
  }
}

export async function bodyOf(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts).toString();
}
