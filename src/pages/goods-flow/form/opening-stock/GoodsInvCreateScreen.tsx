/*
 * Lets the user enter the opening stock per colour and size in a table with one quantity column. A
 * store made from the route's parameters holds the typed texts; the table and the step buttons
 * change it, and confirming hands its rows to the caller.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { getNumRound } from '@client/base/util/appUtils';
import { useMemo, useState } from 'react';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { ConfirmBar } from '../sku-table/ConfirmBar';
import { type SkuColumn, SkuTable } from '../sku-table/SkuTable';
import { GoodsInvCreateStore } from './GoodsInvCreateStore';
import { StepButtons } from './StepButtons';

export function GoodsInvCreateScreen({ route: { params } }: ScreenProps<'GoodsInvCreate'>) {
  const { t } = useTranslation();
  // Made in a state initializer so that the same store, with what was typed, survives each new
  // render.
  const [store] = useState(() => new GoodsInvCreateStore(params));
  const columns = useMemo(
    (): SkuColumn<'num'>[] => [
      {
        field: 'num',
        title: t('num'),
        decimals: getNumRound(),
        width: 160,
        renderAfter: ({ key, colorName, sizeName }) => (
          <StepButtons label={joinTexts([colorName, sizeName])} onStep={(step) => store.step(key, step)} />
        ),
      },
    ],
    [t, store],
  );

  // The check comes first, since `rows` is built for valid numbers; on a fault it returns false
  // and the caller's handler is not called.
  function confirm() {
    if (!store.checkNumbers()) return false;
    params.completeHandler(store.rows);
    return true;
  }

  return (
    <HeaderPage titleItem={t('openingStock')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <SkuTable store={store} skus={store.skus} columns={columns} />
      <ConfirmBar onConfirm={confirm} />
    </HeaderPage>
  );
}
