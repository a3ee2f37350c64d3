/** All browser tests; `tools/testBundle.ts` bundles them with the client. */
export const files = import.meta.glob("/{src,practice,tools,content}/**/*.browser.test.ts");

/** For a client in a frame of its own. */
export async function loadDriver() {
  await import("./pixels.ts");
  return import("./GameDriver.ts");
}
