/*
 * Builds the stacks that a foldable uses, with common header options supplied by `DuoStack`. A
 * tab's stack is made from its own root followed by the shared pages, each wrapped on first
 * request.
 */
import { duoHeaderTopGap } from '@client/base/window/duoInsets';
import { duoTabRootName } from '@client/base/window/duoNavigation';
import { useInsets } from '@client/base/window/useInsets';
import type { StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, memo, useMemo } from 'react';
import type { Page } from '@/app/routes/route';
import type { RouteEntry } from '@/app/routes/routeEntries';
import { AppMainPushStackScreens } from '../AppMainPushStackScreens';
import { RouteStack } from '../RouteStack';
import { mainPushStackScreenOptions } from '../screenOptions';

export const DUO_HEADER_BASE_HEIGHT = 44;

export function useDuoStackScreenOptions(): StackNavigationOptions {
  const { top } = useInsets();
  return useMemo(() => {
    // The header grows with its status bar part: a `top` of 20 and a gap of 10 give 30, and a
    // height of 74.
    const headerStatusBarHeight = top + duoHeaderTopGap(true, top);
    const headerStyle = { height: DUO_HEADER_BASE_HEIGHT + headerStatusBarHeight };
    return { ...mainPushStackScreenOptions(), headerStatusBarHeight, headerStyle };
  }, [top]);
}

/** Skips re-renders that only the navigator causes. A hidden page is not suspended: it must notice losing focus. */
const withDuoFreeze = (page: Page): Page => memo(page);

function decorateDuoFreeze({ name, getComponent }: RouteEntry): RouteEntry {
  // Held outside `getComponent`, so that repeated calls return one memo component instead of a new
  // type that would remount the page.
  let page: Page | undefined;
  return { name, getComponent: () => (page ??= withDuoFreeze(getComponent())) };
}

export function DuoStack(props: { entries: RouteEntry[]; initialRouteName: string }) {
  return <RouteStack {...props} screenOptions={useDuoStackScreenOptions()} />;
}

const tabStacks = new Map<string, ComponentType>();

/** The stack of one main tab: its root screen and every main page. Created once per tab name. */
export function createTabStack(tab: string, component: Page): ComponentType {
  // Only the name is compared: a later call with another `component` still gets the first stack.
  const known = tabStacks.get(tab);
  if (known) return known;

  const root = { name: duoTabRootName(tab), getComponent: () => component };
  // 'HomeTab' is left out because each stack brings its own root.
  const pages = AppMainPushStackScreens().filter(({ name }) => name !== 'HomeTab');
  const entries = [root, ...pages].map(decorateDuoFreeze);
  const TabStack = Object.assign(() => <DuoStack entries={entries} initialRouteName={root.name} />, {
    displayName: `DuoTabStack(${tab})`,
  });
  tabStacks.set(tab, TabStack);
  return TabStack;
}
