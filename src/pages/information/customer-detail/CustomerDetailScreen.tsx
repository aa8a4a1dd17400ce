/*
 * Shows a customer's details by handing the shared partner page a local store, along with the edit
 * store, the statement type and the test id prefix for customers.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PartnerDetailPage } from '../partner-form/PartnerDetailPage';
import { StatementsType } from '../statements/StatementsType';
import { CustomerDetailStore } from './CustomerDetailStore';

function CustomerDetail({ route }: ScreenProps<'CustomerDetail'>) {
  const store = useLocalStore<CustomerDetailStore>();
  return (
    <PartnerDetailPage
      store={store}
      editStore={store.customerEditStore}
      statementsType={StatementsType.StatementsTypeCustomer}
      testIDPrefix="customer_form"
      params={route.params}
    />
  );
}

/**
 * The wrapper ties the page to the store that `useLocalStore` returns inside it.
 */
export const CustomerDetailScreen = withLocalStore(CustomerDetail, CustomerDetailStore);
