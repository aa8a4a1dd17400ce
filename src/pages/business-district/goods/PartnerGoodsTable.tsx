/*
 * Connects a partner goods store to the shared paging table. The page logic supplies the list
 * properties, while the rows come from the store, unwrapped to the plain goods that the column
 * renderers expect. Being an observer, it renders again when store data it reads changes.
 */
import type { PartnerGoodsRow } from '@client/contract/partners';
import { Table, type TableColumn } from '@client/vek-component/table/Table';
import { observer } from 'mobx-react-lite';
import { PageTableBody, usePageTable } from '@/components/page-tableview/PageTableView';
import type { PartnerGoodsStore } from './PartnerGoodsStore';

interface PartnerGoodsTableProps {
  store: PartnerGoodsStore;
  /** Stable between renders. */
  columns: readonly TableColumn<PartnerGoodsRow>[];
  /**
   * Without it the table gets no click handler at all.
   */
  onRowClick?(row: PartnerGoodsRow): void;
}

/** A partner's goods in a table, under their search. */
export const PartnerGoodsTable = observer(function PartnerGoodsTable(props: PartnerGoodsTableProps) {
  const { store, columns, onRowClick } = props;
  const view = { store };
  const page = usePageTable(view);
  return (
    <PageTableBody
      view={view}
      page={page}
      renderTable={(list) => (
        <Table
          {...list}
          columns={columns}
          data={store.rows.map(({ originData }) => originData)}
          rowHeight={56}
          onRowClick={onRowClick && (({ data }) => onRowClick(data as PartnerGoodsRow))}
        />
      )}
    />
  );
});
