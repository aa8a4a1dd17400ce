/*
 * Fits the shared partner detail page to providers. The page gets the local store for its tabs and
 * that store's editStore for the form, so both live under one screen.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PartnerDetailPage } from '../partner-form/PartnerDetailPage';
import { StatementsType } from '../statements/StatementsType';
import { ProviderDetailStore } from './ProviderDetailStore';

function ProviderDetail({ route }: ScreenProps<'ProviderDetail'>) {
  const store = useLocalStore<ProviderDetailStore>();
  return (
    <PartnerDetailPage
      store={store}
      editStore={store.editStore}
      statementsType={StatementsType.StatementsTypeProvider}
      testIDPrefix="provider_form"
      params={route.params}
    />
  );
}

export const ProviderDetailScreen = withLocalStore(ProviderDetail, ProviderDetailStore);
