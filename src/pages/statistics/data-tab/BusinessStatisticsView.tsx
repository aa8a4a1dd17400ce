import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BusinessStatisticsStore } from './BusinessStatisticsStore';
import { CardGrid } from './CardGrid';
import { SectionPage } from './SectionPage';
import type { SectionProps } from './SectionProps';

const BusinessStatistics = observer(function BusinessStatistics({ isShown }: SectionProps) {
  const store = useLocalStore<BusinessStatisticsStore>();
  return (
    <SectionPage store={store} isShown={isShown}>
      <CardGrid store={store} groups={store.data} />
    </SectionPage>
  );
});

export const BusinessStatisticsView = withLocalStore(BusinessStatistics, BusinessStatisticsStore);
