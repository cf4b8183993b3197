import { anglersOf, circuits } from './anglers';
import { assets } from './families';

const head = '// Written by `npm run pictures`.\n';

/** The entries of one group. Bundlers only find a file that is required by its literal path. */
const entries = (group: string) =>
  assets
    .filter(({ path }) => path.slice(0, -1).join('.') === group)
    .map(({ path, file }) => `  ${path.at(-1)}: require('../../assets/${file}'),\n`)
    .join('');

const pictures = `${head}import type { ImageRequireSource } from 'react-native';

const typed = <Files extends object>(files: Files) => files as { readonly [Key in keyof Files]: ImageRequireSource };

export const pictures = typed({
${entries('')}});

export const tabView = typed({
${entries('tabView')}});

export const map = typed({
${entries('map')}});

export const anglers = typed({
${entries('anglers')}});

export const onboard = typed({
${entries('video.onboard')}});
`;

/** Only the anglers list and the map show anglers, so that their pictures are looked up when first asked for. */
const anglerTables = (name: string) => `${head}import type { PictureTable } from './PictureTable';

let anglerImages: PictureTable | undefined;
let anglerMarkers: PictureTable | undefined;

export const ${name}AnglerImages = {
  get anglerImages(): PictureTable {
    return (anglerImages ??= {
${entries(`${name}AnglerImages.anglerImages`).replaceAll(/^/gm, '    ').trimEnd()}
    });
  },
  get anglerMarkers(): PictureTable {
    return (anglerMarkers ??= {
${entries(`${name}AnglerImages.anglerMarkers`).replaceAll(/^/gm, '    ').trimEnd()}
    });
  },
};
`;

/** The code and data that the app reads: text by file below `src`. */
export const registryFiles: Record<string, string> = {
  'theme/images/pictures.ts': pictures,
  'theme/images/tavrelAnglerImages.ts': anglerTables('tavrel'),
  'theme/images/pelionAnglerImages.ts': anglerTables('pelion'),
  'theme/images/quarroAnglerImages.ts': anglerTables('quarro'),
};
for (const circuit of circuits) {
  const roster = anglersOf(circuit).map((angler) => ({
    first_name: angler.first,
    last_name: angler.last,
    ...circuit.details(angler),
  }));
  registryFiles[`assets/rosters/${circuit.name}.json`] = `${JSON.stringify(roster, null, 2)}\n`;
}
