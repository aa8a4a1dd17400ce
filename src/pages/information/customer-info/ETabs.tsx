/*
 * Draws a row of equally wide tabs and reports taps to the caller, keeping no state of its own.
 * The font size is worked out from the window width and the titles before rendering, so that all
 * tabs share one size.
 */
import { unbrokenSize } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Used both in the styles and in the width calculation, as is PADDING, so the two stay in step.
 */
const GAP = 4;
const PADDING = 2;
const SMALLEST = 10;

interface TabItem {
  key: string;
  title: string;
  /** Shown in brackets if above 0. */
  number?: number;
}

interface ETabsProps {
  data: readonly TabItem[];
  activeIndex?: number;
  onItemClick(index: number, item: TabItem): void;
}

/** Pill-shaped tabs of equal width. The caller holds the active one, because a pinned header is rendered twice. */
export function ETabs({ data, activeIndex = 0, onItemClick }: ETabsProps) {
  const styles = useStyles(getStyles);
  const { fonts, space, fontScaleFactor } = useTheme();
  const { width } = useWindowDimensions();
  // The width left for text in one tab. There is one gap fewer than tabs, so adding a GAP first
  // lets each tab give up a whole one. With a width of 360, side spacing of 12 and 4 tabs: (360 -
  // 24 + 4) / 4 = 85, less 4 and 4, leaves 77.
  const room = (width - 2 * space.hSpacingSm + GAP) / data.length - GAP - 2 * PADDING;
  const titles = data.map(({ title }) => title);
  // Falls back to the smallest size if no size is returned.
  const fontSize = unbrokenSize(titles, room, [fonts.sizeSm, SMALLEST], fontScaleFactor, true) ?? SMALLEST;
  return (
    <View role="tablist" style={styles.row}>
      {data.map((item, index) => {
        // A missing number becomes NaN below, which is not above 0, so neither it nor 0 prints
        // brackets.
        const isActive = index === activeIndex;
        return (
          <Pressable
            key={item.key}
            role="tab"
            aria-selected={isActive}
            hitSlop={4}
            style={[styles.tab, isActive && styles.activeTab]}
            onPress={() => onItemClick(index, item)}
          >
            <EText disableScale style={[styles.label, isActive && styles.activeLabel, { fontSize }]}>
              {item.title}
              {Number(item.number) > 0 && (
                <EText disableScale style={[styles.label, styles.activeLabel, { fontSize }]}>
                  {` (${item.number})`}
                </EText>
              )}
            </EText>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The radius is half the minimum height, which makes the ends fully round at that height.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: GAP, paddingHorizontal: space.hSpacingSm, paddingTop: 8 },
    tab: {
      flex: 1,
      minHeight: 36,
      paddingVertical: 4,
      paddingHorizontal: PADDING,
      justifyContent: 'center',
      borderRadius: 18,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    activeTab: { backgroundColor: colors.lightOrangeBackgColor },
    label: {
      textAlign: 'center',
      fontWeight: '500',
      color: colors.secondaryInfoColor,
    },
    activeLabel: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
