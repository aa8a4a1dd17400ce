/*
 * Renders `HeaderTitle` in a header 390 wide, reports a layout by hand, and checks whether the
 * heading appears and which side is padded.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { HeaderTitle } from './HeaderTitle';

const paddingOf = (title: string, layout: { x: number; width: number }) => {
  render(<HeaderTitle title={title} color="black" centredIn={390} />);
  fireEvent(screen.root, 'layout', { nativeEvent: { layout } });
  const { paddingLeft, paddingRight } = Object.assign({}, ...[screen.root.props.style].flat());
  return { isShown: screen.queryByRole('heading') !== null, paddingLeft, paddingRight };
};

// The excess is 2 * x + width - 390. In the first row 140 + 320 - 390 = 70 pads the right; in the
// second 140 + 220 - 390 = -30 pads the left.
test.each([
  ['in the middle of the header', 'Brand', { x: 70, width: 320 }, true, 0, 70],
  ['also beside a wider button on the right', 'Brand', { x: 70, width: 220 }, true, 30, 0],
  ['between the buttons if it is long', 'Select customer category', { x: 70, width: 320 }, true, 0, 0],
  ['nowhere if little of it could be read', 'Select goods', { x: 140, width: 100 }, false, 0, 0],
])('a centred title stands %s', (_, title, layout, isShown, paddingLeft, paddingRight) => {
  expect(paddingOf(title, layout)).toEqual({ isShown, paddingLeft, paddingRight });
});
