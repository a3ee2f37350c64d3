import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { Logger } from "@com/utils/Logger.ts";
import { wait } from "@com/utils/retry.ts";
import { host } from "@engine";
import { LoadAlertUI } from "@generated/ui/controls/loading/LoadAlertUI.ts";
import { bringsOwnFont, type StartUpStep, startUpSteps } from "./startUpSteps.ts";
import { showTitlePage } from "./titlePage.ts";

const healthNotice =
  "抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。";
const reloadHint = "首次加载需要较长时间\n如果长时间无响应，点击这里刷新页面";

/** Attempts at a step before the player is asked. */
const TRIES = 3;

/** The first screen: loads everything that must be there before the game begins, then fires "LoadComplete". */
export class LoadAlertNew extends LoadAlertUI<null, { LoadComplete: [] }> {
  static #instance: LoadAlertNew | null = null;
  #done = 0;

  static get instance(): LoadAlertNew {
    LoadAlertNew.#instance ??= new LoadAlertNew();
    return LoadAlertNew.#instance;
  }

  private constructor() {
    super();
    showTitlePage(this);
    this.onTap(this.Tips, () => host.reload());
  }

  Show(): void {
    CustomPopUpManager.addDialog(this, LayerManager.modal, { modal: false, center: false, effect: false });
  }

  Hide(): void {
    CustomPopUpManager.removeDialog(this, true, false);
    LoadAlertNew.#instance = null;
  }

  override onOpened(): void {
    void this.#run();
  }

  setProgress(value: number, top = 100): void {
    this.LblProgress.text = `${Math.round(value)}%`;
    this.LoadProgressBar.value = value / top;
  }

  async #run(): Promise<void> {
    for (const step of startUpSteps) {
      await this.#finish(step);
      this.#done = step.until;
      this.setProgress(step.until);
      // The first step has loaded the font for these texts, on hosts that allow it.
      if (!bringsOwnFont()) this.greet();
    }
    // The listener builds the game behind this screen.
    this.dispatchEvent("LoadComplete");
    this.Hide();
  }

  /** The lines that stay below the bar. */
  greet(): void {
    this.LabelBottom.text = healthNotice;
    this.Tips.text = reloadHint;
  }

  /** Runs a step until all its files have loaded: automatically at first, with growing pauses, then on a tap. */
  async #finish(step: StartUpStep): Promise<void> {
    for (let attempt = 1; ; attempt++) {
      this.LblLoadText.text = step.text();
      const failed = await step.run((share, text) => {
        this.setProgress(this.#done + (step.until - this.#done) * share);
        if (text) this.LblLoadText.text = text;
      });
      if (failed.length === 0) return;
      Logger.log(`加载失败：${failed.join(", ")}`);
      if (attempt % TRIES === 0) await this.askForRetry(failed[0]!);
      else await wait(500 * 2 ** attempt);
    }
  }

  /** Resolves when the player has pressed the button. */
  askForRetry(file: string): Promise<void> {
    this.LblLoadText.text = `加载失败：${file.slice(file.lastIndexOf("/") + 1)}`;
    this.Tips.visible = false;
    // This screen cannot name a key: the language table may be the file that failed.
    this.RetryLabel.text = "重试";
    this.BtnRetry.visible = true;
    return new Promise((resolve) => {
      this.listenOnce(this.BtnRetry, "click", () => {
        this.BtnRetry.visible = false;
        this.Tips.visible = true;
        resolve();
      });
    });
  }
}
