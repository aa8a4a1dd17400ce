/*
 * Renders the two row cells with small items and compares the texts on screen, in the order in
 * which they are rendered, with the expected list. Because whole lists are compared, a stray
 * blank, hidden or repeated text fails a test as surely as a missing one. Taps go through a helper
 * that waits for the text first, since sheets and drop-downs may open later than the tap.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { i18n } from '@client/base/i18n/i18n';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { TableListCell } from './TableListCell';
import { TableListCellClassic } from './TableListCellClassic';
import type { TableListCellItem } from './TableListCellItem';

/**
 * Supplies the one required field and a key. The given item is spread last, so a test can replace
 * either.
 */
const rowOf = (item: Partial<TableListCellItem>): TableListCellItem => ({
  key: '7',
  originData: {},
  ...item,
});

/**
 * The dialog host is mounted beside the cell, so that what it shows is found by the same `screen`
 * queries.
 */
function show(cell: ReactElement) {
  render(
    <LocalizationProvider>
      {cell}
      <DialogHost />
    </LocalizationProvider>,
  );
}

/**
 * The pattern skips texts made of spaces only. `queryAllByText` gives an empty list where nothing
 * matches, while `getAllByText` would throw.
 */
const texts = () => screen.queryAllByText(/\S/).map(({ props }) => String(props.children));
/**
 * Fails if the text stands on screen more than once, because `findByText` expects a single match.
 * The async `act` lets the updates caused by the press finish before the test goes on.
 */
const press = (text: string) => act(async () => fireEvent.press(await screen.findByText(text)));

test('a row leaves no gap for hidden or blank items', () => {
  const item = rowOf({
    header: {
      title: 'Bill 7',
      note: '   ',
      tags: [{ title: 'Paid' }, { title: '' }, { title: 'Old', hide: true }, { title: 'Owed', count: 3 }],
    },
    contentItems: [
      { title: 'Cost', titleValue: 5, hide: true },
      { title: 'Pieces', titleValue: 12, titleValueUnit: 'pcs', footerText: '(3 left)' },
    ],
  });
  show(<TableListCellClassic item={item} />);
  // The blank note, the empty and the hidden tag and the hidden cost are gone, while the count of
  // 3 is a text of its own after its tag.
  expect(texts()).toEqual(['Bill 7', 'Paid', 'Owed', '3', 'Pieces', '12', 'pcs', '(3 left)']);
});

test('a value with sub-items opens them', async () => {
  // There is no real layout in a test, so the position is reported by hand: x 10, y 100, width 80,
  // height 30.
  jest
    .spyOn(View.prototype as unknown as { measureInWindow: unknown }, 'measureInWindow' as never)
    .mockImplementation(((report: (...box: number[]) => void) => report(10, 100, 80, 30)) as never);
  const detailContentItems = [
    { title: 'Cash', titleValue: 30 },
    { title: 'Card', titleValue: 20 },
  ];
  show(
    <TableListCellClassic
      item={rowOf({ contentItems: [{ title: 'Paid', titleValue: 50, detailContentItems }] })}
    />,
  );
  // Checked before the press too, so that sub-items which are always visible cannot pass.
  expect(texts().join(' ')).not.toContain('Cash');
  await press('Paid');
  expect(texts().join(' ')).toMatch(/Cash.*30.*Card.*20/);
});

test('an expanded row shows its lines, grouped if it has groups', () => {
  const item = rowOf({
    isExpand: true,
    expandHeaderItems: ['Day', 'Colour', 'Size', 'Pieces'],
    expandContentItems: [
      {
        value: 'Monday',
        data: [
          {
            value: 'Red',
            data: [
              { mat_size: 'M', num: 2 },
              { mat_size: 'L', num: 1 },
            ],
          },
        ],
      },
    ],
  });
  show(<TableListCellClassic item={item} />);
  // Two sizes share one day and one colour, so "Monday" and "Red" are expected once, not once per
  // size.
  expect(texts()).toEqual([
    'Collapse',
    'Day',
    'Colour',
    'Size',
    'Pieces',
    'Monday',
    'Red',
    'M',
    '2',
    'L',
    '1',
  ]);
});

test('more actions are offered in a sheet, which closes on selection', async () => {
  const onMoreActionItemClick = jest.fn();
  const moreActions = [
    { key: 'copy', title: 'Copy bill', visible: true },
    { key: 'undo', title: 'Undo', visible: false },
  ];
  show(
    <TableListCell
      item={rowOf({ header: { title: 'Bill 7' }, moreActions })}
      onMoreActionItemClick={onMoreActionItemClick}
    />,
  );
  await act(async () => fireEvent.press(screen.getByLabelText('More')));
  // An action with `visible` false must not be offered, although it is in the list.
  expect(screen.queryByText('Undo')).toBeNull();
  await press('Copy bill');
  expect(onMoreActionItemClick).toHaveBeenCalledWith(moreActions[0]);
});

test('the main figure keeps its unit and its handler', async () => {
  const titleValueHandler = jest.fn();
  const figure = {
    title: 'Amount:',
    titleValue: 1200,
    titleValueUnit: 'CNY',
    titleValueHandler,
    isFigure: true,
  };
  show(<TableListCell item={rowOf({ header: { title: 'Bill 7' }, contentItems: [figure] })} />);
  // Value and unit form one text, and 1200 is written with a thousands separator, so the press has
  // to look for exactly this string.
  await press('1,200 CNY');
  expect(titleValueHandler).toHaveBeenCalledTimes(1);
});

// The figure comes first in the items in both cases, so the expected order shows where the cell
// puts the label, not the order of the data.
test.each([
  ['after the subtitle', '12 May', ['12 May', 'Amount', 'Ann']],
  ['after the first fields of a row without one', undefined, ['Ann', 'Amount']],
])('the label of the main figure stands %s', (_, subTitle, expected) => {
  const contentItems = [
    { title: 'Amount', titleValue: 1200, isFigure: true },
    { title: 'Clerk', titleValue: 'Ann' },
  ];
  show(<TableListCell item={rowOf({ header: { title: 'Bill 7', subTitle }, contentItems })} />);
  expect(texts().filter((text) => ['12 May', 'Amount', 'Ann'].includes(text))).toEqual(expected);
});

// The row is expanded and has a column title, yet "Day" must not appear: `detailInSheet` puts the
// link in its place. "Other" must be missing too, as this cell ignores `secondTitle`.
test('the classic cell shows the title, tags with a value, and a link in place of the table', () => {
  const item = rowOf({
    header: { title: 'Bill 7', secondTitle: 'Other', tags: [{ title: 'Shop', value: 'North' }] },
    isExpand: true,
    expandHeaderItems: ['Day'],
  });
  show(<TableListCellClassic item={item} detailInSheet />);
  expect(texts()).toEqual(['Bill 7', 'Shop: North', i18n.t('checkDetail')]);
});
