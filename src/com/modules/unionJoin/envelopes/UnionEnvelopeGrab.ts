import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { FamilyRobRedGiftInfoValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionEnvelopeGrabRenderUI } from "@generated/ui/unionJoin/UnionEnvelopeGrabRenderUI.ts";
import { UnionEnvelopeGrabUI } from "@generated/ui/unionJoin/UnionEnvelopeGrabUI.ts";
import { postName } from "../posts.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";
import { pictureOf } from "./kinds.ts";
import { UnionEnvelopeinfoPopup } from "./UnionEnvelopeinfoPopup.ts";
import { EnvelopeState } from "./UnionEnvelopeModel.ts";

const statuses: Record<number, [TextKey, string]> = {
  [EnvelopeState.Open]: ["union_scrlq", ColorHelper.GreenString],
  [EnvelopeState.Grabbed]: ["union_scrylq", ColorHelper.WhiteString],
  [EnvelopeState.Empty]: ["union_scryqw", ColorHelper.RedString],
  [EnvelopeState.Expired]: ["union_scrygq", ColorHelper.RedString],
};

class UnionEnvelopeGrabRender extends UnionEnvelopeGrabRenderUI<FamilyRobRedGiftInfoValue> {
  override commitData(): void {
    const { type, state, nickname, place } = this.Data;
    const [status, color] = statuses[state]!;
    this.Picture.skin = pictureOf(type);
    this.Picture.tint = state === EnvelopeState.Open ? 0xffffff : 0x888888;
    this.Title.text = DataManager.getJsonItem("JsonFamilyRed", type)?.name;
    this.GoldText.text = text(status);
    this.GoldText.color = color;
    this.Name.text = nickname;
    this.TextZ.text = `(${postName(place)})`;
  }
}

/** The guild's envelopes. A tap grabs a share, or shows who got what. */
export class UnionEnvelopeGrab extends UnionEnvelopeGrabUI {
  declare readonly model: UnionJoinModel;
  readonly #cards = this.RedList.of(UnionEnvelopeGrabRender, {
    tap: ({ state, redPid }) =>
      state === EnvelopeState.Open
        ? this.model.envelopes.doFamilyRobRedGift(redPid)
        : UnionEnvelopeinfoPopup.Show(redPid),
  });

  override initialize(): void {
    const { envelopes } = this.model;
    const ask = (): void => envelopes.doFamilyRedInfo();
    this.watch(GlobalModel.instance, ["outdated", "newsLit"], ask);
    this.listen(envelopes, "familyRedGiftEvent", ask);
    this.listen(envelopes, ["unionRobRedGiftInfoEvent", "unionRobRedGiftEvent"], this.initData);
    this.listenOnce(envelopes, "unionRobRedGiftInfoEvent", () => ControlsHelper.startListAnimation(this.#cards, 10));
  }

  initData(): void {
    this.#cards.array = this.model.envelopes.familyRedInfo?.values;
    this.RedText.visible = this.#cards.array.length === 0;
  }
}
