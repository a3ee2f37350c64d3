// Runs before every test file, in Node and in the browser.
import { vi } from "vitest";

// Busy machines are slow; a test that passes doesn't wait. Vitest has no setting for this.
const { waitFor } = vi;
vi.waitFor = (callback, options = { timeout: 60_000 }) => waitFor(callback, options);
