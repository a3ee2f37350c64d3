import { core, union, unionJoin } from "@com/server/operations/index.ts";
import { FamilyApplyRequest } from "@generated/proto/com/data/vo/family.ts";
import { FamilyCreateRequest } from "@generated/proto/com/modules/union/data/vo.ts";
import * as vo from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { expect, test } from "vitest";
import { tick } from "../../clock.ts";
import { guilds } from "../../guilds.ts";
import { type TestPlayer, testPlayer } from "../../testPlayer.ts";
import { World } from "../../world.ts";

function makeGuild() {
  const world = new World();
  const [leader, deputy, member, outsider] = [0, 1, 2, 3].map(() => testPlayer(world));
  leader.player.give("9,99902,5000");
  leader.ask(union.unionCreateReq, new FamilyCreateRequest({ name: "兄弟会", desc: "同生共死" }));
  const pid = leader.player.record.familyId;
  for (const it of [deputy, member]) it.ask(core.doApply, new FamilyApplyRequest({ pid, type: 1 }));
  const characterId = deputy.player.id;
  leader.ask(unionJoin.unionMainMemberViceReq, new vo.FamilyMainMemberVicePresidentRequest({ characterId, type: 1 }));
  return { world, leader, deputy, member, outsider };
}

type Guild = ReturnType<typeof makeGuild>;
const guildOf = ({ player }: TestPlayer) => ({ pid: player.record.familyId });
const remove = (who: TestPlayer, { player }: TestPlayer) =>
  who.ask(unionJoin.unionMainMemberRemoveReq, new vo.FamilyMainMemberRemoveRequest({ characterId: player.id }));

test.each<[string, string, (who: TestPlayer, guild: Guild) => { result: boolean }]>([
  ["dissolve", "leader", (who) => who.ask(unionJoin.unionJoinDissReq, new vo.FamilyDissRequest(guildOf(who)))],
  ["leave", "deputy member", (who) => who.ask(unionJoin.unionJoinExitReq, new vo.FamilyExitRequest(guildOf(who)))],
  ["remove a member", "leader deputy", (who, { member }) => remove(who, member)],
  ["remove a deputy", "leader", (who, { deputy }) => remove(who, deputy)],
  [
    "hand over the lead",
    "leader",
    (who, { member }) =>
      who.ask(
        unionJoin.unionMainMemberTransReq,
        new vo.FamilyMainMemberTransRequest({ characterId: member.player.id }),
      ),
  ],
  [
    "announce",
    "leader deputy",
    (who) => who.ask(unionJoin.familyMainDescReq, new vo.FamilyMainDescRequest({ desc: "集合" })),
  ],
  ["rally", "leader deputy", (who) => who.ask(unionJoin.familyCopyActiReq, new vo.FamilyCopyActiRequest({ type: 2 }))],
])("who may %s: %s", (_, allowed, act) => {
  const accepted = (["leader", "deputy", "member", "outsider"] as const).filter((who) => {
    const guild = makeGuild();
    return act(guild[who], guild).result;
  });
  expect(accepted.join(" ")).toBe(allowed);
});

test("an envelope that is not paid for is not sent", () => {
  const { leader } = makeGuild();
  const request = new vo.FamilyRedGiftRequest({ redPid: 1, redNum: 1, redType: 1 });
  expect(leader.ask(unionJoin.familyRedGiftReq, request).actionResult?.msg).toBe("30_19_1");
});

test("simulated players apply, donate, fight and send envelopes", () => {
  const { world, leader, outsider } = makeGuild();
  const [{ id: pid }] = guilds(world);
  outsider.ask(core.doApply, new FamilyApplyRequest({ pid, type: 1 }));
  expect(outsider.pushed(core.pushFamilyApp)).toMatchObject([{ type: 1, familyId: pid }]);
  world.ahead += 61_000;
  tick(world);
  expect(leader.ask(unionJoin.unionApplyListInfoReq).values).toHaveLength(1);
  expect(outsider.ask(unionJoin.unionJoinMaionInfoReq).donateNum).toBeGreaterThan(0);
  expect(outsider.ask(unionJoin.familyCopyInfoReq, new vo.FamilyCopyInfoRequest({})).values).toHaveLength(1);
  expect(outsider.ask(unionJoin.unionRobRedGiftInfoReq).values).toMatchObject([{ state: 1 }]);
});
