import { text } from "@com/component/helper/StringHelper.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type LoadEntry, type LoadReport, loader, ticker } from "@engine";
import { LoadBarUI } from "@generated/ui/controls/loading/LoadBarUI.ts";

/** The overlay shown while a module loads its files. Lists are queued, and each caller gets its own report. */
export class LoadBar extends LoadBarUI {
  static #instance: LoadBar | null = null;
  #queue: Promise<unknown> = Promise.resolve();
  #open = 0;
  /** The real progress of the current list, and the shown one, which follows it smoothly. */
  #share = 0;
  #shown = 0;

  static get instance(): LoadBar {
    LoadBar.#instance ??= new LoadBar();
    return LoadBar.#instance;
  }

  /** Loads a list of files. Always resolves; the report names the files that failed. */
  startLoad(list: readonly LoadEntry[]): Promise<LoadReport> {
    this.#open++;
    const report = this.#queue.then(() => this.#load(list));
    this.#queue = report;
    return report;
  }

  setProgress(value: number, top: number): void {
    this.LblProgress.text = `${Math.round(value)}%`;
    this.LoadProgressBar.value = value / top;
  }

  async #load(list: readonly LoadEntry[]): Promise<LoadReport> {
    const count = list.length;
    this.#share = 0;
    this.#shown = 0;
    this.#tell(0, count);
    if (!this.parent) CustomPopUpManager.addDialog(this, null, { modal: false, effect: false });
    this.every(0, this.#creep);
    const progress = (share: number): void => {
      this.#share = share * 100;
      this.#tell(Math.round(share * count), count);
    };
    const report = await loader.load(list, { progress });
    Logger.log(`本次加载任务完成${report.failed.length > 0 ? `，失败：${report.failed.join(", ")}` : ""}`);
    this.#open--;
    if (this.#open === 0) {
      this.off(this.#creep);
      CustomPopUpManager.removeDialog(this, false, false);
    }
    return report;
  }

  #tell(done: number, count: number): void {
    this.LblLoadText.text = text("load_loadingtipslabel", done, count);
  }

  #creep(): void {
    const goal = Math.max(this.#share, Math.min(90, this.#shown + ticker.delta * 0.06));
    this.#shown = Math.min(100, this.#shown + Math.max(1, (goal - this.#shown) * 0.3));
    this.setProgress(Math.min(this.#shown, goal), 100);
  }
}
