import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import { StatementHeaderIcon } from '../statements/StatementHeaderIcon';
import { StatementsType } from '../statements/StatementsType';
import { CheckBar } from './CheckBar';
import { CustomerItem } from './CustomerItem';
import { type CustomerItemModel, CustomerStore } from './CustomerStore';
import { showCustomerTicket } from './showCustomerTicket';
import { useBatchOperations } from './useBatchOperations';
import type { OpenDetail } from './useCustomerActions';

/** Opens a card's page. The function is stable, so that changing the selection re-renders only the two cards. */
function useSteadyOpening(): OpenDetail {
  const open = useOpenRowDetail();
  const latest = useRef(open);
  latest.current = open;
  return useCallback<OpenDetail>((...page) => latest.current(...page), []);
}

const CustomerViewBodyInner = observer(function CustomerViewBodyInner() {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerStore>();
  const navigation = useNavigation();
  const openDetail = useSteadyOpening();
  const { pane, selectedKey } = useSplitPane();
  const { checkbox, rows, checkedIds } = store;
  const load = useListLoad(store);
  const reload = useCallback(() => load(true), [load]);
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, reload);

  const batch = useBatchOperations(store, reload, (ids) =>
    navigation.navigate('CustomerAdd', { ids, completeHandler: reload }),
  );

  const handlers = useMemo(
    () => ({
      openDetail,
      onItemClick(row: CustomerItemModel) {
        if (store.checkbox) store.toggleCheckState(row);
        else openDetail('CustomerInfoNew2', { id: row.originData.id }, row.originData.id);
      },
      onSwipeItemClick(row: CustomerItemModel) {
        const operation = t(row.originData.delflag === '0' ? 'disableStop' : 'enable');
        alertHelper.alertConfirm(`${t('StLvjw')}${operation},${t('dcgoUA')}?`, async () => {
          const { ok } = await runWithLoading(() => store.disableCustomer(row), {
            success: t('operateSuccess'),
            failure: 'toast',
          });
          if (ok) reload();
        });
      },
      onTicketClick: (row: CustomerItemModel) => void showCustomerTicket(store, row),
      onCustomerDataChange({ originData }: CustomerItemModel) {
        store.load(true, originData.id).catch(alertHelper.alert);
      },
    }),
    [store, t, openDetail, reload],
  );

  const renderCustomer = useCallback(
    ({ item }: { item: CustomerItemModel }) => (
      <CustomerItem
        {...handlers}
        data={item}
        checkbox={checkbox}
        selected={pane === 'left' && selectedKey === item.originData.id}
      />
    ),
    [handlers, checkbox, pane, selectedKey],
  );

  const isAllChecked = rows.length > 0 && checkedIds.length === rows.length;
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('customerListTitle')}
        rightItem={
          <View style={styles.headerItems}>
            {!checkbox && <StatementHeaderIcon type={StatementsType.StatementsTypeCustomer} />}
            {store.mayEdit && (
              <HeaderWord text={t(checkbox ? 'cancel' : '93y6kaj')} onPress={batch.onHeaderRightClick} />
            )}
          </View>
        }
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView
          store={store}
          checkbox={checkbox}
          onRenderItemHandler={renderCustomer}
          onAddBtnClick={() => navigation.navigate('CustomerAdd')}
        />
        {checkbox && (
          <CheckBar
            count={checkedIds.length}
            isAllChecked={isAllChecked}
            onCheckAll={() => store.checkAll(!isAllChecked)}
            action={batch.label}
            onAction={batch.onMultiOpClick}
          />
        )}
      </PaneSafeAreaView>
    </View>
  );
});

export const CustomerListScreen = withReportSplit(withLocalStore(CustomerViewBodyInner, CustomerStore));

const styles = StyleSheet.create({
  headerItems: { flexDirection: 'row', alignItems: 'center' },
  page: { flex: 1 },
});
