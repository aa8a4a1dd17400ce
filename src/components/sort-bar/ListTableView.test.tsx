/*
 * Checks which handler of the table receives a press, first with handlers for heads and cells,
 * then with the row handler alone.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ListTableView } from './ListTableView';

test('only heads with a sort field can be pressed, and a press reports its cell or else its row', () => {
  const onTouchHeadSortItem = jest.fn();
  const onTouchCellItem = jest.fn();
  const itemClick = jest.fn();
  const table = {
    tableHead: [{ title: 'Rank' }, { title: 'Sold', sortField: 'num' }],
    widthArr: [40, 80],
    dataList: [
      ['first', '70'],
      ['second', { title: '60' }],
    ],
    itemClick,
  };
  render(<ListTableView {...table} {...{ onTouchHeadSortItem, onTouchCellItem }} />, {
    wrapper: LocalizationProvider,
  });
  // The text '2' is the rank of row 1, so pressing it reports 'second', the cell that the rank
  // replaces.
  for (const text of ['Rank', 'Sold', '2', '70']) fireEvent.press(screen.getByText(text));
  expect(onTouchHeadSortItem.mock.calls).toEqual([[table.tableHead[1]]]);
  expect(onTouchCellItem.mock.calls).toEqual([
    ['second', 1, 0],
    ['70', 0, 1],
  ]);

  // Without `onTouchCellItem` the cells are plain views, so the press on '60' reaches row 1.
  screen.rerender(<ListTableView {...table} />);
  fireEvent.press(screen.getByText('60'));
  expect(itemClick.mock.calls).toEqual([[1]]);
});
