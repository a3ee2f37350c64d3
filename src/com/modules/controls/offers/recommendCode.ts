import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { copyText } from "@engine";

/** Copies the player's invite code. An app copies it inside the server's invitation, and tells of the success itself. */
export async function copyRecommendCode(code: number): Promise<void> {
  if (GameConfig.os !== "pc") {
    PlatformManager.instance.Copy(StringHelper.stringFormat(DataManager.Cpcode || "{0}", [code]));
  } else if (await copyText(`${code}`)) LabelAlert.Show(text("recommendnumber_copysuccess"));
}
