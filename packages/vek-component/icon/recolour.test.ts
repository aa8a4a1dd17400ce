/*
 * Checks which colours remain in the SVG text, in drawing order, after recolouring. A surplus list
 * entry is ignored, and a slot missing from a record keeps its own colour.
 */
import { recolour } from './recolour';
import { SVG_DATA } from './svgData';

const box = SVG_DATA.checkboxChecked!;
const start = SVG_DATA.kaishijianhuo!;
const coloursOf = (svg: string) => [...svg.matchAll(/(?:fill|stroke)="(#\w+)"/g)].map(([, color]) => color);

test.each([
  ['nothing', box, undefined, ['#FF5500', '#FFFFFF']],
  ['one colour', start, '#ccc', ['#ccc', '#ccc']],
  ['a list', box, ['#00707F', '#fff', '#123456'], ['#00707F', '#fff']],
  ['a record of one slot', start, { 1: '#00707F' }, ['#222222', '#00707F']],
])('recolours by %s', (_, glyph, color, expected) => {
  expect(coloursOf(recolour(glyph, color))).toEqual(expected);
});
