import { produce } from "../cache.ts";
import { generateMessages } from "../messages/generate.ts";
import { fingerprint, withImports } from "../sources.ts";
import { inRoot, type Step } from "../step.ts";

const out = "src/generated/proto";

export default {
  name: "messages",
  inputs: ["proto"],
  outputs: [out],
  run() {
    const source = fingerprint(["proto", ...withImports("tools/steps/messages.ts")]);
    const make = (folder: string) => generateMessages(inRoot("proto"), inRoot(out), folder);
    return produce("messages", [{ source, make }], inRoot(out));
  },
} satisfies Step;
