import { Controller } from "@com/base/Controller.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import type { CreateCharacterModel, NewCharacter } from "./CreateCharacterModel.ts";
import type { CreateCharacterView } from "./CreateCharacterView.ts";

export class CreateCharacterController extends Controller<CreateCharacterView, CreateCharacterModel> {
  override initialize(): void {
    this.listen(this.view, "Create_Character_Event", this.#create);
    this.listen(this.model, "Create_Character_Success_Event", this.#enter);
    this.listen(this.model, "Create_Character_Failure_Event", this.#refused);
    this.listen(this.model, "Create_Character_Lost_Event", this.#logInAgain);
    this.listen(GlobalModel.instance, "checkNickNameLost", this.#logInAgain);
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
  #logInAgain(): void {
    SocketConnection.instance.disconnect();
    void ModuleManager.getControllerByName("Login")?.onSocket();
  }

  #enter(): void {
    const login = ModuleManager.getControllerByName("Login");
    if (!login) return;
    login.isCreate = true;
    login.requestEnterGame();
  }
}
