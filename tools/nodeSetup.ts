// Runs before every test file in Node.
import "./nodeGlobals.ts";
import { holdDate, TEST_START } from "../practice/testTime.ts";

holdDate(() => TEST_START);
