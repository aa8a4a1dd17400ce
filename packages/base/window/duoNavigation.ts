import { isDuoHardware } from './duoHardware';

interface TabNavigation {
  navigate(name: string, params?: object): void;
}

/** On a foldable phone each tab has its own stack, whose root screen has this name. */
export function duoTabRootName(tab: string): string {
  return `Duo${tab}Root`;
}

/** Navigates to the root of the home tab on a foldable phone, and calls `fallback` on other devices. */
export function goHomeRoot(navigation: TabNavigation, fallback: () => void): void {
  if (isDuoHardware()) navigateToTab(navigation, 'HomeTab');
  else fallback();
}

/** Navigates to a main tab; on a foldable phone, to the root of that tab's stack. */
export function navigateToTab(navigation: TabNavigation, tab: string, params?: object): void {
  navigation.navigate(tab, isDuoHardware() ? { screen: duoTabRootName(tab), params, pop: true } : params);
}

/** Whether a back action should be redirected to the header's left item. */
export function shouldRedirectBackToLeftItem(
  hasLeftItem: boolean,
  isActive: boolean,
  actionType: string,
): boolean {
  return hasLeftItem && isActive && (actionType === 'GO_BACK' || actionType === 'POP');
}
