import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { preloaded } from "@com/modules/controls/loading/preload.ts";
import { storage } from "@engine";
import { practice } from "@practice/controls.ts";
import { vi } from "vitest";

// For browser tests: the real client in the test's page, against the practice server.

const timeouts = { timeout: 60_000, interval: 50 };

function wait<T>(found: () => T | null | undefined | false): Promise<T> {
  return vi.waitFor(() => found() || Promise.reject(new Error(`Waited in vain for ${found}`)), timeouts) as Promise<T>;
}

/** Starts the client, with nobody known to the server yet, and waits for the login screen. */
export async function openClient(): Promise<void> {
  await practice.reset();
  // The tests of other files have played on this device.
  localStorage.clear();
  await import("../index.ts");
  await wait(() => ModuleManager.getViewByName("Login")?.onStage);
  await preloaded();
}

/** Brings a new player into the game, who then gets what a test needs: `enterGame("9,99902,5000", { level: 50 })`. */
export async function enterGame(rewards = "", record: Parameters<typeof practice.change>[0] = {}): Promise<void> {
  await openClient();
  const entered = new Promise<void>((done) => GlobalModel.instance.subscribe("EnterGameRequestCompleteEvent", done));
  storage.set("udid", crypto.randomUUID());
  ModuleManager.getViewByName("Login")!.dispatchEvent("Start_Game_Event");
  const creation = await wait(() => ModuleManager.getViewByName("CreateCharacter"));
  creation.dispatchEvent("Create_Character_Event", { nickname: "刘玄德", sex: 1, role: 1 });
  await entered;
  await practice.give(rewards);
  await practice.change(record);
}
