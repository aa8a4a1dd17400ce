/*
 * Draws the tabs as a column whose measures come from `rail`, while the tabs and their press
 * handling come from the helpers in `tabItems`. One font size is worked out for all labels
 * together, so that they look alike.
 */
import { sharedSize } from '@client/base/theme/fitText';
import type { SideRail } from '@client/base/window/sideRail';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { TabBarIcon } from './TabBarIcon';
import { tabColor } from './tabColor';
import { isTabBarHidden, type TabBarProps, tabButtonOf, tabItemsOf } from './tabItems';

/**
 * Used when `sharedSize` yields no size for the labels.
 */
const SMALLEST_LABEL = 10;
const COMPACT_ICON = 24;
/** A lower row shows the icon alone. */
const LABELLED_ROW = 44;

/** The main tabs as a vertical rail, on a foldable. */
export function SideTabBar({ rail, ...props }: TabBarProps & { rail: SideRail }) {
  const { colors, fontScaleFactor } = useTheme();
  const { edge, width, paddingTop, paddingBottom, gap, rowHeight, compact } = rail;
  const { labelFontSize = 12, itemPaddingHorizontal = 4, labelGap = 2 } = rail;
  // When the focused page hides the bar, the rail loses its tabs but keeps its width and border.
  const items = isTabBarHidden(props) ? [] : tabItemsOf(props);
  const labels = items.map(({ label }) => label);
  // The width left for a label: a rail of 80 with the default padding of 4 leaves 72.
  const room = width - 2 * itemPaddingHorizontal;
  // A compact rail passes 1 as the scale, so the user's font scale doesn't enter the calculation.
  const fontSize = sharedSize(labels, room, [labelFontSize], compact ? 1 : fontScaleFactor) ?? SMALLEST_LABEL;
  // The line goes on the side that faces the page: a rail at the left edge gets a right border.
  const line = { [edge === 'left' ? 'borderRightWidth' : 'borderLeftWidth']: StyleSheet.hairlineWidth };

  // `aria-label` stands after the spread because it must replace the one from `tabButtonOf`, which
  // may be undefined. A row of height 40 shows no text and would otherwise have no name for a
  // screen reader.
  return (
    <View
      role="tablist"
      testID="duo-side-rail"
      style={[line, { width, paddingTop, paddingBottom, gap, borderColor: colors.divideLineColor }]}
    >
      {items.map((item) => (
        <Pressable
          key={item.id}
          {...tabButtonOf(item, props.navigation)}
          aria-label={item.options.tabBarAccessibilityLabel ?? item.label}
          style={[
            styles.item,
            { height: rowHeight, paddingHorizontal: itemPaddingHorizontal, gap: labelGap },
          ]}
        >
          <TabBarIcon name={item.name} focused={item.focused} size={compact ? COMPACT_ICON : rail.iconSize} />
          {rowHeight >= LABELLED_ROW && (
            <EText disableScale numberOfLines={1} style={{ fontSize, color: tabColor(item.focused) }}>
              {item.label}
            </EText>
          )}
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ item: { alignItems: 'center', justifyContent: 'center' } });
