import { joinAreas } from "./areas.ts";
import { bagStore } from "./stores/bags.ts";
import { heroStore } from "./stores/heroes.ts";
import { mapStore } from "./stores/map.ts";
import { sessionStore } from "./stores/session.ts";
import { tableStore } from "./stores/tables.ts";

type Stores = typeof tableStore & typeof heroStore & typeof bagStore & typeof mapStore & typeof sessionStore;

/** All of the client's game and player data; its areas are in `stores/`. */
export interface PlayerData extends Stores {}
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: `joinAreas` gives the class these members.
export class PlayerData {}

joinAreas(PlayerData, tableStore, heroStore, bagStore, mapStore, sessionStore);

export const DataManager = new PlayerData();
