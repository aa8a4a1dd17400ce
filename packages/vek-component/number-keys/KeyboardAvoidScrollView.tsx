import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import { type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { RecycledList } from '../list/RecycledList';
import { useKeyboardBarHeight } from './GlobalSingleKeyboard';
import { type KeyboardAvoidance, KeyboardAvoidContext } from './KeyboardAvoidContext';

type KeyboardAvoidScrollViewProps<Item> = {
  /** The height above the keyboard that inputs must also clear. */
  offsetTop?: number;
  /** After several inputs, the view returns to where the first was opened, so that what is above them is in sight again. */
  returnsToFirst?: boolean;
  /** Reaches the inner scroll view, in that mode only. */
  ref?: Ref<ScrollView | null>;
  /** Reaches the inner list, in that mode only. */
  listRef?: Ref<FlashListRef<Item> | null>;
} & (({ mode: 'ScrollView' } & ScrollViewProps) | ({ mode?: 'FlatList' } & FlashListProps<Item>));

const DEBOUNCE_MS = 50;

/** An input that is closer to the keyboard than this counts as covered. */
const CLEARANCE = 5;

/** A scroll view or recycling list that keeps its focused `KeyboardAvoidInput` above the keyboard bar. */
export function KeyboardAvoidScrollView<Item>({
  offsetTop = 0,
  returnsToFirst = false,
  ref,
  listRef,
  ...props
}: KeyboardAvoidScrollViewProps<Item>) {
  const frame = useRef<View>(null);
  const scrollView = useRef<ScrollView>(null);
  const list = useRef<FlashListRef<Item>>(null);
  /** `saved` is where the list returns to, once no input is focused. `returning`: it is about to. */
  const offsets = useRef<{ current: number; saved?: number; returning?: number }>({ current: 0 }).current;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [isPadded, setPadded] = useState(false);
  const barHeight = useKeyboardBarHeight();
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => scrollView.current);
  useImperativeHandle<FlashListRef<Item> | null, FlashListRef<Item> | null>(listRef, () => list.current);
  useEffect(() => () => clearTimeout(timer.current), []);

  const avoidance = useMemo((): KeyboardAvoidance => {
    const scrollTo = (y: number, animated: boolean) => {
      scrollView.current?.scrollTo({ y, animated });
      list.current?.scrollToOffset({ offset: y, animated });
    };
    const debounce = (work: () => void) => {
      clearTimeout(timer.current);
      timer.current = setTimeout(work, DEBOUNCE_MS);
    };
    const comeBack = (y: number, animated: boolean) => {
      offsets.returning = undefined;
      setPadded(false);
      scrollTo(Math.max(0, y), animated);
    };
    const reveal: KeyboardAvoidance['reveal'] = (view, onVisible) =>
      frame.current?.measureInWindow((_x, top, _width, frameHeight) =>
        view.measureInWindow((_left, y, _viewWidth, height) => {
          const distance = y + height - (top + frameHeight);
          if (distance <= 0) return onVisible();
          scrollTo(offsets.current + distance + CLEARANCE, false);
          debounce(onVisible);
        }),
      );
    return {
      offsetTop,
      onFocus(distance) {
        // The scroll back after the previous input's blur could move this input under the keyboard.
        clearTimeout(timer.current);
        const { current, returning = current } = offsets;
        offsets.returning = undefined;
        offsets.saved ??= returnsToFirst ? Math.min(returning, current) : current;
        if (distance <= -CLEARANCE) return;
        setPadded(true);
        const target = offsets.current + distance;
        debounce(() => scrollTo(target, false));
      },
      onBlur() {
        const { saved = offsets.current } = offsets;
        offsets.saved = undefined;
        offsets.returning = saved;
        debounce(() => comeBack(saved, true));
      },
      reveal(view, onVisible) {
        const { returning } = offsets;
        if (returning === undefined) return reveal(view, onVisible);
        // Otherwise the view would move while the keys open beside it.
        comeBack(returning, false);
        debounce(() => reveal(view, onVisible));
      },
    };
  }, [offsetTop, returnsToFirst, offsets]);

  const onScroll: ScrollViewProps['onScroll'] = (event) => {
    props.onScroll?.(event);
    offsets.current = event.nativeEvent.contentOffset.y;
  };
  const defaults = { scrollEventThrottle: 16, keyboardShouldPersistTaps: 'handled' } as const;
  const contentContainerStyle = useMemo(
    () =>
      StyleSheet.flatten([props.contentContainerStyle, isPadded && { paddingBottom: barHeight + offsetTop }]),
    [props.contentContainerStyle, isPadded, barHeight, offsetTop],
  );
  const own = { onScroll, contentContainerStyle };

  return (
    <KeyboardAvoidContext value={avoidance}>
      <View ref={frame} collapsable={false} style={styles.frame}>
        {props.mode === 'ScrollView' ? (
          <ScrollView ref={scrollView} {...defaults} {...props} {...own} />
        ) : (
          // Rows may also hold a note, which is typed on the system's keyboard.
          <RecycledList
            ref={list}
            renderScrollComponent={KeyboardAwareScrollView}
            {...defaults}
            {...props}
            {...own}
          />
        )}
      </View>
    </KeyboardAvoidContext>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
