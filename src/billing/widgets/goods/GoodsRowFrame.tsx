/*
 * Wraps the content of a goods row in a press area and a swipe cell. Both the style rows and the
 * SKU rows are built on it, so spacing, divider and delete action are the same for them. Which
 * actions exist follows from the handlers passed: a missing one removes its action.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { SwipeCell, type SwipeItem } from '@client/vek-component/list/SwipeCell';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface GoodsRowProps {
  /** Swipe actions in front of "Delete". */
  rightItems?: readonly SwipeItem[];
  /** Identifies the row in a recycling list. */
  rowKey?: string;
}

interface GoodsRowFrameProps extends GoodsRowProps {
  /**
   * Without it the row takes no focus and shows no pressed colour.
   */
  onPress?(): void;
  /**
   * Without it the swipe menu holds only the caller's own items.
   */
  onDelete?(): void;
  /**
   * Overrides the row's own style, but a background set here gives way to the pressed colour.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The press area and swipe actions of a goods row. It has no button role, since rows contain buttons. */
export function GoodsRowFrame({ rightItems = [], rowKey, onPress, onDelete, ...props }: GoodsRowFrameProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Appended after the caller's items into a new array, so the readonly rightItems stays
  // unchanged.
  const remove = { text: t('delete'), key: 'delete', type: 'delete', onPress: onDelete };
  return (
    <SwipeCell rightItems={onDelete ? [...rightItems, remove] : rightItems} resetKey={rowKey}>
      <Pressable
        testID={rowKey}
        focusable={Boolean(onPress)}
        style={({ pressed }) => [styles.row, props.style, pressed && onPress && styles.pressed]}
        onPress={onPress && (() => onPress())}
      >
        {props.children}
      </Pressable>
    </SwipeCell>
  );
}

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: 4,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
  });
