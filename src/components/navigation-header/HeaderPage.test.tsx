/*
 * Checks that the last text of a page keeps the right distance from the window's lower edge,
 * whichever part of the page clears the system bar. `Page` supplies the insets and the split pane,
 * and `roomBelow` adds up the bottom padding of the views around the text, so an inset applied
 * twice gives too large a sum.
 */
import { render, screen } from '@testing-library/react-native';
import { type ComponentProps, use } from 'react';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { FootBar } from '@/components/foot-bar/FootBar';
import { SplitPaneContext } from '@/components/split-view/useSplitPane';
import { HeaderPage } from './HeaderPage';

const BAR = 48;

/** The padding between a text and the lower edge of the window. */
function roomBelow(text: string): number {
  let room = 0;
  for (let view = screen.getByText(text).parent; view; view = view.parent) {
    // A component passes its style on to its view.
    if (typeof view.type === 'string')
      room += Number(StyleSheet.flatten(view.props.style)?.paddingBottom ?? 0);
  }
  return room;
}

function Page({ pane, ...page }: ComponentProps<typeof HeaderPage> & { pane: 'left' | 'right' | null }) {
  const split = use(SplitPaneContext);
  return (
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: BAR, left: 0 }}>
      <SplitPaneContext value={{ ...split, pane }}>
        <HeaderPage titleItem="Page" {...page} />
      </SplitPaneContext>
    </SafeAreaInsetsContext>
  );
}

const foot = (
  <FootBar>
    <Text>last</Text>
  </FootBar>
);

// A bare list needs the bar's 48 alone, and a `FootBar` brings 8 more, which makes 56. Clearing
// the bar twice would give at least 96.
test.each<[string, ComponentProps<typeof HeaderPage>, number]>([
  ['a list', { children: <Text>last</Text> }, BAR],
  ['a footer', { footer: foot }, BAR + 8],
  ['a foot bar among its children', { hasFoot: true, children: foot }, BAR + 8],
  ['a foot bar that it does not know of', { children: foot }, BAR + 8],
])('a page that ends in %s clears the system bar once', (_, page, expected) => {
  for (const pane of [null, 'left', 'right'] as const) {
    render(<Page pane={pane} {...page} />);
    expect(roomBelow('last')).toBe(expected);
    screen.unmount();
  }
});
