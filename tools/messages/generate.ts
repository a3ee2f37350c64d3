/*
 * Turns protobuf schemas into TypeScript message classes. `compileSchemas` runs buf and reads back
 * its descriptors; `generateMessages` wraps them in the request that a protobuf compiler would
 * send, runs the plugin in this process and writes the files it returns.
 */
import { execFileSync } from "node:child_process";
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";
import { create, fromBinary } from "@bufbuild/protobuf";
import { CodeGeneratorRequestSchema, type FileDescriptorSet, FileDescriptorSetSchema } from "@bufbuild/protobuf/wkt";
import { inRoot } from "../step.ts";
import { plugin } from "./plugin.ts";

/** Compiles all schemas below a folder. */
export function compileSchemas(folder: string): FileDescriptorSet {
  const buf = inRoot("node_modules/@bufbuild/buf/bin/buf");
  const args = [buf, "build", folder, "--as-file-descriptor-set", "--output", "-#format=binpb"];
  // The result comes through standard output, of which up to 256 MiB are accepted. Messages of the
  // compiler go straight to the console, and a failed run throws.
  const image = execFileSync(process.execPath, args, { maxBuffer: 1 << 28, stdio: ["ignore", "pipe", "inherit"] });
  return fromBinary(FileDescriptorSetSchema, image);
}

/** Writes the message classes of all schemas below `from` into `folder`, with imports that are valid in `to`. */
export function generateMessages(from: string, to: string, folder = to): void {
  const { file } = compileSchemas(from);
  // Import paths need forward slashes, also on Windows.
  const runtime = relative(to, inRoot("src/com/server/wire/message.js")).replaceAll("\\", "/");
  const request = create(CodeGeneratorRequestSchema, {
    fileToGenerate: file.map(({ name }) => name),
    protoFile: file,
    parameter: `target=ts,import_extension=ts,runtime=${runtime}`,
  });
  for (const { name, content } of plugin.run(request).file) {
    const path = join(folder, name);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
  }
}
