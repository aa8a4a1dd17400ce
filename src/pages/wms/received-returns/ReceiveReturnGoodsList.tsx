/*
 * Shows the customers' return orders as a searchable, filterable and sortable list, from which an
 * order is opened, shared as text or printed as barcode labels. The controls write to a store
 * created for this page, and the observer draws the list again when that store changes. A row
 * carries enough for sharing, but labels need the order's lines, so printing loads the detail
 * first. A tap leads to the form, which gets a callback to reload the list.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { i18n } from '@client/base/i18n/i18n';
import type { ReturnOrderRow } from '@client/contract/customerReturnOrders';
import { permissionMap } from '@client/contract/permissions';
import { ShareTarget } from '@client/platform/chat-app/types';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { Page } from '@client/vek-component/layout/Page';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import { pressSortItem } from '@client/vek-component/list/sortItems';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { receiveReturnKind } from '@/billing/kinds/receiveReturn';
import { groupLines } from '@/billing/lines/groups';
import { labelSections } from '@/billing/lines/labelSections';
import { startRounding } from '@/billing/money/rounding';
import { useNavigation as useHostNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import { shareText } from '@/core/share/sharing';
import type { ReturnNavigation } from './flowRoutes';
import { ReceiveReturnApi } from './ReceiveReturnApi';
import { ReceiveReturnGoodsListStore } from './ReceiveReturnGoodsListStore';
import { ReturnGoodsListCell } from './ReturnGoodsListCell';

const List = observer(function ReceiveReturnGoodsList() {
  const { t } = i18n;
  const store = useLocalStore<ReceiveReturnGoodsListStore>();
  const navigation = useNavigation<ReturnNavigation>();
  // Two navigators are in use: the one above moves between the pages of this flow, while this one
  // goes to openBillLabels, whose page belongs to the host app.
  const hostNavigation = useHostNavigation();
  const permissions = useGlobalData(PermissionSvc);
  const printSvc = useGlobalData(PrintSvc);
  const [form] = useCustomForm<FormValues>();
  // Asks for page 1, while the form's callback below calls reload() instead.
  useUnclearChanges(() => store.load(1));

  // Takes just the id from the row, since the lines to be labelled come with the detail. The
  // caller discards the promise with void, so nothing in the list waits for the labels.
  async function printLabels({ id: pk }: ReturnOrderRow) {
    const { value } = await runWithLoading(() => ReceiveReturnApi.getReturnGoodsDetail({ pk }));
    // An answer without data ends the action here, and no label page opens. Otherwise the lines
    // are first grouped and then turned into label sections, because labelSections works on the
    // result of groupLines.
    if (value?.data)
      openBillLabels(printSvc, hostNavigation, {
        skus: labelSections(groupLines(value.data.details, startRounding(2))),
        billType: receiveReturnKind.type,
      });
  }

  // Builds one line of text per field and drops the empty ones, so that no blank lines are sent.
  // An order 12 of Ann with an address but no remark gives three lines: the title with #12, Ann,
  // and the address.
  const share = ({ billno, dwname, receiverAddress, remark }: ReturnOrderRow) =>
    shareText({
      type: ShareTarget.chat,
      text: [`${t('customerReturn')} #${billno}`, dwname, receiverAddress, remark].filter(Boolean).join('\n'),
    });

  return (
    <Page pageMode="safeArea">
      <NavigationHeader titleItem={t('_warehouse.receiveReturns')} />
      <ListSearchBar
        filterHidden
        showDate
        showAllDate
        placeholder={t('returns.search')}
        value={store.searchKey}
        date={store.date}
        onChangeText={(text) => store.setSearchKey(text)}
        onDateChange={(range) => store.setDate(range)}
      />
      <ListFilterView
        showFilterBtn
        saveKey="ReceiveReturnList"
        form={form}
        configs={store.filterConfigs}
        value={store.filterValue}
        topLeftNode={
          <SortBar
            items={store.sortOptions}
            onItemClick={(item) => store.setSortOptions(pressSortItem(store.sortOptions, item))}
          />
        }
        onChange={(values) => store.setFilterValue(values)}
      />
      <RefreshList
        initFetch
        data={store.list}
        pagination={store.pagination}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
        renderItem={({ item }) => (
          <ReturnGoodsListCell
            data={item}
            showShare
            showPrint={permissions.hasPermission(permissionMap.returnNotice.printBarcode.id)}
            onShare={() => share(item)}
            onPrintBarcode={() => void printLabels(item)}
            onClick={() =>
              navigation.navigate('vek-receive-return-goods-form', {
                id: item.id,
                // Passed as a function because the form decides when the list is out of date. It
                // is called when the order was changed or received, so a row doesn't keep its old
                // state after the user comes back.
                refresh: () => void store.reload(),
              })
            }
          />
        )}
      />
    </Page>
  );
});

/**
 * The wrapper supplies the store that useLocalStore reads inside List, so pages must use this
 * export and not List itself.
 */
export const ReceiveReturnGoodsList = withLocalStore(List, ReceiveReturnGoodsListStore);
