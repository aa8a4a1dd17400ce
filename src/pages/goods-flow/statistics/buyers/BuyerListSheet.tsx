/*
 * Shows the buyers of a style in a sheet, as a table whose columns can be changed. Filter and
 * columns go from the props into a local store, which the table reads and loads from. A tap on a
 * row closes the sheet before the caller hears of it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import type { BuyerRow, StyleFigureFilter } from '@client/contract/goodsStatistics';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { observer } from 'mobx-react-lite';
import { useCallback, useLayoutEffect } from 'react';
import type { BuyerColumn } from './buyerColumns';
import { RecordsTable } from './RecordsTable';
import { BuyerListStore } from './StyleRecordsStore';

interface BuyerListProps {
  /**
   * The starting columns. A new array replaces the columns in the store, including changes made in
   * the table, so keep it stable between renders.
   */
  headerRows: readonly BuyerColumn[];
  params: StyleFigureFilter;
  /** Called after the sheet has closed. */
  handleClickCustomerBuyItem(row: BuyerRow): void;
}

const BuyerList = observer(function BuyerList({
  headerRows,
  params,
  handleClickCustomerBuyItem,
}: BuyerListProps) {
  const { t } = useTranslation();
  const store = useLocalStore<BuyerListStore>();
  // Has to be a layout effect: the table is a child, and its passive effect, which requests the
  // first page, would run before a passive effect here. The request would then go out with an
  // empty scope and no sort.
  useLayoutEffect(() => {
    store.scope = params;
    store.setColumns(headerRows);
  }, [store, params, headerRows]);
  // Waiting for hide means the caller can navigate or open another dialog without this sheet still
  // in front.
  const open = useCallback(
    (row: BuyerRow) => slideModal.hide().then(() => handleClickCustomerBuyItem(row)),
    [handleClickCustomerBuyItem],
  );

  return (
    <TallSheet
      title={t('_goods.takeGoodsCustomer')}
      bottomWrapStyle={{ flex: 1 }}
      onClose={() => slideModal.hide()}
    >
      <RecordsTable
        store={store}
        columns={store.columns}
        fixedLeftColumn={1}
        onColumnsChange={(columns) => store.setColumns(columns)}
        onRowClick={open}
      />
    </TallSheet>
  );
});

export const BuyerListSheet = withLocalStore(BuyerList, BuyerListStore);
