import { DISMISS_MODE } from '@client/platform/keyboard';
import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';
import { RecycledCell } from './RecycledCell';
import { scrollBarSpace } from './scrollBarSpace';

/** By default a list draws its first rows two at a time, and renders and measures itself again after each pair. */
const FIRST_DRAW = { initialDrawBatchSize: 10 };
const VERTICAL = { ...FIRST_DRAW, style: scrollBarSpace };

/** How far beyond the visible part rows are rendered. By default a browser renders twice as many as Android. */
const DRAW_DISTANCE = 250;

/** For `maintainVisibleContentPosition`: a new first row moves the others down. By default it would be hidden above them. */
export const FREE_POSITION = { disabled: true };

/** A list that recycles its rows. Use it in place of `FlashList`, which loses its rows on a page that was covered. */
export function RecycledList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  const { horizontal, scrollEnabled = true } = props;
  return (
    <FlashList
      CellRendererComponent={RecycledCell}
      overrideProps={horizontal || !scrollEnabled ? FIRST_DRAW : VERTICAL}
      drawDistance={DRAW_DISTANCE}
      // After a search, the first touch opens a row. By default it would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      {...props}
      keyboardDismissMode={DISMISS_MODE}
    />
  );
}
