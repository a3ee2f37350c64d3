import { join } from "node:path";
import protobuf from "protobufjs";
import { compileSchemas } from "./generate.ts";

/** The schemas in an independent library, to compare our messages with. */
export function loadSchemas(folder: string): protobuf.Root {
  const root = new protobuf.Root();
  root.resolvePath = (_, target) => join(folder, target);
  const files = compileSchemas(folder).file.map(({ name }) => name);
  root.loadSync(files, { keepCase: true }).resolveAll();
  return root;
}
