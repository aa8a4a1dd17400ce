/*
 * Draws a scrolling row of tabs, brings the active one into view and slides an underline to it.
 * The layout handlers store the width of the bar, the width of the row and the frame of each tab
 * in refs, then call `follow`, which also runs when `active` changes. `follow` does nothing until
 * the numbers it needs have arrived, in whatever order. The first placement sets `measured`, which
 * reveals the underline and lets later moves be animated. A press only calls `onPress`: the
 * selection changes when the caller passes a new `active`.
 */
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { DISMISS_MODE } from '@client/platform/keyboard';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  Image,
  type ImageSourcePropType,
  type LayoutChangeEvent,
  Platform,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { StripScrollView } from '../layout/StripScrollView';
import { EText } from '../text/EText';
import { useKitStyles } from '../theme/useKitTheme';
import { barOffset, type TabFrame, underlineLeft } from './tabGeometry';
import { getStyles, UNDERLINE_WIDTH } from './tabsStyles';

export interface TabItem {
  /** An empty title shows only the image and the badge. */
  title?: string;
  /**
   * Only an image source is drawn. For a string the tab shows no image.
   */
  icon?: ImageSourcePropType | string;
  /**
   * Hidden when it is 0 or an empty string.
   */
  badge?: number | string;
}

export interface TabEntry<Item extends TabItem = TabItem> {
  key: string | number;
  item: Item;
}

export interface TabBarLook<Item extends TabItem> {
  tabBarPosition?: 'top' | 'bottom';
  /** Renders a tab's content. The underline then does not move. */
  renderItemHandler?: (item: Item, key: TabEntry['key'], index: number) => ReactNode;
  /**
   * Matched to the tabs by position. An undefined entry leaves the width to the content, and tabs
   * drawn by `renderItemHandler` ignore the list.
   */
  itemWidths?: readonly (number | undefined)[];
  tabContainerStyle?: StyleProp<ViewStyle>;
  tabItemStyle?: StyleProp<ViewStyle>;
  tabItemTextStyle?: StyleProp<TextStyle>;
  activeTextStyle?: StyleProp<TextStyle>;
  /**
   * A numeric `width` also enters the calculation of the underline's position; any other kind
   * counts as `UNDERLINE_WIDTH` there. A `transform` given here is replaced by the sliding one.
   */
  underlineStyle?: StyleProp<ViewStyle>;
}

interface TabBarProps<Item extends TabItem> extends TabBarLook<Item> {
  items: readonly TabEntry<Item>[];
  active: number;
  onPress: (index: number) => void;
}

const MOVE_MS = 250;

