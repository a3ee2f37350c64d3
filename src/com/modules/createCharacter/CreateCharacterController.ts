import { Controller } from "@com/base/Controller.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { stage, ticker } from "@engine";
import type { LoginValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { CreateCharacterModel, NewCharacter } from "./CreateCharacterModel.ts";
import type { CreateCharacterView } from "./CreateCharacterView.ts";

export class CreateCharacterController extends Controller<CreateCharacterView, CreateCharacterModel> {
  /** What the player has tapped in vain: it follows the new sign-in, but only once for each tap. */
  #repeat: (() => void) | null = null;
  #lostAt = Number.NEGATIVE_INFINITY;

  override initialize(): void {
    this.listen(this.view, "Create_Character_Event", this.#create);
    this.listen(this.model, "Create_Character_Success_Event", this.#enter);
    this.listen(this.model, "Create_Character_Failure_Event", this.#refused);
    this.listen(this.model, "Create_Character_Lost_Event", () => this.#logInAgain(this.view.onClickBtnCreate));
    this.listen(GlobalModel.instance, "checkNickNameLost", () => this.#logInAgain(this.view.onClickBtnConfirm));
    const login = ModuleManager.getModelByName("Login");
    if (login) this.listen(login, "Login_Game_Success_Event", this.#loggedIn);
  }

  #create(character: NewCharacter): void {
    connectionState.signIn();
    // It exists already, though the game has not been entered with it yet.
    if (DataManager.characterId !== 0) {
      this.#enter();
      return;
    }
    const login = ModuleManager.getModelByName("Login");
    if (!login) return;
    const { userid, privateKey } = login.accountValue;
    const { serverId, host } = login.channelData;
    this.model.doCreateCharacter(character, { userid: userid ?? "", privateKey: privateKey ?? "", serverId, host });
  }

  /** Mostly somebody has taken the name since it was checked. */
  #refused(): void {
    connectionState.signInStopped();
    this.view.askForName();
  }

  /**
   * The connection may have ended unnoticed while the player was reading. The login tells whether there is a character by
   * now, and enters the game with it.
   */
  #logInAgain(tapped: () => void): void {
    this.#repeat = stage.actedAt > this.#lostAt ? tapped : null;
    this.#lostAt = ticker.now;
    SocketConnection.instance.disconnect();
    void ModuleManager.getControllerByName("Login")?.onSocket();
  }

  #loggedIn({ status }: LoginValue): void {
    const repeat = this.#repeat;
    this.#repeat = null;
    if (status === 1) repeat?.call(this.view);
  }

  #enter(): void {
    const login = ModuleManager.getControllerByName("Login");
    if (!login) return;
    login.isCreate = true;
    login.requestEnterGame();
  }
}
