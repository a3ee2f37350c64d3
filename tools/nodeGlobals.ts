// What browsers have and Node 20 lacks, for tests that run there.
import { WebSocket } from "ws";

// PixiJS asks for the browser's name when it is imported.
globalThis.navigator ??= { userAgent: "" } as Navigator;
globalThis.WebSocket ??= WebSocket as unknown as typeof globalThis.WebSocket;
