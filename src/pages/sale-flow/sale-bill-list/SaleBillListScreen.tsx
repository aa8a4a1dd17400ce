/*
 * Joins the sales bill list's store to the shared bill list screen. The store is provided by
 * withLocalStore inside the split frame, and the inner component reads it from there.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { saleKind } from '@/billing/kinds/sale';
import { BillKindList, BillListSplit } from '@/billing/screen/BillKindList';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleBillListStore } from './SaleBillListStore';

function SaleBillList({ route: { params } }: ScreenProps<'SaleBillList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleBillListStore>();
  // A layout effect runs before the first paint, so a filter passed by the route is set before the
  // user sees the list. Without one, the store keeps its own default filter.
  useLayoutEffect(() => {
    if (params?.defaultFilterParams) store.defaultFilterUpdate(params.defaultFilterParams);
  }, [store, params]);
  return <BillKindList title={t('saleBillTicket')} kind={saleKind} store={store} />;
}

const SaleBillListWithStore = withLocalStore(SaleBillList, SaleBillListStore);

export function SaleBillListScreen(props: ScreenProps<'SaleBillList'>) {
  return (
    <BillListSplit>
      <SaleBillListWithStore {...props} />
    </BillListSplit>
  );
}
