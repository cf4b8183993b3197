import type { ImageRequireSource } from 'react-native';
import pelion from '@/assets/rosters/pelion.json';
import quarro from '@/assets/rosters/quarro.json';
import tavrel from '@/assets/rosters/tavrel.json';
import { TournamentSeries } from '@/stores/mapVocabulary';
import { pelionAnglerImages } from '@/theme/images/pelionAnglerImages';
import type { PictureTable } from '@/theme/images/PictureTable';
import { quarroAnglerImages } from '@/theme/images/quarroAnglerImages';
import { tavrelAnglerImages } from '@/theme/images/tavrelAnglerImages';

/** A professional on one of the circuits. */
export interface Angler {
  /** Unique within the circuit. */
  id: string;
  firstName: string;
  /** Of several words only the last. */
  lastName: string;
  photoImageSource: ImageRequireSource | null;
  /** The key of the marker picture. */
  markerId: string | null;
}

interface RosterEntry {
  first_name: string;
  last_name: string;
}

/** How the picture tables spell an angler. */
const registryKey = (lastName: string, firstName: string) =>
  lastName.toLowerCase() + firstName.charAt(0).toUpperCase() + firstName.slice(1).toLowerCase();

/** How the map calls an angler's marker of the Pelion circuit. */
export const imageNameOf = ({ firstName, lastName }: Angler) => lastName.toLowerCase() + firstName;

function readAngler({ first_name, last_name }: RosterEntry, photos: PictureTable, markers: PictureTable): Angler {
  const lastName = last_name.slice(last_name.lastIndexOf(' ') + 1).replace(/\s/g, '');
  const key = registryKey(lastName, first_name);
  return {
    id: lastName.toLowerCase() + first_name.replace(/\s/g, ''),
    firstName: first_name,
    lastName,
    photoImageSource: photos[key] ?? null,
    markerId: markers[key] ? key : null,
  };
}

const index = (roster: RosterEntry[], photos: PictureTable, markers: PictureTable = {}) =>
  new Map(
    roster.map((entry) => {
      const angler = readAngler(entry, photos, markers);
      return [angler.id, angler];
    }),
  );

const known: { [Series in TournamentSeries]?: ReadonlyMap<string, Angler> } = {};

/** The anglers of each circuit by their ids, in the order of its roster. Few users ever need their hundreds of pictures. */
export const anglers: Readonly<Record<TournamentSeries, ReadonlyMap<string, Angler>>> = {
  get [TournamentSeries.Tavrel]() {
    return (known[TournamentSeries.Tavrel] ??= index(
      tavrel,
      tavrelAnglerImages.anglerImages,
      tavrelAnglerImages.anglerMarkers,
    ));
  },
  get [TournamentSeries.Pelion]() {
    return (known[TournamentSeries.Pelion] ??= index(pelion, pelionAnglerImages.anglerImages));
  },
  get [TournamentSeries.Quarro]() {
    return (known[TournamentSeries.Quarro] ??= index(
      quarro,
      quarroAnglerImages.anglerImages,
      quarroAnglerImages.anglerMarkers,
    ));
  },
};
