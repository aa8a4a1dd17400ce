import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { SaleBillRow } from '@client/contract/saleBills';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { LandscapeSplitContainer } from '@/components/split-view/LandscapeSplitContainer';
import { openListDetail } from '@/components/split-view/listSplit';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useLandscapeListSplitEnabled } from '@/components/split-view/useLandscapeListSplitEnabled';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintType } from '@/core/print/PrintType';
import { SaleBillListStore } from './SaleBillListStore';

type BillItem = TableListCellItem<SaleBillRow>;

const SPLIT_KIND = { kind: 'bill-editable' } as const;

const SaleBillList = observer(function SaleBillList() {
  const { t } = useTranslation();
  const store = useLocalStore<SaleBillListStore>();
  const navigation = useNavigation();
  const split = useSplitPane();
  const isSplit = useLandscapeListSplitEnabled(SPLIT_KIND);
  const load = useListLoad(store);

  useEvent(DeviceEventEmitter, EventTypes.saleBillDidChangedSuccessEvent, () => load(true));

  function openBill({ originData: { id, billno } }: BillItem) {
    const detail = { id, orderNo: billno };
    if (store.userStore.isCanEditBill) navigation.navigate('SaleBillForm', { id });
    else if (!openListDetail(split, navigation, isSplit, 'NewBillDetail', detail, id)) {
      navigation.navigate('NewBillDetail', detail);
    }
  }

  async function disable(id: string) {
    const { ok } = await runWithLoading(() => store.disableBill(id), { success: t('operateSuccess') });
    if (ok) split.selection.onRemoved(id);
  }

  function print(pk: string) {
    const markPrinted = () => store.loadSingle(pk).catch((error) => kwlog(`单据刷新失败: ${error}`));
    store.printSvc.printBill({ printType: PrintType.Sale, param: { pk }, callback: markPrinted }, navigation);
  }

  function runAction({ originData: { id } }: BillItem, { key }: CellAction) {
    if (key === 'print') print(id);
    else alertHelper.alertConfirm(t('fCUzEA'), () => disable(id));
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('saleBillTicket')} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView
          store={store}
          onItemClick={openBill}
          onSwipeItemClick={runAction}
          onAddBtnClick={() => navigation.navigate('SaleBillForm')}
        />
      </PaneSafeAreaView>
    </View>
  );
});

const SaleBillListWithStore = withLocalStore(SaleBillList, SaleBillListStore);

/** The saved sales bills. On a pad, a read-only bill opens beside the list. */
export function SaleBillListScreen() {
  return (
    <LandscapeSplitContainer enabled={useLandscapeListSplitEnabled(SPLIT_KIND)}>
      <SaleBillListWithStore />
    </LandscapeSplitContainer>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
