import { ignoreClickOfDrag } from '@client/base/util/ignoreClickOfDrag';
import { SwipeRow } from '@client/platform/swipe-row';
import type { SwipeRowHandle } from '@client/platform/swipe-row/types';
import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { type ColorValue, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export interface SwipeItem {
  text: string;
  key?: string;
  /** "delete" uses the danger colour. */
  type?: 'delete' | (string & {});
  backgroundColor?: ColorValue;
  onPress?: () => void;
}

interface SwipeCellProps<Item extends SwipeItem> {
  rightItems: readonly Item[];
  /** Called for an action that has no `onPress` of its own. */
  onSwipeItemClick?: (item: Item) => void;
  disabled?: boolean;
  /** In a recycling list, identifies the row: the actions close when it changes. */
  resetKey?: string;
  contentViewStyle?: StyleProp<ViewStyle>;
  rightItemsContainer?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The row that was swiped last. */
let swiped: RefObject<SwipeRowHandle | null> | undefined;

/** A row that shows actions at its right side when it is swiped, until another one is. */
export function SwipeCell<Item extends SwipeItem>(props: SwipeCellProps<Item>) {
  const { rightItems, onSwipeItemClick, disabled, contentViewStyle, rightItemsContainer, children } = props;
  const styles = useKitStyles(getStyles);
  const cell = useRef<SwipeRowHandle>(null);

  const shownKey = useRef(props.resetKey);
  useEffect(() => {
    if (shownKey.current !== props.resetKey) cell.current?.close();
    shownKey.current = props.resetKey;
  }, [props.resetKey]);

  function startDrag() {
    ignoreClickOfDrag();
    if (swiped !== cell) swiped?.current?.close();
    swiped = cell;
  }

  const actions = () => (
    <View style={[styles.actions, rightItemsContainer]}>
      {rightItems.map((item) => (
        <Pressable
          key={item.key ?? item.text}
          role="button"
          style={[
            styles.action,
            item.type === 'delete' && styles.delete,
            item.backgroundColor !== undefined && { backgroundColor: item.backgroundColor },
          ]}
          onPress={() => {
            cell.current?.close();
            if (item.onPress) item.onPress();
            else onSwipeItemClick?.(item);
          }}
        >
          <EText numberOfLines={2} style={styles.text}>
            {item.text}
          </EText>
        </Pressable>
      ))}
    </View>
  );

  return (
    <SwipeRow
      ref={cell}
      enabled={!disabled && rightItems.length > 0}
      onDragStart={startDrag}
      renderActions={actions}
    >
      <View style={contentViewStyle}>{children}</View>
    </SwipeRow>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    actions: { flexDirection: 'row' },
    action: {
      minWidth: 72,
      maxWidth: 110,
      paddingHorizontal: 10,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.arrowBackgroundColor,
    },
    delete: { backgroundColor: colors.dangerColor },
    text: { color: colors.depthBgInfoColor, fontSize: fonts.sizeBase, textAlign: 'center' },
  });
