import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { HItemListRender4 } from "@com/modules/controls/items/strips.ts";
import { Tween } from "@engine";
import type { GetDropRedRewRequest, PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import { RedEnvelopeRenderUI } from "@generated/ui/controls/hud/RedEnvelopeRenderUI.ts";

const FALL = 15_000;

/** A red envelope that falls down the screen. Tapping it in time claims its contents. */
export class RedEnvelopeRender extends RedEnvelopeRenderUI {
  readonly #push: PushDropRedInfo;

  static drop(push: PushDropRedInfo): void {
    const envelope = new RedEnvelopeRender(push).pos(50 + Math.floor(Math.random() * 501), -100);
    LayerManager.modal?.addChild(envelope);
    envelope.tween(envelope, { y: GameConfig.gameHeight + 200 }, FALL, { complete: () => envelope.destroy() });
  }

  private constructor(push: PushDropRedInfo) {
    super();
    this.#push = push;
    this.listenOnce(this, "click", this.#claim);
  }

  #claim(): void {
    Tween.clearAll(this);
    const { characterId, redId } = this.#push;
    this.#awaitRewards();
    GlobalModel.instance.doGetPushRedRew(characterId, redId);
    this.#shake();
  }

  #shake(): void {
    let delay = 0;
    for (const [rotation, ms] of [
      [30, 70],
      [-30, 140],
      [30, 140],
      [0, 70],
    ] as const) {
      this.tween(this, { rotation }, ms, { delay });
      delay += ms;
    }
    this.tween(this, { alpha: 0 }, 300, { delay, complete: () => this.destroy() });
  }

  /** The envelope is gone by the time that a slow server answers. */
  #awaitRewards(): void {
    const { redId, values } = this.#push;
    const strip = new HItemListRender4().pos(this.x - 280, this.y);
    strip.isClick = false;
    strip.isCenter = true;
    strip.setData(values, "", 640);
    const global = GlobalModel.instance;
    const answered = (request: GetDropRedRewRequest, granted: boolean): void => {
      if (request.redId !== redId) return;
      stop();
      if (granted) flyAway(strip);
      else strip.destroy();
    };
    const stop = global.subscribe("redEnvelopeAnswered", answered);
  }
}

function flyAway(strip: HItemListRender4): void {
  LayerManager.modal?.addChild(strip);
  const complete = (): void => strip.destroy();
  const leave = (): void => {
    strip.tween(strip, { x: 420, y: -50, scale: 0, alpha: 0 }, 1000, { ease: "strongInOut", complete });
  };
  strip.tween(strip, { y: strip.y - 20 }, 400, { complete: leave });
}
