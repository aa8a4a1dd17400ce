import type { FlashListRef } from '@shopify/flash-list';
import { type PropsWithChildren, useImperativeHandle, useRef } from 'react';
import { View, type ViewStyle } from 'react-native';
import { RefreshListView } from '../refresh-list/RefreshListView';
import type { PinnedProps, TableScrollerProps } from './scrollerProps';

/** Styles that only a browser has. */
const css = (style: object) => style as ViewStyle;

const SIDEWAYS = css({ overflowX: 'auto', overscrollBehaviorX: 'contain' });
/** Always has its bar, so that the columns keep their widths when rows arrive. */
const VERTICAL = css({ overflowY: 'scroll' });
const HEADER = css({ position: 'sticky', top: 0, zIndex: 2 });
const PINNED = {
  left: css({ position: 'sticky', left: 0, zIndex: 1 }),
  right: css({ position: 'sticky', right: 0, zIndex: 1 }),
};

/** One element scrolls both ways, because sticky positions refer to the nearest scrolling element. */
export function TableScroller<Row>(props: PropsWithChildren<TableScrollerProps<Row>>) {
  const { contentWidth, viewportWidth, header, list, children } = props;
  const sideways = contentWidth > viewportWidth ? SIDEWAYS : undefined;
  const own = useRef<FlashListRef<unknown>>(null);
  useImperativeHandle(list?.listRef, () => ({
    ...own.current!,
    // The list's own method would also scroll to the left edge, away from a column that was just sorted.
    scrollToOffset: ({ offset, animated }) =>
      own.current?.getScrollableNode().scroll({ top: offset, behavior: animated ? 'smooth' : 'instant' }),
  }));
  if (!list) {
    return (
      <View style={sideways}>
        <View style={{ width: contentWidth }}>
          {header}
          {children}
        </View>
      </View>
    );
  }
  return (
    <RefreshListView
      {...list}
      listRef={own}
      ListHeaderComponent={header}
      ListHeaderComponentStyle={HEADER}
      contentContainerStyle={{ ...list.contentContainerStyle, width: contentWidth }}
      overrideProps={{ style: [VERTICAL, sideways] }}
    />
  );
}

export function Pinned({ side, style, children }: PinnedProps) {
  return <View style={[PINNED[side], style]}>{children}</View>;
}
