/*
 * Checks the layout of a foldable phone lying on its side: where the tab rail goes, and which
 * layer gives up width for the side inset. The setup simulates one phone for the whole suite, with
 * an 850 x 400 window and a left inset of 40, so a width of 850 means that the inset was not
 * deducted and 810 that it was deducted once. Timers are fake, and tests advance them by hand.
 */
import { deviceInfo } from '@client/platform/device/simulator';
import { act, render, renderHook, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Dimensions, StyleSheet, Text } from 'react-native';
import { DialogHost } from '../dialogs/DialogHost';
import { installDuoSiblingWrapper } from '../dialogs/duoLayers';
import { modalPortal } from '../dialogs/modalPortal';
import { slideModal } from '../dialogs/slideModal';
import { DuoSheetSafeAreaView } from './DuoSheetSafeAreaView';
import { DuoInsetGutter, DuoSafeAreaGutter, useDuoFullBleed } from './duoGutter';
import { computeSideRail, type RailEdge, useStableRailEdge } from './sideRail';
import { useWindowDimensions } from './useWindowDimensions';

beforeAll(() => {
  jest.useFakeTimers();
  const window = { width: 850, height: 400, scale: 2, fontScale: 1 };
  Dimensions.set({ window, screen: window });
  // isDuoHardware counts any defined simulatedFoldable as a foldable phone, whatever the model.
  deviceInfo.simulatedFoldable = { insets: { top: 0, right: 0, bottom: 20, left: 40 } };
  installDuoSiblingWrapper();
});

// Insets are listed as top, right, bottom, left. In the first case the rows could be floor((1000 -
// 120 - 32 - 5 * 12) / 5) = 157 high and are capped at 92; with 12 tabs only 58 is left, below the
// minimum of 73, so the rail is compact. In the fifth case 59 misses the other form's minimum of
// 60 by one.
test.each([
  [
    800,
    1000,
    [40, 0, 20, 0],
    5,
    { edge: 'right', width: 124, paddingTop: 120, gap: 12, rowHeight: 92, iconSize: 40 },
  ],
  [800, 1000, [40, 0, 20, 0], 12, { compact: true, rowHeight: 58 }],
  [
    1000,
    800,
    [30, 0, 20, 0],
    5,
    { edge: 'right', width: 88, paddingBottom: 32, gap: 8, rowHeight: 76, iconSize: 32 },
  ],
  [1000, 800, [30, 0, 20, 30], 4, { edge: 'left', width: 88, paddingTop: 192, compact: false }],
  [850, 400, [0, 47, 20, 0], 5, { edge: 'right', paddingTop: 72, gap: 0, compact: true, rowHeight: 59 }],
  [400, 850, [47, 0, 20, 0], 5, { edge: null }],
] as const)(
  'the rail of a %i x %i window with insets %j and %i tabs',
  (windowWidth, windowHeight, [top, right, bottom, left], itemCount, rail) => {
    expect(
      computeSideRail({ windowWidth, windowHeight, insets: { top, right, bottom, left }, itemCount }),
    ).toMatchObject(rail);
  },
);

test('the rail appears at once, but moves or disappears only after the window has settled', () => {
  const { result, rerender } = renderHook(useStableRailEdge, { initialProps: null as RailEdge });
  const after = (edge: RailEdge, milliseconds: number) => {
    rerender(edge);
    act(() => jest.advanceTimersByTime(milliseconds));
    return result.current;
  };
  // Going back to 'right' one millisecond before the 2500 are over cancels the pending move, so
  // even 5000 more change nothing.
  expect([after('right', 0), after('left', 2499), after('right', 5000)]).toEqual(['right', 'right', 'right']);
  // Rendering the same edge again does not restart the timer: 1499 and 1 add up to the 1500 after
  // which the rail disappears.
  expect([after('left', 2500), after(null, 1499), after(null, 1)]).toEqual(['left', 'left', null]);
});

const Width = ({ of }: { of: string }) => <Text>{`${of} ${useWindowDimensions().width}`}</Text>;
const FullBleed = ({ on = true }) => {
  useDuoFullBleed(on);
  return null;
};
const strips = () =>
  screen.queryAllByTestId(/duo-inset-strip/).map(({ props }) => StyleSheet.flatten(props.style));

// With full bleed the root leaves the 40 alone, so the app gets 850 and the page's gutter deducts
// it and paints the strip. Without it the root deducts, and the page must stay at 810 rather than
// lose another 40.
test('the side inset is applied once: by the root gutter, or by a page while full bleed is requested', () => {
  const app = (fullBleed: boolean) => (
    <DuoSafeAreaGutter>
      <FullBleed on={fullBleed} />
      <Width of="app" />
      <DuoInsetGutter stripColor="#000">
        <Width of="page" />
      </DuoInsetGutter>
    </DuoSafeAreaGutter>
  );
  render(app(true));
  screen.getByText('app 850');
  screen.getByText('page 810');
  expect(strips()).toMatchObject([{ left: 0, width: 40, backgroundColor: '#000' }]);

  screen.update(app(false));
  screen.getByText('app 810');
  screen.getByText('page 810');
  expect(strips()).toEqual([]);
});

// Each row gives the layer's expected width and the colours of its strips. A bottom sheet spans
// the full 850 and has no strip; a modal's strip takes the colour of its mask.
test.each<[string, (content: ReactElement) => unknown, number, string[]]>([
  ['a drawer', (content) => slideModal.show(content, { slideModalType: 'right' }), 810, ['#ffffff']],
  ['a modal', (content) => modalPortal.show(content), 810, ['#0000007F']],
  [
    'a modal with its own mask',
    (content) => modalPortal.show(content, { containerStyle: { backgroundColor: 'red' } }),
    810,
    ['red'],
  ],
  ['a bottom sheet', (content) => slideModal.show(content), 850, []],
])('the width and the gutter strips of %s', (_, show, width, colors) => {
  render(
    <DuoSafeAreaGutter>
      <FullBleed />
      <DialogHost />
    </DuoSafeAreaGutter>,
  );
  // `void` drops the result of `show`, since `act` would turn asynchronous if its callback
  // returned a promise.
  act(() => void show(<Width of="layer" />));
  screen.getByText(`layer ${width}`);
  expect(
    screen
      .queryAllByTestId(/duo-inset-strip/, { includeHiddenElements: true })
      .map(({ props }) => StyleSheet.flatten(props.style).backgroundColor),
  ).toEqual(colors);
});

test('a sheet loses its own padding and keeps clear of the bottom inset', () => {
  render(
    <DuoSafeAreaGutter>
      <DuoSheetSafeAreaView testID="sheet" style={{ flex: 1, paddingHorizontal: 20 }} />
    </DuoSafeAreaGutter>,
  );
  // The comparison covers the whole style, so a leftover paddingHorizontal would fail it. The
  // bottom 20 is the simulated inset, not the sheet's own 20.
  expect(StyleSheet.flatten(screen.getByTestId('sheet').props.style)).toEqual({
    flex: 1,
    paddingTop: 0,
    paddingLeft: 0,
    paddingRight: 0,
    paddingBottom: 20,
  });
});
