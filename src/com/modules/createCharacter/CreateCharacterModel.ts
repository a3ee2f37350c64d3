import { Model } from "@com/base/Model.ts";
import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import { randomName } from "@com/component/helper/names.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { createCharacter } from "@com/server/operations/index.ts";
import {
  CreateCharacterRequest,
  type CreateCharacterResponse,
} from "@generated/proto/com/modules/createCharacter/data/vo.ts";

type Events = {
  Create_Character_Success_Event: [];
  Create_Character_Failure_Event: [];
  /** No answer came, so it is unknown whether the character was created. */
  Create_Character_Lost_Event: [];
};

/** What the player has chosen. */
export interface NewCharacter {
  nickname: string;
  /** 1 male, 2 female. */
  sex: number;
  /** Identity, 1 to 4. */
  role: number;
}

export interface Owner {
  userid: string;
  privateKey: string;
  serverId: string;
  host: string;
}

export class CreateCharacterModel extends Model<Events> {
  override initialize(): void {
    const failed = (): void => void this.dispatchEvent("Create_Character_Lost_Event");
    this.addService(createCharacter.createCharacter, this.doCreateCharacterCallBack, { busy: false, failed });
  }

  doCreateCharacter(character: NewCharacter, { userid, privateKey, serverId, host }: Owner): void {
    const loginToken = EncodeHelper.SignKey(`${userid}${privateKey}`);
    const account = { userid, loginToken, serverId: Number(serverId), domin: host };
    const request = new CreateCharacterRequest({ ...account, ...character, status: 1 });
    this.request(createCharacter.createCharacter, request);
  }

  doCreateCharacterCallBack({ actionResult, characterId }: CreateCharacterResponse): void {
    if (ActionResultCheck.Check(actionResult)) {
      DataManager.characterId = characterId;
      this.dispatchEvent("Create_Character_Success_Event");
    } else {
      this.dispatchEvent("Create_Character_Failure_Event");
    }
  }

  getName(): string {
    return randomName();
  }
}
