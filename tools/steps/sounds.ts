import { fork } from "node:child_process";
import { once } from "node:events";
import { mkdirSync, writeFileSync } from "node:fs";
import { makeSound, soundNames } from "@content/sounds/effects.ts";
import { music } from "@content/sounds/music.ts";
import { wav } from "../sounds/wav.ts";
import { contentOut, inRoot, type Step } from "../step.ts";

async function compose(name: string): Promise<void> {
  const [code] = await once(
    fork(inRoot("tools/sounds/compose.ts"), [name, contentOut(`audio/music/${name}.mp3`)]),
    "exit",
  );
  if (code !== 0) throw new Error(`The music ${name} could not be made`);
}

export default {
  name: "sounds",
  inputs: ["content/sounds", "content/tables/effects.ts", "tools/sounds", "tools/steps/sounds.ts"],
  outputs: ["build/content/audio/sound", "build/content/audio/music"],
  async run() {
    mkdirSync(contentOut("audio/sound"), { recursive: true });
    mkdirSync(contentOut("audio/music"), { recursive: true });
    const pieces = Object.keys(music);
    const composer = async () => {
      for (let name = pieces.pop(); name; name = pieces.pop()) await compose(name);
    };
    const composed = Promise.all([composer(), composer(), composer()]);
    for (const name of soundNames) writeFileSync(contentOut(`audio/sound/${name}.wav`), wav(makeSound(name)));
    await composed;
  },
} satisfies Step;
