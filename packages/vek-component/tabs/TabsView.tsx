import { Children, type ReactNode, useLayoutEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useKitStyles } from '../theme/useKitTheme';
import { TabBar, type TabBarLook, type TabEntry, type TabItem } from './TabBar';
import { TabPages } from './TabPages';
import { getStyles } from './tabsStyles';

export interface TabsViewProps<Item extends TabItem> extends TabBarLook<Item> {
  items: readonly TabEntry<Item>[];
  /** Omit for an uncontrolled view. */
  activeItemIndex?: number;
  onTabItemClick?: (index: number, entry: TabEntry<Item>) => void;
  /** Whether the user can drag from page to page. */
  swipeable?: boolean;
  /** How far a drag must go to change the tab. */
  distanceToChangeTab?: number;
  /** Whether the pages slide when the tab changes. */
  animated?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** One page per tab, or none when the caller shows the content itself. */
  children?: ReactNode;
}

/** A scrolling bar of tabs with a sliding underline, and optionally their pages. */
export function TabsView<Item extends TabItem>(props: TabsViewProps<Item>) {
  const { items, activeItemIndex, onTabItemClick, containerStyle, contentContainerStyle, children } = props;
  const styles = useKitStyles(getStyles);
  const [active, setActive] = useState(activeItemIndex ?? 0);

  // A controlled index is reapplied on every render, so that the caller can refuse a tab.
  useLayoutEffect(() => {
    if (activeItemIndex !== undefined) setActive(activeItemIndex);
  }, [props]);

  function choose(index: number) {
    setActive(index);
    const entry = items[index];
    if (entry) onTabItemClick?.(index, entry);
  }

  const pages = Children.toArray(children);
  const hasPages = pages.length > 0 && pages.length === items.length;
  const isBelow = hasPages && props.tabBarPosition === 'bottom';
  const bar = <TabBar {...props} active={active} onPress={choose} />;
  return (
    <View style={[hasPages && styles.view, containerStyle]}>
      {!isBelow && bar}
      {hasPages && (
        <TabPages
          pages={pages}
          active={active}
          onChange={choose}
          swipeable={props.swipeable}
          distanceToChangeTab={props.distanceToChangeTab}
          animated={props.animated}
          style={contentContainerStyle}
        />
      )}
      {isBelow && bar}
    </View>
  );
}
