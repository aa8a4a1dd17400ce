/*
 * Runs the pages of both sorts of return notice against the local server, from the press of a
 * button to the bill in the book. open posts a notice and renders its form, and the tests then
 * save, count, stock out or void it through the texts on the screen. Besides the booked quantities
 * and amounts they check how the lists behind the form are told to reload.
 */
import { customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { PartnerKind } from '@client/contract/values';
import { pressKeys } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { BillKind } from '../../../local-server/book/Bill';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { pricedLine } from '../../../local-server/book/lines';
import { filterRows } from '../../../local-server/core/sums';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { partners } from '../../../local-server/seed/partners';
import { COAT, TestShop } from '../../../local-server/TestShop';

type Notice = { num: string; price: string };

/** Opens a saved notice for one coat, from the provider of the coats or from Ann. */
async function open(kind: BillKind, { num, price }: Notice) {
  let shop!: TestShop;
  // The id is known only after beforeLaunch has posted the notice, so it is written into this same
  // object later. Object.assign below returns the object itself; a copy would keep the empty id.
  const params = { id: '' };
  const refresh = jest.fn();
  const isToProvider = kind === providerReturnNoticeKind;
  const service = await renderPage(
    isToProvider ? 'ReturnGoodsNotiForm' : 'SaleReturnGoodsNotiForm',
    isToProvider ? Object.assign(params, { refresh }) : params,
    {
      login: ENGLISH_LOGIN,
      beforeLaunch(started) {
        shop = new TestShop(started);
        const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
        const partnerId = isToProvider ? shop.set.table(styles).get(COAT).dwid : shop.ann;
        const lines = [pricedLine(sku, { num, price, cost: '20' })];
        params.id = shop.book.post(kind, { shopId: '1', partnerId, lines }, { operatorId: '101' }).id;
      },
    },
  );
  // The goods appear once the notice has loaded, and presses before that would miss them.
  await screen.findByTestId(`spu_${COAT}`);
  return { shop, service, refresh, id: params.id };
}

/**
 * Both form routes end in NotiForm and the routes of the lists don't, so one pattern serves for
 * customers and providers.
 */
const hasClosed = () => waitFor(() => expect(currentRoute().name).not.toMatch(/NotiForm$/));

// Choosing another provider makes the form differ from the saved notice, so the stock-out is
// refused until the notice was saved and opened again.
test('goods go back to their provider as announced', async () => {
  const { shop, refresh, id } = await open(providerReturnNoticeKind, { num: '5', price: '20' });
  const { dwid } = shop.set.table(styles).get(COAT);
  const providers = filterRows(shop.set.table(partners).all(), {
    dwxzcode: PartnerKind.provider,
    delflag: '0',
  });
  // The provider must differ from the one on the notice, or nothing would have changed and the
  // stock-out would go through.
  const otherProvider = providers.find((one) => one.id !== dwid)!.name;
  await pressText(/^Supplier\*?$/);
  await pressText(otherProvider);
  await screen.findByTestId(`spu_${COAT}`);
  await pressText('Stock out');
  await screen.findByText('The supplier has changed, please save the notice first');

  await pressText('Save');
  await hasClosed();
  // Saving has closed the page. It opens again with the same refresh, so that the mock collects
  // the calls of both visits.
  await act(async () => masterNavigator.navigate('ReturnGoodsNotiForm', { id, refresh }));
  await screen.findByText(otherProvider);
  await pressText('Stock out');
  await hasClosed();
  // 5 pieces at 20 make 100, negative because the goods leave the shop.
  expect(shop.newBills(purchaseKind)).toMatchObject([{ totalNum: '-5', total: '-100' }]);
  // Intended: after an edit the whole list reloads, not only the row.
  expect(refresh.mock.calls).toEqual([[undefined], [id]]);
});

async function typeCount(count: string) {
  fireEvent.press(screen.getByTestId(`count_sku_${COAT}_0`));
  await act(async () => pressKeys(`${count}\n`));
}

// Of 10 announced pieces 4 are counted, so 4 × 50 = 200 is credited instead of 500.
test('a customer is credited for what was counted, and nothing is returned without a count', async () => {
  const { shop, service } = await open(customerReturnNoticeKind, { num: '10', price: '50' });
  // With a count of 0 the page stays open with a message, and the test goes on in the same form.
  await typeCount('0');
  await pressText('Confirm return');
  await screen.findByText(/Nothing has been counted/);

  await typeCount('4');
  await pressText('Confirm return');
  await pressText('Confirm');
  await hasClosed();
  // The book holds the return as -4 and -200, while the request checked below has 4 and 200.
  // Nothing is paid out.
  expect(shop.bills()).toEqual([{ customer: 'Ann', num: '-4', total: '-200', paid: '0' }]);
  // The default lets a missing request fail at the comparison below, with a readable difference,
  // rather than here.
  const [{ params } = { params: {} }] = service.callsOf(customerReturnNoticeOps.stockOut);
  expect(params).toMatchObject({ jsonparam: { totalnum: 4, details: [{ num: 4, total: 200 }] } });
});

test('what was counted stays when a colleague has changed the notice, and it is opened again', async () => {
  const { shop, id } = await open(customerReturnNoticeKind, { num: '10', price: '50' });
  await typeCount('4');
  // Changes the notice behind the back of the open page, so its copy is out of date when the
  // return is confirmed.
  shop.book.edit(id, { remark: 'Two are stained' }, { operatorId: '101' });
  await pressText('Confirm return');
  await pressText('Confirm');
  // Loads the notice anew: the colleague's remark appears, and the 4 is not typed a second time.
  await pressText('Open it again');
  await screen.findByDisplayValue('Two are stained');
  await pressText('Confirm return');
  await pressText('Confirm');
  await hasClosed();
  // Exactly one bill must exist, so the refused first attempt has booked nothing.
  expect(shop.bills()).toMatchObject([{ num: '-4' }]);
});

test('the list of lines reloads when a notice is voided', async () => {
  const { service, id } = await open(providerReturnNoticeKind, { num: '5', price: '20' });
  await act(async () => masterNavigator.navigate('FactoryReturnNoti'));
  await pressText('Details');
  const loads = () => service.callsOf(providerReturnNoticeOps.lineList).length;
  // The first load has to be counted before the notice is voided, or the 2 below could not be put
  // down to the change.
  await waitFor(() => expect(loads()).toBe(1));

  // push puts a new form on top of the list, which stays mounted and can hear the event. No
  // refresh is passed, so the second load has to come from that event.
  await act(async () => masterNavigator.push('ReturnGoodsNotiForm', { id }));
  await screen.findByTestId(`spu_${COAT}`);
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('Void');
  await pressText('Confirm');
  await waitFor(() => expect(loads()).toBe(2));
});

// The list by line loads after a press on Details, hence the press before both operations are
// checked. Until a request arrives its params are undefined, the comparison fails and waitFor
// tries again.
test.each([
  ['FactoryReturnNoti', [providerReturnNoticeOps.list, providerReturnNoticeOps.lineList]],
  ['SaleReturnNoti', [customerReturnNoticeOps.list, customerReturnNoticeOps.lineList]],
] as const)('%s starts with the newest notices', async (route, operations) => {
  const service = await renderPage(route, undefined, { login: ENGLISH_LOGIN });
  await pressText('Details');
  for (const operation of operations) {
    await waitFor(() =>
      expect(service.callsOf(operation)[0]?.params).toMatchObject({
        sortField: 'billNo',
        sortfieldOrder: '1',
      }),
    );
  }
});
