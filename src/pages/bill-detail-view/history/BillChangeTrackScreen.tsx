/*
 * Shows the history of a bill under tabs, one for each kind of record. The route's parameters are
 * put into the store first, and nothing is drawn below the tabs until they are there. Each tab
 * then gets its own list, except that deliveries may have a view of their own. The print and share
 * tabs also load counts, which appear in a card above the records.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { TabBar } from '@client/vek-component/tabs/TabBar';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { DeliverRecordView } from '../deliveries/DeliverRecordView';
import { BillChangeTrackStore } from './BillChangeTrackStore';
import { RecordCardView } from './RecordCardView';
import { recordLink } from './recordLinks';
import { SummaryCard } from './SummaryCard';

const BillChangeTrack = observer(function BillChangeTrack({
  navigation,
  route: { params },
}: ScreenProps<'BillChangeTrack'>) {
  const { t } = useTranslation();
  const store = useLocalStore<BillChangeTrackStore>();
  const { activeKey, tabItems, activeItemIndex } = store;
  // Undefined until the counts have arrived. Tabs other than print and share have no entry.
  const summary = activeKey && store.summaryData[activeKey];

  useLayoutEffect(() => store.setParam(params), [store, params]);
  // Runs after the layout effect above, so the store knows the bill. The store itself ignores the
  // tabs without counts.
  useEffect(() => {
    if (activeKey) void store.loadSummaryData();
  }, [store, activeKey]);

  function renderTab() {
    // On the first render the store still holds its empty placeholder. `param` is observed by
    // reference, so this comparison holds once `setParam` has stored the very same object.
    if (store.param !== params) return null;
    if (activeKey === 'send' && store.showNewSend) {
      return <DeliverRecordView billid={params.billid} salesBillNo={params.billno} navigation={navigation} />;
    }
    // The total adds the counts as numbers: "2" and "3" give 5, where plain addition to 0 would
    // give the text "023".
    return (
      // A new list for each tab, which loads its first page.
      <PageTableView
        key={activeKey}
        store={store}
        insertTipView={
          summary && (
            <SummaryCard
              title={tabItems[activeItemIndex]?.item.title ?? ''}
              total={summary.reduce((total, { opCount }) => total + Number(opCount), 0)}
              rows={summary}
            />
          )
        }
        onRenderItemHandler={({ item: { originData: card } }) => (
          <RecordCardView
            card={card}
            page="track"
            params={store.bizparamStore}
            onDetailPress={recordLink(card, params, navigation)}
          />
        )}
      />
    );
  }

  // A press on the active tab is ignored. It would clear the records, and with an unchanged key no
  // new list would mount to load them again.
  return (
    <HeaderPage titleItem={t('operationHistory')}>
      <TabBar
        items={tabItems}
        active={activeItemIndex}
        onPress={(index) => index !== activeItemIndex && store.setActiveItemIndex(index)}
      />
      {renderTab()}
    </HeaderPage>
  );
});

/** Everything that has happened to a bill, by kind. */
export const BillChangeTrackScreen = withLocalStore(BillChangeTrack, BillChangeTrackStore);
