/*
 * Checks the column arithmetic by calling it directly, and the two table components by rendering
 * them, reading their texts in order and pressing heads or rows. The layout cases need no
 * rendering, because widths go in and blocks come out. The component tests run inside
 * `LocalizationProvider`, and compare what the callbacks received with the rows or columns that
 * went in.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Table, type TableColumn } from './Table';
import { TableView, type TableViewColumn, type TableViewProps } from './TableView';
import { type ColumnLayout, figuresWidth, layOutTable } from './tableLayout';

const left: ColumnLayout = { width: 100, fixed: 'left' };
const right: ColumnLayout = { width: 100, fixed: 'right' };

// Each case lists the widths expected in the left, middle and right block. In the first, 100 + 300
// = 400 is stretched by 800 / 400 = 2. In the third, the fixed columns take 300, more than 0.7 *
// 400 = 280, so the right one joins the end of the middle and the remaining 200 fit. In the last,
// 200 exceeds 140, so the inner left column moves to the front of the middle.
test.each([
  ['a narrow table is stretched', [left, { width: 300 }], 800, [[200], [600], []]],
  ['a wide table keeps its widths', [left, { width: 500 }, right], 400, [[100], [500], [100]]],
  [
    'crowded right columns scroll first',
    [left, left, { width: 500 }, right],
    400,
    [[100, 100], [500, 100], []],
  ],
  ['then the inner left ones', [left, left, { width: 500 }], 200, [[100], [100, 500], []]],
])('%s', (_, columns, viewport, widths) => {
  const layout = layOutTable(columns, viewport);
  const blocks = [layout.left, layout.middle, layout.right];
  expect(blocks.map((block) => block.map(({ _realWidth }) => _realWidth))).toEqual(widths);
});

// At size 12 a character counts 0.6 * 12 = 7.2, so '12,345' needs 44 after rounding up, plus 16 of
// padding. 'Summer dress 2' starts with a letter and doesn't match as a figure, so it gets the
// bare padding, just like the empty text.
test('a figure has room for its unit, but not for a text that may wrap', () => {
  const [text, short, long, figure, withUnit] = ['', '5', 'Summer dress 2', '12,345', '12,345pcs'].map(
    (cell) => figuresWidth([cell], 12),
  );
  expect(long).toBe(text);
  expect(figure).toBeGreaterThan(short!);
  expect(withUnit).toBeGreaterThan(figure! + 18);
});

describe('TableView', () => {
  // `name` and `sum` are read from `tableData`, while `render` receives the whole row and can
  // therefore use `key`.
  const data = [{ key: 'a', tableData: { name: 'Anna', sum: '-12345.5' } }];
  type Row = (typeof data)[number];
  const columns: TableViewColumn<Row>[] = [
    { dataIndex: 'name', title: 'Name' },
    { dataIndex: 'sum', title: 'Sum', isFigure: true },
    { dataIndex: 'action', title: 'Action', render: ({ key }) => `Open ${key}` },
  ];

  // `TableView` keeps no sort state, so this wrapper feeds the next columns back in. Without that,
  // repeated presses on a head would all start from the unsorted columns and report 0.
  function Sorted(props: Partial<TableViewProps<Row>>) {
    const [shown, setShown] = useState(columns);
    return (
      <TableView
        {...props}
        data={data}
        columns={shown}
        onColumnsChange={(next, change) => {
          setShown(next);
          props.onColumnsChange?.(next, change);
        }}
      />
    );
  }

  test('a head sorts up, down and not at all, and another head starts again', () => {
    const onColumnsChange = jest.fn();
    render(<Sorted onColumnsChange={onColumnsChange} />, { wrapper: LocalizationProvider });
    // The third press on Sum deselects it, and the change then has no `sortMode`. Pressing Name
    // clears Sum, so the last press starts at 0 again instead of going on to 1.
    for (const title of ['Sum', 'Sum', 'Sum', 'Sum', 'Name', 'Sum']) fireEvent.press(screen.getByText(title));
    expect(onColumnsChange.mock.calls.map(([, { sortMode }]) => sortMode)).toEqual([
      0,
      1,
      undefined,
      0,
      0,
      0,
    ]);
  });

  test('rows are numbered before the left columns, and the filter button replaces the last right head', () => {
    const onFilterClick = jest.fn();
    render(<Sorted fixedLeftColumn={1} fixedRightColumn={2} onFilterClick={onFilterClick} />, {
      wrapper: LocalizationProvider,
    });
    // One fixed left column is enough to bring in the row numbers. Of the two right columns only
    // the last, Action, gives up its head, while its cell stays.
    expect(screen.getAllByText(/./).map(({ children }) => children.join(''))).toEqual([
      ...['No.', 'Name', 'Sum', 'Filter'],
      ...['1', 'Anna', '-12,345.5', 'Open a'],
    ]);
    fireEvent.press(screen.getByText('Filter'));
    expect(onFilterClick).toHaveBeenCalled();
  });
});

describe('Table', () => {
  const rows = [
    { color: 'Red', price: 'p1', size: 'S' },
    { color: 'Blue', price: 'p2', size: 'M' },
    { color: 'Red', price: 'p3', size: 'L' },
    { color: 'Blue', price: 'p4', size: 'XL' },
  ];
  type Row = (typeof rows)[number];
  const ready = [
    { name: 'Red', _children: [rows[0]!, rows[2]!] },
    { name: 'Blue', _children: [rows[1]!, rows[3]!] },
  ];

  // The last value is the index expected for the row with XL. When merged, the Blue group starts
  // after the two Red rows, so XL is 2 + 1 = 3. Plain rows form no groups, so `mergeOnGroup`
  // leaves all four prices visible.
  test.each([
    ['basic groups', ready, { valueKey: 'name' }, false, 'Red p1 p3 S L Blue p2 p4 M XL', 1],
    ['merged groups', ready, { valueKey: 'name' }, true, 'Red p1 S L Blue p2 M XL', 3],
    ['rows grouped by a field', rows, { groupKey: 'color' }, true, 'Red p1 S L Blue p2 M XL', 3],
    ['plain rows', rows, undefined, true, 'Red p1 S Blue p2 M Red p3 L Blue p4 XL', 3],
  ])('%s', (_, data, groupOptions, mergeOnGroup, texts, index) => {
    const columns: TableColumn<Row>[] = [
      { key: 'color', fixed: 'left' },
      { key: 'price', mergeOnGroup },
      { key: 'size' },
    ];
    const onRowClick = jest.fn();
    render(<Table<Row> columns={columns} data={data} groupOptions={groupOptions} onRowClick={onRowClick} />, {
      wrapper: LocalizationProvider,
    });
    expect(
      screen
        .getAllByText(/./)
        .flatMap(({ children }) => children)
        .join(' '),
    ).toBe(texts);
    fireEvent.press(screen.getByText('XL'));
    expect(onRowClick.mock.calls).toEqual([[{ data: rows[3], index }]]);
  });
});
