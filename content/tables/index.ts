// All static tables, as the client downloads them and the practice server reads them.
import * as attributes from "./attributes.ts";
import * as bonds from "./bonds.ts";
import * as buffs from "./buffs.ts";
import * as heroes from "./heroTables.ts";
import type { Row } from "./rows.ts";
import * as skills from "./skills.ts";
import * as talents from "./talents.ts";

export type { Row } from "./rows.ts";
export type Tables = Record<string, Record<string, Row>>;

/** A table is whatever one of these files exports under a name that begins with "Json". */
const files: object[] = [attributes, bonds, buffs, heroes, skills, talents];

const tables: Tables = Object.fromEntries(
  files
    .flatMap((file) => Object.entries(file).filter(([name]) => name.startsWith("Json")))
    .sort(([a], [b]) => (a < b ? -1 : 1)),
);

export const allTables = (): Tables => tables;
