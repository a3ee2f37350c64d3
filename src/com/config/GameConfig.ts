import { loader, type Node, type Stage, sound, storage, ticker, timer } from "@engine";
import { groupOfChannel } from "./channelGroups.ts";
import type { PlatformTarget } from "./PlatformTarget.ts";
import { settings } from "./settings.ts";

/** The player's location as the server accepted it. */
export interface LocationData {
  lat: number;
  lng: number;
  adCode: string;
  adDesc: string;
  adCode1: string;
  adCode2: string;
  adCode3: string;
}

const secureChannels = new Set([
  "zeq_web",
  "sokim_qq",
  "kestra_h5",
  "kestra_h5_hf",
  "brennik_h5",
  "brennik_mevo_h5_bt",
  "falmo_h5",
  "pirelo",
  "brennik_mevo_h5_bt_new",
  "pellum_h5",
  "pellum_h5_web",
]);

/** The channel's name in the request for its record, by host kind; "web" covers every kind without its own list. */
const channelNames: Record<string, Record<string, readonly [type: string, name: string]>> = {
  wx: { temp_wx: ["wx", "temp"] },
  qq: { sokim_qq: ["sokim_qq", "sokim_pelvorin"] },
  android: {
    temp_android: ["android", "temp"],
    brennik_android: ["brennik_android", "brennik_pniq"],
    runvel_android: ["runvel_android", "runvel_ruba"],
    corvane_android: ["corvane_android", "corvane_lodo"],
    brennik_android_bt_fv: ["brennik_android_bt_fv", "brennik_jado"],
    zeq_android: ["zeq_android", "zeq_nomek"],
  },
  ios: {
    temp_ios: ["ios", "temp"],
    brennik_ios: ["brennik_ios", "brennik_folin"],
    brennik_ios_bt_fv: ["brennik_ios_bt_fv", "brennik_jado"],
    runvel_ios: ["runvel_ios", "runvel_ruba"],
  },
  web: {
    temp_pc: ["pc", "temp"],
    web_pc: ["web_pc", "web_lodo"],
    pirelo: ["pirelo", "pirelo_lodo"],
    zeq_web: ["zeq_web", "zeq_nomek"],
    brennik_h5: ["brennik_h5", "brennik_pniq"],
    kestra_h5: ["kestra_h5", "kestra_lodo_h5"],
    kestra_h5_hf: ["kestra_h5_hf", "kestra_lodo_h5_hf"],
    brennik_mevo_h5_bt: ["brennik_mevo_h5_bt", "brennik_mevo_bt"],
    brennik_mevo_h5_bt_new: ["brennik_mevo_h5_bt_new", "brennik_mevo_bt_new"],
    pellum_h5: ["pellum_h5", "pellum_mevo_h5"],
    pellum_h5_web: ["pellum_h5_web", "pellum_mevo_h5_web"],
    falmo_h5: ["falmo_h5", "falmo_pniq"],
  },
};

/** A service on the page's own host uses the page's protocol. */
function serviceUrl(scheme: string, host: string, path: string): string {
  const page = globalThis.location;
  return page && (host === "" || host === page.host) ? `${page.origin}/${path}` : `${scheme}://${host}/${path}`;
}

/** A setting that is on until the player turns it off. */
function settingOf(key: string): string {
  const value = storage.get(key) ?? "1";
  storage.set(key, value);
  return value;
}

/** Build constants, host and channel settings, and the paths of everything that is downloaded. */
export class GameConfig {
  /** What the game runs in: the shells "android" and "ios", the mini-game hosts "wx" and "qq", or a page, mostly "pc". */
  static os = "pc";
  static Version = "1.0.0";
  static readonly InternalVersion = "12";
  /** The channel that this client plays on. */
  static LOGIN_PLATFORM = settings.loginPlatform as PlatformTarget;
  /** Kind of channel within the platform. */
  static channelType = "0";
  static isDebugger = settings.debugger;
  /** The folders of the tables and of the texts. */
  static readonly DATASET = "cn_bt";
  static readonly LANGUAGE = "cn";
  static readonly signKey = settings.signKey;
  static mapStyle = settings.mapStyle;
  /** Whether messages are logged. */
  static isOpenLogger = true;
  /** The connections report every frame as an event. */
  static isSocketLogger = false;

  static host = settings.host;
  static port = 10000;
  static usercenterHost = `${settings.host}:${settings.usercenterPort}`;

  static readonly winWidth = 640;
  static readonly winHeight = 1136;
  static gameWidth = 640;
  static gameHeight = 1136;
  /** The ratio of the game area's height to the design height. */
  static designAspect = 1;

  // The channel record decides these.
  static isPay = true;
  static isVip = true;
  static isFeeback = true;
  /** Servers in one group of the server list. */
  static serRange = 10;
  static preHost = "";
  static chargeUrl = "";

  static geoLocationPos: LocationData | null = null;
  /** The music that played before a battle, to resume after it. */
  static curMusic = "";

