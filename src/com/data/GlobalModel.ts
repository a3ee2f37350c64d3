import { Model } from "../base/Model.ts";
import { ModuleManager } from "../manager/ModuleManager.ts";
import type { ModuleOf } from "../manager/ModuleName.ts";
import { joinAreas } from "./areas.ts";
import { battleArea } from "./global/battles.ts";
import { connectionArea } from "./global/connection.ts";
import { entryArea } from "./global/entry.ts";
import type { GlobalEvents } from "./global/events.ts";
import { giftArea } from "./global/gifts.ts";
import { jumpArea } from "./global/jumps.ts";
import { lineupArea } from "./global/lineups.ts";
import { mapArea } from "./global/map.ts";
import { marketArea } from "./global/market.ts";
import { pushArea } from "./global/pushes.ts";
import { shopArea } from "./global/shop.ts";
import { socialArea } from "./global/social.ts";
import { taskArea } from "./global/tasks.ts";
import { trainingArea } from "./global/training.ts";

type Areas = typeof entryArea &
  typeof pushArea &
  typeof connectionArea &
  typeof battleArea &
  typeof giftArea &
  typeof jumpArea &
  typeof lineupArea &
  typeof mapArea &
  typeof marketArea &
  typeof trainingArea &
  typeof shopArea &
  typeof taskArea &
  typeof socialArea;

/**
 * What concerns the whole game and lasts as long as the page: it keeps up the connection, takes the server's news into
 * the player's data, asks what several features need, and carries the events by which they hear of each other. The areas
 * lie in `global/`.
 */
export interface GlobalModel extends Areas {}
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: `joinAreas` gives the class these members.
export class GlobalModel extends Model<GlobalEvents> {
  static readonly instance: GlobalModel = new GlobalModel();

  override initialize(): void {
    this.serveEntry();
    this.servePushes();
    this.serveConnection();
    this.serveBattles();
    this.serveGifts();
    this.serveLineups();
    this.serveMap();
    this.serveMarket();
    this.serveTraining();
    this.serveShop();
    this.serveTasks();
    this.serveSocial();
  }

  /** The module that is the player's home screen. */
  isUboThreeName(): "HangupThree" {
    return "HangupThree";
  }

  isUboThreeView(): ModuleOf<"HangupThree">["view"] | null {
    return ModuleManager.getViewByName(this.isUboThreeName());
  }

  isUboThreeModel(): ModuleOf<"HangupThree">["model"] | null {
    return ModuleManager.getModelByName(this.isUboThreeName());
  }
}

joinAreas(
  GlobalModel,
  entryArea,
  pushArea,
  connectionArea,
  battleArea,
  giftArea,
  jumpArea,
  lineupArea,
  mapArea,
  marketArea,
  trainingArea,
  shopArea,
  taskArea,
  socialArea,
);
