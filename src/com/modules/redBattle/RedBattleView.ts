import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openWorldMap } from "@com/modules/controls/jumps.ts";
import { kindOf, type MapKind, objectsOn } from "@com/modules/controls/map/mapObjects.ts";
import { noteSiege, tickSieges } from "@com/modules/controls/map/towns.ts";
import { WorldRender } from "@com/modules/controls/map/WorldRender.ts";
import { RedBattleModuleUI } from "@generated/ui/redBattle/RedBattleModuleUI.ts";

/** What each tab lists; the first lists everything. */
const tabs: readonly (readonly MapKind[] | null)[] = [null, ["hero"], ["troop", "boss"], ["event"], ["player", "town"]];

/** The objects of all levels of the map that the client has seen, with a tab for each kind. */
export class RedBattleView extends RedBattleModuleUI {
  readonly #rows = this.SJLIst.of(WorldRender);

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.ListTab.selectHandler = () => {
      this.commitData();
      this.#rows.scrollTo(0);
    };
    this.onTap(this.World, openWorldMap);
    this.listen(this, "display", this.#enter);
    this.watch(global, "outdated", this.#ask);
    this.listen(
      global,
      ["battleFinish", "RemoveMapNearInfo", "UpdateMapNearInfo", "UpdateMapWildInfo"],
      this.commitData,
    );
    this.listen(global, "GetTownInfoEvent", this.#showTown);
    this.every(1000, () => tickSieges().length > 0 && this.#rows.refresh());
  }

  override commitData(): void {
    const kinds = tabs[this.ListTab.selectedIndex];
    this.#rows.array = objectsOn().filter((it) => !kinds || kinds.includes(kindOf(it)));
    this.Nothing.visible = this.#rows.array.length === 0;
  }

  #enter(): void {
    this.ListTab.selectedIndex = 0;
    this.commitData();
  }

  /** Before the map or its list was first opened, nothing is known. */
  #ask(): void {
    if (DataManager.MapMarkers.size === 0) GlobalModel.instance.doMapNearInfo(1);
  }

  #showTown(pid: number, type: number): void {
    for (const town of objectsOn()) if (town.pid === pid && town.type === type) noteSiege(town);
    this.#rows.refresh();
  }
}
