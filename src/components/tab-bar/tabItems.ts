import type { BottomTabBarProps, BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';

export interface TabBarProps extends Pick<BottomTabBarProps, 'state' | 'navigation'> {
  descriptors: Record<string, { options: BottomTabNavigationOptions }>;
}

/** A custom option for pages that need the full window. React Navigation's own bar does not have it. */
export function isTabBarHidden({ state, descriptors }: TabBarProps): boolean {
  const { options } = descriptors[state.routes[state.index]!.key]!;
  return 'tabBarVisible' in options && options.tabBarVisible === false;
}

/** Each tab with its label and the props of its `Pressable`. */
export function tabItemsOf({ state, descriptors, navigation }: TabBarProps) {
  return state.routes.map(({ key, name }, index) => {
    const { tabBarLabel, title, tabBarAccessibilityLabel, tabBarButtonTestID } = descriptors[key]!.options;
    const focused = index === state.index;
    const button = {
      role: 'tab',
      'aria-selected': focused,
      'aria-label': tabBarAccessibilityLabel,
      testID: tabBarButtonTestID,
      onPress() {
        const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
        if (!focused && !event.defaultPrevented) navigation.navigate(name);
      },
      onLongPress: () => navigation.emit({ type: 'tabLongPress', target: key }),
    } as const;
    const label = (typeof tabBarLabel === 'string' ? tabBarLabel : title) ?? name;
    return { key, name, focused, label, button };
  });
}
