import { Controller } from "../../base/Controller.ts";
import { ModuleManager } from "../../manager/ModuleManager.ts";
import { LoadServiceBar } from "../controls/LoadServiceBar.ts";
import type { CreateCharacterModel, NewCharacter } from "./CreateCharacterModel.ts";
import type { CreateCharacterView } from "./CreateCharacterView.ts";

export class CreateCharacterController extends Controller<CreateCharacterView, CreateCharacterModel> {
  /** The character exists, though the game has not been entered with it yet. */
  #created = false;

  override initialize(): void {
    this.view.addEventListener("Create_Character_Event", this, this.#create);
    this.model.addEventListener("Create_Character_Success_Event", this, this.#enter);
    this.model.addEventListener("Create_Character_Failure_Event", LoadServiceBar.instance, LoadServiceBar.instance.Hide);
  }

  #create(character: NewCharacter): void {
    LoadServiceBar.instance.Show(false);
    if (this.#created) {
      this.#enter();
      return;
    }
    const login = ModuleManager.getModelByName("Login");
    if (!login) return;
    const { userid, privateKey } = login.accountValue;
    const { serverId, host } = login.channelData;
    this.model.doCreateCharacter(character, { userid: userid ?? "", privateKey: privateKey ?? "", serverId, host });
  }

  #enter(): void {
    this.#created = true;
    const login = ModuleManager.getControllerByName("Login");
    if (!login) return;
    login.isCreate = true;
    login.requestEnterGame();
  }
}
