import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { ChannelRecord } from "@com/data/stores/session.ts";
import type { LoginEvents } from "./LoginEvents.ts";

/** What a server is marked with. */
export const ServerFlag = { Hot: 0, New: 1, Maintenance: 2 } as const;

/** One game server. The game and chat sockets and the user centre are all on its host. */
export interface ChannelData {
  /** Decides the group; the last server is remembered by it. */
  id: number;
  serverId: string;
  name: string;
  host: string;
  port: number;
  chatPort: number;
  /** Port of the user centre. */
  ucPort: number;
  flag: number;
  /** The player's level there, as far as this device knows; 0 = never played. */
  userLevel: number;
}

/** A range of servers in the picker. */
export interface BigServerData {
  name: string;
  list: ChannelData[];
  selected: boolean;
}

const noServer: ChannelData = {
  id: 0,
  serverId: "",
  name: "",
  host: "",
  port: 0,
  chatPort: 0,
  ucPort: 0,
  flag: 0,
  userLevel: 0,
};

/** The servers of the channel, and the one that the player has chosen. */
export class ServerListModel extends Model<LoginEvents> {
  /** The server that new players are led to. */
  newChannelData: ChannelData | null = null;
  /** The chosen server. */
  channelData: ChannelData = noServer;
  /** The player has picked it from the list, so it stays whoever signs in. */
  hasChosen = false;
  #channels: ChannelData[] = [];
  readonly #groups = new Map<number, BigServerData>();

  loadChannel(): void {
    if (DataManager.channelJson) this.onLoadChannel(DataManager.channelJson);
  }

  onLoadChannel({ dataset }: ChannelRecord): void {
    this.#applySettings(dataset);
    const levels = DataManager.nearChannelJson;
    this.#channels = ((dataset.data as Record<string, unknown>[] | undefined) ?? []).map((server) => ({
      id: Number(server.id),
      serverId: String(server.serverid),
      name: String(server.name),
      host: String(server.host),
      port: Number(server.port),
      chatPort: Number(server.chatport),
      ucPort: Number(server.ucport),
      flag: Number(server.flag),
      userLevel: levels?.[String(server.serverid)] ?? 0,
    }));
    this.newChannelData = this.#channels.findLast((it) => it.flag === ServerFlag.New) ?? null;
    this.#groups.clear();
    for (const channel of this.#channels) this.#groupOf(channel).list.push(channel);
    this.SetChannelData(this.GetChannelById(levels?.defaultServer) ?? this.newChannelData);
  }

  /** Makes a server the target of everything that follows. */
  SetChannelData(server: ChannelData | null): void {
    if (!server) return;
    GameConfig.host = server.host;
    GameConfig.port = server.port;
    GameConfig.usercenterHost = `${server.host}:${server.ucPort}`;
    this.channelData = { ...server };
    this.dispatchEvent("SelectChannel_Event", server);
  }

  GetChannelById(id: number | undefined): ChannelData | null {
    return this.#channels.find((it) => it.id === id) ?? null;
  }

  /** The servers that the player has been on. */
  GetChannelWithLevel(): ChannelData[] {
    return this.#channels.filter((it) => it.userLevel > 0);
  }

  /** The groups of the picker, in the order of their numbers. */
  GetBigServerList(): BigServerData[] {
    return [...this.#groups].sort(([a], [b]) => a - b).map(([, group]) => group);
  }

  /** Where a player of another server comes from. */
  getChannelByServerId(serverId: number): ChannelData | null {
    return this.#channels.find((it) => Number(it.serverId) === serverId) ?? null;
  }

  #groupOf({ id }: ChannelData): BigServerData {
    const range = GameConfig.serRange;
    const number = Math.ceil(id / range);
    let group = this.#groups.get(number);
    if (!group) {
      const name = text("login_bigserverrangelabel", (number - 1) * range + 1, number * range);
      group = { name, list: [], selected: false };
      this.#groups.set(number, group);
    }
    return group;
  }

  #applySettings(dataset: ChannelRecord["dataset"]): void {
    GameConfig.isPay = Boolean(dataset.pay);
    GameConfig.isVip = Boolean(dataset.vip);
    GameConfig.serRange = Number(dataset.serrange) || GameConfig.serRange;
    GameConfig.preHost = String(dataset.prehost);
    if ("chargeurl" in dataset) GameConfig.chargeUrl = String(dataset.chargeurl);
    if ("isfeeback" in dataset) GameConfig.isFeeback = Boolean(dataset.isfeeback);
  }
}
