import { writeBaits } from './baits';
import type { KnowledgeDatabase } from './database';
import { Page } from './Page';
import { writePlaces } from './places';

/** Writes what is known of a species: the folder holds a places.md and a baits.md. */
export function writeStrategies(db: KnowledgeDatabase, folder: string) {
  writeBaits(db, new Page(`${folder}/baits.md`), writePlaces(db, new Page(`${folder}/places.md`)));
}
