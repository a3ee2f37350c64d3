// Makes one piece of music in a process of its own, beside the others: `compose.ts <name> <path>`.
import { writeFileSync } from "node:fs";
import { music } from "@content/sounds/music.ts";
import { mp3 } from "./mp3.ts";
import { play } from "./score.ts";

const [name, path] = process.argv.slice(2);
writeFileSync(path!, await mp3(...play(music[name!]!)));
