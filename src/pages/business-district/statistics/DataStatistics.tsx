/*
 * Shows the statistics as a grid of goods cells. The list store is created for the page and handed
 * to the table view, which calls back for each cell and for the list itself. The window width
 * decides the number of columns, and a change of stock triggers a new load.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { PartnerStatisticsRow } from '@client/contract/partners';
import { observer } from 'mobx-react-lite';
import { cloneElement, type ReactElement, useCallback } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsCell } from './GoodsCell';
import { StatisticsListStore } from './StatisticsListStore';

const Statistics = observer(function Statistics() {
  const store = useLocalStore<StatisticsListStore>();
  const { width } = useWindowDimensions();
  // The count is also the key of the list. A resize that changes it mounts a new list, while one
  // that keeps it just gives the cells a new width.
  const columns = getNumberOfCols(width);
  const load = useListLoad(store);
  useBillChanges('stock', () => void load(true));

  // Keeps the same function until the width or the column count changes.
  const renderItem = useCallback(
    ({ item }: { item: TableListCellItem<PartnerStatisticsRow> }) => (
      <GoodsCell style={item.originData} width={width} columns={columns} />
    ),
    [width, columns],
  );
  return (
    <PageTableExtView
      store={store}
      onRenderItemHandler={renderItem}
      onRenderCustomList={(list) =>
        // A list can't change its number of columns.
        cloneElement(list as ReactElement<{ numColumns: number }>, { key: columns, numColumns: columns })
      }
    />
  );
});

/** The figures of the user's goods on the partner network. Its filter outlives the page. */
export const DataStatistics = withLocalStore(Statistics, StatisticsListStore);
