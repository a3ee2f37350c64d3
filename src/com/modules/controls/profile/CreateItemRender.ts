import { DataManager } from "@com/data/DataManager.ts";
import { CreateItemRenderUI } from "@generated/ui/controls/profile/CreateItemRenderUI.ts";

export interface CreateData {
  fashionId: number;
  selected: boolean;
}

/** A head that the player can choose. */
export class CreateItemRender extends CreateItemRenderUI<CreateData> {
  override commitData(): void {
    this.HeadIconImg.show(this.Data);
    this.CurUse.visible = this.Data.fashionId === DataManager.userValue.fashionId;
    this.Select.visible = this.Data.selected;
  }
}
