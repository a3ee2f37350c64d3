import { ArenaChampionshipsViewUI } from "@generated/ui/arena/ArenaChampionshipsViewUI.ts";

/** The championship's page. The server has neither data nor commands for it, so it is only its layout. */
export class ArenaChampionshipsView extends ArenaChampionshipsViewUI {}
