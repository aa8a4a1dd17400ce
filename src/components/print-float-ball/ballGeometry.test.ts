/*
 * Checks the ball's geometry with a ball of 48 and a height of 800, so centres keep 32 from each
 * edge.
 */
import { clampCenterToViewport, classifyPointerMove, snapToEdge } from './ballGeometry';

// In a window 40 wide the upper bound is 40 - 32 = 8, so the lower bound of 32 wins.
test.each([
  [0, 0, 400, { x: 32, y: 32 }],
  [390, 790, 400, { x: 368, y: 768 }],
  [35, 100, 40, { x: 32, y: 100 }],
])('(%d, %d) in a window %d wide is held at %j', (x, y, width, centre) => {
  expect(clampCenterToViewport(x, y, width, 800, 48)).toEqual(centre);
});

test.each([
  [100, 400, 400, { edge: 'left', x: 32, y: 400 }],
  [300, 400, 400, { edge: 'right', x: 368, y: 400 }],
  [200, 10, 400, { edge: 'top', x: 200, y: 32 }],
  [200, 900, 400, { edge: 'bottom', x: 200, y: 768 }],
  [400, 400, 800, { edge: 'left', x: 32, y: 400 }],
])('(%d, %d) in a window %d wide settles at %j', (x, y, width, place) => {
  expect(snapToEdge(x, y, width, 800, 48)).toEqual(place);
});

test('a touch is a drag only beyond the threshold', () => {
  // hypot(3, 4) is exactly 5, still a tap.
  const moves = [classifyPointerMove(), classifyPointerMove(3, 4), classifyPointerMove(3, 4.1)];
  expect(moves).toEqual(['tap', 'tap', 'drag']);
});
