import { fork } from "node:child_process";
import { once } from "node:events";
import { writeFileSync } from "node:fs";
import { makeSound, soundNames } from "@content/sounds/effects.ts";
import { music } from "@content/sounds/music.ts";
import { produce } from "../cache.ts";
import { wav } from "../sounds/wav.ts";
import { fingerprint, withImports } from "../sources.ts";
import { contentOut, inRoot, type Step } from "../step.ts";

async function compose(name: string, folder: string): Promise<void> {
  const [code] = await once(fork(inRoot("tools/sounds/compose.ts"), [name, `${folder}/${name}.mp3`]), "exit");
  if (code !== 0) throw new Error(`The music ${name} could not be made`);
}

function writeSounds(folder: string): void {
  for (const name of soundNames) writeFileSync(`${folder}/${name}.wav`, wav(makeSound(name)));
}

export default {
  name: "sounds",
  inputs: ["tools/sounds"],
  outputs: ["build/content/audio/sound", "build/content/audio/music"],
  async run() {
    const code = fingerprint(["tools/sounds", "tools/steps/sounds.ts"]);
    const scores = fingerprint(withImports("content/sounds/music.ts"));
    const pieces = Object.keys(music).map((name) => ({
      source: [code, scores, name],
      make: (folder: string) => compose(name, folder),
    }));
    const sounds = { source: [code, fingerprint(["content/sounds/effects.ts"]), soundNames], make: writeSounds };
    await Promise.all([
      produce("music", pieces, contentOut("audio/music")),
      produce("sounds", [sounds], contentOut("audio/sound")),
    ]);
  },
} satisfies Step;
