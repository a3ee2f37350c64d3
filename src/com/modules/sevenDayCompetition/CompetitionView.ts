import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { EventEnd } from "@com/modules/controls/hub/EventEnd.ts";
import { CompetitionModuleUI } from "@generated/ui/sevenDayCompetition/CompetitionModuleUI.ts";
import { CompetitionItemRender } from "./CompetitionItemRender.ts";
import type { CompetitionModel } from "./CompetitionModel.ts";
import { CompetitionRender } from "./CompetitionRender.ts";

/** What the reply has in place of the seconds that are left. */
const Time = { NotStarted: 0, Over: -1 } as const;

/** The seven contests, the ranking of one of them, and the player's own standing. */
export class CompetitionView extends CompetitionModuleUI {
  declare readonly model: CompetitionModel;
  readonly #days = this.headList.of(CompetitionRender, {
    render: (cell) => cell.draw(this.model),
    tap: ({ id }) => this.model.doAccSevenConTestInfo(id),
  });
  readonly #places = this.clist.of(CompetitionItemRender, { render: (cell) => cell.draw(this.model) });
  /** The day whose ranking is listed; 0 before the first. */
  #shownDay = 0;
  readonly #end = new EventEnd(this, [RedSlot.Competition]);
  readonly #countdown = new Countdown(
    this,
    (seconds) => this.#showTime(seconds),
    () => this.#end.announce(),
  );

  override initialize(): void {
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", () => this.#countdown.stop());
    this.listen(GlobalModel.instance, "outdated", () => this.model.doAccSevenConTestInfo());
    this.listen(this.model, "loaded", this.commitData);
  }

  override commitData(): void {
    const { accCon, contest } = this.model;
    if (!accCon) return;
    const { type, day, rank, num, ctime, values } = accCon;
    this.#days.array = DataManager.getRows("JsonActivitySevenContest").filter((it) => it.id);
    if (this.Waiting.visible) {
      this.headList.scrollTo(Math.max(0, day - 1));
      ControlsHelper.startListAnimation(this.headList, 0);
    }
    this.Waiting.visible = false;
    this.HeiBox.visible = true;
    this.#places.array = values;
    this.Nothing.visible = values.length === 0;
    if (this.#shownDay !== type) {
      this.clist.scrollTo(0);
      ControlsHelper.startListAnimation(this.clist, 10);
    }
    this.#shownDay = type;
    this.tests.text = contest?.desc;
    this.pm.text = text("sevenDayCo_wdpm", rank > 0 ? rank : text("rank_none"));
    const format = contest?.value_lab ?? "";
    this.cs.text = StringHelper.stringFormat(format, [StringHelper.formatNumber(num)]);

    if (ctime > 0 || ctime === Time.Over) this.#countdown.start(ctime);
    else if (ctime === Time.NotStarted) {
      this.#countdown.stop();
      this.timeNum.text = text("sevenDayCo_hdwks");
    }
  }

  #enter(): void {
    this.model.clear();
    this.#shownDay = 0;
    this.HeiBox.visible = false;
    this.timeNum.text = "";
    this.Waiting.wait();
    this.model.doAccSevenConTestInfo();
  }

  #showTime(seconds: number): void {
    const left = StringHelper.formatTime2(seconds);
    this.timeNum.text = seconds > 0 ? text("sevenDayCo_hdjssj", left) : text("sevenDayCo_hdyjs");
  }
}
