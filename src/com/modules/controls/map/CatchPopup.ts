import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, isTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { isPopupOpen } from "@com/modules/controls/popups.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { noteChange, Tween } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { CatchPopupUI } from "@generated/ui/controls/map/CatchPopupUI.ts";
import { buyCatchItem } from "./buyCatchItem.ts";
import { resultColors } from "./CatchDescItemRender.ts";
import { CatchDialogue } from "./CatchDialogue.ts";
import { CatchItemRender } from "./CatchItemRender.ts";

/** The types of `JsonMapConversation`. */
const Line = { Greeting: 0, Caught: 1, Failed: 2 } as const;
/** Flags of a result; any other is a plain failure. */
const Flag = { Refused: 0, Caught: 1 } as const;
const CLOSES_AFTER = 5;
const RESULT_Y = 470;
/** In the order of a hero's base values. */
const stats = ["hp", "patk", "matk", "pdef", "mdef", "speed"] as const;

/** Whoever leaves before the answer hears all the same whether the hero has joined. */
function tellResult(flag: number | null): void {
  if (flag !== null) LabelAlert.Show(text(flag === Flag.Caught ? "common_zxcg" : "common_zxsb"));
}

/** Wins a beaten wild hero over with gifts. */
export class CatchPopup extends popup("CatchPopup", CatchPopupUI<EventValue>, {
  modal: false,
  effect: false,
}) {
  readonly items = this.ItemList.of(CatchItemRender, { tap: (_, index) => this.#pick(index) });
  readonly #dialogue = new CatchDialogue(this);
  readonly #countdown = new Countdown(
    this,
    (seconds) => (this.ZbText2.text = text("common_zxcgtime", seconds)),
    () => this.leave(),
  );
  #selected = 0;
  /** Only one gift is under way at a time, and none follows a success. */
  #state: "ready" | "waiting" | "caught" = "ready";

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.BtnCatch, () => this.#offer());
    this.onTap([this.Close, this.BtnZbText], this.leave);
    this.listen(global, ["belongingsChanged", "reconnected"], this.#showItems);
    this.listen(global, "CatchMonsterInfo", this.#showResult);
    this.watch(global, "UpdateGeolocationPos", this.#showPosition);
    this.listen(this, "removed", () => {
      LayerManager.showAllLayer();
      if (this.#state === "waiting") global.listenOnce(global, "CatchMonsterInfo", tellResult);
    });
    // The tutorial may end at any step, and then the way out must be there.
    this.every(500, () => (this.Close.visible ||= !isTutorialPending()));
  }

  onShow(wildHero: EventValue): void {
    this.Data = wildHero;
    LayerManager.hideAllLayer();
  }

  override commitData(): void {
    this.Place.skin = GameConfig.getBackgroundImagePath(BattleHelper.getRandomBackground(), "jpg");
    this.#state = "ready";
    this.#countdown.stop();
    this.#dialogue.clear();
    this.ZbText.text = "";
    this.ZbText2.text = "";
    this.BtnZbText.visible = false;
    this.BtnCatch.visible = true;
    this.Close.visible = !isTutorialPending();
    this.#say(Line.Greeting);
    this.#showHero();
    this.#showItems();
  }

  /** Starts the opening dialogue, which ends with the selected gift. */
  playDesc(): void {
    const end = (): void => {
      LabelAlert.Show(text("catch_timeisup"));
      this.leave();
    };
    this.#dialogue.start(this.Data.otherId, () => this.#offer(true), end);
  }

  /** Closes, and returns to the map unless the list is waiting below or the tutorial leads elsewhere. */
  leave(): void {
    const isLed = DataManager.userValue.is_newer === 1 && isTutorialAt(TutorialStep.CaptureClose);
    this.close();
    if (!isLed && !isPopupOpen("WorldFalsePopup")) hooks.worldMap.show();
  }

  #showHero(): void {
    const hero = DataManager.getJsonItem("JsonHero", this.Data.otherId);
    this.Values.visible = hero !== null;
    this.Herolh.skin = hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "";
    this.Name.text = hero ? hero.name : this.Data.name;
    this.Name.color = ColorHelper.GetColorStr(hero?.hero_quality ?? 1);
    this.StarBox.count = hero?.hero_star ?? 0;
    if (!hero) return;
    const base = hero.base_value_all.split(",");
    for (const [i, label] of [this.Hp, this.PAtk, this.MAtk, this.PDef, this.MDef, this.Speed].entries()) {
      label.text = text(`common_base${stats[i]}label`) + (base[i] ?? "");
    }
    this.Ability.text = text("catch_basevaluelabel") + HeroHelper.GetBaseAbilityNum(base);
    this.GrownImg.captions = stats.map((stat, i) => `${text(`common_base${stat}label2`)}\n${base[i] ?? ""}`);
    this.GrownImg.calulatePoly(base);
  }

  #showPosition(): void {
    const place = GameConfig.geoLocationPos;
    this.AdDesc.text = place && text("common_adposlabel") + place.adDesc;
    this.Position.text =
      place &&
      `${text("common_geoposlabel")}${text("map_eastlabel")}${place.lng} ${text("map_northlabel")}${place.lat}`;
  }

  #showItems(): void {
    const gifts = DataManager.getRows("JsonItemCatch").filter((it) => it.generation === 1);
    this.items.array = gifts.map(({ id }, i) => ({
      itemId: id,
      num: DataManager.getCatchItemById(id)?.num ?? 0,
      isSelect: i === this.#selected,
    }));
  }

  #say(type: number): void {
    const lines = DataManager.getRows("JsonMapConversation").filter((it) => it.type === type);
    this.Speech.visible = lines.length > 0;
    this.DescText.text = lines[randRange(0, lines.length - 1)]?.desc;
  }

  #pick(index: number): void {
    this.#selected = index;
    this.#showItems();
    this.#offer();
    advanceTutorialAt(TutorialStep.CapturePickItem);
  }

  /** The tutorial's gift needs no stock. */
  #offer(isFree = isTutorialAt(TutorialStep.CaptureCatch)): void {
    const gift = this.items.array[this.#selected];
    if (!gift || this.#state !== "ready") return;
    if (gift.num <= 0 && !isFree) {
      buyCatchItem(gift.itemId);
      return;
    }
    this.#state = "waiting";
    this.Gift.show("offered");
    GlobalModel.instance.doCatchMonster(this.Data.pid, gift.itemId, this.Data.id);
  }

  #showResult(flag: number | null): void {
    this.#showItems();
    if (this.#state !== "waiting") return;
    if (flag === null) {
      // The map and the list of heroes tell whether the gift was accepted.
      this.leave();
      return;
    }
    // A double tap offers one gift.
    for (const control of [this.BtnCatch, this.ItemList]) noteChange(control);
    const isCaught = flag === Flag.Caught;
    this.#state = isCaught ? "caught" : "ready";
    this.#say(isCaught ? Line.Caught : Line.Failed);
    this.#dialogue.showResult(isCaught);
    this.Gift.show(isCaught ? "accepted" : "refused");
    this.#announce(isCaught);
    if (flag === Flag.Refused) this.Close.visible = true;
    if (!isCaught) return;
    this.BtnCatch.visible = false;
    this.BtnZbText.visible = true;
    this.#countdown.start(CLOSES_AFTER);
  }

  #announce(isCaught: boolean): void {
    const label = this.ZbText;
    Tween.clearAll(label);
    label.text = text(isCaught ? "common_zxcg" : "common_zxsb");
    label.color = isCaught ? resultColors.caught : resultColors.failed;
    Object.assign(label, { alpha: 0, scale: isCaught ? 0 : 1, y: isCaught ? RESULT_Y : RESULT_Y - 60 });
    const ease = isCaught ? "backOut" : "strongOut";
    this.tween(label, { alpha: 1, scale: 1, y: RESULT_Y }, isCaught ? 1000 : 300, { ease });
  }
}
