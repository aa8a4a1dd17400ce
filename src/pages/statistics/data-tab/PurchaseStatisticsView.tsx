/*
 * Shows the purchase cards under the shop and period of the section. No onReload is passed,
 * because the cards are all there is and the store's refresh loads them with one request.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { CardGrid } from './CardGrid';
import { PurchaseStatisticsStore } from './PurchaseStatisticsStore';
import { SectionPage } from './SectionPage';

const PurchaseStatistics = observer(function PurchaseStatistics() {
  const store = useLocalStore<PurchaseStatisticsStore>();
  return (
    <SectionPage store={store}>
      <CardGrid store={store} groups={store.data} />
    </SectionPage>
  );
});

export const PurchaseStatisticsView = withLocalStore(PurchaseStatistics, PurchaseStatisticsStore);
