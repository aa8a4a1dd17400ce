import { isDuoHardware } from './duoHardware';

interface TabNavigation {
  navigate(name: string, params?: object): void;
}

/** On a foldable phone each tab has a stack of its own, rooted at a screen of this name. */
export function duoTabRootName(tab: string): string {
  return `Duo${tab}Root`;
}

/** Leads to the root of the home tab; other devices take the caller's way home. */
export function goHomeRoot(navigation: TabNavigation, fallback: () => void): void {
  if (isDuoHardware()) navigateToTab(navigation, 'HomeTab');
  else fallback();
}

/** Leads to a main tab, on a foldable phone to the root of the tab's own stack. */
export function navigateToTab(navigation: TabNavigation, tab: string, params?: object): void {
  navigation.navigate(tab, isDuoHardware() ? { screen: duoTabRootName(tab), params } : params);
}

/** Whether a back action is to be turned into a press of the header's left item. */
export function shouldRedirectBackToLeftItem(
  hasLeftItem: boolean,
  isActive: boolean,
  actionType: string,
): boolean {
  return hasLeftItem && isActive && (actionType === 'GO_BACK' || actionType === 'POP');
}
