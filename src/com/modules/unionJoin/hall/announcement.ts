import { openPopup } from "@com/modules/controls/popups.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";

/** Shows the guild's announcement. The popup lets only officers change it. */
export function showAnnouncement(model: UnionJoinModel): void {
  const declaration = model.familyMainInfo?.family?.desc ?? "";
  void openPopup("UnionDeclarationPopup", {
    declaration,
    editable: true,
    onConfirm: (it) => model.doFamilyMainDesc(it),
  });
}
