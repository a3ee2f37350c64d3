import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { allTables } from "@content/tables/index.ts";
import { FamilyRedGiftValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { expect, test, vi } from "vitest";
import type { Hall } from "../Hall.ts";
import { UnionEnvelopeModel } from "./UnionEnvelopeModel.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

test("an envelope that was paid for without a guild is sent from that server's next one, also after a restart", () => {
  const start = () => {
    const model = new UnionEnvelopeModel({ familyMainInfo: null } as Hall);
    model.initialize();
    return model;
  };
  const send = vi.spyOn(UnionEnvelopeModel.prototype, "request").mockReturnValue(true);
  const { red_index } = DataManager.getRows("JsonFamilyRed")[0]!;
  DataManager.userValue.family_id = 0;
  start().onPaid({ gold: 77, params: red_index });
  expect(send).not.toHaveBeenCalled();
  DataManager.userValue.family_id = 3;
  const login = vi.spyOn(ModuleManager, "getModelByName").mockReturnValue({ channelData: { serverId: "2" } } as never);
  start().sendPaid();
  expect(send).not.toHaveBeenCalled();
  login.mockRestore();
  start().sendPaid();
  expect(send.mock.calls.map(([, request]) => request)).toEqual([expect.objectContaining({ redPid: 77 })]);
});

test("an envelope that is paid for and not sent yet takes its place among today's", () => {
  vi.spyOn(UnionEnvelopeModel.prototype, "request").mockReturnValue(true);
  const { id, red_index } = DataManager.getRows("JsonFamilyRed")[1]!;
  const redValues = [new FamilyRedGiftValue({ id, cnum: 1 })];
  const model = new UnionEnvelopeModel({ familyMainInfo: { redValues } } as Hall);
  const before = model.sendsLeft(id);
  model.onPaid({ gold: 78, params: red_index });
  expect([before, model.sendsLeft(id)]).toEqual([1, 0]);
});
