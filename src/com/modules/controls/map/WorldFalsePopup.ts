import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openWorldMap } from "@com/modules/controls/jumps.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { WorldFalsePopupUI } from "@generated/ui/controls/map/WorldFalsePopupUI.ts";
import { kindOf, levelNames, objectsOn, worldActivity } from "./mapObjects.ts";
import { noteSiege, siegesAtOnce, tickSieges } from "./towns.ts";
import { WorldRender } from "./WorldRender.ts";

const channelsWithoutMap = ["runvel_android", "runvel_ios"];

/** Towns stand with the lowest level. */
const rankOf = (info: EventValue): number => (kindOf(info) === "town" ? 1 : clamp(info.level, 1, 7));

/** The world around the player as a list, one level of the map at a time. */
export class WorldFalsePopup extends popup("WorldFalsePopup", WorldFalsePopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  readonly rows = this.EventList.of(WorldRender, { tap: () => this.#unlockList() });
  #objects: EventValue[] = [];
  #level = 1;

  constructor() {
    super();
    const global = GlobalModel.instance;
    const names = levelNames();
    for (const [i, tab] of [this.BtnMap0, this.BtnMap1, this.BtnMap2, this.BtnMap3, this.BtnMap4].entries()) {
      tab.label = names[i] ?? "";
    }
    this.ButtonTab.selectedIndex = 0;
    this.ButtonTab.selectHandler = (index) => this.#showLevel(index + 1);
    this.BtnMap.visible = !channelsWithoutMap.includes(GameConfig.LOGIN_PLATFORM);
    if (GameConfig.usesPlainPictures) this.GuideBody.skin = GameConfig.getSpritePath("Controls", "guide_nv_v");
    this.onTap(this.BtnMap, this.#openMap);
    this.onTap(this.Tjin, () => openPopup("ExplainPopup", "common_falseworld"));
    this.onTap(this.BtnFal, this.#openDetail);
    this.watch(global, "outdated", () => global.doMapNearInfo(this.#level));
    this.listen(global, ["UpdateMapNearInfo", "RemoveMapNearInfo", "UpdateMapWildInfo"], this.#rebuild);
    this.listen(global, "GetTownInfoEvent", this.#showTown);
    this.listen(global, "BattleFailure", this.#showHeader);
    this.every(1000, this.#tick);
  }

  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    if (!this.isOpen) this.OwnBar.visible = !hosted;
    if (!isTutorialPending()) this.rows.scrollEnable = true;
    this.ButtonTab.selectedIndex = 0;
    this.#showHeader();
  }

  /** The index of the first troop's row, the fight that the tutorial points at; -1 when all are beaten. */
  get firstTroop(): number {
    return this.#objects.findIndex((it) => kindOf(it) === "troop");
  }

  /** Shows the guide box. */
  refreshCommonWin(title: string, words: string): void {
    this.GuideName.text = title;
    this.GuideDesc.text = words;
    this.GuideInfoBox.visible = true;
  }

  #showLevel(level: number): void {
    if (level < 1) return;
    this.#level = level;
    this.rows.scrollTo(0);
    GlobalModel.instance.doMapNearInfo(level);
  }

  #rebuild(): void {
    this.#objects = objectsOn(this.#level).sort((a, b) => rankOf(b) - rankOf(a));
    tickSieges();
    this.rows.array = this.#objects;
    this.Hint.say(this.#objects.length > 0 ? null : "map_empty");
    this.#showHeader();
    advanceTutorialAt(TutorialStep.WorldOpenBattlefield);
  }

  #tick(): void {
    for (const town of tickSieges()) this.#redraw(town);
  }

  #showTown(pid: number, type: number): void {
    for (const town of this.#objects.filter((it) => it.pid === pid && it.type === type)) {
      noteSiege(town);
      this.#redraw(town);
    }
    this.#showHeader();
  }

  #redraw(info: EventValue): void {
    this.rows.getCell(this.#objects.indexOf(info))?.commitData();
  }

  #showHeader(): void {
    const { orders, orders_max } = DataManager.userValue;
    const activity = worldActivity();
    this.Tli.text = text("common_tiliduos", orders, orders_max);
    this.SyDesc.text = text("common_mapsygc", DataManager.getMapBattleNum("remainSiegeNum") ?? 0);
    this.TsDesc.text = text("common_maptsgc", DataManager.getMapBattleNum("fightingNum") ?? 0, siegesAtOnce());
    this.Activity.visible = activity !== null;
    this.Desc.text = activity?.name ?? "";
  }

  #unlockList(): void {
    if (isTutorialPending()) this.rows.scrollEnable = true;
  }

  #openMap(): void {
    advanceTutorialAt(TutorialStep.WorldOpenMap);
    openWorldMap();
  }

  /** The guide box invites the player to catch a hero. */
  #openDetail(): void {
    const info = this.#objects.find((it) => kindOf(it) === "hero") ?? this.#objects[0];
    if (info) void openPopup("WorldRenderPopup", info);
  }
}
