import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import type { FamilyRobRedGiftContentValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionEnvelopeinfoRenderUI } from "@generated/ui/unionJoin/UnionEnvelopeinfoRenderUI.ts";
import { postName } from "../posts.ts";

interface ShareRow {
  share: FamilyRobRedGiftContentValue;
  currency: string;
  isBest: boolean;
}

class UnionEnvelopeinfoRender extends UnionEnvelopeinfoRenderUI<ShareRow> {
  override commitData(): void {
    const { share, currency, isBest } = this.Data;
    this.Name.text = `${share.nickname ?? ""}(${postName(share.place)})`;
    this.Time.text = StringHelper.formatTime9(share.getTime);
    this.GoldNum.show(currency, share.gold);
    this.IsTop.visible = isBest;
  }
}

/** The shares that have been taken from an envelope. */
export class UnionShareList extends RowList<ShareRow> {
  constructor() {
    super(UnionEnvelopeinfoRender, "union_zanwushj");
  }
}
