// Draws every picture whose drawing has changed since it was last drawn.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { atlases } from "../../content/pictures/index.ts";
import { sprites } from "../../content/pictures/sprites.ts";
import { contentOut, inRoot } from "../step.ts";
import { writeAtlas } from "./atlas.ts";
import { writeJpeg } from "./jpeg.ts";
import { render, renderPng } from "./render.ts";

/** Bump it when the same drawing comes out differently. */
const renderer = 1;

const cacheFile = inRoot("build/cache/pictures.json");

export async function buildPictures(): Promise<void> {
  const drawn: Record<string, string> = existsSync(cacheFile) ? JSON.parse(readFileSync(cacheFile, "utf8")) : {};
  const keep: Record<string, string> = {};

  /** Runs `draw` unless `path` was last drawn from the same source. */
  async function fresh(path: string, source: unknown, draw: (out: string) => Promise<void>): Promise<void> {
    const hash = createHash("sha1")
      .update(`${renderer}${JSON.stringify(source)}`)
      .digest("hex");
    const out = contentOut(path);
    if (drawn[path] !== hash || !existsSync(out)) await draw(out);
    keep[path] = hash;
  }

  for (const [name, pictures] of Object.entries(atlases)) {
    await fresh(`res/atlas/images/${name}.atlas`, pictures, async (out) => {
      const frames = pictures.map(async ({ name: picture, svg, slice }) => ({
        name: `images/${name}/${picture}.png`,
        png: await render(svg),
        ...(slice && { slice }),
      }));
      writeAtlas(out, await Promise.all(frames));
    });
  }
  await Promise.all(
    sprites.map(([folder, file, svg, cut]) =>
      fresh(`sprites/${folder}/${file}`, [svg, cut], async (out) => {
        mkdirSync(dirname(out), { recursive: true });
        writeFileSync(out, file.endsWith(".jpg") ? await writeJpeg(await render(svg, cut)) : await renderPng(svg, cut));
      }),
    ),
  );
  mkdirSync(inRoot("build/cache"), { recursive: true });
  writeFileSync(cacheFile, JSON.stringify(keep));
}
