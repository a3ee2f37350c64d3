// Reading and writing the game's largest messages, against two well-known libraries.
import { execFileSync } from "node:child_process";
import { createRequire } from "node:module";
import { createFileRegistry, fromBinary, toBinary } from "@bufbuild/protobuf";
import { decode, type Message, type MessageClass } from "@com/server/wire/index.ts";
import { HeroInfo, HeroInfoResponse, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  BattleActionValue,
  BattleCourseValue,
  BattleInfoResponse,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Type } from "protobufjs";
import type { Figure } from "../bench/figure.ts";
import { inRoot } from "../step.ts";
import { compileSchemas } from "./generate.ts";

const names = ["关羽", "张飞", "赵云", "诸葛亮", "夏侯惇", "吕布"];

function heroList(): HeroInfoResponse {
  const heroList = Array.from({ length: 200 }, (_, i) => {
    const heroValue = new HeroValue({
      pid: 100_000 + i * 7,
      id: 1000 + i,
      level: i % 120,
      reliveLevel: i % 30,
      qualifications: i % 13,
      quality: i % 8,
      fashionId: 20_000 + i,
      normalskillId: `${1000 + i}1`,
      rageskillId: `${1000 + i}2`,
      awakeskillId: `${1000 + i}3`,
      rage: 50,
      pattack: BigInt(i * 12_345),
      mattack: BigInt(i * 2345),
      hp: BigInt(i * 987_654),
      pdef: BigInt(i * 1234),
      mdef: BigInt(i * 1357),
      speed: 300 + i,
      hitRate: 1000,
      dodgeRate: 50,
      critRate: 100,
      resistcritRate: 20,
      blockRate: 50,
      resistblockRate: 20,
      basevalue: "1200,340,120,80,75,310",
      grownvalue: "105,98,77,64,65,0",
      cha: "12,0,15,0,0,10,0",
      strength: i % 5,
      sex: i % 2,
      remainHp: BigInt(i * 987_000),
      heroName: names[i % names.length],
    });
    return new HeroInfo({
      state: 8,
      upPos: 0,
      exp: i * 997,
      intimacyLevel: i % 20,
      num: 1,
      team: 0,
      teamPos: 0,
      heroValue,
    });
  });
  return new HeroInfoResponse({ actionResult: new ActionResult({ result: true, msg: "" }), maxNum: 300, heroList });
}

function battle(): BattleInfoResponse {
  const update = (i: number) =>
    new BattleActionValue({
      serverId: 12,
      characterId: 100_234,
      heroId: 1000 + i,
      heroPos: 1 + (i % 6),
      action: i % 9,
      rageChange: i % 2 ? -25 : 25,
      hpChange: BigInt(-i * 5432),
      buff: "",
      isCrit: i % 3 ? "0" : "1",
      curRage: 75,
      curHp: BigInt(i * 45_678),
    });
  const battleCourses = Array.from(
    { length: 500 },
    (_, i) =>
      new BattleCourseValue({
        index: i + 1,
        operServerId: 12,
        operCharacterId: 100_234,
        atkHeroId: 1000 + i,
        atkHeroPos: 1 + (i % 6),
        atkHeroNormalSkill: 10_001 + i,
        targetServerId: 12,
        targetCharacterId: 100_987,
        targetHeroId: 1200 + i,
        targetHeroPos: 1 + (i % 6),
        action: 1,
        killerUpdate: [update(i)],
        beKillerUpdate: [update(i + 1), update(i + 2), update(i + 3)],
      }),
  );
  return new BattleInfoResponse({ battleCourses, battleKey: "12_100234_1700000000", battleType: 3, win: 1 });
}

/** The fastest call of each, in milliseconds. They take turns, so that a busy machine slows all of them. */
function race(...contenders: (() => unknown)[]): number[] {
  const best = contenders.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < 500; round++) {
    for (const [index, contender] of contenders.entries()) {
      const start = performance.now();
      contender();
      best[index] = Math.min(best[index], performance.now() - start);
    }
  }
  return best;
}

/** The fastest form of protobufjs: classes that its own compiler writes. Gives the class of a message's full name. */
function staticCode(schemas: string[]): (typeName: string) => Pick<Type, "encode" | "decode"> {
  const file = inRoot("build/protobufjs.cjs");
  const compiler = inRoot("node_modules/protobufjs-cli/bin/pbjs");
  const options = ["--target", "static-module", "--wrap", "commonjs", "--keep-case", "--path", inRoot("proto")];
  execFileSync(process.execPath, [compiler, ...options, "--out", file, ...schemas]);
  const code = createRequire(import.meta.url)(file);
  return (typeName) => typeName.split(".").reduce((scope, name) => scope[name], code);
}

export async function run(): Promise<Figure[]> {
  const schemas = compileSchemas(inRoot("proto"));
  const registry = createFileRegistry(schemas);
  const classOf = staticCode(schemas.file.map(({ name }) => name));
  const compare = <T extends Message>(name: string, typeName: string, type: MessageClass<T>, message: T) => {
    const bytes = message.toBytes();
    const es = registry.getMessage(typeName)!;
    const esMessage = fromBinary(es, bytes);
    const js = classOf(typeName);
    const jsMessage = js.decode(bytes);
    const results = {
      writing: race(
        () => message.toBytes(),
        () => toBinary(es, esMessage),
        () => js.encode(jsMessage).finish(),
      ),
      reading: race(
        () => decode(type, bytes),
        () => fromBinary(es, bytes),
        () => js.decode(bytes),
      ),
    };
    return Object.entries(results).map(([verb, [ours, ...theirs]]) => ({
      name: `messages: ${verb} ${name}, to the fastest library`,
      value: ours / Math.min(...theirs),
      limit: 1,
    }));
  };
  return [
    ...compare("200 heroes", "com.data.vo.hero.HeroInfoResponse", HeroInfoResponse, heroList()),
    ...compare("500 courses", "com.modules.battle.data.vo.BattleInfoResponse", BattleInfoResponse, battle()),
  ];
}
