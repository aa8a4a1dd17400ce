/*
 * Puts the provider list on screen: `PartnerListPage` with the provider store, the balance tabs
 * and `ProviderItem` for the rows. The outer wrappers supply the store that the inner component
 * and its items read. Choosing a tab changes the store and then loads, while events from elsewhere
 * refresh one row or the list as needed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PartnerListPage } from '../partner-list/PartnerListPage';
import { StatementsType } from '../statements/StatementsType';
import { ProviderItem } from './ProviderItem';
import { ProviderStore } from './ProviderStore';

const ProviderViewBodyInner = observer(function ProviderViewBodyInner() {
  const { t } = useTranslation();
  const store = useLocalStore<ProviderStore>();
  const navigation = useNavigation();
  const load = useListLoad(store);

  useEvent(EventBus, EventTypes.ProviderDidChangedEvent, (changed) => {
    const id = changed?.id;
    // A known provider is refreshed alone, which keeps its position. Without an id, or for a
    // provider not in the loaded rows, the list is loaded anew, as the single reload would append
    // it regardless of tab and search.
    if (id && store.rowsMap.has(id)) store.loadSingle(id).catch(alertHelper.alert);
    else void load(true);
  });
  // This refresh was not asked for by the user, so a failure goes to the log instead of an alert.
  useBillChanges('providers', () => {
    store.reloadShown().catch((error) => kwlog(`ProviderView: ${error}`));
  });

  // The store must know the new tab before loading, because the question is built from its index
  // and filters.
  function selectTab(index: number) {
    store.handleIndexChange(index);
    void load(true);
  }

  return (
    <PartnerListPage
      store={store}
      title={t('_partner.providers')}
      statementsType={StatementsType.StatementsTypeProvider}
      Item={ProviderItem}
      detailRoute="ProviderInfo"
      tabs={
        <TabsView
          items={store.routes.map((item) => ({ key: item.key, item }))}
          activeItemIndex={store.index}
          underlineStyle={UNDERLINE}
          onTabItemClick={selectTab}
        />
      }
      onAdd={() => navigation.navigate('ProviderAdd')}
      onEditSeveral={(ids) => navigation.navigate('ProviderAdd', { ids })}
    />
  );
});

/**
 * Kept outside the component so that each render passes the same object. It is first read on
 * render, when the module has finished loading, so standing below the component does no harm.
 */
const UNDERLINE = { width: 25 };

export const ProviderView = withReportSplit(withLocalStore(ProviderViewBodyInner, ProviderStore));
