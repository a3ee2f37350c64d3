// 5,000 lines arrive while the chat is open: the last must cost what the early ones did, and nothing may pile up.
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { stage } from "@engine";
import { PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import { RoleValue } from "@generated/proto/com/data/vo.ts";
import { GameDriver } from "@test/GameDriver.ts";
import { allMemory, costOf, type Figure, MB } from "@test/measure.ts";

export async function run(): Promise<Figure[]> {
  const game = new GameDriver();
  await game.enter({ veteran: true });
  const global = GlobalModel.instance;
  global.stopHeartbeat();
  await game.open("Chat");
  await game.sees("ChatInput");
  const ownPlayer = new RoleValue({ id: 1, nickname: "子龙" });
  let count = 0;
  function receive(lines: number): void {
    for (let i = 0; i < lines; i++) {
      global.chatMessage = new PushMessageValue({
        message: `第${++count}句`,
        type: 1,
        channel: 1,
        ownPlayer,
        sign: "",
      });
      global.dispatchEvent("GetChatSuccessEvent");
      if (count % 100 === 0) stage.render();
    }
  }

  receive(100);
  const early = await costOf(() => receive(200));
  const before = await allMemory();
  receive(4500);
  const late = await costOf(() => receive(200));
  return [
    { name: "chat: the last of 5,000 lines, to the early ones", value: late / early, limit: 1.3 },
    { name: "chat: MB left by 5,000 lines", value: ((await allMemory()) - before) / MB, limit: 4 },
  ];
}
