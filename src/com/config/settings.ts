import { defaultChannel } from "./channelGroups.ts";

/** Values given when the client is built, as `VITE_…` variables or in an `.env` file. */
const given: Record<string, string | undefined> = import.meta.env ?? {};

/** False in a build for real servers, which the bundler then clears of all that only practice needs. */
export const isPractice = import.meta.env?.MODE !== "production";

/** The two home screens; a build shows one of them. */
export type HomeName = "HangupThree" | "Hangup";

/** A table may name either home, and means the one in use. */
export const isHome = (module: string): boolean => module === "HangupThree" || module === "Hangup";

/**
 * What differs between deployments: addresses, keys and the channel.
 * The README describes them; `tools/ship/settings.ts` knows which of them a build for real servers must be given.
 */
export const settings = {
  loginPlatform: given.VITE_LOGIN_PLATFORM || (isPractice ? "web_pc" : defaultChannel),
  /** The module that is the home screen. */
  home: (given.VITE_HOME === "Hangup" ? "Hangup" : "HangupThree") as HomeName,
  debugger: given.VITE_DEBUGGER === "1",
  /** Shared with the server, which checks the requests signed with it. */
  signKey: given.VITE_SIGN_KEY || (isPractice ? "practice-only-signing-text-of-44-characters!" : ""),
  /** Address of the world map's style. Without one, a page shows the world as a list. */
  mapStyle: given.VITE_MAP_STYLE || (isPractice ? "/api/map/style" : ""),
  host: given.VITE_HOST ?? "127.0.0.1",
  usercenterPort: given.VITE_USERCENTER_PORT ?? "40000",
  /** Host of a channel's server list, by the name of its group; without one the page's own server is asked. */
  channelHost: (group: string): string => given[`VITE_CHANNEL_HOST_${group.toUpperCase()}`] ?? "",
};
