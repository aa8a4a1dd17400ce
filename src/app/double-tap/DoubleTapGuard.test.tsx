/*
 * Calls the guard's touch handler directly with made-up positions and times, and changes the
 * screen between the first tap and the next two.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { act, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { DoubleTapGuard } from './DoubleTapGuard';
import { notePageChange } from './doubleTap';

const openDialog = () => alertHelper.alert('Saved');
const changeNothing = () => {};

/** Keeps the taps of the cases apart. */
let start = 0;

test.each([
  ['a new page', true, notePageChange, 200, 5],
  ['a new dialog', true, openDialog, 200, 5],
  ['an unchanged screen', false, changeNothing, 200, 5],
  ['a new page, later', false, notePageChange, 400, 5],
  ['a new page, elsewhere', false, notePageChange, 200, 60],
])(
  'a second and a third tap on %s are intercepted: %s',
  (_, isIntercepted, afterFirstTap, delay, distance) => {
    // The last tap is remembered in the module across cases, so each case starts 10 seconds later.
    start += 10_000;
    render(
      <DoubleTapGuard>
        <DialogHost />
      </DoubleTapGuard>,
    );
    const { onStartShouldSetResponderCapture: touch } = screen.UNSAFE_getByType(View).props;
    touch({ nativeEvent: { pageX: 100, pageY: 100, timestamp: start } });
    act(afterFirstTap);
    const next = (timestamp: number) =>
      touch({ nativeEvent: { pageX: 100, pageY: 100 + distance, timestamp: start + timestamp } });
    // The third tap comes 100 ms after the second. It is stray only if the second was, because a
    // stray tap passes on the screen of the first.
    expect([next(delay), next(delay + 100)]).toEqual([isIntercepted, isIntercepted]);
  },
);
