/*
 * Lists owed goods in a report and lets the user tick bills to print them together. The store
 * holds the tab, the select mode and the ticked rows, and header, footer and list all follow from
 * these. Ticking works only in select mode, which the header switches on and off. Once a print
 * calls back, the ticks are cleared and the list is read again.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { useTranslation } from '@client/base/i18n/localization';
import { DeliverType } from '@client/contract/DeliverType';
import type { OwedGroup } from '@client/contract/owedGoods';
import { PrintType } from '@client/contract/printTypes';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ReportList } from '@/components/report/ReportList';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { SaleDeliverStore } from './SaleDeliverStore';
import { WaitDeliverButton } from './WaitDeliverButton';

const OwedListPage = observer(function OwedListPage({ navigation }: ScreenProps<'SaleDeliver'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleDeliverStore>();
  const printSvc = useGlobalData(PrintSvc);
  const { isSelectMode, selectItems, tabMode } = store;
  // Printing needs the bill id of each ticked row, so it is offered on this tab only.
  const offersPrint = tabMode === 'bill';

  useEffect(() => {
    void store.loadDisTotalNum();
  }, [store]);
  // Leaving the bill tab ends the select mode. Without this the footer with its print button would
  // stay, as it depends on the mode alone.
  useEffect(() => {
    if (!offersPrint) store.setSelectMode(false);
  }, [store, offersPrint]);
  // The count on the header button is loaded apart from the list, so a stock change has to refresh
  // both.
  useBillChanges('stock', () => {
    store.reloadShown().catch(alertHelper.alert);
    void store.loadDisTotalNum();
  });

  // The ids are collected before the question is asked, so the print covers the rows ticked at the
  // press of the button.
  async function print() {
    // Without an argument join() puts commas between the ids: bills 12 and 15 give "12,15". With
    // no rows it gives an empty text, and the function ends before asking.
    const pk = selectItems.map(({ originData }) => (originData as OwedGroup).billId).join();
    if (!pk || !(await askToConfirm(t('_bill.askToPrint')))) return;
    // The ticks are dropped here because they outlast a new search. Otherwise bills already
    // printed would go into the next print as well.
    const callback = () => {
      store.doSelectAll(false);
      store.reloadShown().catch(alertHelper.alert);
    };
    printSvc.printBill({ printType: PrintType.SaleWaitDeliver, param: { pk }, callback }, navigation);
  }

  // Outside select mode the list gets no click handler from here. Within it a click turns the tick
  // of the row around, and the footer shows the number of ticked rows, as in "Print (2)", with its
  // button disabled at 0.
  return (
    <HeaderPage
      titleItem={t('sendGoods')}
      rightItem={
        <View style={styles.header}>
          {store.bizParamsStore.isShowDistribute() && (
            <WaitDeliverButton
              count={store.disTotalNum}
              onPress={() => navigation.navigate('SaleWaitDeliverList', { deliverType: DeliverType.Sale })}
            />
          )}
          {offersPrint && (
            <HeaderWord
              text={isSelectMode ? t('cancel') : t('print')}
              onPress={() => store.setSelectMode(!isSelectMode)}
            />
          )}
        </View>
      }
      footer={
        isSelectMode && (
          <FootBar>
            <Button
              kind="main"
              text={`${t('print')} (${selectItems.length})`}
              disabled={!selectItems.length}
              onPress={print}
            />
          </FootBar>
        )
      }
    >
      <View style={styles.page}>
        <ReportList
          onItemClick={
            isSelectMode
              ? (row) => store.checkRow(row as TableListCellItem<OwedGroup>, !row.checked)
              : undefined
          }
        />
      </View>
    </HeaderPage>
  );
});

/** Chooses the owed goods to deliver, where sales and deliveries are separate. */
export const SaleDeliverScreen = withLocalStore(OwedListPage, SaleDeliverStore);

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center' },
});
