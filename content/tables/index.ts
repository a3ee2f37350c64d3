// All static tables, as the client downloads them and the practice server reads them.
import * as attributes from "./attributes.ts";
import * as bonds from "./bonds.ts";
import * as buffs from "./buffs.ts";
import * as campaign from "./campaign.ts";
import * as carnival from "./carnival.ts";
import * as charges from "./charges.ts";
import * as equipment from "./equipment.ts";
import * as guides from "./guides.ts";
import * as halos from "./halos.ts";
import * as heroes from "./heroTables.ts";
import * as items from "./items.ts";
import * as modes from "./modes.ts";
import * as notices from "./notices.ts";
import * as officers from "./officers.ts";
import * as openings from "./openings.ts";
import * as rivalry from "./rivalry.ts";
import type { Row } from "./rows.ts";
import * as runes from "./runes.ts";
import * as shops from "./shops.ts";
import * as skills from "./skills.ts";
import * as summons from "./summons.ts";
import * as talents from "./talents.ts";
import * as tasks from "./tasks.ts";
import * as training from "./training.ts";
import * as vip from "./vip.ts";

export type { Row } from "./rows.ts";
export type Tables = Record<string, Record<string, Row>>;

const files: object[] = [
  attributes,
  bonds,
  buffs,
  campaign,
  carnival,
  charges,
  equipment,
  guides,
  halos,
  heroes,
  items,
  modes,
  notices,
  officers,
  openings,
  rivalry,
  runes,
  shops,
  skills,
  summons,
  talents,
  tasks,
  training,
  vip,
];

/** A table is whatever one of these files exports under a name that begins with "Json". */
const tables: Tables = Object.fromEntries(
  files
    .flatMap((file) => Object.entries(file).filter(([name]) => name.startsWith("Json")))
    .sort(([a], [b]) => (a < b ? -1 : 1)),
);

export const allTables = (): Tables => tables;
