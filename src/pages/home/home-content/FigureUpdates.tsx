import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useReturnEffect } from '@/hooks/useReturnEffect';
import type { HomeStore } from './HomeStore';

/**
 * Loads the figures again when the user returns to the home or to the app. Renders nothing: a change of the focus must
 * not render the whole home, which would delay every page that opens above it.
 */
export function FigureUpdates({ store }: { store: HomeStore }) {
  const isFocused = useScreenFocus();

  // Almost any other page can change a figure, and so can colleagues.
  useReturnEffect(isFocused, () => store.loadHomePageData());
  // In the desktop display mode the home keeps the focus beside a bill.
  useBillChanges(saleKind, () => {
    if (isFocused) store.loadHomePageData();
  });
  return null;
}
