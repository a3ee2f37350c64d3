import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { NearServers } from "@com/data/stores/session.ts";
import { getCookie, setCookie, storage } from "@engine";
import type { ChannelData } from "./ServerListModel.ts";

const key = "nearChannel";
const DAYS = 10;

function parse(text: string | null): NearServers | null {
  try {
    const servers: unknown = JSON.parse(text || "null");
    return typeof servers === "object" ? (servers as NearServers | null) : null;
  } catch {
    return null;
  }
}

/** Which servers this device has played on: from the page cookie, or where there is none from local storage. */
export function readNearServers(): void {
  const cookie = GameConfig.isDebugger ? null : parse(getCookie(key));
  DataManager.nearChannelJson = cookie ?? parse(storage.get(key));
}

const serverKey = (username: string | null): string => (username ? `server_of_${username}` : "guest_server");

/** The server on which an account has last played from this device; without a name, the guest's. */
export const lastServer = (username: string | null = null): number => Number(storage.get(serverKey(username)));

/** Remembers the server just entered. */
export function rememberServer({ id, serverId }: ChannelData): void {
  const servers = { ...DataManager.nearChannelJson, [serverId]: DataManager.userValue.level, defaultServer: id };
  DataManager.nearChannelJson = servers;
  const text = JSON.stringify(servers);
  if (!GameConfig.isDebugger) setCookie(key, text, DAYS);
  storage.set(key, text);
  storage.set(serverKey(storage.get("username")), String(id));
}
