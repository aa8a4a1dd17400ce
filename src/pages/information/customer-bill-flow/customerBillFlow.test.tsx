/*
 * Renders the customer statement page against a local test service and checks what it shows and
 * which requests it sends. Each test opens the page for the same customer. Tests that need
 * particular bills or goods replace the service's answer in `beforeOpen`, ahead of the page's
 * first request. Loading is asynchronous, so the tests wait for a text or for a recorded call
 * before they judge the result.
 */
import { orderedSkus, saleSumOps } from '@client/contract/saleSums';
import { type BillFlow, statementOps } from '@client/contract/statements';
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { receivableAdjustKind } from '@/billing/kinds/moneyBillKinds';
import { testRequester } from '../../../../local-server/testRequester';

test('the statement follows an adjustment of the debt in the list beside it', async () => {
  const service = await renderPage('CustomerBillFlow', { dwId: '2002', dwName: 'Ann' });
  // The first load has to be recorded before the event goes out; otherwise a second call could not
  // be put down to the event.
  await waitFor(() => expect(service.callsOf(statementOps.billFlow)).toHaveLength(1));
  act(() => receivableAdjustKind.event.emit());
  await waitFor(() => expect(service.callsOf(statementOps.billFlow)).toHaveLength(2));
});

test('a bill that was entered on another day than its own shows its date', async () => {
  // Both bills were entered on 5 March and so belong to the same day. Only the `prodate` added
  // below tells them apart.
  const bill = {
    ...{ typeName: 'Sales bill', shopName: 'Market Street', createoptime: '2026-03-05 14:01:00' },
    ...{ totalnum: '0', receivable: '5', received: '5' },
  };
  await renderPage(
    'CustomerBillFlow',
    { dwId: '2002', dwName: 'Ann' },
    {
      async beforeOpen(service) {
        // Takes the service's own answer and replaces just its bill list, so the other fields keep
        // their usual form.
        const { data } = await testRequester(service)(statementOps.billFlow, {
          ...{ dwid: '2002', shopid: '1' },
          ...{ prodate1: '2026-02-01', prodate2: '2026-03-31' },
        });
        const billList: BillFlow['billList'] = [
          { ...bill, id: '1', billno: 'XS1', prodate: '2026-03-05' },
          { ...bill, id: '2', billno: 'XS2', prodate: '2026-02-28' },
        ];
        service.change(statementOps.billFlow, { data: { ...data, billList } });
      },
    },
  );
  // The bill whose `prodate` is the day of entry shows its time, the other one its date:
  // 2026-02-28 appears as 26-02-28.
  await screen.findByText('14:01 · Market Street');
  screen.getByText('Bill date 26-02-28 · Market Street');
});

test('balances and amounts that the service does not send are left out instead of shown as 0', async () => {
  await renderPage(
    'CustomerBillFlow',
    { dwId: '2002', dwName: 'Ann' },
    {
      beforeOpen(service) {
        // The bill has no amounts at all, and the fields around it are null, so the page has to
        // tell a missing value from a 0.
        const bill = { id: '1', billno: 'XS1', typeName: 'Sales bill', createoptime: '2026-03-05 14:01:00' };
        const data = { balance: null, summary: { backSum: null, specialMoneySum: null }, billList: [bill] };
        service.change(statementOps.billFlow, { data });
      },
    },
  );
  // Waiting for the bill comes first: on a page that is still loading, the check for absent texts
  // would pass without proving anything.
  await screen.findByText('Sales bill XS1');
  expect(screen.queryByText(/balance ¥|debt ¥|^Closing|^Received/i)).toBeNull();
  // Other charges and adjustments: the summary always has them, except for a 0.
  expect(screen.getAllByText(/^-?¥/).map(({ props }) => props['children'])).toEqual(['¥0', '¥0']);
});

test('the colours and sizes of a style are requested in their order', async () => {
  const goods = { styleid: '10001', code: 'A1', name: 'Coat', num: '1', money: '5' };
  // There is no summary in this answer; the store puts an empty object in its place.
  const data = { goodsList: [goods] };
  const service = await renderPage(
    'CustomerBillFlow',
    { dwId: '2002', dwName: 'Ann' },
    { beforeOpen: (started) => started.change(statementOps.billFlow, { data }) },
  );
  await pressText('Goods');
  await pressText('Coat');
  await waitFor(() => expect(service.callsOf(saleSumOps.byColorAndSize)).toHaveLength(1));
  const [call] = service.callsOf(saleSumOps.byColorAndSize);
  // `toMatchObject` compares the listed parameters only, so further ones do not break the test.
  expect(call!.params).toMatchObject({ styleid: '10001', search_sum: '1', sortField: orderedSkus.sortField });
});
