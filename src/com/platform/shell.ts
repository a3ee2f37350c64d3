import { GameConfig } from "@com/config/GameConfig.ts";
import { copyText, host } from "@engine";

/** What the native shell can be asked for. Each takes a text and answers with one. */
export type ShellService =
  "enterPlatform" | "login" | "logout" | "pay" | "authorize" | "roleReport" | "copy" | "redeliver" | "share";

/** Stands in for the shell where the game runs in a bare page: a store without money for playing at one's desk. */
const page: Record<ShellService, (text: string) => string | Promise<string>> = {
  enterPlatform: () => JSON.stringify({ os: "pc", platform: GameConfig.LOGIN_PLATFORM, platform_id: "temp_pc" }),
  login: () => JSON.stringify({ result: 1, userId: "page", nickName: "练习玩家", token: "page" }),
  logout: () => "1",
  // The practice server takes an order for a payment.
  pay: (order) => order,
  authorize: () => "",
  roleReport: () => "",
  copy: async (text) => ((await copyText(text)) ? "1" : "0"),
  redeliver: () => "",
  share: () => "",
};

/** Asks the shell around the page, or the page itself where there is none. */
export async function askShell(service: ShellService, text: string): Promise<string> {
  return (await host.request(service, text)) ?? page[service](text);
}

/** The JSON object in a shell's answer, or null for anything else. */
export function readAnswer<T extends object>(text: string): T | null {
  try {
    const answer: unknown = JSON.parse(text);
    return typeof answer === "object" ? (answer as T | null) : null;
  } catch {
    return null;
  }
}
