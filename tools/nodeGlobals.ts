// PixiJS asks for the browser's name when it is imported, which Node before version 21 cannot tell.
globalThis.navigator ??= { userAgent: "" } as Navigator;
