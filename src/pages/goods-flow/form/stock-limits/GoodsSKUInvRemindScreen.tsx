/*
 * Lets the user type a maximum and a minimum stock for each SKU of a style and hands the result to
 * the handler in the route parameters. The load callback passes those parameters to the store, the
 * table edits the store's texts, and confirming checks them before the rows are handed on.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { getNumRound } from '@client/base/util/appUtils';
import { observer } from 'mobx-react-lite';
import { useCallback, useMemo } from 'react';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { ConfirmBar } from '../sku-table/ConfirmBar';
import { type SkuColumn, SkuTable } from '../sku-table/SkuTable';
import { GoodsSKUInvRemindStore, type LimitField } from './GoodsSKUInvRemindStore';

const StockLimits = observer(function StockLimits({ route: { params } }: ScreenProps<'GoodsSKUInvRemind'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsSKUInvRemindStore>();
  // Memoised, so a re-render with the same store and params gives WhenLoaded the same function.
  const load = useCallback(() => store.setRouteParam(params), [store, params]);
  const columns = useMemo(
    (): SkuColumn<LimitField>[] => [
      { field: 'maxstock', title: t('_goods.maxstock'), decimals: getNumRound() },
      { field: 'minstock', title: t('_list._inv.minInv'), decimals: getNumRound() },
    ],
    [t],
  );

  // Returns false if checkNumbers fails or a row has its maximum below its minimum, for example 5
  // against 8. The toast names only the first such row, and completeHandler runs only when both
  // checks pass.
  function confirm() {
    if (!store.checkNumbers()) return false;
    const invalid = store.firstInvalidRow;
    if (invalid) toast.show(joinTexts([invalid.show_colorid, invalid.show_sizeid, t('maxStockBelowMin')]));
    else params.completeHandler?.(store.rows, store.loadedRows);
    return !invalid;
  }

  return (
    <HeaderPage titleItem={t('stockLimits')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <WhenLoaded load={load}>
        <SkuTable store={store} skus={store.shownSkus} columns={columns} />
        <ConfirmBar onConfirm={confirm} />
      </WhenLoaded>
    </HeaderPage>
  );
});

export const GoodsSKUInvRemindScreen = withLocalStore(StockLimits, GoodsSKUInvRemindStore);
