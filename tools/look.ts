/*
 * Turns the words of the command line into steps and plays them in order on one browser page,
 * saving pictures in build/look. The words are parsed before the server starts, so a mistyped verb
 * costs no browser start. Steps inside the game go to the page's own `takeStep`, while window
 * size, screenshots and sheets are handled here. A failed step still leaves a picture, sets the
 * exit code to 1 and closes the server.
 */
import { mkdirSync } from "node:fs";
import type { Page } from "playwright-core";
import sharp from "sharp";
import { servePages } from "./pages.ts";
import { inRoot } from "./step.ts";

const usage = `Takes pictures of the game, its scenes and the gallery, into build/look. Steps are taken in their order:

  npm run look -- login/LoginModule Lists sheet:both
  npm run look -- veteran shot:home tap:BtnFast shot:mopUp open:Arena shot:arena sheet:all

  NAME                       shows a gallery entry, or a scene by its path, and takes its picture
  show:NAME                  the same without the picture
  login                      starts the game and waits for the login screen
  enter  veteran             starts it with a new character, or one for whom everything is open, at home;
                             enter:level=30,vipLv=2 changes the record first, enter:9,99902,500 gives goods
  beginner                   the same with the tutorial and level-up screens; guide:STEP starts any guide
  follow  follow:N           taps once or N times where the tutorial's hand points or a text waits
  give:9,99902,500           change:level=30    call:AREA.FUNCTION=JSON,…    set the player up
  open:NAME  open:NAME=JSON,…   opens a module or a popup
  tap:TARGET  tap:X,Y        TARGET is a node's name, a whole text, or a path such as ClearList/0/BtnBuy
  element:SELECTOR           taps an element of the page, such as a marker of the world map
  type:TARGET=TEXT           drag:TARGET=TARGET    drag:TARGET=DX,DY    dismiss:TARGET    see:TARGET
  fight:Confirm  fight:      skips the fight that was started, and leaves its result by this button or keeps it
  levelUps                   lets level-up screens stay, which are otherwise closed at once
  wait:MS                    plays so much of the game's time
  later:days=1               moves the clocks ahead (days, hours, minutes, seconds)
  size:390,844               changes the size of the window
  names                      prints the names and texts of what is shown
  shot:NAME                  takes a picture once opening effects have ended; the last step implies one
  frame:NAME                 takes a picture of this very moment
  sheet:NAME                 joins the pictures since the last sheet into one`;

const starts = ["login", "enter", "veteran", "beginner"];
/**
 * These may stand without a colon. Any other word without one is taken for the name of something
 * to show.
 */
const withoutValue = [...starts, "names", "levelUps", "follow"];
const inPage = [
  ...withoutValue,
  ..."show guide give change call open tap element type drag dismiss fight see wait later".split(" "),
];
const pictures = ["shot", "frame", "sheet"];

type Step = [verb: string, value: string];

/**
 * Splits at the first colon only, so a value may hold more of them: `tap:a:b` gives the verb `tap`
 * and the value `a:b`.
 */
function parse(words: string[]): Step[] {
  const steps = words.flatMap((word): Step[] => {
    const [verb = "", value] = word.split(/:(.*)/s);
    if (value !== undefined || withoutValue.includes(verb)) return [[verb, value ?? ""]];
    // A bare `login/LoginModule` becomes `show` and then `shot`, both with that name.
    return ["show", "shot"].map((it) => [it, word]);
  });
  const known = [...inPage, ...pictures, "size"];
  if (steps.length === 0 || words.includes("/") || steps.some(([verb]) => !known.includes(verb))) {
    console.error(usage);
    process.exit(1);
  }
  // A run that ends in an action would leave its outcome unseen: `enter tap:BtnFast` gets a
  // closing `shot:last`.
  if (![...pictures, "names"].includes(steps.at(-1)![0])) steps.push(["shot", "last"]);
  return steps;
}

/**
 * Each run of other characters becomes one hyphen, so `login/LoginModule` is kept as
 * `login-LoginModule.png`. Names that differ only in such characters share a file, and the later
 * picture replaces the earlier.
 */
