import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GuideDescItemRenderUI } from "@generated/ui/controls/tutorial/GuideDescItemRenderUI.ts";

function speakerName(speaker: number): string | null {
  if (speaker === 2) return text("common_guidename");
  return speaker === 3 ? text("guide_mysteriouslabel") : DataManager.userValue.nickname;
}

/** One box of a description step. Its data is `speaker#text`. */
export class GuideDescItemRender extends GuideDescItemRenderUI<string> {
  override commitData(): void {
    const [speaker = "", words] = this.Data.split("#");
    this.GuideName.text = speakerName(Number.parseInt(speaker, 10));
    this.GuideDesc.text = words;
  }
}
