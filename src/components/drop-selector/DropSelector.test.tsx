/*
 * Opens the list twice and closes it once through the handle and once by unmounting, while one
 * array records the order of the callbacks.
 */
import { pressText, renderWithSheets } from '@client/vek-component/drop-sheet/testSheet';
import { act, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { DropSelector, type DropSelectorHandle } from './DropSelector';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('rows open below the title, update with the page, and close on request or when the page is left', async () => {
  const told: string[] = [];
  const selector = createRef<DropSelectorHandle>();
  // A function, so that `update` can render the same selector with another row while the list is
  // open.
  const title = (row: string) => (
    <DropSelector
      ref={selector}
      title="Account"
      dropSelectorWillShow={() => told.push('show')}
      dropSelectorWillHidden={() => told.push('hide')}
      renderContent={() => <Text>{row}</Text>}
    />
  );
  const { update, unmount } = renderWithSheets(title('Income'));

  await pressText('Account');
  update(title('Expenses'));
  expect(screen.getByText('Expenses')).toBeOnTheScreen();
  await act(async () => {
    selector.current?.destroy();
    // Checked before time advances: the hide callback comes when closing starts, and the rows are
    // gone only after the 300 ms below.
    expect(told).toEqual(['show', 'hide']);
    await jest.advanceTimersByTimeAsync(300);
  });
  expect(screen.queryByText('Expenses')).toBeNull();

  await pressText('Account');
  unmount();
  // No time passes after the unmount, so the second "hide" must come at once.
  expect(told).toEqual(['show', 'hide', 'show', 'hide']);
});
