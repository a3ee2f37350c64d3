import { initComponents } from "@com/component/components.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { ChannelRecord } from "@com/data/stores/session.ts";
import { CorvaneAndroidPlatform } from "@com/global/CorvaneAndroidPlatform.ts";
import { installHooks } from "@com/modules/controls/installHooks.ts";
import { LoadAlertNew } from "@com/modules/controls/loading/LoadAlertNew.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { HttpService } from "@com/server/HttpService.ts";
import { showPageNotice } from "@com/utils/pageNotice.ts";
import { retry } from "@com/utils/retry.ts";
import { showStatistics } from "@com/utils/statistics.ts";
import { loader, stage } from "@engine";
import { Game } from "./Game.ts";

// The way in: host, channel record, loading screen, game.

/** Does what the start can't do without: a few times by itself, then whenever the player says so. */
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

/** What the channel says of its servers, its resources and its switches. */
async function loadChannel(): Promise<ChannelRecord> {
  const endpoint = { type: "http_do_channel_list", address: () => GameConfig.getChannelList(), method: "get" } as const;
  const reply = await HttpService.ask<ChannelRecord>(endpoint, GameConfig.getChannelParam());
  if (typeof reply === "string" || !reply.dataset) throw new Error("The channel record is unusable.");
  return reply;
}

/** From here on every path is looked up where the channel keeps its files, under their versioned names. */
async function useChannel(record: ChannelRecord): Promise<void> {
  const { prehost, datapath, version } = record.dataset;
  DataManager.channelJson = record;
  GameConfig.preHost = String(prehost);
  // A debug build is served as it lies.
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

async function start(): Promise<void> {
  await stage.start({ width: GameConfig.winWidth, height: GameConfig.winHeight, host: document.body });
  initComponents();
  const platform = PlatformManager.instance;
  platform.platform = new CorvaneAndroidPlatform();
  await platform.Initialize();
  GameConfig.initialize(stage);
  if (GameConfig.isDebugger) showStatistics();
  const record = await insist(loadChannel);
  await insist(() => useChannel(record));
  // Without its pictures the loading screen is plain, but serves.
  await loader.load(GameConfig.getAtlasPath("Load"));
  const loading = LoadAlertNew.instance;
  loading.subscribe("LoadComplete", () => {
    installHooks();
    stage.addChild(new Game()).start();
  });
  loading.Show();
}

void start();