export function TabBar<Item extends TabItem>({ items, active, onPress, ...look }: TabBarProps<Item>) {
  const { tabBarPosition = 'top', renderItemHandler, underlineStyle } = look;
  const styles = useKitStyles(getStyles);
  const bar = useRef<ScrollView>(null);
  const frames = useRef<TabFrame[]>([]);
  // `area` is the visible width of the bar and `row` the width of its content. 0 means not
  // measured yet.
  const widths = useRef({ area: 0, row: 0 });
  // The position the underline was last sent to, so that a new measurement with the same result
  // doesn't start the animation again.
  const target = useRef<number>(undefined);
  const [left] = useState(() => new Animated.Value(0));
  const [measured, setMeasured] = useState(false);

  // Also runs after each measurement, because a wider label shifts all following tabs. A browser may report a
  // measurement to the handler of an earlier render.
  const follow = useLatestCallback(() => {
    const { area, row } = widths.current;
    const frame = frames.current[active];
    const isLast = active === items.length - 1;
    // The frame after the active tab is required too, unless the active tab is the last. With
    // three tabs and `active` 1, frames 1 and 2 must exist; with `active` 2, frame 2 is enough.
    // Returning early is harmless, because the next measurement calls this again.
    if (!area || !row || !frame || !(isLast || frames.current[active + 1])) return;

    // A row that fits needs no scrolling. The first scroll jumps, so that the bar opens at the
    // active tab instead of gliding there.
    if (row > area)
      bar.current?.scrollTo({ x: barOffset(frames.current, active, row, area), animated: measured });
    // Custom tabs have no underline to move. `measured` then stays false, so their row scrolls
    // without animation.
    if (renderItemHandler) return;

    const width = StyleSheet.flatten(underlineStyle)?.width;
    const toValue = underlineLeft(frame, typeof width === 'number' ? width : UNDERLINE_WIDTH);
    if (toValue === target.current) return;
    target.current = toValue;
    if (measured) {
      // The native driver can run this because only a `transform` is animated. A browser has no
      // such driver.
      Animated.timing(left, { toValue, duration: MOVE_MS, useNativeDriver: Platform.OS !== 'web' }).start();
    } else {
      left.setValue(toValue);
      setMeasured(true);
    }
  });

  useEffect(follow, [active]);

  // Builds a layout handler that stores the number first and calls `follow` afterwards, so that
  // `follow` already sees it.
  const measure = (keep: (layout: LayoutChangeEvent['nativeEvent']['layout']) => void) => {
    return ({ nativeEvent }: LayoutChangeEvent) => {
      keep(nativeEvent.layout);
      follow();
    };
  };

  // The underline and the hairline border lie on the edge that faces the content: the bottom of a
  // bar at the top, and the reverse.
  const side = tabBarPosition === 'top' ? 'bottom' : 'top';
  const border = side === 'bottom' ? 'borderBottomWidth' : 'borderTopWidth';

  return (
    <StripScrollView
      ref={bar}
      role="tablist"
      bounces={false}
      scrollsToTop={false}
      directionalLockEnabled
      keyboardDismissMode={DISMISS_MODE}
      style={[styles.bar, { [border]: StyleSheet.hairlineWidth }, look.tabContainerStyle]}
      contentContainerStyle={styles.row}
      onLayout={measure(({ width }) => {
        widths.current.area = width;
      })}
      onContentSizeChange={(width) => {
        // This event passes plain numbers instead of a layout event, so it can't go through
        // `measure` and calls `follow` itself.
        widths.current.row = width;
        follow();
      }}
    >
      {items.map((entry, index) => (
        <TouchableOpacity
          // With the count in the key, adding a tab measures all anew: a browser does not report a move alone.
          key={`${entry.key}_${index}_${items.length}`}
          testID={`tab-item_${index}`}
          style={styles.place}
          accessibilityRole="tab"
          aria-selected={index === active}
          onPress={() => onPress(index)}
          onLayout={measure(({ x, width }) => {
            frames.current[index] = { left: x, width };
          })}
        >
          <Tab {...look} entry={entry} index={index} isActive={index === active} />
        </TouchableOpacity>
      ))}
      {!renderItemHandler && items.length > 0 && (
        <Animated.View
          testID="tab-underline"
          style={[
            styles.underline,
            { [side]: 0, opacity: measured ? 1 : 0 },
            underlineStyle,
            { transform: [{ translateX: left }] },
          ]}
        />
      )}
    </StripScrollView>
  );
}

interface TabProps<Item extends TabItem> extends TabBarLook<Item> {
  entry: TabEntry<Item>;
  index: number;
  isActive: boolean;
}

function Tab<Item extends TabItem>({ entry, index, isActive, ...look }: TabProps<Item>) {
  const styles = useKitStyles(getStyles);
  const { item, key } = entry;
  // Custom content gets the tab's frame styles only. Title, image, badge, text styles and
  // `itemWidths` play no part.
  if (look.renderItemHandler) {
    return <View style={[styles.tab, look.tabItemStyle]}>{look.renderItemHandler(item, key, index)}</View>;
  }
  // Compared with undefined below, so a width of 0 counts too. It comes last in the style list and
  // wins over a width in `tabItemStyle`.
  const width = look.itemWidths?.[index];
  return (
    <View style={[styles.tab, look.tabItemStyle, width !== undefined && { width }]}>
      {item.icon && typeof item.icon !== 'string' && (
        <Image source={item.icon} style={styles.icon} testID={`tab-item__image_${index}`} />
      )}
      {item.title && (
        <EText
          numberOfLines={1}
          testID={`tab-item__text_${index}`}
          style={isActive ? [styles.activeText, look.activeTextStyle] : [styles.text, look.tabItemTextStyle]}
        >
          {item.title}
        </EText>
      )}
      {Boolean(item.badge) && (
        <View style={styles.badge}>
          <EText disableScale style={styles.badgeText}>
            {item.badge}
          </EText>
        </View>
      )}
    </View>
  );
}
