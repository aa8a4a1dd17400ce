/*
 * Checks how sizes, gaps and tab navigation differ between foldable phones and other devices.
 * Tests choose the device through `mockDuo.current`, which the mocked isDuoHardware reads on every
 * call, and resize the window through `setWindow`, which wraps the change in `act` so that mounted
 * hooks render again. The window source keeps its state at module level, so it is reset after each
 * test along with the device and the desktop frame.
 */
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { type PropsWithChildren, useContext } from 'react';
import { Dimensions, StatusBar } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { fitCardSize } from './cardSize';
import { DuoColumnLayer } from './DuoColumnLayer';
import { DuoTopGap } from './DuoTopGap';
import { DuoWidthDeduct } from './DuoWidthDeduct';
import { setDesktopFrameSource } from './desktopFrame';
import { DuoCornerStripColorContext, DuoCornerStripProvider, useDuoCornerStripValue } from './duoCornerStrip';
import { isDuoUnfoldedPortrait } from './duoInsets';
import { isFoldablePhone } from './duoModel';
import { goHomeRoot, navigateToTab } from './duoNavigation';
import { duoTopRightReserve } from './duoTopRight';
import { getDuoWindowSnapshot, resetDuoWindowSourceForTest, subscribeDuoWindow } from './duoWindowSource';
import { PaneWidthContext } from './PaneWidthContext';
import { useWindowDimensions } from './useWindowDimensions';

const mockDuo = { current: false };
// The real function caches its first answer, so it could not switch devices between tests. Jest
// hoists this call above the imports and lets the factory use `mockDuo` because of its `mock`
// prefix; the value is read only when the function is called, after the constant exists.
jest.mock('./duoHardware', () => ({
  ...jest.requireActual('./duoHardware'),
  isDuoHardware: () => mockDuo.current,
}));

const insets = { top: 12, right: 0, bottom: 0, left: 0 };

const setWindow = (width: number, height: number) => {
  const window = { width, height, scale: 2, fontScale: 1 };
  act(() => Dimensions.set({ window, screen: window }));
};

beforeEach(() => setWindow(1280, 800));
afterEach(() => {
  mockDuo.current = false;
  setDesktopFrameSource(() => false);
  // Without this, a cached size, a pending timer or a subscriber would carry over into the next
  // test.
  resetDuoWindowSourceForTest();
});

test("a screen's width excludes the frame, the gutters and other panes", () => {
  let isDesktop = true;
  setDesktopFrameSource(() => isDesktop);
  StatusBar.currentHeight = 24;
  const deducted = ({ children }: PropsWithChildren) => (
    <DuoWidthDeduct left={10} right={0}>
      <DuoWidthDeduct left={5} right={20}>
        {children}
      </DuoWidthDeduct>
    </DuoWidthDeduct>
  );
  const { result, rerender } = renderHook(useWindowDimensions, { wrapper: deducted });
  // 600 is the frame and 35 the sum of the nested deductions, 10 + 5 + 20.
  expect(result.current).toMatchObject({ width: 1280 - 600 - 35, height: 800, fullScreenHeight: 824 });

  isDesktop = false;
  rerender({});
  setWindow(800, 1280);
  expect(result.current).toMatchObject({ width: 765, height: 1280 });

  const inPane = renderHook(useWindowDimensions, {
    wrapper: ({ children }: PropsWithChildren) =>
      deducted({ children: <PaneWidthContext value={643}>{children}</PaneWidthContext> }),
  });
  // A pane's width replaces the whole calculation: neither the 35 nor the frame is taken off 643.
  expect(inPane.result.current.width).toBe(643);
});

test('screens get the new size once, after folding has settled', () => {
  jest.useFakeTimers();
  // Has to be set before rendering, because useWindowDimensions picks one of two hooks by it and a
  // mounted component must not swap hooks.
  mockDuo.current = true;
  const { result } = renderHook(useWindowDimensions);
  const heard = jest.fn();
  subscribeDuoWindow(heard);

  // The changes come at 0, 50 and 100 ms, each restarting the 100 ms timer. At 150 ms nothing has
  // fired yet; the last timer is due at 200 ms.
  for (const width of [700, 650, 600]) {
    setWindow(width, 900);
    jest.advanceTimersByTime(50);
  }
  expect([heard.mock.calls.length, result.current.width, getDuoWindowSnapshot().width]).toEqual([
    0, 1280, 1280,
  ]);
  act(() => jest.advanceTimersByTime(50));
  expect([heard.mock.calls.length, result.current.width]).toEqual([1, 600]);
  // useSyncExternalStore compares snapshots by reference, so an unchanged window has to yield the
  // same object.
  expect(getDuoWindowSnapshot()).toBe(getDuoWindowSnapshot());
  jest.useRealTimers();
});

test('a header keeps clear of the edge on foldable phones only', () => {
  const header = (top: number) => (
    <SafeAreaInsetsContext.Provider value={{ ...insets, top }}>
      <DuoTopGap color="#fff" />
    </SafeAreaInsetsContext.Provider>
  );
  render(header(12));
  expect(screen.toJSON()).toBeNull();
  mockDuo.current = true;
  screen.update(header(12));
  // The gap fills the inset up to the minimum of 20: 20 - 12 = 8. An inset of 24 already exceeds
  // it, so nothing is rendered.
  expect(screen.getByTestId('duo-top-gap')).toHaveStyle({ height: 8 });
  screen.update(header(24));
  expect(screen.toJSON()).toBeNull();
});

