/*
 * Drives the pages for lending samples and taking them back against a local shop, and checks the
 * route, the visible texts and the bills that the shop reports as new. A test prepares its case in
 * a hook of `renderPage`: it posts bills straight to the shop's book, or replaces a single
 * response. The tests that read `shop` assign it in that hook first, so none of them depends on
 * the bills of another.
 */
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { sampleReturnKind } from '../../../local-server/book/kinds/sampleReturn';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../local-server/TestShop';

const login = ENGLISH_LOGIN;
/**
 * Filled by `beforeLaunch`, so it can be read only after that hook has run. A test that does not
 * assign it would see the shop of an earlier test.
 */
let shop: TestShop;

/**
 * Posts three pieces of one coat straight to the book, without going through the form, and returns
 * the id of the bill. `shop` has to be assigned before. The totals of '3' in the return tests come
 * from this `num`.
 */
function lendToAnn(): string {
  const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
  const lines = [pricedLine(sku, { num: '3', price: '1', cost: '1' })];
  const lending = { shopId: '1', partnerId: shop.ann, lines };
  return shop.book.post(sampleLendingKind, lending, { operatorId: '101' }).id;
}

async function openLending() {
  // The id exists only after the bill is posted, so the hook fills in this same object. A new
  // object made in the hook would not reach the page.
  const params = { id: '' };
  await renderPage('SampleClothingLendingForm', params, {
    login,
    beforeLaunch(started) {
      shop = new TestShop(started);
      params.id = lendToAnn();
    },
  });
  // Waits for the goods, so that the callers press buttons on a loaded form.
  await screen.findByTestId(`spu_${COAT}`);
}

test('a lending needs a customer, is saved without settlement, and then opens the list', async () => {
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 3, price: 100 })];
  await renderPage(
    'SampleClothingLendingForm',
    { skus },
    {
      login,
      beforeLaunch: (service) => {
        shop = new TestShop(service);
      },
    },
  );
  await screen.findByTestId(`spu_${COAT}`);
  await pressText('Settle');
  await screen.findByText(/^Customer.*(empty|select|fill)/i);
  expect(shop.newBills(sampleLendingKind)).toEqual([]);

  // The anchors leave out the message found above, which also starts with "Customer" but goes on
  // after it.
  await pressText(/^Customer\*?$/);
  await waitFor(() => expect(currentRoute().name).toBe('CustomerSelect'));
  await pressText('Ann');
  // Choosing the customer opens this notice, which has to be confirmed before the second "Settle".
  await screen.findByText(/prices have been updated/);
  await pressText('Confirm');
  await pressText('Settle');
  await waitFor(() => expect(currentRoute().name).toBe('SampleClothingLendingList'));
  expect(shop.newBills(sampleLendingKind)).toMatchObject([{ partnerId: shop.ann, totalNum: '3' }]);
});

test('a refused return keeps the quantities, and a returned lending is removed from the register', async () => {
  const service = await renderPage('SampleClothingReturnRegister', undefined, {
    login,
    beforeLaunch(started) {
      shop = new TestShop(started);
      lendToAnn();
    },
  });
  await screen.findByText('Ann');
  await pressText('Register return');
  await screen.findByText('Please choose the goods that came back');
  await pressText('Clear');
  await screen.findByText('Quantities cleared');

  // The quantities were just cleared, so this checkbox alone has to bring back the three pieces
  // that the return below contains.
  fireEvent.press(screen.getAllByRole('checkbox', { name: 'Select all' })[0]!);
  service.fail(sampleLendingOps.register, { code: -1, msg: 'Busy' });
  await pressText('Register return');
  await screen.findByText('Busy');
  await pressText('Confirm');
  // Pressed again without choosing anything, so the total of '3' proves that the refusal kept the
  // quantities.
  await pressText('Register return');
  await waitFor(() => expect(shop.newBills(sampleReturnKind)).toMatchObject([{ totalNum: '3' }]));
  await waitFor(() => expect(screen.queryByText('Ann')).toBeNull());
});

test('a lending without the time of its entry shows its date in the register', async () => {
  await renderPage('SampleClothingReturnRegister', undefined, {
    login,
    beforeOpen(service) {
      // The bill carries a date but no time of entry, and the register shows it as month and day:
      // 2026-05-04 becomes 05-04.
      const bill = { billId: '1', proDate: '2026-05-04', totalNum: '3', restNum: '3', spus: [] };
      service.change(sampleLendingOps.openBills, { data: { rows: [bill] } });
    },
  });
  await screen.findByText('05-04');
});

test('the list shows the date of a lending without its time', async () => {
  await renderPage('SampleClothingLendingList', undefined, {
    login,
    beforeOpen(service) {
      // The list cuts off the time and shortens the year: 2026-05-04 10:11:12 becomes 26-05-04.
      service.change(sampleLendingOps.list, { dataList: [{ id: '1', proDate: '2026-05-04 10:11:12' }] });
    },
  });
  await screen.findByText('26-05-04');
});

test('the register loads again when a colleague has taken the samples back first', async () => {
  let lendingId = '';
  await renderPage('SampleClothingReturnRegister', undefined, {
    login,
    beforeLaunch(started) {
      shop = new TestShop(started);
      lendingId = lendToAnn();
    },
  });
  await screen.findByText('Ann');
  fireEvent.press(screen.getAllByRole('checkbox', { name: 'Select all' })[0]!);
  const { shopId, partnerId, lines } = shop.book.get(lendingId);
  // Each returned line names the bill and the line it came from, and keeps the full quantity, so
  // nothing of the lending stays open.
  const returned = lines.map((line) => ({ ...line, source: { billId: lendingId, lineId: line.id } }));
  const by = { operatorId: '101' };
  // Posted after the page has loaded, so the page still offers goods that are already back.
  shop.book.post(sampleReturnKind, { shopId, partnerId, sourceId: lendingId, lines: returned }, by);
  await pressText('Register return');
  await screen.findByText(/^Nothing is left to return on .* meanwhile, by /);
  await waitFor(() => expect(screen.queryByText('Ann')).toBeNull());
});

test('a saved lending is shared as a PDF', async () => {
  await openLending();
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('Share');
  await waitFor(() => expect(currentRoute().name).toBe('PDF'));
  expect(currentRoute().params).toMatchObject({ needShare: true, shareUrl: expect.stringMatching(/\.pdf$/) });
});

test('a lending without goods is voided', async () => {
  await openLending();
  // The lending has a single line, so deleting it leaves the bill without goods, and saving then
  // asks whether to void it.
  fireEvent.press(screen.getAllByText('Delete', { includeHiddenElements: true })[0]!);
  await pressText('Save');
  await screen.findByText('Void this bill?');
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('SampleClothingLendingList'));
  expect(shop.newBills(sampleLendingKind)).toEqual([]);
});
