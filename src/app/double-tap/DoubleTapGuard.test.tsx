import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { act, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { DoubleTapGuard } from './DoubleTapGuard';
import { notePageChange } from './doubleTap';

const openDialog = () => alertHelper.alert('Saved');
const changeNothing = () => {};

test.each([
  ['a new page', true, notePageChange, 200, 5],
  ['a new dialog', true, openDialog, 200, 5],
  ['an unchanged screen', false, changeNothing, 200, 5],
  ['a new page, later', false, notePageChange, 400, 5],
  ['a new page, elsewhere', false, notePageChange, 200, 60],
])('a second tap on %s is intercepted: %s', (_, isIntercepted, afterFirstTap, delay, distance) => {
  render(
    <DoubleTapGuard>
      <DialogHost />
    </DoubleTapGuard>,
  );
  const { onStartShouldSetResponderCapture: touch } = screen.UNSAFE_getByType(View).props;
  touch({ nativeEvent: { pageX: 100, pageY: 100, timestamp: 0 } });
  act(afterFirstTap);
  expect(touch({ nativeEvent: { pageX: 100, pageY: 100 + distance, timestamp: delay } })).toBe(isIntercepted);
});