const fileOf = (name: string) => inRoot("build/look", `${name.replaceAll(/[^\p{L}\d_]+/gu, "-")}.png`);

/** Small copies side by side, each with its name below it. */
async function joinPictures(names: string[], file: string): Promise<void> {
  // Nine pictures take six columns of 320 by 568 pixels. With the gaps and the 32 pixels for
  // names, they fill two rows on a sheet of 1968 by 1200.
  const columns = Math.min(names.length, names.length > 8 ? 6 : 4);
  const width = columns > 4 ? 320 : 480;
  const height = Math.round((width * 1136) / 640);
  const [stepX, stepY] = [width + 8, height + 32];
  const tiles = names.map(async (name, i) => {
    const [left, top] = [(i % columns) * stepX, Math.floor(i / columns) * stepY];
    // These two characters would be read as SVG markup, so the label goes without them.
    const words = `<text x="4" y="19" font-size="16" font-family="sans-serif" fill="#fff">${name.replace(/[<&]/g, "")}</text>`;
    return [
      { input: await sharp(fileOf(name)).resize(width, height, { fit: "contain" }).toBuffer(), left, top },
      { input: Buffer.from(`<svg width="${width}" height="28">${words}</svg>`), left, top: top + height },
    ];
  });
  const size = { width: columns * stepX, height: Math.ceil(names.length / columns) * stepY };
  const sheet = sharp({ create: { ...size, channels: 3, background: "#222" } });
  await sheet.composite((await Promise.all(tiles)).flat()).toFile(file);
}

async function play(page: Page, url: string, steps: Step[]): Promise<void> {
  // The step is written into a script as JSON, so quotes and line breaks in a value survive.
  const take = (...step: Step) => page.evaluate(`takeStep(...${JSON.stringify(step)})`);
  let shots: string[] = [];
  let holds: "game" | "gallery" | null = null;
  for (const [verb, value] of steps) {
    // A page holds one client, or the gallery.
    if (starts.includes(verb) || (verb === "show" && holds !== "gallery")) {
      // Later `show` steps reuse the gallery that is open, but every start loads the page anew,
      // and so does the first `show` after a game.
      holds = verb === "show" ? "gallery" : "game";
      await page.goto(url, { timeout: 120_000 });
    }
    // The window can be sized before anything is loaded; the other verbs need a page that holds
    // something. `size:390` alone keeps the height at 1136.
    if (verb === "size") {
      const [width = 640, height = 1136] = value.split(",").map(Number);
      await page.setViewportSize({ width, height });
    } else if (!holds) {
      throw new Error(`Begin with ${starts.join(", ")} or something to show.`);
    } else if (inPage.includes(verb)) {
      await take(verb, value);
    } else if (verb === "sheet") {
      await joinPictures(shots, fileOf(value));
      // The next sheet begins empty, but the single pictures stay on disk.
      shots = [];
    } else {
      // `frame` asks for no extra time before the screenshot; `shot` asks for 800, so that opening
      // effects can end.
      await take("paint", verb === "shot" ? "800" : "0");
      await page.screenshot({ path: fileOf(value) });
      shots.push(value);
    }
    if (pictures.includes(verb)) console.log(fileOf(value));
  }
}

const steps = parse(process.argv.slice(2));
mkdirSync(inRoot("build/look"), { recursive: true });
const server = await servePages();
const page = await server.newPage();
try {
  await play(page, server.urlOf("src/test/look.html"), steps);
} catch (error) {
  console.error((error as Error).message.replace(/^page.evaluate: /, "").replace(/\n\s+at .*/g, ""));
  process.exitCode = 1;
  // The page itself may be what failed, so an error here is dropped and the screenshot is tried
  // all the same.
  await page.evaluate(`takeStep("paint", "0")`).catch(() => {});
  await page.screenshot({ path: fileOf("failed") });
  console.log(fileOf("failed"));
} finally {
  await server.close();
}
