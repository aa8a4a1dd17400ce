/*
 * Shows the stockout list on the shared table screen, with the store that the wrapper provides for
 * it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { SaleOrderByStockoutQueryListStore } from './SaleOrderByStockoutQueryListStore';

export const SaleOrderByStockoutQueryListScreen = withLocalStore(
  () => <PageTableScreen store={useLocalStore<SaleOrderByStockoutQueryListStore>()} />,
  SaleOrderByStockoutQueryListStore,
);
