import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useEffect, useRef } from 'react';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import type { HomeStore } from './HomeStore';

/**
 * Loads the figures again when the user returns to the home. Renders nothing: a change of the focus must not render the
 * whole home, which would delay every page that opens above it.
 */
export function FigureUpdates({ store }: { store: HomeStore }) {
  const isFocused = useScreenFocus();

  // Almost any other page can change a figure.
  const wasAway = useRef(!isFocused);
  useFocusEffect(isFocused, () => {
    if (wasAway.current) store.loadHomePageData();
  });
  useEffect(() => {
    if (!isFocused) wasAway.current = true;
  }, [isFocused]);
  // In the desktop display mode the home keeps the focus beside a bill.
  useBillChanges(saleKind, () => {
    if (isFocused) store.loadHomePageData();
  });
  return null;
}
