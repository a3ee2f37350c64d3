import { Model } from "@com/base/Model.ts";
import { type HomeName, settings } from "@com/config/settings.ts";
import { joinAreas } from "@com/data/areas.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleOf } from "@com/manager/ModuleName.ts";
import { battleArea } from "./areas/battles.ts";
import { connectionArea } from "./areas/connection.ts";
import { entryArea } from "./areas/entry.ts";
import type { GlobalEvents } from "./areas/events.ts";
import { freshnessArea } from "./areas/freshness.ts";
import { giftArea } from "./areas/gifts.ts";
import { jumpArea } from "./areas/jumps.ts";
import { lineupArea } from "./areas/lineups.ts";
import { mapArea } from "./areas/map.ts";
import { marketArea } from "./areas/market.ts";
import { pushArea } from "./areas/pushes.ts";
import { redDotArea } from "./areas/redDots.ts";
import { shopArea } from "./areas/shop.ts";
import { socialArea } from "./areas/social.ts";
import { taskArea } from "./areas/tasks.ts";
import { trainingArea } from "./areas/training.ts";

type Areas = typeof entryArea &
  typeof pushArea &
  typeof connectionArea &
  typeof battleArea &
  typeof freshnessArea &
  typeof giftArea &
  typeof jumpArea &
  typeof lineupArea &
  typeof mapArea &
  typeof marketArea &
  typeof redDotArea &
  typeof trainingArea &
  typeof shopArea &
  typeof taskArea &
  typeof socialArea;

/**
 * The game-wide model, which lives as long as the page. It maintains the connection, applies the server's pushes to the
 * player's data, sends the requests that several features share, and carries the events between features. Its areas are
 * in `areas/`.
 */
export interface GlobalModel extends Areas {}
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: `joinAreas` gives the class these members.
export class GlobalModel extends Model<GlobalEvents> {
  static readonly instance: GlobalModel = new GlobalModel();

  override initialize(): void {
    this.serveEntry();
    this.servePushes();
    this.serveConnection();
    // A trading pass holds before the screens ask for what it changes.
    this.serveMarket();
    this.serveFreshness();
    this.serveBattles();
    this.serveGifts();
    this.serveLineups();
    this.serveMap();
    this.serveRedDots();
    this.serveTraining();
    this.serveShop();
    this.serveTasks();
    this.serveSocial();
  }

  /** The module that is the player's home screen. */
  isUboThreeName(): HomeName {
    return settings.home;
  }

  isUboThreeView(): ModuleOf<HomeName>["view"] | null {
    return ModuleManager.getViewByName(this.isUboThreeName());
  }

  isUboThreeModel(): ModuleOf<HomeName>["model"] | null {
    return ModuleManager.getModelByName(this.isUboThreeName());
  }
}

joinAreas(
  GlobalModel,
  entryArea,
  pushArea,
  connectionArea,
  battleArea,
  freshnessArea,
  giftArea,
  jumpArea,
  lineupArea,
  mapArea,
  marketArea,
  redDotArea,
  trainingArea,
  shopArea,
  taskArea,
  socialArea,
);
