import type { Position } from 'geojson';

export const squareMetresPerAcre = 4046.86;
const metresPerDegree = 111_320;
const radians = Math.PI / 180;
const round = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

/** Lays a grid on the earth: its `origin` at a place, its rows turned clockwise by an angle. */
export class Frame {
  private readonly east: number;
  private readonly north: number;
  private readonly metresPerDegreeEast: number;

  constructor(
    private readonly longitude: number,
    private readonly latitude: number,
    /** The cell that lies at the place. */
    private readonly origin: readonly [x: number, y: number],
    /** The side of a cell in metres. */
    readonly cell: number,
    degrees: number,
  ) {
    this.east = Math.cos(degrees * radians) * cell;
    this.north = Math.sin(degrees * radians) * cell;
    this.metresPerDegreeEast = metresPerDegree * Math.cos(latitude * radians);
  }

  /** To a tenth of a metre. */
  toPlace(x: number, y: number): Position {
    const right = x - this.origin[0];
    const up = y - this.origin[1];
    return [
      round(this.longitude + (right * this.east + up * this.north) / this.metresPerDegreeEast),
      round(this.latitude + (up * this.east - right * this.north) / metresPerDegree),
    ];
  }

  toGrid(longitude: number, latitude: number): [x: number, y: number] {
    const east = ((longitude - this.longitude) * this.metresPerDegreeEast) / this.cell ** 2;
    const north = ((latitude - this.latitude) * metresPerDegree) / this.cell ** 2;
    return [
      this.origin[0] + east * this.east - north * this.north,
      this.origin[1] + east * this.north + north * this.east,
    ];
  }
}
