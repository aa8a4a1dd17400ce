/*
 * Lays the tabs out along the bottom, with the label under the icon, or beside it on a pad.
 * `TabBar` reads the window, insets and theme, finds one font size that suits all labels, and
 * hands each item to a memoized `Tab`. It renders nothing in desktop mode, when the focused page
 * hides the bar, or with fewer than two routes.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { sharedSize } from '@client/base/theme/fitText';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppStore } from '@/core/app/AppStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ICON_SIZE, TabBarIcon } from './TabBarIcon';
import { tabColor } from './tabColor';
import { isTabBarHidden, type TabBarProps, type TabItem, tabButtonOf, tabItemsOf } from './tabItems';

/** On a pad, where the label is beside the icon. */
const LABEL_GAP = 2;

/** The bottom bar of the main tabs. The desktop frame shows them at its side instead. */
export const TabBar = observer(function TabBar(props: TabBarProps) {
  // The hooks stand above the early return, because React needs the same hooks in the same order
  // on each render.
  const styles = useStyles(getStyles);
  const { fontScaleFactor } = useTheme();
  const { width } = useWindowDimensions();
  const { bottom, left, right } = useInsets();
  const isPad = deviceInfoUtil.isPadSize();
  const isInFrame = useGlobalData(AppStore).showMode === 'desktop';
  // The warehouse modes have one tab.
  if (isInFrame || isTabBarHidden(props) || props.state.routes.length < 2) return null;

  const items = tabItemsOf(props);
  const labels = items.map(({ label }) => label);
  // Candidate font sizes, with the preferred one first and the last as the fallback.
  const sizes = isPad ? [14] : [10, 9];
  // The width that the icon takes from the label on a pad: at scale 1 that is 27 * 1 + 2 = 29. On
  // a phone the icon stands above the label and takes none.
  const beside = isPad ? ICON_SIZE * fontScaleFactor + LABEL_GAP : 0;
  // Without insets, a phone 390 wide with three tabs has 130 for each label, and a pad 810 wide
  // has 270 - 29 = 241. There are at least two labels here, so the division is sound.
  const room = (width - left - right) / labels.length - beside;
  // If no size is found, the label gets 9 on a phone or 14 on a pad, and a text that is still too
  // long is cut to one line.
  const fontSize = sharedSize(labels, room, sizes, fontScaleFactor) ?? sizes.at(-1);

  // The insets are padding of the bar itself, so its background also fills the area beneath them.
  return (
    <View
      role="tablist"
      style={[styles.bar, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}
    >
      {items.map((item) => (
        <Tab key={item.id} {...item} navigation={props.navigation} isPad={isPad} fontSize={fontSize} />
      ))}
    </View>
  );
});

/**
 * Takes the item's fields one by one, not as an object. `tabItemsOf` builds new objects on each
 * render, and a single `item` prop would therefore defeat the shallow comparison of `memo`.
 */
interface TabProps extends TabItem {
  navigation: TabBarProps['navigation'];
  isPad: boolean;
  fontSize?: number;
}

/** Apart from the bar, so that a change of the tab renders only the two tabs concerned. */
const Tab = memo(function Tab({ navigation, isPad, fontSize, ...item }: TabProps) {
  const styles = useStyles(getStyles);
  const { name, focused, label } = item;
  return (
    <Pressable
      {...tabButtonOf(item, navigation)}
      hitSlop={{ left: 20, right: 20 }}
      style={[styles.item, isPad && styles.padItem]}
    >
      <TabBarIcon name={name} focused={focused} />
      <EText
        disableScale
        numberOfLines={1}
        style={[{ fontSize, color: tabColor(focused) }, isPad && styles.padLabel]}
      >
        {label}
      </EText>
    </Pressable>
  );
});

/**
 * `padItem` follows `item` in the style array, so its `minHeight` of 43 replaces the 49 of a
 * phone.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      backgroundColor: colors.primaryBackgroundColor,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    item: { flex: 1, minHeight: 49, paddingVertical: 2, alignItems: 'center', justifyContent: 'center' },
    padItem: { minHeight: 43, flexDirection: 'row' },
    padLabel: { marginLeft: LABEL_GAP },
  });
