import { placeFromAbove } from './places';
import { sonar } from './sonar';
import { type Drawing, fade, symbol, waves } from './svg';
import { underwater } from './underwater';

const fromAbove = /LilyPads|CyprusTreesThree|(ChunkRock|PeaGravel|Reeds|RipRap|RockTransition|SeaWall)Two/;
const onSonar = /Baitfish|Boulder|BrushPiles|OffshoreGrass(Three|Four|Five)|RockPile|ShellBed|StandingTimber|Stumps/;

/** The app says of each cover picture whether it comes from a satellite or from a fish finder. */
export const cover: Drawing = (key, width, height) => {
  const draw = fromAbove.test(key) ? placeFromAbove : onSonar.test(key) ? sonar : underwater;
  return draw(key, width, height);
};

/** Stands for a picture that there isn't. */
export const imagePlaceholder: Drawing = (_, width, height) => {
  const hills = (y: number, size: number) => `<path d="${waves(y, width, size)}V${height}H0Z"`;
  return `${fade('#8fa3b3', '#5d7283')}<rect width="${width}" height="${height}" fill="url(#fade)"/>
    ${hills(height * 0.62, 120)} fill="#4d6170"/>${hills(height * 0.78, 60)} fill="#3d505e"/>
    ${symbol('photo', width / 2, height * 0.42, height * 0.3)}`;
};
