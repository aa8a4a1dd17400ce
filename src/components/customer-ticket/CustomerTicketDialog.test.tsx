/*
 * Runs the dialog on an in-memory store with fake timers, through being unbound, bound, unlinked
 * and closed. The number of loads after each wait shows whether polling is running.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { NO_TICKET, type TicketStore } from './CustomerTicket';
import { CustomerTicketDialog } from './CustomerTicketDialog';

/**
 * The URL is already there, so the first poll comes after 3000 ms and not at once.
 */
const SHOWN = { ...NO_TICKET, dwid: '7', shopid: '1', callbackUrl: 'https://shop.example/bind' };

afterEach(() => jest.useRealTimers());

test('polls until the customer is bound, and again after unlinking', async () => {
  jest.useFakeTimers();
  const asked = jest.fn();
  // Each load reads this variable afresh, so assigning it sets what the next poll finds.
  let answer: Partial<typeof SHOWN> = { flag: 0 };
  const store: TicketStore = observable({
    customerTicketInfo: SHOWN,
    async loadTicketInfo(of: Parameters<TicketStore['loadTicketInfo']>[0]) {
      asked(of);
      runInAction(() => {
        store.customerTicketInfo = { ...SHOWN, ...answer };
      });
    },
    async cancelTicketBind() {
      runInAction(() => {
        store.customerTicketInfo = { ...SHOWN, callbackUrl: '' };
      });
    },
  });
  // The asynchronous advance lets the awaited load settle, after which the dialog can set its next
  // timer.
  const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
  const view = render(
    <LocalizationProvider>
      <CustomerTicketDialog store={store} onClose={() => {}} />
      <DialogHost />
    </LocalizationProvider>,
  );
  await wait(3000);
  expect(asked.mock.calls).toEqual([[{ dwid: '7', shopid: '1' }]]);
  expect(screen.getByText('Save picture')).toBeTruthy();

  answer = { flag: 1, nickName: 'Ann' };
  await wait(3000);
  expect(screen.getByText('Linked to: Ann')).toBeTruthy();
  expect(screen.queryByText('Save picture')).toBeNull();
  // Three more polls would fit into this time.
  await wait(9000);
  expect(asked).toHaveBeenCalledTimes(2);

  answer = { flag: 0 };
  fireEvent.press(screen.getByText('Unlink'));
  await wait(500);
  fireEvent.press(screen.getByText('Confirm'));
  // Unlinking empties `callbackUrl`, so polling restarts without delay and 100 ms are enough for
  // the third load, which brings the code back.
  await wait(100);
  expect(asked).toHaveBeenCalledTimes(3);
  expect(screen.getByText('Save picture')).toBeTruthy();

  view.unmount();
  await wait(9000);
  expect(asked).toHaveBeenCalledTimes(3);
});
