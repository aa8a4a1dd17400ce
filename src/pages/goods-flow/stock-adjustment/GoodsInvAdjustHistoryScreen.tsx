/*
 * Shows the stock adjustments of one style, or of all styles when the route carries no `pk`. The
 * key goes to the local store first and the list is loaded afterwards; the title follows the style
 * that the store found with the last loaded page.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { GoodsInvAdjustHistoryStore } from './GoodsInvAdjustHistoryStore';

const GoodsInvAdjustHistory = observer(function GoodsInvAdjustHistory({
  route: { params },
}: ScreenProps<'GoodsInvAdjustHistory'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsInvAdjustHistoryStore>();
  const load = useListLoad(store);
  const pk = params?.pk;
  // The style filter has to be in place before the first request, so the load waits for `setPK`.
  useEffect(() => {
    void store.setPK(pk).then(() => load(true));
  }, [store, pk, load]);

  const { goods } = store;
  return (
    <PageTableScreen
      title={goods ? joinTexts([goods.code, goods.name]) : t('_table.allEditHistory')}
      store={store}
    />
  );
});

export const GoodsInvAdjustHistoryScreen = withLocalStore(GoodsInvAdjustHistory, GoodsInvAdjustHistoryStore);
