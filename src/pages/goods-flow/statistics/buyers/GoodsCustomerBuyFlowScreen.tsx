/*
 * Heads the bills with the card of the style, both taken from the route's parameters. The page
 * puts the filter into its local store, and BuyerBills then loads and lists from it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { StyleCard } from '../StyleCard';
import { BuyerBills } from './BuyerBills';
import { GoodsCustomerBuyFlowStore } from './StyleRecordsStore';

function BuyFlow({ route }: ScreenProps<'GoodsCustomerBuyFlow'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsCustomerBuyFlowStore>();
  const { goodsInfo, styleid, dwid, colorid, sizeid } = route.params;
  const { prodate1, prodate2, shopid, facts = [] } = goodsInfo;
  // Runs after each render, but before the passive effect in which the table requests its first
  // page, so that request already carries the colour and size.
  useLayoutEffect(() => {
    store.scope = { styleid, dwid, colorid, sizeid, prodate1, prodate2, shopid };
  });
  return (
    <HeaderPage titleItem={t('salesFlow')}>
      <StyleCard goods={goodsInfo} facts={facts} />
      <BuyerBills store={store} />
    </HeaderPage>
  );
}

/** The bills on which a customer bought one colour and size of a style. */
export const GoodsCustomerBuyFlowScreen = withLocalStore(BuyFlow, GoodsCustomerBuyFlowStore);
