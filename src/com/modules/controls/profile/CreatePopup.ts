import { randomName } from "@com/component/helper/names.ts";
import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setPrice } from "@engine";
import { CreatePopupUI } from "@generated/ui/controls/profile/CreatePopupUI.ts";
import { CreateItemRender } from "./CreateItemRender.ts";

const RENAME_COST = 7011;
const RENAMED = 1;
const NEW_HEAD = 5;

const isRenameFree = (): boolean => DataManager.userValue.ext_First[FirstFlag.Rename] === 1;

function renameCost(): number {
  if (isRenameFree()) return 0;
  return priceIn(RENAME_COST)?.num ?? 0;
}

/** Changes the player's name or head. The server judges the name and takes the price. */
export class CreatePopup extends popup("CreatePopup", CreatePopupUI) {
  readonly #fashionIds = DataManager.getRows("JsonDress")
    .map((it) => Number(it.id))
    .filter((id) => id > 0)
    .sort((a, b) => a - b);
  readonly #heads = this.HeadList.of(CreateItemRender, { tap: ({ fashionId }) => this.#choose(fashionId) });
  #chosen = this.#fashionIds[0];
  #isHeadOnly = false;
  /** The level before a level-up whose screen waits until this popup closes; 0 for none. */
  #oldLevel = 0;

  constructor() {
    super();
    // The home screen holds a level-up back for as long as it finds this popup on its layer.
    this.closeEffect = null;
    this.onTap(this.BtnCreate, this.onClickCreate);
    setPrice(this.BtnCreate, this.GoldNum, () => !GlobalModel.instance.isCreating && renameCost() > 0);
    this.onTap(this.BtnRandom, () => (this.NameInput.text = randomName()));
    this.onTap(this.BtnChange, () => this.#showHeads(true));
    this.onTap(this.BtnSelect, this.onClickSelect);
    this.onTap(this.BtnReturn, this.onClickReturn);
    this.listen(this.NameInput, "focus", () => (this.NameInput.text = ""));
    this.listen(GlobalModel.instance, "PersonalPlayerEvent", this.#changed);
    // It has no `quotes`, since whoever is choosing a name keeps what he has typed.
    this.listen(GlobalModel.instance, "outdated", this.updateHead);
  }

  onShow(isHeadOnly = false): void {
    const { id, nickname } = DataManager.userValue;
    this.#isHeadOnly = isHeadOnly;
    this.IDNoLabel.text = `IDNo.${id}`;
    this.NameInput.text = nickname;
    this.updateHead();
    this.#showHeads(isHeadOnly);
  }

  /** For a character's first name, which is free and may come with a recommender's number. */
  setCreate(): void {
    GlobalModel.instance.isCreating = true;
    this.GoldNum.text = text("common_freelabel");
    this.NameInput.text = "";
    this.RecommendNumberFrame.visible = DataManager.userValue.ext_First[FirstFlag.RecommendNumber] === 1;
  }

  onislevel(oldLevel: number): void {
    this.#oldLevel = oldLevel;
  }

  /** A new head may count as the free rename, so the price is written anew, too. */
  updateHead(): void {
    this.HeadIconImg.show({ fashionId: DataManager.userValue.fashionId });
    this.FreeRename.visible = isRenameFree();
    if (!GlobalModel.instance.isCreating) this.GoldNum.text = `${text("shop_diamonds")}:${renameCost()}`;
  }

  onClickCreate(): void {
    const name = this.NameInput.text;
    if (!name || name === DataManager.userValue.nickname) {
      LabelAlert.Show(text(name ? "personal_bkcf" : "create_nameemptylabel"));
      return;
    }
    const recommender = this.RecommendNumberInput.text;
    if (recommender === "0") {
      this.RecommendNumberInput.text = "";
      LabelAlert.Show(text("recommendnumber_nothingness"));
    } else {
      GlobalModel.instance.doPlayerName(name, 0, Number.parseInt(recommender, 10) || 0);
    }
  }

  onClickSelect(): void {
    GlobalModel.instance.doPlayerName("", this.#chosen, 0);
    this.onClickReturn();
  }

  onClickReturn(): void {
    if (this.#isHeadOnly) this.close();
    else this.#showHeads(false);
  }

  override close(): void {
    const oldLevel = this.#oldLevel;
    this.#oldLevel = 0;
    GlobalModel.instance.isCreating = false;
    super.close();
    if (oldLevel > 0) GlobalModel.instance.isUboThreeView()?.cards.playLevelUpAnim(oldLevel);
  }

  #showHeads(isShown: boolean): void {
    this.HeadBox.visible = isShown;
    this.CreateBox.visible = !isShown;
    if (isShown) this.#choose(this.#chosen);
  }

  #choose(chosen: number): void {
    this.#chosen = chosen;
    this.#heads.array = this.#fashionIds.map((fashionId) => ({ fashionId, selected: fashionId === chosen }));
  }

  #changed(change: number): void {
    if (change === NEW_HEAD) this.updateHead();
    else if (change === RENAMED) this.close();
  }
}
