import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useLayoutEffect } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { BillFormParams } from './BillFormParams';
import type { CreditFormBaseStore } from './CreditFormBaseStore';
import { CreditFormView } from './CreditFormView';

interface CreditFormProps {
  route: { params: BillFormParams };
}

function CreditForm({ route: { params } }: CreditFormProps) {
  const store = useLocalStore<CreditFormBaseStore>();
  useLayoutEffect(() => {
    store.pk = params.pk;
    store.routeParam = params;
    store.load().catch(alertHelper.alert);
  }, [store, params]);
  return (
    <HeaderPage titleItem={params.title || store.title}>
      <CreditFormView store={store} />
    </HeaderPage>
  );
}

/** The page of one statement bill. */
export const creditFormScreen = (Store: StoreClass<CreditFormBaseStore>) => withLocalStore(CreditForm, Store);
