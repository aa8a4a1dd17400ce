/*
 * Shows the two table components with generated rows: one with grouped, fixed and merged columns,
 * the other with sortable heads and explicit widths. A press on a row only raises a toast, and the
 * sort marks are fixed props, so the data order never changes.
 */
import { toast } from '@client/base/dialogs/toast';
import { Table, type TableColumn } from '@client/vek-component/table/Table';
import { ListTableView } from '@/components/sort-bar/ListTableView';
import { DemoPage } from './DemoPage';

/**
 * Two colours by three sizes give six rows, with those of one colour adjacent. Price depends on
 * the colour alone, 59 or 60, so merging it per group hides no differing value; stock runs 0, 12,
 * 24 within each colour.
 */
const skus = ['Black', 'Cream'].flatMap((color, group) =>
  ['S', 'M', 'L'].map((size, index) => ({
    color,
    size,
    price: 59 + group,
    stock: 12 * index,
    place: 'A-01-3',
  })),
);

const columns: TableColumn<(typeof skus)[number]>[] = [
  { key: 'color', title: 'color', fixed: 'left' },
  { key: 'size', title: 'size' },
  { key: 'price', title: 'mergeOnGroup', width: 120, align: 'right', mergeOnGroup: true },
  { key: 'place', title: 'place', width: 120 },
  { key: 'stock', title: 'stock', align: 'right', fixed: 'right' },
];

/**
 * Cells are positional: each row needs four, matching tableHead and widthArr below. The amount is
 * 59 times the quantity, so row 1 has '119' and 7080 - 59 = 7021, and both columns fall together.
 */
const ranking = Array.from({ length: 12 }, (_, index) => [
  '',
  { styleName: 'Linen shirt with a long name', styleCode: `A-${index}` },
  String(120 - index),
  { title: 7080 - 59 * index, fontWeight: '600' as const },
]);

export function TablesDemo() {
  return (
    <DemoPage title="Table, ListTableView">
      <Table
        columns={columns}
        data={skus}
        groupOptions={{ groupKey: 'color' }}
        scrollEnabled={false}
        onRowClick={({ index }) => toast.show(String(index))}
      />
      <ListTableView
        tableHead={[
          { title: '#' },
          { title: 'goods' },
          { title: 'num', sortField: 'num', selected: true, sortfieldOrder: 1, align: 'right' },
          { title: 'money', sortField: 'money', align: 'right' },
        ]}
        widthArr={[40, 190, 80, 90]}
        dataList={ranking}
        itemClick={(row) => toast.show(String(row))}
      />
    </DemoPage>
  );
}
