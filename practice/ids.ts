let last = 5_000_000;

/**
 * An id for something that the server makes: a hero, a piece, a mail, a listing. No two things have the same one, and
 * none is also the id of a player or a row of a table, so a request that names the wrong thing is refused.
 */
export const newId = (): number => ++last;

/** Ids go on from here. */
export function continueFrom(id: number): void {
  last = Math.max(last, id);
}
