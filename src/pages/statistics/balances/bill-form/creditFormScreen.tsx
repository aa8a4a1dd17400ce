/*
 * Builds the page for any store derived from CreditFormBaseStore. The route parameters are copied
 * into the store, the bill is loaded, and either the bill or a retry view is shown under the
 * header.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useEffect } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { BillFormParams } from './BillFormParams';
import type { CreditFormBaseStore } from './CreditFormBaseStore';
import { CreditFormView } from './CreditFormView';

interface CreditFormProps {
  route: { params: BillFormParams };
}

function CreditForm({ route: { params } }: CreditFormProps) {
  const { t } = useTranslation();
  const store = useLocalStore<CreditFormBaseStore>();
  // Both fields must be set before load(), which reads the pk and may narrow the bill by the
  // route's style. The joined key tells bills and styles apart: pk 7 gives '7,' without a style
  // and '7,3' with style 3.
  const { error, reload } = useLoaded(() => {
    store.pk = params.pk;
    store.routeParam = params;
    return store.load();
  }, [params.pk, params.filterStyleId].join());
  // In an effect, so that a mere rendering with the same error does not raise the alert again.
  useEffect(() => {
    if (error) alertHelper.alert(error);
  }, [error]);
  return (
    <HeaderPage titleItem={params.title || store.title}>
      {error ? (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={reload} />
      ) : (
        <CreditFormView store={store} />
      )}
    </HeaderPage>
  );
}

/** The page of one statement bill. */
export const creditFormScreen = (Store: StoreClass<CreditFormBaseStore>) => withLocalStore(CreditForm, Store);
