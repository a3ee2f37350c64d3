import { HaloHelper } from "@com/component/helper/HaloHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { haloEntry, haloRow } from "@com/data/thingRows.ts";
import { ADVANCING_QUALITY, canAdvanceHalo, canFeedHalo } from "@com/global/formation/halos.ts";
import { Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HaloSelectPopup } from "@com/modules/controls/pickers/HaloSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { Image } from "@engine";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HaloDevelopPopupUI } from "@generated/ui/controls/training/HaloDevelopPopupUI.ts";
import { HaloAdvancedView } from "./HaloAdvancedView.ts";
import { HaloStrengthenView } from "./HaloStrengthenView.ts";

const STRENGTHEN = 0;
const ADVANCE = 1;

/** Strengthens, advances, replaces or takes off the halos that one hero wears. */
export class HaloDevelopPopup extends popup("HaloDevelopPopup", HaloDevelopPopupUI<GenuineValue>, {
  module: "Formation",
}) {
  readonly #strengthening = this.Page.addChild(new HaloStrengthenView());
  readonly #advancing = this.Page.addChild(new HaloAdvancedView());
  readonly #dots = this.TabList.options.map((tab) =>
    tab.addChild(new Image(GameConfig.getImagePath("Common", "red_dot"))).anchorTo({ right: 0, top: -2 }),
  );

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.Stage.place = "council";
    this.TabList.selectHandler = (tab) => this.#openTab(tab);
    this.onTap(this.Left, () => this.#browse(-1));
    this.onTap(this.Right, () => this.#browse(1));
    this.onTap(this.Replace, this.#replace);
    this.onTap(this.Unload, this.#unload);
    this.listen(global, "getHaloUpLevelSuccesEvent", this.#strengthened);
    this.listen(global, "getHaloReliveSuccesEvent", this.#advanced);
    // The halos arrive as new records, and the reply to a training may have been lost.
    this.listen(global, "recordsRenewed", () => {
      const halo = DataManager.getHaloByPid(this.Data.pid);
      if (!halo?.heroPid) {
        this.close();
        return;
      }
      this.Data = this.#advancing.Data = halo;
      this.#strengthening.renew(halo);
      global.doGetHaloMaster(halo.heroPid);
    });
    this.listen(global, "getHaloMasterSuccesEvent", ({ masters }, heroPid) => {
      if (heroPid === this.Data.heroPid) this.#strengthening.showSuits(masters);
    });
  }

  onShow(halo: GenuineValue): void {
    if (halo.heroPid <= 0 || !haloRow(halo)) {
      this.close();
      return;
    }
    if (halo.heroPid !== this.Data?.heroPid) this.#strengthening.showSuits([]);
    this.Data = halo;
    this.TabList.selectedIndex = -1;
    this.TabList.selectedIndex = STRENGTHEN;
    GlobalModel.instance.doGetHaloMaster(halo.heroPid);
  }

  override commitData(): void {
    const halo = this.Data;
    this.Stage.show(haloEntry(halo));
    this.Wearer.show(DataManager.getHeroByPid(halo.heroPid)?.heroValue ?? null);
    this.Left.visible = this.Right.visible = this.#worn.length > 1;
    this.#dots[STRENGTHEN]!.visible = canFeedHalo(halo);
    this.#dots[ADVANCE]!.visible = canAdvanceHalo(halo);
  }

  get #worn(): GenuineValue[] {
    return DataManager.getHaloListWithHeroPid(this.Data.heroPid).sort((a, b) => a.pos - b.pos);
  }

  #openTab(tab: number): void {
    const quality = haloRow(this.Data)?.quality ?? 0;
    if (tab === ADVANCE && quality !== ADVANCING_QUALITY) {
      LabelAlert.Show(text(quality > ADVANCING_QUALITY ? "halo_fulllevel" : "halo_superiorquality"));
      this.TabList.selectedIndex = STRENGTHEN;
      return;
    }
    for (const [i, page] of [this.#strengthening, this.#advancing].entries()) {
      page.visible = i === tab;
      if (i === tab) page.Data = this.Data;
    }
  }

  #redraw(): void {
    this.Data = DataManager.getHaloByPid(this.Data.pid) ?? this.Data;
  }

  #strengthened(): void {
    this.#redraw();
    this.Stage.celebrate(...this.#strengthening.showTrained(this.Data));
    // The sets follow the levels of the halos.
    GlobalModel.instance.doGetHaloMaster(this.Data.heroPid);
  }

  #advanced(): void {
    this.#redraw();
    this.#advancing.Data = this.Data;
    this.Stage.celebrate(text("gear_advanced"), HaloHelper.attributeText(this.Data.genuineId, this.Data.level));
  }

  #browse(step: number): void {
    const worn = this.#worn;
    const next = worn.at((worn.findIndex((it) => it.pid === this.Data.pid) + step) % worn.length);
    if (next) this.onShow(next);
  }

  #replace(): void {
    const { model } = this;
    const { heroPid, pos } = this.Data;
    HaloSelectPopup.Show({ pos, heroPid, onSelect: ({ pid }) => model.doHeroHalo(heroPid, Wear.On, pid, pos) });
    this.close();
  }

  #unload(): void {
    const { heroPid, pid, pos } = this.Data;
    this.model.doHeroHalo(heroPid, Wear.Off, pid, pos);
    this.close();
  }
}
