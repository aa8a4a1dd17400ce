/*
 * Turns a list of route entries into a stack navigator of its own, and reports to the double-tap
 * code whenever one of its pages gets the focus.
 */
import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { useState } from 'react';
import { notePageChange } from '@/app/double-tap/doubleTap';
import type { RouteEntry } from '@/app/routes/routeEntries';

interface RouteStackProps {
  entries: RouteEntry[];
  screenOptions: StackNavigationOptions;
  /**
   * If omitted, the stack starts at the first entry.
   */
  initialRouteName?: string;
  /** Per-page options, by route name. */
  optionsByRoute?: Record<string, StackNavigationOptions>;
}

const screenListeners = { focus: notePageChange };

export function RouteStack({ entries, screenOptions, initialRouteName, optionsByRoute }: RouteStackProps) {
  // The initializer runs once per mounted component. Creating the navigator in each render would
  // yield a new component type, and React would remount the pages and lose their history.
  const [Stack] = useState(() => createStackNavigator<ParamListBase>());
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName}
      screenOptions={screenOptions}
      screenListeners={screenListeners}
    >
      {entries.map(({ name, getComponent, initialParams }) => (
        <Stack.Screen
          key={name}
          name={name}
          getComponent={getComponent}
          initialParams={initialParams}
          options={optionsByRoute?.[name]}
        />
      ))}
    </Stack.Navigator>
  );
}
