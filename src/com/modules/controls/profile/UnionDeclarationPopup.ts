import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UnionDeclarationPopupUI } from "@generated/ui/controls/profile/UnionDeclarationPopupUI.ts";

export interface Declaration {
  declaration?: string;
  /** False shows it for reading only, whatever the player's post. */
  editable?: boolean;
  /** Gets a new text that has passed the checks; sending it is the caller's business. */
  onConfirm(declaration: string): void;
}

/** The post in a guild that may change nothing. */
const MEMBER = 3;

function faultOf(changed: string, before: string): TextKey | null {
  if (changed === before) return "union_zxwbwbd";
  if (changed.length < 2 || changed.length > 50) return "union_zxwsrwzsl";
  return StringHelper.isCompareStr(changed) ? null : "union_znywzwsz";
}

/** Shows a guild's declaration, and lets its leaders change it. */
export class UnionDeclarationPopup extends popup("UnionDeclarationPopup", UnionDeclarationPopupUI) {
  /** Does nothing while it is open for another caller. */
  onShow({ declaration = "", editable = true, onConfirm }: Declaration): void {
    if (this.isOpen) return;
    const mayEdit = editable && DataManager.userValue.family_place !== MEMBER;
    this.UnionInput.text = declaration;
    this.UnionInput.editable = this.BtnYes.visible = mayEdit;
    if (!mayEdit) this.UnionBox.height = 260;
    this.onTap(this.BtnYes, () => {
      const changed = this.UnionInput.text;
      const fault = faultOf(changed, declaration);
      if (fault) return LabelAlert.Show(text(fault));
      this.close();
      onConfirm(changed);
    });
  }
}
