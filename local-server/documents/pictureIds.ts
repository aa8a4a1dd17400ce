import type { Rgb } from './Canvas';
import { drawGarment, type Garment, garments } from './garments';

/** A goods image's id encodes its content, so no image has to be stored. */
export const pictureId = (garment: Garment, colorSid: string, styleNumber: number, place: number) =>
  `${garments.indexOf(garment) + 1}${colorSid.padStart(2, '0')}${String(styleNumber).padStart(5, '0')}${place}`;

const isStriped = (styleNumber: string | undefined) => Number(styleNumber) % 4 === 1;

const rgbOf = (hex: string): Rgb =>
  [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as never;

/** Renders the image for such an id. Undefined if the id is not that of a goods image. */
export function drawPicture(id: string, colorOf: (sid: string) => string | undefined, height: number) {
  const [, kind, colorSid, styleNumber] = /^(\d)(\d\d)(\d{5})\d$/.exec(id) ?? [];
  const garment = garments[Number(kind) - 1];
  const color = colorOf(String(Number(colorSid)));
  if (!garment || !color) return undefined;
  return drawGarment(garment, rgbOf(color), isStriped(styleNumber), height);
}

/** Equal for the ids of equal pictures. */
export const pictureSubject = (id: string) => `${id.slice(0, 3)} ${isStriped(id.slice(3, 8))}`;
