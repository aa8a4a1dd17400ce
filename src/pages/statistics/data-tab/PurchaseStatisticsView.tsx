import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { CardGrid } from './CardGrid';
import { PurchaseStatisticsStore } from './PurchaseStatisticsStore';
import { SectionPage } from './SectionPage';
import type { SectionProps } from './SectionProps';

const PurchaseStatistics = observer(function PurchaseStatistics({ isShown }: SectionProps) {
  const store = useLocalStore<PurchaseStatisticsStore>();
  return (
    <SectionPage store={store} isShown={isShown}>
      <CardGrid store={store} groups={store.data} />
    </SectionPage>
  );
});

export const PurchaseStatisticsView = withLocalStore(PurchaseStatistics, PurchaseStatisticsStore);
