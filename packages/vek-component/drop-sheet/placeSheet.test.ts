import type { ViewStyle } from 'react-native';
import { placeSheet } from './placeSheet';

test.each<[string, number, number, number, ViewStyle | undefined, object]>([
  ['the whole width of a phone', 60, 120, 390, undefined, { top: 120, left: 0, width: 390, height: 680 }],
  ['under its trigger on a pad', 200, 120, 1280, undefined, { top: 120, left: 200, width: 480, height: 680 }],
  ['inside the window', 1200, 120, 1280, undefined, { top: 120, left: 800, width: 480, height: 680 }],
  [
    'as wide as its own style says',
    200,
    120,
    1280,
    { width: 1260, marginHorizontal: 10 },
    { top: 120, left: 0, width: 1280, height: 680 },
  ],
  ['over a trigger near the edge', 0, 700, 390, undefined, { top: 440, left: 0, width: 390, height: 360 }],
])('a panel is placed %s', (_, left, bottom, width, style, place) => {
  expect(placeSheet({ left, bottom }, { width, below: 800 - bottom }, style)).toEqual(place);
});
