// Writes one TypeScript class for each message of the schemas.
import { type DescField, type DescFile, type DescMessage, ScalarType } from "@bufbuild/protobuf";
import { FieldDescriptorProto_Label as Label } from "@bufbuild/protobuf/wkt";
import {
  createEcmaScriptPlugin,
  type GeneratedFile,
  getComments,
  type ImportSymbol,
  type Schema,
} from "@bufbuild/protoplugin";
import { accessorName, withPrefix } from "@com/server/wire/layout.ts";

interface Options {
  /** Module of the runtime, relative to the folder of the generated files. */
  runtime: string;
}

/** The kinds that the runtime knows, and their types in code. */
const scalars = new Map([
  [ScalarType.INT32, { letter: "i", type: "number", absent: "number" }],
  [ScalarType.INT64, { letter: "l", type: "bigint", absent: "bigint | null" }],
  [ScalarType.BOOL, { letter: "b", type: "boolean", absent: "boolean" }],
  [ScalarType.STRING, { letter: "s", type: "string", absent: "string | null" }],
]);

/**
 * The mark between a field's number and the letter of its kind: `3?l:hp` is an optional int64 with
 * number 3.
 */
const labels = { [Label.REQUIRED]: "!", [Label.OPTIONAL]: "?", [Label.REPEATED]: "*" };

/**
 * The `.js` ending follows the plugin library's convention; the `import_extension=ts` parameter
 * makes it `.ts` in the written files.
 */
function symbolOf(f: GeneratedFile, message: DescMessage): ImportSymbol {
  return f.import(message.name, `./${message.file.name}.js`);
}

/** The text that the runtime takes apart, and the type of the accessor. */
function describe(f: GeneratedFile, field: DescField) {
  const label = labels[field.proto.label];
  const scalar = scalars.get(field.scalar as ScalarType);
  if (field.message && field.fieldKind !== "map" && !field.delimitedEncoding) {
    // The symbol only stands in a declared type here, so its import can vanish at run time.
    // `writeMessage` imports the class itself for `nested`.
    const symbol = symbolOf(f, field.message).toTypeOnly();
    const type = label === "*" ? [symbol, "[]"] : label === "?" ? [symbol, " | null"] : [symbol];
    return { text: `${field.number}${label}m:${field.name}`, type, optional: label === "?" };
  }
  // Lists of scalars may hold int32 or string only. Enum and delimited fields have no scalar kind,
  // so they end here too instead of being written wrongly.
  if (!scalar || (label === "*" && scalar.letter !== "i" && scalar.letter !== "s")) {
    throw new Error(`${field.parent.typeName}.${field.name}: the game's messages know no fields of this type`);
  }
  // An absent int64 or string shows as null in its type. For an optional int32 or bool the type
  // stays plain, and only the `has` method tells that it is absent.
  const type = label === "*" ? `${scalar.type}[]` : label === "?" ? scalar.absent : scalar.type;
  return { text: `${field.number}${label}${scalar.letter}:${field.name}`, type, optional: label === "?" };
}

/** What the schema says above a message or field. */
function writeComment(f: GeneratedFile, desc: DescMessage | DescField, indentation: string): void {
  const { leading } = getComments(desc);
  // Schema comments keep the space that follows their slashes, which would otherwise be doubled.
  if (leading) f.print(f.jsDoc(leading.replace(/^ /gm, "").trimEnd(), indentation));
}

function writeMessage(f: GeneratedFile, base: ImportSymbol, message: DescMessage): void {
  if (message.nestedMessages.length + message.nestedEnums.length + message.oneofs.length > 0) {
    throw new Error(`${message.typeName}: declare messages side by side; enums and oneofs are not in use`);
  }
  // Sorting by number makes the output independent of the order in the schema. `described` and
  // `nested` follow the same order, and `fields` and `described` share their indices below.
  const fields = [...message.fields].sort((a, b) => a.number - b.number);
  const described = fields.map((field) => describe(f, field));
  // A class used by two fields is listed twice, so the n-th entry belongs to the n-th message
  // field.
  const nested = fields.flatMap((field) => (field.message ? [symbolOf(f, field.message)] : []));
  writeComment(f, message, "");
  f.print(f.export("class", message.name), " extends ", base, "<", message.name, "> {");
  // A message `Hero` with a required int32 `id = 1` and a repeated string `tags = 2` gives `Hero
  // 1!i:id 2*s:tags`.
  f.print("  static readonly schema = ", f.string([message.name, ...described.map(({ text }) => text)].join(" ")), ";");
  // A function, so that the classes are looked up when it is called and not while modules load:
  // schemas may refer to each other in a circle.
  if (nested.length > 0) f.print("  static readonly nested = () => ", f.array(nested), ";");
  for (const [index, { type, optional }] of described.entries()) {
    const name = accessorName(fields[index].name);
    writeComment(f, fields[index], "  ");
    // `declare` gives the type without creating a field, which could hide an accessor of the same
    // name on the prototype.
    f.print("  declare ", name, ": ", type, ";");
    if (optional) f.print("  declare ", withPrefix("has", name), ": () => boolean;");
    if (optional) f.print("  declare ", withPrefix("clear", name), ": () => void;");
  }
  f.print("}");
  f.print();
}

function writeIndex(schema: Schema<Options>, files: readonly DescFile[]): void {
  const f = schema.generateFile("all.ts");
  const type = f.import("MessageClass", schema.options.runtime, true);
  f.print("/** Every message class by its full name, for tests and tools. */");
  f.print(f.export("const", "messages"), ": Record<string, ", type, "> = {");
  for (const file of files) {
    for (const message of file.messages) f.print("  ", f.string(message.typeName), ": ", symbolOf(f, message), ",");
  }
  f.print("};");
}

/**
 * Writes one file of classes for each schema file, then one index over all of them.
 */
export const plugin = createEcmaScriptPlugin<Options>({
  name: "messages",
  version: "v1",
  // The plugin library handles `target` and `import_extension` itself and passes on the rest.
  // `runtime` must be given, or this throws.
  parseOptions: (options) => ({ runtime: options.find(({ key }) => key === "runtime")!.value }),
  generateTs(schema) {
    for (const file of schema.files) {
      const f = schema.generateFile(`${file.name}.ts`);
      const base = f.import("Message", schema.options.runtime);
      for (const message of file.messages) writeMessage(f, base, message);
    }
    writeIndex(schema, schema.files);
  },
});
