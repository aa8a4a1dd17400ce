import { createContext, type PropsWithChildren, useContext, useMemo, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { RefreshListView } from '../refresh-list/RefreshListView';
import type { PinnedProps, TableScrollerProps } from './scrollerProps';
import type { FixedSide } from './tableLayout';

/** How far a pinned block is moved to stay at its edge. */
const Shifts = createContext<Partial<Record<FixedSide, Animated.AnimatedAddition<number>>>>({});

/** One sideways scroll view around the header and the rows. Pinned blocks follow it on the UI thread. */
export function TableScroller<Row>(props: PropsWithChildren<TableScrollerProps<Row>>) {
  const { contentWidth, viewportWidth, header, list, children } = props;
  const [offset] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], { useNativeDriver: true }),
  );
  const shifts = useMemo(
    () => ({ left: offset, right: Animated.add<number>(offset, viewportWidth - contentWidth) }),
    [offset, viewportWidth, contentWidth],
  );
  return (
    <Shifts value={shifts}>
      <Animated.ScrollView
        horizontal
        nestedScrollEnabled
        bounces={false}
        overScrollMode="never"
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={1}
        onScroll={onScroll}
      >
        <View style={{ width: contentWidth }}>
          {header}
          {list ? <RefreshListView {...list} nestedScrollEnabled /> : children}
        </View>
      </Animated.ScrollView>
    </Shifts>
  );
}

/** Stays at one edge of the table while it scrolls sideways. */
export function Pinned({ side, style, children }: PinnedProps) {
  const translateX = useContext(Shifts)[side] ?? 0;
  return (
    <Animated.View style={[styles.pinned, style, { transform: [{ translateX }] }]}>{children}</Animated.View>
  );
}

const styles = StyleSheet.create({ pinned: { zIndex: 1 } });
