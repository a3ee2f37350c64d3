import { initComponents } from "@com/component/components.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { ChannelRecord } from "@com/data/stores/session.ts";
import { CorvaneAndroidPlatform } from "@com/global/CorvaneAndroidPlatform.ts";
import { LocalMapManager } from "@com/global/LocalMapManager.ts";
import { installHooks } from "@com/modules/controls/installHooks.ts";
import { LoadAlertNew } from "@com/modules/controls/loading/LoadAlertNew.ts";
import { requestFirstFiles } from "@com/modules/controls/loading/startUpSteps.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { HttpService } from "@com/server/HttpService.ts";
import { showPageNotice } from "@com/utils/pageNotice.ts";
import { retry } from "@com/utils/retry.ts";
import { showStatistics } from "@com/utils/statistics.ts";
import { host, loader, stage } from "@engine";
import { Game } from "./Game.ts";

// The entry point: host, channel record, loading screen, game.

/** Runs a step that start-up depends on. It retries a few times automatically, then whenever the player asks. */
async function insist<T>(step: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await retry(step);
    } catch (error) {
      console.error(error);
      await showPageNotice("网络连接失败，请检查网络后重试", "重试");
    }
  }
}

/** Loads the channel record: servers, resources and switches. */
async function loadChannel(): Promise<ChannelRecord> {
  const endpoint = { type: "http_do_channel_list", address: () => GameConfig.getChannelList(), method: "get" } as const;
  const reply = await HttpService.ask<ChannelRecord>(endpoint, GameConfig.getChannelParam());
  if (typeof reply === "string" || !reply.dataset) throw new Error("The channel record is unusable.");
  return reply;
}

/** From here on, paths resolve to the channel's file host and to versioned file names. */
async function useChannel(record: ChannelRecord): Promise<void> {
  const { prehost, datapath, version } = record.dataset;
  DataManager.channelJson = record;
  GameConfig.preHost = String(prehost);
  // A debug build uses plain file names.
  if (GameConfig.isDebugger) return;
  loader.basePath = String(datapath);
  if (GameConfig.os !== "wx" && GameConfig.os !== "qq") {
    loader.setManifest((await loadAll(`version${version}.json`))[0] as Record<string, string>);
  }
}

async function loadAll(...paths: string[]): Promise<unknown[]> {
  const { failed } = await loader.load(paths);
  if (failed.length > 0) throw new Error(`游戏加载器的资源加载失败：${failed}`);
  return paths.map((path) => loader.get(path));
}

/** Finds out where the files are, and asks for the first ones. */
async function reachChannel(): Promise<void> {
  const record = await insist(loadChannel);
  await insist(() => useChannel(record));
  // The shell may know more of its device and channel by now.
  void PlatformManager.instance.Initialize();
  const ofLoadingScreen = loader.load(GameConfig.getAtlasPath("Load"));
  requestFirstFiles();
  // The loading screen still works without its pictures.
  await ofLoadingScreen;
}

/** The notice comes back while the next page is out of reach. */
async function leaveBlindPage(): Promise<never> {
  for (;;) {
    await showPageNotice("画面无法显示，请重新进入游戏", "重新进入");
    host.reload();
  }
}

async function start(): Promise<void> {
  const platform = PlatformManager.instance;
  platform.platform = new CorvaneAndroidPlatform();
  await platform.Initialize();
  hooks.location = LocalMapManager.instance;
  // The renderer takes about as long to start as the first answers take to arrive.
  const reached = reachChannel();
  await stage.start({ width: GameConfig.winWidth, height: GameConfig.winHeight, host: document.body });
  stage.subscribe("blind", () => void leaveBlindPage());
  initComponents();
  GameConfig.initialize(stage);
  if (GameConfig.isDebugger) showStatistics();
  await reached;
  document.getElementById("waiting")?.remove();
  const loading = LoadAlertNew.instance;
  loading.subscribe("LoadComplete", () => {
    installHooks();
    stage.addChild(new Game()).start();
  });
  loading.Show();
}

void start();
