/*
 * Shows the sent transfers with their export menu, swipe actions and a button to add one. The
 * store loads and shapes the rows, while this component decides where a press leads. Opening,
 * sharing and printing all take the bill's type from `transferOutKind`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { observer } from 'mobx-react-lite';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useBillRowActions } from '@/components/page-tableview/useBillRowActions';
import { useNavigation } from '@/core/navigation/useNavigation';
import { usePadLayout } from '@/hooks/usePadLayout';
import { showBillDetailPanel } from '@/pages/bill-detail-view/panel/BillDetailModalView';
import { shareTransfer } from './shareTransfer';
import { TransferExportMenu } from './TransferExportMenu';
import { TransferOutListStore } from './TransferOutListStore';

const { type: billType, printType } = transferOutKind;

const TransferOutList = observer(function TransferOutList() {
  const store = useLocalStore<TransferOutListStore>();
  const navigation = useNavigation();
  const isPad = usePadLayout();
  // Keeps the list current when a sent transfer changes, for example on the form opened from here.
  // Nobody awaits the reload, so a failure has to be caught on the spot and is shown as an alert.
  useBillChanges(transferOutKind, () => void store.reloadShown().catch(alertHelper.alert));

  // The list is passed as a whole, since actions such as voiding act on the store and its rows.
  const onSwipeItemClick = useBillRowActions({
    list: store,
    disabledText: i18n.t('voided'),
    printType,
    share: (id) => shareTransfer(id, billType),
  });

  // On a pad the details open in a panel, so the list stays in place; elsewhere they get a page of
  // their own.
  function openBill(id: string) {
    if (isPad) showBillDetailPanel({ id, billType, navigation });
    else navigation.navigate('NewBillDetail', { id, billType });
  }

  return (
    <HeaderPage
      titleItem={store.title}
      rightItem={
        <TransferExportMenu list={store} target="1862" event="TransferOUTExportChangedSuccessEvent" />
      }
    >
      <PageTableExtView
        store={store}
        onItemClick={({ originData }) => openBill(originData.id)}
        onSwipeItemClick={onSwipeItemClick}
        onAddBtnClick={() => navigation.navigate('TransferOutForm')}
      />
    </HeaderPage>
  );
});

export const TransferOutListScreen = withLocalStore(TransferOutList, TransferOutListStore);
