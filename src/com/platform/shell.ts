import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { isPractice } from "@com/config/settings.ts";
import { copyText, host } from "@engine";

/** The native shell's methods. Each takes a string and answers with one. */
export type ShellService =
  "enterPlatform" | "login" | "logout" | "pay" | "authorize" | "roleReport" | "copy" | "redeliver" | "share";

type Services = Record<ShellService, (text: string) => string | Promise<string>>;

function refuse(reason: string): string {
  hooks.notice(hooks.language(reason) ?? reason);
  return "";
}

/** Replaces the shell when the game runs in a plain page, which has no store. */
const page: Services = {
  enterPlatform: () => JSON.stringify({ os: "pc", platform: GameConfig.LOGIN_PLATFORM, platform_id: "temp_pc" }),
  login: () => refuse("charge_nostorelogin"),
  logout: () => "1",
  pay: () => refuse("charge_nostore"),
  authorize: () => "",
  roleReport: () => "",
  copy: async (text) => ((await copyText(text)) ? "1" : "0"),
  redeliver: () => "",
  share: () => "",
};

/** A store without money, for the practice server, which treats an order as a payment. */
const pretendStore: Partial<Services> = {
  login: () => JSON.stringify({ result: 1, userId: "page", nickName: "练习玩家", token: "page" }),
  pay: (order) => order,
};

const standIn: Services = isPractice ? { ...page, ...pretendStore } : page;

/** Calls the native shell, or its replacement if there is none. `again` takes what follows its answer. */
export async function askShell(service: ShellService, text: string, again?: (text: string) => void): Promise<string> {
  return (await host.request(service, text, again)) ?? standIn[service](text);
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