test('a screen resets only its own status corner colour', () => {
  const { result } = renderHook(
    () => ({ strip: useContext(DuoCornerStripColorContext), color: useDuoCornerStripValue() }),
    {
      wrapper: ({ children }: PropsWithChildren) => (
        <DuoCornerStripProvider enabled>{children}</DuoCornerStripProvider>
      ),
    },
  );
  const colorAfter = (change: (strip: NonNullable<typeof result.current.strip>) => void) => {
    act(() => change(result.current.strip!));
    return result.current.color;
  };
  // Clearing 1 leaves blue in place, because 2 set the colour last; only clearing 2 brings back
  // null.
  expect([
    colorAfter((strip) => strip.set(1, 'red')),
    colorAfter((strip) => strip.set(2, 'blue')),
    colorAfter((strip) => strip.clear(1)),
    colorAfter((strip) => strip.clear(2)),
  ]).toEqual(['red', 'blue', 'blue', null]);
});

test('a pop-up above the screens lines up with its column on foldable phones', () => {
  const offsetIn = (isDuo: boolean) => {
    mockDuo.current = isDuo;
    const offset = jest.fn(() => null);
    render(
      <DuoWidthDeduct left={8} right={0}>
        <DuoColumnLayer colDeduct={{ left: 88, right: 0 }} width={300}>
          {offset}
        </DuoColumnLayer>
      </DuoWidthDeduct>,
    );
    return offset.mock.lastCall;
  };
  // 80 is the column's own left deduction of 88 less the 8 already deducted around it.
  expect([offsetIn(false), offsetIn(true)]).toEqual([[0], [80]]);
});

// The limit is exclusive: a shorter side of exactly 600 does not count, 601 does.
test.each([
  [700, 600, false],
  [600, 900, false],
  [601, 900, true],
])('%i x %i is an unfolded phone in portrait: %s', (width, height, expected) => {
  expect(isDuoUnfoldedPortrait(width, height)).toBe(expected);
});

// An element ending at 750 is 50 from the edge and needs 124 - 50 = 74 more. One that ends beyond
// the window is treated as ending at 800, so the reserve never exceeds 124.
test.each([
  ['at the edge', { elementRight: 800 }, 124],
  ['beyond the edge', { elementRight: 900 }, 124],
  ['beside the corner', { elementRight: 750 }, 74],
  ['clear of the corner', { elementRight: 676 }, 0],
  ['on its side', { elementRight: 800, windowHeight: 700 }, 0],
  ['on another device', { elementRight: 800, isDuo: false }, 0],
])('an element %s leaves space for the status corner', (_, element, reserve) => {
  const place = { isDuo: true, windowWidth: 800, windowHeight: 1000, ...element };
  expect(duoTopRightReserve(place)).toBe(reserve);
});

test('a card that is too wide keeps its aspect ratio', () => {
  const card = { width: 400, height: 300 };
  // At 399 the card gets a width of 383, 16 less than the space, and a height of 300 * 383 / 400 =
  // 287.25. Without a height there is no ratio to keep, and the result is empty.
  expect([fitCardSize(card, 400), fitCardSize(card, 399), fitCardSize({ width: 400 }, 399)]).toEqual([
    card,
    { width: 383, height: 287.25 },
    {},
  ]);
});

// A listed model needs no flag. The flag can add other iPhones, but not an iPad or anything
// outside iOS.
test.each([
  ['android', 'iPhone19,4', true, false],
  ['ios', 'iPhone19,4', false, true],
  ['ios', 'iPhone18,1', false, false],
  ['ios', 'iPhone18,1', true, true],
  ['ios', 'iPad14,1', true, false],
])('%s on %s with the flag %s is foldable: %s', (os, model, isMarked, expected) => {
  expect(isFoldablePhone(os, model, () => isMarked)).toBe(expected);
});

test('on a foldable phone, navigating to a tab opens the root of its stack', () => {
  const navigation = { navigate: jest.fn() };
  const goBack = jest.fn();
  const lead = () => {
    navigateToTab(navigation, 'TaskTab', { id: 1 });
    goHomeRoot(navigation, goBack);
  };
  lead();
  expect([navigation.navigate.mock.calls, goBack.mock.calls.length]).toEqual([[['TaskTab', { id: 1 }]], 1]);
  mockDuo.current = true;
  navigation.navigate.mockClear();
  lead();
  // `goBack` is not cleared between the runs, so a count still at 1 shows that the second run did
  // not use the fallback. `toEqual` ignores the undefined `params` of the home tab.
  expect([navigation.navigate.mock.calls, goBack.mock.calls.length]).toEqual([
    [
      ['TaskTab', { screen: 'DuoTaskTabRoot', params: { id: 1 }, pop: true }],
      ['HomeTab', { screen: 'DuoHomeTabRoot', pop: true }],
    ],
    1,
  ]);
});
