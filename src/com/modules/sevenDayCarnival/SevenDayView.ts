import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { carnivalSlots } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { EventEnd } from "@com/modules/controls/hub/EventEnd.ts";
import type { View } from "@engine";
import { SevenDayModuleUI } from "@generated/ui/sevenDayCarnival/SevenDayModuleUI.ts";
import { SevenDayRenderUI } from "@generated/ui/sevenDayCarnival/SevenDayRenderUI.ts";
import { GroupPanel } from "./GroupPanel.ts";
import { HalfPriceRender } from "./HalfPriceRender.ts";
import { LoginPanel } from "./LoginPanel.ts";
import { Section, type SevenDayModel } from "./SevenDayModel.ts";
import { TopUpWelfare } from "./TopUpWelfare.ts";

const dayNames: readonly TextKey[] = [
  "sevenDayCa_dyt",
  "sevenDayCa_det",
  "sevenDayCa_dst",
  "sevenDayCa_dsht",
  "sevenDayCa_dwt",
  "sevenDayCa_dlt",
  "sevenDayCa_dqt",
];

const panels: Record<Section, () => View> = {
  [Section.Login]: () => new LoginPanel(),
  [Section.Recharge]: () => new TopUpWelfare(),
  [Section.Group1]: () => new GroupPanel(Section.Group1),
  [Section.Group2]: () => new GroupPanel(Section.Group2),
  [Section.HalfPrice]: () => new HalfPriceRender(),
};

/** The tab of a day, from 1. */
class SevenDayRender extends SevenDayRenderUI<number> {
  draw({ sDay, sevenCarni }: SevenDayModel): void {
    const day = this.Data;
    this.day.skin = GameConfig.getImagePath("Common", day === sDay ? "row_select" : "row");
    this.Lock.visible = day > (sevenCarni?.day ?? 0);
    this.dayLab.text = text(dayNames[day - 1]!);
    this.dayLab.color = day === sDay ? ColorHelper.GreenString : "#ffffff";
    this.dayLab.alpha = this.Lock.visible ? 0.6 : 1;
    this.Red.visible = showsDot(carnivalSlots[day - 1]!);
  }
}

/** The days, the sections of the day on show, and the time that is left. */
export class SevenDayView extends SevenDayModuleUI {
  declare readonly model: SevenDayModel;
  readonly #days = this.dayList.of(SevenDayRender, {
    render: (cell) => cell.draw(this.model),
    tap: (day) => this.#pick(day),
  });
  readonly #pages = new FreshPages(this.rend);
  readonly #end = new EventEnd(this, carnivalSlots);
  readonly #countdown = new Countdown(
    this,
    (seconds) => this.#showTime(seconds),
    () => this.#end.announce(),
  );
  #shownDay = 0;

  override initialize(): void {
    const global = GlobalModel.instance;
    this.Sections.selectHandler = (section) => this.#open(section);
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", this.#leave);
    this.listen(global, "outdated", () => this.model.doAccSevenCarnival());
    this.listen(global, "TypeRedDisplay", () => this.#days.refresh());
    this.listen(global, ["UpdatePushResources", "belongingsChanged"], this.#showDots);
    this.listen(this.model, "loaded", this.#onLoaded);
    this.listen(this.model, "claimed", this.commitData);
  }

  override commitData(): void {
    this.#pages.current?.commitData();
    this.#showDots();
  }

  #showDots(): void {
    const dots = [this.Red0, this.Red1, this.Red2, this.Red3, this.Red4];
    for (const section of Object.values(Section)) dots[section]!.visible = this.model.hasRedDot(section);
  }

  #enter(): void {
    this.model.clear();
    this.HeiBox.visible = false;
    this.time.text = "";
    this.butt1.visible = GameConfig.isPay;
    this.Sections.x = (this.HeiBox.width - this.Sections.width) / 2;
    this.Waiting.wait();
    this.model.doAccSevenCarnival();
  }

  #leave(): void {
    this.#countdown.stop();
    this.#shownDay = 0;
    this.Sections.selectedIndex = -1;
  }

  #onLoaded(): void {
    const { sDay, sevenCarni } = this.model;
    this.butt2.label = this.#nameOf(Section.Group1);
    this.butt3.label = this.#nameOf(Section.Group2);
    this.#days.array = dayNames.map((_, i) => i + 1);
    if (this.Waiting.visible) ControlsHelper.startListAnimation(this.dayList, 0);
    this.Waiting.visible = false;
    this.HeiBox.visible = true;
    // Another day starts at its login gift; the same day keeps its section.
    if (sDay !== this.#shownDay) this.Sections.selectedIndex = Section.Login;
    this.#shownDay = sDay;
    this.commitData();
    this.#countdown.start(sevenCarni?.remainTime ?? 0);
  }

  #nameOf(group: Section): string {
    if (this.model.holdsExchanges(group)) return text("sevenDayCa_dhjl");
    return this.model.tasksOf(group)[0]?.achievement_name ?? "";
  }

  #open(section: number): void {
    this.#pages.show(panels[section as Section]?.() ?? null, this.model);
    if (section >= 0) this.commitData();
  }

  #pick(day: number): void {
    if (day <= (this.model.sevenCarni?.day ?? 0)) this.model.doAccSevenCarnival(day);
    else LabelAlert.Show(text("sevenDayCa_nokf"));
  }

  #showTime(seconds: number): void {
    this.time.text = seconds > 0 ? text("sevenDayCa_sysj", StringHelper.formatTime2(seconds)) : text("sevenDayCa_hdjs");
  }
}
