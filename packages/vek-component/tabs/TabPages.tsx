import { DISMISS_MODE } from '@client/platform/keyboard';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Platform, ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { useKitStyles } from '../theme/useKitTheme';
import { tabAfterDrag } from './tabGeometry';
import { getStyles } from './tabsStyles';

interface TabPagesProps {
  pages: readonly ReactNode[];
  active: number;
  onChange: (index: number) => void;
  swipeable?: boolean;
  distanceToChangeTab?: number;
  animated?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A browser has no drag-end event, so the page is chosen once scrolling has stopped for this long. */
const REST_MS = 150;

/** The pages of a tab view side by side, with one visible. */
export function TabPages(props: TabPagesProps) {
  const {
    pages,
    active,
    onChange,
    swipeable = true,
    distanceToChangeTab = 60,
    animated = true,
    style,
  } = props;
  const styles = useKitStyles(getStyles);
  const scroll = useRef<ScrollView>(null);
  const dragStart = useRef(0);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [size, setSize] = useState({ width: 0, height: 0 });

  const settle = (slide: boolean) => scroll.current?.scrollTo({ x: active * size.width, animated: slide });

  function followBrowser(offset: number) {
    clearTimeout(rest.current);
    // Hidden pages have no width, and scroll back when they are shown again.
    if (!size.width) return;
    rest.current = setTimeout(() => {
      const page = Math.round(offset / size.width);
      if (page !== active) onChange(page);
    }, REST_MS);
  }

  useEffect(() => {
    // A browser may end a slide early when the new page's content arrives, which would select the old page again.
    settle(animated && Platform.OS !== 'web');
    return () => clearTimeout(rest.current);
  }, [active]);
  useEffect(() => settle(false), [size.width]);

  return (
    <ScrollView
      ref={scroll}
      testID="content-scroll-view"
      horizontal
      pagingEnabled
      bounces={false}
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      keyboardDismissMode={DISMISS_MODE}
      keyboardShouldPersistTaps="handled"
      scrollEnabled={swipeable}
      style={[styles.content, style]}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      // Without it a browser reports only the start of a slide, which would be taken for its end.
      scrollEventThrottle={16}
      onScroll={
        Platform.OS === 'web' ? ({ nativeEvent }) => followBrowser(nativeEvent.contentOffset.x) : undefined
      }
      onScrollBeginDrag={({ nativeEvent }) => {
        dragStart.current = nativeEvent.contentOffset.x;
      }}
      onScrollEndDrag={({ nativeEvent }) => {
        const delta = nativeEvent.contentOffset.x - dragStart.current;
        const next = tabAfterDrag(active, pages.length, delta, distanceToChangeTab);
        if (next === active) settle(true);
        else onChange(next);
      }}
    >
      {pages.map((page, index) => (
        <View key={index} style={{ width: size.width, height: size.height }}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
}
