/*
 * Connects the customer store to the shared partner list page. The route's parameters set the
 * starting filters, and events keep the rows up to date afterwards. A changed customer reloads the
 * list with a refresh, while a changed bill goes through the store's own reload of the shown rows.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { withReportSplit } from '@/components/split-view/reportSplit';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PartnerListPage } from '../partner-list/PartnerListPage';
import { StatementsType } from '../statements/StatementsType';
import { CustomerItem } from './CustomerItem';
import { CustomerStore } from './CustomerStore';

function CustomerViewBodyInner({ route }: ScreenProps<'CustomerList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerStore>();
  const navigation = useNavigation();
  const load = useListLoad(store);
  const { params } = route;
  // A layout effect runs before ordinary effects, so the filters are in place before any of those
  // can load. The first run only sets them; when the parameters change after a load, the old rows
  // no longer fit and the list is loaded again.
  useLayoutEffect(() => {
    store.startWith(params);
    if (store.hasLoaded) void load(true);
  }, [store, load, params]);
  const reload = () => void load(true);
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, reload);
  useBillChanges('customers', () => {
    store.reloadShown().catch((error) => kwlog(`CustomerList: ${error}`));
  });

  return (
    <PartnerListPage
      store={store}
      title={t(params?.debtorsOnly ? 'debt' : 'customerListTitle')}
      statementsType={StatementsType.StatementsTypeCustomer}
      Item={CustomerItem}
      detailRoute="CustomerInfoNew2"
      reloadsAfterToggle
      onAdd={() => navigation.navigate('CustomerAdd')}
      onEditSeveral={(ids) => navigation.navigate('CustomerAdd', { ids, completeHandler: reload })}
    />
  );
}

/**
 * The store has to be provided around the body, because both the body and the cards get it through
 * `useLocalStore`.
 */
export const CustomerListScreen = withReportSplit(withLocalStore(CustomerViewBodyInner, CustomerStore));
