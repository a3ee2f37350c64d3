// Runs before every test file in Node.
import "./nodeGlobals.ts";
import { shiftDate, TEST_START } from "../practice/testTime.ts";

const ahead = TEST_START - Date.now();
shiftDate(() => ahead);
