/*
 * Shows the receipts of logistics companies as a list that can be searched, added to and voided.
 * Route parameters with a bill number preset the search before loading, and a change event of the
 * receipt kind loads the list again. Voiding goes through the store, which emits that same event.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { agencyReceiptKind } from '@/billing/kinds/moneyBillKinds';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { AgencyRecieveMoneyListStore } from './AgencyRecieveMoneyListStore';

function AgencyRecieveMoneyList({ navigation, route: { params } }: ScreenProps<'AgencyRecieveMoneyList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<AgencyRecieveMoneyListStore>();
  // A layout effect runs before the passive effects of the same commit, so the search is in place
  // for a load that starts in one of those.
  useLayoutEffect(() => {
    if (params?.billno) store.searchFor(params);
  }, [store, params]);
  const load = useListLoad(store);
  useBillChanges(agencyReceiptKind, () => load(true));

  async function cancel(id: string) {
    // Declining ends here, before a request is made.
    if (!(await askToConfirm(t('confirmVoidRecord')))) return;
    const { ok } = await runWithLoading(() => store.disableBill(id), { success: t('operateSuccess') });
    // The row leaves the list only after a successful request; after a failure it stays and can be
    // swiped again.
    if (ok) store.removeItemForKey(id);
  }

  return (
    <PageTableScreen
      store={store}
      onAddBtnClick={() => navigation.navigate('SaleBillAgencyVertify')}
      onSwipeItemClick={({ originData }) => cancel(originData.id)}
    />
  );
}

export const AgencyRecieveMoneyListScreen = withLocalStore(
  AgencyRecieveMoneyList,
  AgencyRecieveMoneyListStore,
);
