import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { GoodsSelectItemRender } from "@com/modules/controls/items/GoodsSelectItemRender.ts";
import { raceTabs } from "@com/modules/controls/pickers/heroFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { noteChange } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ExpeditionHeroSelectPopupUI } from "@generated/ui/expedition/ExpeditionHeroSelectPopupUI.ts";
import { Dispatch, type ExpeditionHeroSelectData } from "./Dispatch.ts";
import { kindOf, TaskState } from "./ExpeditionConst.ts";
import { ExpeditionHeroSelectItemRender } from "./ExpeditionHeroSelectItemRender.ts";

const SLOT_SIZE = 145;
const raceNames: Record<number, TextKey> = {
  1: "expedition_shu",
  2: "expedition_wei",
  3: "expedition_wu",
  4: "expedition_hao",
  5: "expedition_xiao",
};

const raceCondition = (race: number): string =>
  (raceNames[race] ? text(raceNames[race]) : "?") + text("expedition_power");

function slotOf(hero: ExpeditionHeroSelectData | undefined): GoodsData {
  const { id = 0, heroName, quality = 0 } = hero?.thing.heroValue ?? {};
  return new GoodsData(new ResourceValue({ bid: ResourceType.HeroBid, id, heroName, ctype: `${quality}` }));
}

/** Chooses the heroes for an offered task and sends them. */
export class ExpeditionHeroSelectPopup extends popup("ExpeditionHeroSelectPopup", ExpeditionHeroSelectPopupUI, {
  module: "Expedition",
  layer: "top",
}) {
  #taskPid = 0;
  #kind = { limit: "", max: 0, need_stamina: 0 };
  #dispatch = new Dispatch(this.#kind, [], []);
  #listed: ExpeditionHeroSelectData[] = [];
  readonly #heroes = this.HeroList.of(ExpeditionHeroSelectItemRender, { tap: (_, i) => this.#toggle(this.#listed[i]) });
  readonly #slots = this.LatticeList.of(GoodsSelectItemRender, {
    // The slots are drawn small.
    setUp: (cell) => (cell.Name.fontSize = 32),
    render: (cell) => {
      cell.commitData();
      const isFree = !cell.Data?.resourceValue.id;
      cell.Icon.top = isFree ? 42 : 12;
      if (!isFree) return;
      cell.Border.skin = GameConfig.getImagePath("Common", "equip_bg_gee");
      cell.Icon.skin = GameConfig.getImagePath("Common", "adds");
      cell.Icon.size(60, 60);
    },
    tap: (_, i) => {
      this.#toggle(this.#dispatch.chosen[i]);
      // The next hero has moved there.
      noteChange(this.LatticeList);
    },
  });

  override initialize(): void {
    this.RaceTabBar.labels = raceTabs().join(",");
    this.RaceTabBar.selectedIndex = 0;
    this.RaceTabBar.selectHandler = () => {
      this.commitData();
      this.#heroes.scrollTo(0);
    };
    this.onTap(this.OneDispatch, this.#chooseBest);
    this.onTap(this.Dispatch, this.#send);
    this.listen(this.model, "getHeroExpeditionSuccesEvent", this.#followBoard);
  }

  onShow(taskPid: number, taskId: number): void {
    const kind = kindOf(taskId);
    if (!kind) {
      this.close();
      return;
    }
    this.#taskPid = taskPid;
    this.#kind = kind;
    this.Time.text = StringHelper.formatTime1(kind.need_time);
    this.LatticeList.width = kind.max * SLOT_SIZE;
    this.#listHeroes([]);
  }

  override commitData(): void {
    const dispatch = this.#dispatch;
    const race = this.RaceTabBar.selectedIndex;
    this.#listed = dispatch.heroes.filter((it) => race === 0 || it.race === race);
    this.#heroes.array = this.#listed;
    this.None.visible = this.#listed.length === 0;
    this.#slots.array = Array.from({ length: dispatch.max }, (_, i) => slotOf(dispatch.chosen[i]));

    this.Num.text = `${this.#stamina}/${this.#kind.need_stamina}`;
    this.Num.color = this.#stamina >= this.#kind.need_stamina ? "#3CFD00" : "#CB1708";

    const conditions = [
      { words: dispatch.stars + text("expedition_star"), isMet: dispatch.hasStars },
      ...dispatch.races.map((it) => ({ words: raceCondition(it), isMet: dispatch.hasRace(it) })),
    ];
    const labels = [this.Condition1, this.Condition2, this.Condition3, this.Condition4, this.Condition5];
    for (const [i, label] of labels.entries()) {
      const condition = conditions[i];
      label.visible = condition !== undefined;
      if (condition) label.show(condition.words, condition.isMet);
    }
  }

  /** The board's: the player's record only holds what it was at the login. */
  get #stamina(): number {
    return this.model.expeditionInfo?.staminaNum ?? 0;
  }

  /** Lists the heroes anew, and chooses those of these pids who are still free. */
  #listHeroes(pids: readonly number[]): void {
    const dispatch = new Dispatch(this.#kind, DataManager.Heros ?? [], this.model.heroesAway);
    for (const pid of pids) dispatch.add(dispatch.heroes.find((it) => it.pid === pid));
    this.#dispatch = dispatch;
    this.commitData();
  }

  /** A fresh board may have freed heroes, or show that a request whose answer was lost has been accepted. */
  #followBoard(): void {
    const isOffered = this.model.tasksIn(TaskState.Offered).some((it) => it.taskPid === this.#taskPid);
    if (isOffered) this.#listHeroes(this.#dispatch.chosen.map((it) => it.pid));
    else this.close();
  }

  #toggle(hero: ExpeditionHeroSelectData | undefined): void {
    if (hero?.selected) this.#dispatch.remove(hero);
    else this.#dispatch.add(hero);
    this.commitData();
  }

  #chooseBest(): void {
    this.#dispatch.chooseBest();
    if (this.#dispatch.chosen.length === 0) LabelAlert.Show(text("expedition_notaccordhero"));
    this.commitData();
  }

  #send(): void {
    if (!this.#dispatch.isReady) LabelAlert.Show(text("expedition_dissatisfaction"));
    else if (this.#stamina < this.#kind.need_stamina) refuse("expedition_insufficient");
    else this.model.doHeroExpeditionAccept(this.#taskPid, this.#dispatch.sentHero);
  }
}
