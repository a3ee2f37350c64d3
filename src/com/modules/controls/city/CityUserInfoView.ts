import { View } from "@engine";
import type { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";

/** The player's bar on top of the home screen, and the navigation at its foot. */
export class CityUserInfoView extends View {
  limitImg(): void {}
  missRed(): void {}
  playSilverAnim(_oldAmount: number): void {}
  playGoldAnim(_oldAmount: number): void {}
  textBordc(_text: string): void {}
  pushRedEnvelope(_push: PushDropRedInfo): void {}
  gotoModel(_jump: { moduleText: string; indexText: number }): void {}
  ordinaryGotoModel(_name: string, _index: number): void {}
  isGuiBoxBool(_shown: boolean): void {}
}
