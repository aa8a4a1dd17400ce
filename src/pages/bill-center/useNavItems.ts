import { useLayoutEffect } from 'react';
import { useObserved } from '@/hooks/useObserved';
import type { BillCenterKindStore } from './BillCenterKindStore';
import type { BillCenterTabKey } from './BillCenterTab';
import type { NavItem } from './NavItem';

/** Shows a tab's items in the header while the tab is active. `items` must be stable between renders. */
export function useNavItems(
  store: BillCenterKindStore,
  tab: BillCenterTabKey,
  items: readonly NavItem[],
): void {
  const isActive = useObserved(() => store.tabMode === tab);
  useLayoutEffect(() => {
    if (!isActive) return;
    store.containerStore.setNavItem(items);
    return () => store.containerStore.setNavItem([]);
  }, [store, isActive, items]);
}
