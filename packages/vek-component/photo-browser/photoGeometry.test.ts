import { pageAfter, panLimits, zoomAt } from './photoGeometry';

test.each([
  ['a long drag turns to the next photo', 1, -200, 0, 2],
  ['a short drag turns nothing', 1, -50, 0, 1],
  ['a flick needs no length', 1, -20, -900, 2],
  ['a flick back takes a drag back', 1, -50, 900, 1],
  ['there is nothing before the first photo', 0, 300, 900, 0],
  ['there is nothing after the last photo', 3, -300, -900, 3],
])('%s', (_, page, moved, speed, expected) => expect(pageAfter(page, 4, 390, moved, speed)).toBe(expected));

test('the point under the fingers stays fixed while zooming', () => {
  const point = { x: 100, y: -40 };
  const before = { scale: 2, x: 30, y: 10 };
  const after = zoomAt(before, 3, point);
  const partUnder = ({ scale, x, y }: typeof before) => [(point.x - x) / scale, (point.y - y) / scale];
  expect(partUnder(after)).toEqual(partUnder(before));
});

test('a zoomed photo pans until its edge reaches the frame; an unzoomed one does not pan', () => {
  const frame = { width: 400, height: 800 };
  expect(panLimits(frame, 2, 1)).toEqual({ x: 0, y: 0 });
  // 400 by 200 points when not zoomed.
  expect(panLimits(frame, 2, 3)).toEqual({ x: 400, y: 0 });
  expect(panLimits(frame, 2, 5)).toEqual({ x: 800, y: 100 });
});
