import { FormationDTabRenderUI } from "@generated/ui/formation/develop/FormationDTabRenderUI.ts";

export interface FormationDTabData {
  name: string;
  select: boolean;
  red: boolean;
}

/** The tab of one develop page. */
export class FormationDTabRender extends FormationDTabRenderUI<FormationDTabData> {
  override commitData(): void {
    this.BtnTab.label = this.Data.name;
    this.BtnTab.selected = this.Data.select;
    this.Red.visible = this.Data.red;
  }
}
