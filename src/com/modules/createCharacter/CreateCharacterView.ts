import { text } from "@com/component/helper/StringHelper.ts";
import { UIFullAnchor } from "@com/component/ui/UIFullAnchor.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { TypedText } from "@com/modules/controls/common/TypedText.ts";
import { CreateCharacterUI } from "@generated/ui/createCharacter/CreateCharacterUI.ts";
import type { CreateCharacterModel, NewCharacter } from "./CreateCharacterModel.ts";

/** All printable ASCII characters except letters, digits and "@". */
const punctuation = /[ -/:-?[-`{-~]/;
const HEARTBEAT = 16_000;
/** The colour of options that are not chosen. */
const [light, shade] = [0xffffff, 0x66707c];

/** The head that comes with a choice. */
const headOf = (sex: number, role: number): string =>
  GameConfig.getHeadImagePath(`character_${11110 + role + (sex === 2 ? 4 : 0)}`);

type Page = "story" | "role" | "story2" | "identity";

/** Four pages: a story, gender and name, the story's end, and the identity. Fires "Create_Character_Event". */
export class CreateCharacterView extends CreateCharacterUI<
  null,
  { Create_Character_Event: [character: NewCharacter] }
> {
  declare readonly model: CreateCharacterModel;
  readonly #story = new TypedText(this.PlotContent);
  readonly #introduction = new TypedText(this.Content);
  readonly #last = new TypedText(this.LastContent);
  #page: Page = "story";
  /** What the player has chosen. */
  #character: NewCharacter = { nickname: "", sex: 1, role: 1 };

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    UIFullAnchor.SetSizeFull(this.Background);
    for (const identity of [1, 2, 3, 4]) {
      const { choice, frame } = this.#identity(identity);
      this.onTap([choice, frame], () => this.onSelectIdentityHandler(identity));
    }
    this.onTap(this.PlotFrame, this.onClickPlotEnd);
    this.onTap(this.Content, () => this.#introduction.finish());
    this.onTap(this.LastFrame, () => this.#last.finish());
    this.onTap([this.BtnBoy, this.BoyFrame], () => this.onSelectRoleHandler(1));
    this.onTap([this.BtnGril, this.GrilFrame], () => this.onSelectRoleHandler(2));
    this.onTap(this.BtnRandom, this.onClickBtnRandom);
    this.onTap(this.BtnConfirm, this.onClickBtnConfirm);
    this.onTap(this.BtnCreate, this.onClickBtnCreate);
    this.listen(GlobalModel.instance, "getCheckNickNameSuccessEvent", this.onNext);
    // A player who reads slowly must not lose the connection.
    this.every(HEARTBEAT, () => GlobalModel.instance.doHearBeat());
    this.listen(this, "display", this.onViewStart);
    this.listen(this, "undisplay", this.onViewRemove);
  }

  #identity(number: number) {
    const choices = [this.Select1, this.Select2, this.Select3, this.Select4];
    const frames = [this.SelectFrame1, this.SelectFrame2, this.SelectFrame3, this.SelectFrame4];
    const heads = [this.Head1, this.Head2, this.Head3, this.Head4];
    return { choice: choices[number - 1]!, frame: frames[number - 1]!, head: heads[number - 1]! };
  }

  onViewStart(): void {
    this.hintAnim.play();
    this.#character = { nickname: "", sex: 1, role: 1 };
    this.onClickBtnRandom();
    this.#open("story");
  }

  onViewRemove(): void {
    this.hintAnim.stop();
  }

  askForName(): void {
    this.#open("role");
  }

  #open(page: Page): void {
    this.#page = page;
    this.PlotFrame.visible = page === "story" || page === "story2";
    this.SelectRoleView.visible = page === "role";
    this.SelectIdentityView.visible = page === "identity";
    this.BtnCreate.visible = page === "identity";
    if (page === "story") this.#story.type(text("create_tips1"));
    if (page === "story2") this.#story.type(text("create_tips2"));
    if (page === "role") {
      this.#introduction.type(text("create_tips3"));
      this.onSelectRoleHandler(this.#character.sex);
    }
    if (page === "identity") {
      this.#last.type(text("create_selecttips"));
      this.#slideIn();
      this.onSelectIdentityHandler(this.#character.role);
    }
  }

  onClickPlotEnd(): void {
    // A tap shows the rest of the text at once.
    if (!this.#story.isFinished) this.#story.finish();
    else this.#open(this.#page === "story" ? "role" : "identity");
  }

  onSelectRoleHandler(sex: number): void {
    this.#character.sex = sex;
    this.BtnBoy.selected = sex === 1;
    this.BtnGril.selected = sex === 2;
    this.BoyFrame.tint = sex === 1 ? light : shade;
    this.GrilFrame.tint = sex === 2 ? light : shade;
  }

  onClickBtnRandom(): void {
    this.InputNickname.text = this.model.getName();
  }

  onClickBtnConfirm(): void {
    const nickname = this.InputNickname.text;
    if (!nickname) {
      LabelAlert.Show(text("create_namenotnull"));
      return;
    }
    if (this.checkIllegalityStr(nickname)) {
      LabelAlert.Show(text("common_punctuation"));
      return;
    }
    // The server may refuse the name, so the number stays in its field.
    const recommend = this.InputRecommendNumber.text;
    if (recommend === "0") {
      this.InputRecommendNumber.text = "";
      LabelAlert.Show(text("recommendnumber_nothingness"));
      return;
    }
    this.#character.nickname = nickname;
    DataManager.playName = nickname;
    DataManager.recommendNumber = Number.parseInt(recommend, 10) || 0;
    const serverId = ModuleManager.getModelByName("Login")?.channelData.serverId;
    GlobalModel.instance.doCheckNickname(nickname, Number(serverId));
  }

  checkIllegalityStr(name: string): boolean {
    return punctuation.test(name);
  }

  /** The server has accepted the name. */
  onNext(): void {
    if (this.#page === "role") this.#open("story2");
  }

  onSelectIdentityHandler(role: number): void {
    this.#character.role = role;
    for (let i = 1; i <= 4; i++) {
      const { choice, frame, head } = this.#identity(i);
      choice.selected = i === role;
      frame.skin = `images/Common/${i === role ? "panel_wood" : "panel"}.png`;
      head.skin = headOf(this.#character.sex, i);
    }
  }

  /** The choices come in from the right, one after the other. */
  #slideIn(): void {
    [450, 550, 850, 1150].forEach((time, i) => {
      const { frame } = this.#identity(i + 1);
      const { x } = frame;
      Object.assign(frame, { x: x + 240, alpha: 0 });
      this.tween(frame, { x, alpha: 1 }, time, { ease: "strongOut" });
    });
  }

  onClickBtnCreate(): void {
    this.dispatchEvent("Create_Character_Event", this.#character);
  }
}
