import { generateMessages } from "../messages/generate.ts";
import { inRoot, type Step } from "../step.ts";

const step: Step = {
  name: "messages",
  inputs: ["proto", "tools/steps/messages.ts", "tools/messages", "src/com/server/wire/layout.ts"],
  outputs: ["src/generated/proto"],
  run: () => generateMessages(inRoot("proto"), inRoot("src/generated/proto")),
};

export default step;
