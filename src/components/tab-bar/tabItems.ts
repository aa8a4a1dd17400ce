/*
 * Turns the navigator's state and descriptors into plain tab items and button props, so that the
 * bottom bar and the side rail behave alike.
 */
import type { BottomTabBarProps, BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';

export interface TabBarProps extends Pick<BottomTabBarProps, 'state' | 'navigation'> {
  descriptors: Record<string, { options: BottomTabNavigationOptions }>;
}

/** A custom option for pages that need the full window. React Navigation's own bar does not have it. */
export function isTabBarHidden({ state, descriptors }: TabBarProps): boolean {
  // Only the focused route decides. The index must be in range and each route must have a
  // descriptor.
  const { options } = descriptors[state.routes[state.index]!.key]!;
  // Compares with `false`, so a missing or undefined option leaves the bar visible.
  return 'tabBarVisible' in options && options.tabBarVisible === false;
}

export interface TabItem {
  /** The key of its route. */
  id: string;
  name: string;
  focused: boolean;
  label: string;
  options: BottomTabNavigationOptions;
}

export function tabItemsOf({ state, descriptors }: TabBarProps): TabItem[] {
  return state.routes.map(({ key, name }, index) => {
    const { options } = descriptors[key]!;
    const { tabBarLabel, title } = options;
    // `tabBarLabel` may also be a render function, which can't be measured as text. In that case
    // the title is used, and without a title the route's name.
    const label = (typeof tabBarLabel === 'string' ? tabBarLabel : title) ?? name;
    return { id: key, name, focused: index === state.index, label, options };
  });
}

/** The props of a tab's `Pressable`. */
export const tabButtonOf = ({ id, name, focused, options }: TabItem, navigation: TabBarProps['navigation']) =>
  ({
    role: 'tab',
    'aria-selected': focused,
    'aria-label': options.tabBarAccessibilityLabel,
    testID: options.tabBarButtonTestID,
    onPress() {
      // Emitted for the focused tab too, so that its page can react to a repeated press.
      // Navigation follows only if the tab isn't focused and no listener has prevented the event.
      const event = navigation.emit({ type: 'tabPress', target: id, canPreventDefault: true });
      if (!focused && !event.defaultPrevented) navigation.navigate(name);
    },
    onLongPress: () => navigation.emit({ type: 'tabLongPress', target: id }),
  }) as const;
