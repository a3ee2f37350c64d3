import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { isOpened } from "@com/data/openings.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { clearWay } from "@com/modules/controls/jumps.ts";
import { openPopup, type PopupArguments, type PopupName } from "@com/modules/controls/popups.ts";
import { type Label, Tween } from "@engine";
import type { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import { CityUserInfoUI } from "@generated/ui/controls/hud/CityUserInfoUI.ts";
import { type BarEntry, barEntries, moduleLevel } from "./barEntries.ts";
import { CitySubNavigationsItemRender } from "./CitySubNavigationsItemRender.ts";
import { CitySubNavigationsItemRender2 } from "./CitySubNavigationsItemRender2.ts";
import { MarqueePopup } from "./MarqueePopup.ts";
import { marqueeHtml } from "./marquee.ts";
import { RedEnvelopeRender } from "./RedEnvelopeRender.ts";

/** The row of `JsonOpenConditions` that unlocks the contact button. */
const CONTACT = 76;

/** Screens whose tab a jump can switch while they are open. */
interface Tabbed {
  openPopup(): void;
}

/** A guild's member goes into the guild, everybody else to the list of guilds. */
const moduleOf = ({ name }: BarEntry): ModuleName =>
  name === "Union" && DataManager.userValue.family_id > 0 ? "UnionJoin" : name;

const shownView = (entry: BarEntry) => {
  const view = ModuleManager.getViewByName(moduleOf(entry));
  return view?.onStage ? view : null;
};

/** The tab on which the next screen opens; with -1 the screen chooses. */
function storeTab(name: ModuleName, tab: number): void {
  if (name === "Shop") GlobalConst.ShopIndex = Math.max(0, tab);
  else GlobalModel.instance.gotoModuleType = tab;
}

/** The player is signed in now, so the login may be used again. */
function allowLogin(): void {
  const login = ModuleManager.getViewByName("Login");
  if (login) login.isClick = true;
}

/** The player's bar on top of the home screen, and the navigation at its foot. */
export class CityUserInfoView extends CityUserInfoUI {
  readonly #entries = this.listMain.of(CitySubNavigationsItemRender, {
    setUp: (cell) => this.onTap(cell.button, () => this.onClickNavigatons(cell.Data)),
  });
  readonly btnMainNavigations: readonly BarEntry[] = barEntries();
  readonly btnContact = new CitySubNavigationsItemRender2();
  /** Winnings that an animation has yet to reveal. */
  #secret = { gold: 0, silver: 0 };

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    this.Recharge.visible = GameConfig.isPay;
    this.BtnDebug.visible = Boolean(DataManager.channelJson?.dataset.debug);
    LayerManager.chat?.addChild(this.btnContact);
    // The button outlasts this bar's time on the stage.
    this.btnContact.listen(GlobalModel.instance, "battleFinish", () => this.#showContact());
    this.limitImg();

    this.onTap([this.PlayerName, this.LevelBadge], () => this.#openPopup("PersonalPopup"));
    this.onTap(this.Silver, () => this.#openPopup("SilverTreasurePopup"));
    this.onTap([this.Gold, this.Recharge], () => this.#openPopup("RechargePopup"));
    this.onTap(this.VipBadge, () => this.#openPopup("VIPPrivilegePopup"));
    this.onTap(this.BtnDebug, () => openPopup("DebugPopup"));
    this.listen(GlobalModel.instance, ["getShopSliverSuccess", "TypeRedDisplay"], this.invalidNow);
    this.watch(GlobalModel.instance, "ForMationEvent", this.missRed);
    GlobalModel.instance.isLogin = true;
    this.listen(this, "display", allowLogin);
    this.watch(ModuleManager.windows, "changed", this.#markShown);
  }

  override destroy(withChildren?: boolean): void {
    this.btnContact.destroy();
    super.destroy(withChildren);
  }

  // The top bar

  override commitData(): void {
    const { nickname, level, vip, battleNum, silver, gold } = DataManager.userValue;
    this.PlayerName.text = nickname;
    this.Level.text = level + text("common_level");
    this.VipBadge.label = text("recharge_vip", vip);
    this.Cultivation.text = text("common_battle") + StringHelper.formatNumber(battleNum);
    this.Silver.text = text("common_silver") + StringHelper.formatNumber(silver - this.#secret.silver);
    this.Gold.text = text("common_gold") + (gold - this.#secret.gold);
    AnimHelper.planAndStopAnim("AnimSilver", showsDot(RedSlot.Silver), this);
  }

  /** Leaves out what was won until it is called again without arguments. */
  keepSecret(gold = 0, silver = 0): void {
    this.#secret = { gold, silver };
    for (const label of [this.GoldAdd, this.SilverAdd]) {
      Tween.clearAll(label);
      label.alpha = 0;
    }
    this.commitData();
  }

  playSilverAnim(oldAmount: number): void {
    this.#floatChange(this.SilverAdd, DataManager.userValue.silver - oldAmount);
  }

  playGoldAnim(oldAmount: number): void {
    this.#floatChange(this.GoldAdd, DataManager.userValue.gold - oldAmount);
  }

  #floatChange(label: Label, change: number): void {
    if (this.#secret.gold > 0 || this.#secret.silver > 0) return;
    label.text = change > 0 ? `+${change}` : change;
    label.color = change > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    Tween.clearAll(label);
    label.y = 5;
    label.alpha = 0;
    const complete = (): void => void this.tween(label, { y: 0, alpha: 0 }, 1000);
    this.tween(label, { alpha: 1 }, 500, { complete });
  }

  #openPopup<Name extends PopupName>(name: Name, ...args: PopupArguments<Name>): void {
    hooks.worldMap.hide();
    void openPopup(name, ...args);
  }

  // The navigation bar

  /** Fits the buttons to the player's level. */
  limitImg(): void {
    this.#entries.array = this.btnMainNavigations.filter((it) => isOpened(it.id));
    this.#showContact();
  }

  /** It would lie over a fight, in which a new level may open it. */
  #showContact(): void {
    this.btnContact.visible = isOpened(CONTACT) && !GlobalModel.instance.isBattle;
  }

  /** Refreshes the red dots. */
  missRed(): void {
    this.listMain.refresh();
  }

  /** The entry whose screen is open; "" when there is none. */
  get isModelName(): string {
    return this.btnMainNavigations.find(shownView)?.name ?? "";
  }

  onClickNavigatons(entry: BarEntry): void {
    void this.#open(entry);
  }

  /** Returns whether the screen has opened; if not, the player is told why. */
  async #open(entry: BarEntry): Promise<boolean> {
    const level = moduleLevel(entry.name);
    if (DataManager.userValue.level < level) {
      LabelAlert.Show(text("limitLevel_djbz", level));
      return false;
    }
    if (!clearWay()) return false;
    return ModuleManager.openByClass(moduleOf(entry), { toggle: false });
  }

  /** Lights the entry whose screen is shown, however it was opened. */
  #markShown(): void {
    const shown = ModuleManager.showingWindow;
    const isShown = (name: ModuleName) => shown !== null && ModuleManager.getViewByName(name) === shown;
    // A founder sees the guild's hall before the record tells of the guild.
    for (const it of this.btnMainNavigations)
      it.select = isShown(it.name) || (it.name === "Union" && isShown("UnionJoin"));
    this.listMain.refresh();
  }

  // Jumps of other screens

  gotoModel({ moduleText, indexText }: { moduleText: string; indexText: number }): void {
    this.ordinaryGotoModel(moduleText, indexText);
  }

  /** Opens an entry at one of its tabs. The bar need not have a button for it. */
  ordinaryGotoModel(name: string, index: number): void {
    const entry = this.btnMainNavigations.find((it) => it.name === name);
    if (!entry) return;
    const view = shownView(entry) as Partial<Tabbed> | null;
    if (view && (!clearWay() || !view.openPopup)) return;
    storeTab(entry.name, index);
    if (view) view.openPopup?.();
    // The tab was not consumed: clear it, or the next screen would use it.
    else void this.#open(entry).then((opened) => opened || storeTab(entry.name, -1));
  }

  // Marquees and red envelopes

  textBordc(line: string): void {
    MarqueePopup.Show(marqueeHtml(line));
  }

  pushRedEnvelope(push: PushDropRedInfo): void {
    RedEnvelopeRender.drop(push);
  }

  /** Blocks all touches on the bar and the home screen during tutorial steps. */
  isGuiBoxBool(shown = false): void {
    this.off(this.#hideGuideBox);
    if (shown) this.GuideBox.visible = true;
    else this.after(500, this.#hideGuideBox);
  }

  #hideGuideBox(): void {
    this.GuideBox.visible = false;
  }
}
