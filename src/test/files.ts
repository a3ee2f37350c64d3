/** All browser tests; `tools/testBundle.ts` bundles them with the client. */
export const files = import.meta.glob("/{src,practice,tools,content}/**/*.browser.test.ts");
