import { messages } from "@generated/proto/all.ts";
import { HeroInfo, HeroInfoResponse, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { CheckNicknameRequest, PlayerNameRequest } from "@generated/proto/com/data/vo/player.ts";
import { TownLevelInfo } from "@generated/proto/com/data/vo/town.ts";
import { ActionResult, RoleValue } from "@generated/proto/com/data/vo.ts";
import { AccountValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { loadSchemas } from "@tools/messages/reference.ts";
import { inRoot } from "@tools/step.ts";
import type { Type } from "protobufjs";
import { describe, expect, it } from "vitest";
import { decode, dump, Message, type MessageClass, MessageError } from "./index.ts";

const bytes = (hex: string) => Uint8Array.from(Buffer.from(hex.replaceAll(" ", ""), "hex"));
const hex = (message: Message) => Buffer.from(message.toBytes()).toString("hex");

/** Small and repeatable; the same seed gives the same messages on every run. */
function randomNumbers(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

describe("messages of the schemas", () => {
  const schemas = loadSchemas(inRoot("proto"));
  const random = randomNumbers(7);
  const pick = <T>(...values: T[]): T => values[random(values.length)];
  const camelCase = (name: string) => name.replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());

  const scalars: Record<string, () => unknown> = {
    int32: () => pick(0, 1, -1, 127, 128, 300, 2 ** 31 - 1, -(2 ** 31), random(2 ** 31)),
    int64: () => pick("0", "-1", "4294967296", "9007199254740993", "9223372036854775807", "-9223372036854775808"),
    bool: () => pick(true, false),
    string: () => pick("", "0", "1200,340,120", "曹操", "x曹操y🐎", "é".repeat(70), "長".repeat(2000)),
    name: () => pick("", "曹操", "x曹操y🐎"),
  };

  /** Content for a message of the type: as the other library takes it, and as our constructor does. */
  function content(type: Type): { theirs: Record<string, unknown>; ours: Message } {
    const theirs: Record<string, unknown> = {};
    const init: Record<string, unknown> = {};
    for (const field of type.fieldsArray) {
      if (!field.required && random(4) === 0) continue;
      const values = Array.from({ length: field.repeated ? 1 + random(3) : 1 }, () => {
        const nested = field.resolvedType as Type | null;
        if (nested) return content(nested);
        const isName = field.type === "string" && /name$/i.test(field.name);
        const value = scalars[isName ? "name" : field.type]();
        return { theirs: value, ours: field.type === "int64" ? BigInt(value as string) : value };
      });
      theirs[field.name] = field.repeated ? values.map((value) => value.theirs) : values[0].theirs;
      init[camelCase(field.name)] = field.repeated ? values.map((value) => value.ours) : values[0].ours;
    }
    return { theirs, ours: new messages[type.fullName.slice(1)](init) };
  }

  it("hold names of one line, whose spaces stay", () => {
    const { nickname, familyName } = decode(
      RoleValue,
      new RoleValue({ nickname: "赵\r\n\n云", familyName: "\u2028兄弟　 军" }).toBytes(),
    );
    expect([nickname, familyName]).toEqual(["赵 云", " 兄弟　 军"]);
    const endless = new RoleValue({ nickname: "😀".repeat(5000) });
    expect(decode(RoleValue, endless.toBytes()).nickname).toBe("😀".repeat(20));
  });

  it("pass through another library and back unchanged", () => {
    expect(Object.keys(messages).length).toBeGreaterThan(600);
    for (const [name, type] of Object.entries(messages)) {
      const other = schemas.lookupType(name);
      const { theirs, ours } = content(other);
      const written = ours.toBytes();
      expect(other.toObject(other.decode(written), { longs: String }), name).toEqual(theirs);
      const body = other.encode(other.fromObject(theirs)).finish();
      expect(Buffer.compare(written, body), name).toBe(0);
      expect(decode(type, body), name).toEqual(ours);
    }
  });
});

describe("fields", () => {
  it("are written when required or set, whatever their value", () => {
    expect(hex(new PlayerNameRequest({ name: "abc", recCode: 5 }))).toBe("0a036162631805");
    expect(hex(new PlayerNameRequest({ name: "abc", fashionId: 0, recCode: 5 }))).toBe("0a0361626310001805");
    expect(hex(new CheckNicknameRequest({ nickname: "" }))).toBe("0a001000");
    expect(hex(new CheckNicknameRequest())).toBe("0a001000");
    expect(hex(new RoleValue({ nickname: "" }))).toBe("1200");
    expect(() => new HeroInfoResponse().toBytes()).toThrow(
      new MessageError("HeroInfoResponse.actionResult is missing."),
    );
  });

  it("tell an absent value from a default one", () => {
    const role = decode(RoleValue, bytes("1200 1800"));
    expect([role.level, role.hasLevel(), role.nickname, role.hasNickname()]).toEqual([0, true, "", true]);
    expect([role.sex, role.hasSex(), role.herosId, role.hasHerosId()]).toEqual([0, false, null, false]);
    expect([role.battleNum, role.hasBattleNum(), Number(role.battleNum)]).toEqual([null, false, 0]);
    role.clearLevel();
    role.nickname = null;
    role.sex = 0;
    expect(hex(role)).toBe("2000");
  });

  it("may lack in a body, even required ones", () => {
    const reply = decode(HeroInfoResponse, bytes(""));
    expect([reply.actionResult, reply.maxNum, reply.heroList]).toEqual([null, 0, []]);
    const result = decode(ActionResult, bytes(""));
    expect([result.status, result.result, result.msg]).toEqual([0, false, null]);
  });

  it("of number lists are read packed, plain and mixed, and written plain", () => {
    const plain = "1001 1002 10ffffffffffffffffff01";
    for (const body of [plain, "120c 01 02 ffffffffffffffffff01", "1001 120b 02 ffffffffffffffffff01"]) {
      const town = decode(TownLevelInfo, bytes(body));
      expect(town.house1Level).toEqual([1, 2, -1]);
      expect(hex(town)).toContain(plain.replaceAll(" ", ""));
    }
  });

  it("that the class does not know are kept and written last, by key, in the order they came", () => {
    // 20 twice with 1800 between, 19 in all its forms, and the known level (3) as a text.
    const body = "a00102 1a0141 9a010161 1801 a00101 990101020304050607 08 9d0101020304 9801ffffffffffffffffff01";
    const known = "1801";
    const unknown = "1a0141 9801ffffffffffffffffff01 99010102030405060708 9a010161 9d0101020304 a00102 a00101";
    const role = decode(RoleValue, bytes(body));
    expect(role.level).toBe(1);
    expect(hex(role)).toBe((known + unknown).replaceAll(" ", ""));
  });

  it("cannot come twice, unless in different messages or as a list", () => {
    const twice: [MessageClass, string, string][] = [
      [ActionResult, "4001 4001", "ActionResult.maxExp"],
      [RoleValue, "3a00 3a00", "RoleValue.familyName"],
      [HeroInfoResponse, "0a00 1a00 0a00", "HeroInfoResponse.actionResult"],
      [HeroInfoResponse, "1a04 4001 4001", "HeroInfo.teamPos"],
    ];
    for (const [type, body, field] of twice) {
      const error = new MessageError(`Bad data format: ${field} cannot be set twice.`);
      expect(() => decode(type, bytes(body))).toThrow(error);
    }
    expect(decode(HeroInfoResponse, bytes("1a02 4001 1001 1a02 4001")).heroList.map((hero) => hero.teamPos)).toEqual([
      1, 1,
    ]);
  });
});

describe("malformed bodies", () => {
  class Tree extends Message<Tree> {
    static readonly schema = "Tree 1?m:child";
    static readonly nested = () => [Tree];
    declare child: Tree | null;
  }
  const nest = (depth: number) => {
    let tree = new Tree();
    for (let i = 0; i < depth; i++) tree = new Tree({ child: tree });
    return tree.toBytes();
  };

  it.each([
    ["a key without value", "10"],
    ["a cut number", "10ff"],
    ["a number without end", `10${"ff".repeat(20)}`],
    ["a key without end", "ff".repeat(20)],
    ["a key of more than 32 bits", "9080808010 01"],
    ["field number 0", "0001"],
    ["a text longer than the body", "1a05 6162"],
    ["a text of 4 GB", "1affffffff0f 61"],
    ["a length of more than 32 bits", "1a8180808010 61"],
    ["a number that leaves its message", "1a0110 05"],
    ["a text that leaves its message", "0a031a0461 62636465"],
    ["a packed list that leaves its message", "1a03 1204 01010101"],
    ["an unknown text longer than the body", "9a01 7f 61"],
    ["a cut unknown number of 8 bytes", "9901 010203"],
    ["a cut unknown number of 4 bytes", "9d01 010203"],
    ["the start of a group", "9b01 9c01"],
    ["the end of a group", "9c01"],
    ["wire type 6", "9e01 01"],
    ["wire type 7", "9f01 01"],
    ["a known field as a group", "13 14"],
  ])("with %s are refused", (_, body) => {
    // What lies around the body in its buffer must not matter.
    const buffer = new Uint8Array(64).fill(1);
    buffer.set(bytes(body), 8);
    const part = buffer.subarray(8, 8 + bytes(body).length);
    expect(() => decode(HeroInfoResponse, part)).toThrow(MessageError);
  });

  it("with endless nesting are refused", () => {
    expect(decode(Tree, nest(20))).toEqual(decode(Tree, nest(20)));
    expect(() => decode(Tree, nest(1000))).toThrow(MessageError);
  });

  it("never do worse than a refusal, wherever they are cut or garbled", () => {
    const random = randomNumbers(11);
    const heroValue = new HeroValue({ pid: 7, hp: -5n, cha: "12,0,15", heroName: "趙雲", speed: -1 });
    const hero = new HeroInfo({ state: 8, heroValue });
    const body = new HeroInfoResponse({
      actionResult: new ActionResult({ msg: "1_2" }),
      heroList: [hero, hero],
    }).toBytes();
    for (let i = 0; i < 5000; i++) {
      const garbled = body.slice(0, random(body.length + 1));
      for (let change = random(4); change > 0 && garbled.length > 0; change--)
        garbled[random(garbled.length)] = random(256);
      try {
        decode(HeroInfoResponse, garbled);
      } catch (error) {
        expect(error).toBeInstanceOf(MessageError);
      }
    }
  });
});

describe("dump", () => {
  it("lists members by their names in the schema, without absent ones and empty lists", () => {
    const result = new ActionResult({ result: true, coldTime: 5n });
    expect(dump(new HeroInfoResponse({ actionResult: result }))).toBe(
      "\nactionResult : \nstatus = 0\nresult = true\nexp = 0\nmax_exp = 0\n\ncold_time : \n5\nmaxNum = 0\n",
    );
    expect(dump(new TownLevelInfo({ house1Level: [3, 4] }))).toContain("\nhouse1Level : \n0 = 3\n1 = 4\n");
    expect([dump("text"), dump(7n), dump(7), dump(null)]).toEqual(["text", "7\n", "", ""]);
  });

  it("shows no secrets, neither of messages nor of other replies", () => {
    const account = new AccountValue({
      username: "guan",
      password: "abc",
      token: "abc",
      pToken: "abc",
      privateKey: "abc",
    });
    expect(dump(account)).toContain("username = guan");
    expect(dump(account)).not.toContain("abc");
    expect(dump({ s: 0, d: { privatekey: "abc", token: "abc" } })).toBe(
      "s = 0\n\nd : \nprivatekey = ***\ntoken = ***\n",
    );
  });
});