  /** Reads the stage's size and applies the player's saved settings. */
  static initialize(stage: Stage): void {
    GameConfig.gameWidth = stage.width;
    GameConfig.gameHeight = stage.height;
    GameConfig.designAspect = GameConfig.gameHeight / GameConfig.winHeight;
    // Any other stored value counts as on.
    sound.musicMuted = settingOf("setting_music") === "0";
    sound.effectsMuted = settingOf("setting_sound") === "0";
    settingOf("setting_push");
    if (settingOf("setting_radio") === "0") ticker.frameRate = "mouse";
    else storage.set("setting_radio", "1");
  }

  static get isMiniGame(): boolean {
    return GameConfig.os === "wx" || GameConfig.os === "qq";
  }

  /** In a plain page the game follows pauses and positions by itself. */
  static get isPlainPage(): boolean {
    return !GameConfig.isMiniGame && GameConfig.os !== "android" && GameConfig.os !== "ios";
  }

  /** Clears a node's own graphics on every host but "pc"; on those, old drawings could remain. */
  static refresh(node: Node): void {
    if (GameConfig.os !== "pc") timer.once(10, node, node.clearDrawing);
  }

  /** Whether this channel shows the plain set of pictures: the folders and files that end in "_v". */
  static get usesPlainPictures(): boolean {
    if (GameConfig.isVip) return false;
    if (GameConfig.LOGIN_PLATFORM === "temp_pc") return true;
    const type = Number.parseInt(GameConfig.channelType, 10);
    return GameConfig.LOGIN_PLATFORM === "brennik_h5" && [9, 4324, 4426].includes(type);
  }

  static usercenterUrl(api: string): string {
    const scheme = secureChannels.has(GameConfig.LOGIN_PLATFORM) ? "https" : "http";
    return serviceUrl(scheme, GameConfig.usercenterHost, api);
  }

  static getChannelParam(): Record<string, string | number> {
    const channel = (channelNames[GameConfig.os] ?? channelNames.web)[GameConfig.LOGIN_PLATFORM];
    return channel ? { type: channel[0], name: channel[1], ver: GameConfig.Version, reqtype: 1 } : {};
  }

  static getChannelList(): string {
    const { name, scheme } = groupOfChannel(GameConfig.LOGIN_PLATFORM);
    return serviceUrl(scheme, settings.channelHost(name), "serverlist/channel");
  }

  static getImagePath(module: string, name: string, type = "png"): string {
    return `images/${module}/${name}.${type}`;
  }
  static getAtlasPath(module: string): string {
    return `res/atlas/images/${module}.atlas`;
  }
  static getLangPath(name: string, type = "json"): string {
    return `lang/${GameConfig.LANGUAGE}/${name}.${type}`;
  }
  static getJsonPath(name: string, type = "json"): string {
    return `json/${GameConfig.DATASET}/${name}.${type}`;
  }
  static getAnimationPath(name: string | number): string {
    return `res/atlas/animation/${name}.atlas`;
  }
  /** One walking picture of a figure on the map. */
  static getPixelRoleImagePath(name: string | number, dir: string, order: number): string {
    return `animation/${name}/${name}_${dir}_move_000${order}.png`;
  }
  static getRoleImagePath(name: string | number, dir: string, order: number): string {
    return `animation/${name}/${dir}_000${order}.png`;
  }
  static getFntPath(name: string): string {
    return `bitmapFont/${name}.fnt`;
  }
  static getSpritePath(module: string, name: string | number, type = "png"): string {
    return `sprites/${module}/${name}.${type}`;
  }
  static getBackgroundImagePath(name: string, type = "png"): string {
    return GameConfig.getSpritePath("Background", name, type);
  }
  static getWebImagePath(name: string, type = "png"): string {
    return GameConfig.getSpritePath("Web", name, type);
  }
  static getHeroImagePath(name: string | number): string {
    return GameConfig.getSpritePath("Hero", name);
  }
  /** Full-body pictures. */
  static getHeroBreandImagePath(name: string | number): string {
    return GameConfig.getSpritePath(GameConfig.usesPlainPictures ? "HeroBreand_v" : "HeroBreand", name);
  }
  static getHeadImagePath(name: string | number): string {
    return GameConfig.getSpritePath("HeadIcon", name);
  }
  static getItemImagePath(name: string | number): string {
    return GameConfig.getSpritePath("ItemIcon", name);
  }
  static getEquipImagePath(name: string | number): string {
    return GameConfig.getSpritePath("EquipIcon", name);
  }
  static getCatchItemImagePath(name: string | number): string {
    return GameConfig.getSpritePath("CatchItem", name);
  }
  static getFoodImagePath(name: string | number): string {
    return GameConfig.getSpritePath("FoodIcon", name);
  }
  static getSkillImagePath(name: string | number): string {
    return GameConfig.getSpritePath("SkillIcon", name);
  }
  static getFrameImagePath(name: string): string {
    return GameConfig.getSpritePath("IconFrame", name);
  }
  static getTemperamentImagePath(name: string | number): string {
    return GameConfig.getSpritePath("Temperament", name);
  }
  static getSoundPath(name: string): string {
    return `audio/sound/${name}.wav`;
  }
  static getMusicPath(name: string): string {
    return `audio/music/${name}.mp3`;
  }
  /** A picture's versioned URL, for page elements that load it themselves. */
  static getSpriteWithVersionPrefix(url: string): string {
    return loader.resolve(url);
  }
}
