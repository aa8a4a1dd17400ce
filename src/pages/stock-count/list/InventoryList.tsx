import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { StockTakeRow } from '@client/contract/inventory';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { stockTakeKind } from '@/billing/kinds/stockTake';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { FilterDefaults, FilterRow } from '@/components/list-filter/filterRow';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import { usePadLayout } from '@/hooks/usePadLayout';
import { showBillDetailPanel } from '@/pages/bill-detail-view/panel/BillDetailModalView';
import { InventoryListStore } from './InventoryListStore';

export interface InventoryListParams {
  /** Filters that are set when the list opens. */
  defaultValue?: FilterDefaults;
  /** Replace the list's own filters. */
  filterOptions?: readonly FilterRow[];
}

const { type: billType } = stockTakeKind;

export const InventoryList = withLocalStore(
  observer(function InventoryList({ defaultValue, filterOptions }: InventoryListParams) {
    const store = useLocalStore<InventoryListStore>();
    const navigation = useNavigation();
    const { pane } = useSplitPane();
    const isPad = usePadLayout();
    const openDetail = useOpenRowDetail();
    const load = useListLoad(store);
    useBillChanges(stockTakeKind, () => load(true));
    useLayoutEffect(() => {
      store.filterOptions = filterOptions;
      if (defaultValue) store.defaultFilterUpdate(defaultValue);
    }, [store, defaultValue, filterOptions]);

    function open({ id, billno }: StockTakeRow) {
      if (isPad && !pane) showBillDetailPanel({ id, billType, billno, navigation });
      else openDetail('NewBillDetail', { id, billType, orderNo: billno }, id);
    }

    return (
      <PageTableExtView
        store={store}
        onItemClick={({ originData }) => open(originData)}
        onAddBtnClick={() => navigation.navigate('InventoryFormScreen')}
      />
    );
  }),
  InventoryListStore,
);
