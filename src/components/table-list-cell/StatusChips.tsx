/*
 * Draws a row's tags as small chips that wrap, each pressable if its tag has a handler. The two
 * exported tests are shared with the header and the row, which use them to decide where a tag goes
 * and whether it counts as text below the name.
 */
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { hexToRGBA } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CellTag } from './TableListCellItem';

interface StatusChipsProps {
  tags: readonly CellTag[];
  style?: StyleProp<ViewStyle>;
}

/**
 * An empty title is enough to keep a tag from being drawn, whatever its value or count.
 */
export const isStatusChip = ({ title, hide }: CellTag) => Boolean(title) && !hide;

/**
 * Only undefined and the empty string count as no value, so 0 is a value and gets printed.
 */
export const hasValue = ({ value }: CellTag) => value !== undefined && value !== '';

/** A row's status chips, each on a light tint of its colour. */
export function StatusChips({ tags, style }: StatusChipsProps) {
  const styles = useStyles(getStyles);
  const chips = tags.filter(isStatusChip);
  // Returning null rather than an empty box keeps the parent's `gap` from adding space for
  // nothing.
  if (!chips.length) return null;
  return (
    <View style={[styles.chips, style]}>
      {chips.map((tag, index) => {
        // The tag's style is split: the background goes to the chip's box and the rest to its
        // text. `flatten` gives undefined for a missing style, hence the empty object.
        const { color, backgroundColor, ...own } = StyleSheet.flatten(tag.style) ?? {};
        // An explicit background wins. With only the colour '#ff0000', the tint is that colour at
        // 0.1 opacity; with neither, it stays undefined and the theme's background shows.
        const tint = backgroundColor ?? (color ? hexToRGBA(String(color), 0.1) : undefined);
        // `count` goes through `Boolean` because a bare 0 would be rendered as text outside a text
        // element, which React Native does not allow.
        return (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat
            key={index}
            disabled={!tag.handle}
            hitSlop={8}
            style={[styles.chip, tint !== undefined && { backgroundColor: tint }]}
            onPress={tag.handle}
          >
            <EText numberOfLines={1} style={[styles.text, color !== undefined && { color }, own]}>
              {hasValue(tag) ? punctuatePairs(`${tag.title}:${tag.value}`) : tag.title}
            </EText>
            {Boolean(tag.count) && (
              <View style={styles.count}>
                <EText style={styles.countText}>{tag.count}</EText>
              </View>
            )}
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * A radius of 7 is half the height of 14, so a short count sits in a circle and a longer one
 * widens it to a pill.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    chips: {
      maxWidth: '100%',
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 4,
      flexShrink: 0,
    },
    chip: {
      minHeight: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    text: { fontSize: fonts.sizeIcontext, color: colors.secondaryInfoColor },
    count: {
      minWidth: 14,
      height: 14,
      borderRadius: 7,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.greenColor,
    },
    countText: { fontSize: fonts.sizeSsm, color: colors.depthBgInfoColor },
  });
