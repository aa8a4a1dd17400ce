/*
 * Shows a row of tags and leaves the selection to the caller; none is kept here. A press hands the
 * item over, and the marking changes when new items arrive with other `isSelected` flags. A press
 * on a selected tag is reported as well. Items flagged as separators become a thin line that can't
 * be pressed.
 */
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { StripScrollView } from '../layout/StripScrollView';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export interface RadioItem {
  /**
   * Also the React key of its tag, so the tags of one row need different titles.
   */
  title?: string;
  /**
   * Nothing limits this to one item: two flagged items are both drawn as selected.
   */
  isSelected?: boolean;
  /** A line between the tags, instead of a tag. */
  isSeparate?: boolean;
}

interface RadioProps<Item> {
  datas?: readonly Item[];
  /** The caller passes new `datas` with the new selection. */
  onSelectChanged?(item: Item): void;
  /** Replaces the look of a tag. */
  itemStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A scrolling row of selectable tags. */
export function Radio<Item extends RadioItem>({
  datas = [],
  onSelectChanged,
  itemStyle,
  style,
}: RadioProps<Item>) {
  const styles = useKitStyles(getStyles);
  return (
    <StripScrollView role="radiogroup" style={[styles.row, style]} contentContainerStyle={styles.items}>
      {datas.map((item, index) =>
        item.isSeparate ? (
          <View key={index} style={styles.separator} />
        ) : (
          <Pressable
            key={item.title}
            role="radio"
            aria-checked={Boolean(item.isSelected)}
            hitSlop={{ top: 8, bottom: 8 }}
            style={[itemStyle ?? styles.tag, styles.border, item.isSelected && styles.selectedBorder]}
            onPress={() => onSelectChanged?.(item)}
          >
            <EText numberOfLines={1} style={[styles.title, item.isSelected && styles.selectedTitle]}>
              {item.title}
            </EText>
          </Pressable>
        ),
      )}
    </StripScrollView>
  );
}

/**
 * The tag's radius of 13 is half its height of 26; change both together to keep the ends round.
 * The border is a style of its own so that it remains, with its selected colour, when `itemStyle`
 * replaces `tag`.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: KitTheme) =>
  StyleSheet.create({
    row: { height: fontFunScaling(40), flexGrow: 0, flexShrink: 0 },
    items: { alignItems: 'center', gap: 8, paddingHorizontal: space.hSpacingSm },
    separator: { width: 1, height: 20, backgroundColor: colors.divideLineColor },
    tag: {
      height: fontFunScaling(26),
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: fontFunScaling(13),
      backgroundColor: colors.primaryBackgroundColor,
    },
    border: { borderWidth: 1, borderColor: colors.divideLineColor },
    selectedBorder: { borderColor: colors.primaryThemeColor },
    title: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    selectedTitle: { color: colors.primaryThemeColor },
  });
