/*
 * Drives the page ScanInStorage from the purchase bill list through its visible texts, against a
 * local service whose books can be read and changed in the middle of a test. Account 7002 is the
 * seller that posts a sale; its code reaches the page as a route parameter or through the
 * simulated camera. What the page stores is then looked up in the books of account 7001, the
 * buyer. An amount on the screen is often the sign that a bill has loaded or that an input has
 * been taken, so the figures must agree with the lines that a test posts.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { scanInStorageOps } from '@client/contract/scanInStorage';
import { camera } from '@client/platform/camera/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { sampleBillCode } from '../../../../local-server/areas/scanInStorage/sampleBillCode';
import type { LineInput } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../../local-server/book/kinds/purchaseOrder';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { specialGoods } from '../../../../local-server/seed/specialGoods';
import type { TestService } from '../../../../local-server/testing';

const { t } = i18n;

/**
 * 5 pieces at 60 make the ¥300 that several tests wait for. Another quantity or price here changes
 * those expected amounts too.
 */
const shirts = pricedLine(
  { styleId: '9006', colorId: '3', sizeId: '4' },
  { num: '5', price: '60', cost: '40' },
);

/** A bill that the partner 7002 writes for the user's company, and its code. */
function sellShirts({ state }: TestService, charges: LineInput[] = [], lines: LineInput[] = [shirts]) {
  // The sale is posted in the seller's own book, with the buyer as its partner. The code must name
  // the same seller and the id of this very sale, so both are taken from the posted bill and the
  // seller's profile.
  const seller = state.accountSet('7002');
  const sale = { shopId: '1', partnerId: '7001', lines, charges };
  const { id, billno } = bookOf(seller).post(saleKind, sale, { operatorId: '101' });
  return {
    id,
    billno,
    url: `https://example.com/bill?epid=7002&billid=${id}&sn=${seller.profile.sn}&type=1`,
  };
}

test('a partner’s bill is taken over in part, once each refused style has an own number', async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const url = sampleBillCode(service.state);
  await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
  // With a part of the bill unchecked, the page first asks about the selected pieces, hence the
  // second "confirm". The tests below save whole bills and come straight to the choice of the
  // bill's kind.
  const save = async () => {
    await pressText(t('confirm'));
    await screen.findByText(/^\d+ of the bill's \d+ pieces are selected/);
    await pressText(t('confirm'));
    await pressText(t('purchaseBillChoice'));
  };
  // Received lines start out checked, so this press takes pieces out of the bill. It also counts
  // as input, which is why going back asks before it leaves; "cancel" stays on the page.
  const [first] = await screen.findAllByRole('checkbox', { name: / / });
  fireEvent.press(first!);
  fireEvent.press(screen.getByLabelText(t('back')));
  await screen.findByText(t('_home.leaveUnsaved'));
  await pressText(t('cancel'));
  await save();
  // The partner's number belongs to a disabled own style.
  await screen.findByText('款号HZ104已存在');
  await pressText(t('confirm'));
  // Nobody is told that the refused bill may be stored.
  fireEvent.press(await screen.findByLabelText(t('back')));
  // The question is the usual one about unsaved input: a refusal is a definite answer, unlike a
  // lost response.
  await screen.findByText(t('_home.leaveUnsaved'));
  await pressText(t('cancel'));
  const numbers = await screen.findAllByPlaceholderText(t('enterOwnStyleNo'));
  screen.getByText('款号HZ104已存在');
  // The refused style is found by its empty number field. Any number that the buyer does not have
  // yet would do.
  fireEvent.changeText(numbers.find(({ props }) => props.value === '')!, 'OWN104');
  await save();
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillList'));
  const { billno } = bookOf(service.state.accountSet('7001')).bills(purchaseKind).at(-1)!;
  await screen.findByText(new RegExp(billno));
  // Exactly the first two calls are compared: the refused one and its repetition. A refusal does
  // not begin a new save, so both must carry the same hashkey.
  const [refused, saved] = service.callsOf(scanInStorageOps.savePurchase).map(({ params }) => params);
  expect(saved).toMatchObject({ hashkey: refused!['hashkey'], jsonparam: { newVersion: 1, needsMark: 11 } });
});

// The charges come to 12 + 8 - 5 = 15. With 6 pieces the bill is 360 + 15 = 375, with 7 pieces it
// is 420 + 15 = 435.
test("a partner's bill that has changed meanwhile is opened again, and comes with its charges", async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const seller = service.state.accountSet('7002');
  // A charge is a line on special goods of the seller, which have to exist in the seller's table
  // before a line can name their id. A quantity of -1 turns the charge into a deduction.
  const charge = (name: string, num: string, price: string) => {
    const { id } = seller
      .table(specialGoods)
      .add({ code: '', name, negative: '0', delflag: '0', optime: '' });
    return pricedLine({ styleId: id, colorId: '0', sizeId: '0' }, { num, price, cost: '0' });
  };
  const { id, url } = sellShirts(service, [
    charge('运费', '1', '12'),
    charge('加急费', '1', '8'),
    charge('返利', '-1', '5'),
  ]);
  await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
  await screen.findByText(/运费.*¥12.*加急费.*¥8.*返利.*-¥5/);
  const save = async () => {
    await pressText(t('confirm'));
    await pressText(t('purchaseBillChoice'));
  };
  // The seller edits the bill after the page has loaded it, so the page now tries to save an
  // outdated one.
  bookOf(seller).edit(id, { lines: [{ ...shirts, num: '6', total: '360' }] }, { operatorId: '101' });
  await save();
  // The pattern allows no opening quotation mark up to the end of the message: without any input,
  // there must be no warning that input gets lost.
  await screen.findByText(/供应商已修改[^“]*$/);
  await pressText(t('openItAgain'));
  await screen.findByText('¥375');
  // The switch is the only input here. It makes the next message end with the warning.
  fireEvent(screen.getByLabelText(t('overwrite')), 'valueChange', true);
  bookOf(seller).edit(id, { lines: [{ ...shirts, num: '7', total: '420' }] }, { operatorId: '101' });
  await save();
  await screen.findByText(/供应商已修改[^“]*“Open it again” drops your input$/);
  await pressText(t('openItAgain'));
  await screen.findByText('¥435');
  await screen.findByText(new RegExp(`${t('needPay')}: ¥435 ${t('debt')}: ¥435$`));
  await save();
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillList'));
  const buyer = service.state.accountSet('7001');
  // The names are looked up in the buyer's table, as the stored charges refer to goods of the
  // buyer. The total of 7 shows that charges do not count as pieces.
  const { total, totalNum, charges } = bookOf(buyer).bills(purchaseKind).at(-1)!;
  const names = charges.map(({ styleId }) => buyer.table(specialGoods).get(styleId).name);
  expect([total, totalNum, names]).toEqual(['435', '7', ['运费', '加急费', '返利']]);
});

// The question names the number of the order that was stored first. Cancelling it stores nothing,
// and confirming it stores a second order.
test("a partner's bill that was saved as an order is taken in again only after a question", async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const { url } = sellShirts(service);
  const book = bookOf(service.state.accountSet('7001'));
  // The order of the kinds matters: the first count is that of the orders, the second that of the
  // purchase bills.
  const counts = () => [purchaseOrderKind, purchaseKind].map((kind) => book.bills(kind).length);
  const [orders, purchases] = counts();
  const scanAndSave = async (choice: TextKey) => {
    await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
    await screen.findByText('¥300');
    await pressText(t('confirm'));
    await pressText(t(choice));
  };
  const isClosed = () => waitFor(() => expect(currentRoute().name).toBe('PurchaseBillList'));
  await scanAndSave('_billing.purchaseOrderBill');
  await isClosed();
  const { billno } = book.bills(purchaseOrderKind).at(-1)!;

  await scanAndSave('purchaseBillChoice');
  await screen.findByText(new RegExp(billno));
  await pressText(t('cancel'));
  await pressText(t('confirm'));
  await pressText(t('_billing.purchaseOrderBill'));
  await screen.findByText(new RegExp(billno));
  // One order more is the one from the first round. The second round has only asked so far.
  expect(counts()).toEqual([orders! + 1, purchases]);
  await pressText(t('confirm'));
  await isClosed();
  expect(counts()).toEqual([orders! + 2, purchases]);
});

// The service stores the order although its answers get lost. Three attempts must leave one order,
// not three.
test('an order whose save had no response and the purchase bill after it are both stored', async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const { url } = sellShirts(service);
  const book = bookOf(service.state.accountSet('7001'));
  const counts = () => [purchaseOrderKind, purchaseKind].map((kind) => book.bills(kind).length);
  const [orders = 0, purchases = 0] = counts();
  await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
  await screen.findByText('¥300');
  // One attempt and its two retries.
  service.loseAnswer(scanInStorageOps.saveOrder, 3);
  await pressText(t('confirm'));
  await pressText(t('_billing.purchaseOrderBill'));
  await screen.findByText(/^Network problem/);
  await pressText(t('confirm'));
  expect(counts()).toEqual([orders + 1, purchases]);

  // The same page now saves another kind of bill. This must not pass for a repetition of the
  // order, or the purchase bill would never be stored.
  await pressText(t('confirm'));
  await pressText(t('purchaseBillChoice'));
  // The partner's bill has become an order already.
  await screen.findByText(new RegExp(book.bills(purchaseOrderKind).at(-1)!.billno));
  await pressText(t('confirm'));
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillList'));
  expect(counts()).toEqual([orders + 1, purchases + 1]);
});

// Two sizes of 5 pieces at 60 start at 600. One size at 55 gives 275 + 300 = 575; then 50 for the
// whole style gives 10 × 50 = 500.
test('a style whose sizes have different prices shows both, and takes one price for all', async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const { url } = sellShirts(service, [], [shirts, { ...shirts, sizeId: '5' }]);
  await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
  // The same price can stand on several buttons, so the last one is pressed. Once the prices
  // differ, only the style's button shows a range such as 55~60, and a price entered there goes to
  // all of its lines.
  const enterPrice = async (shown: string | RegExp, price: string) => {
    fireEvent.press((await screen.findAllByRole('button', { name: shown })).at(-1)!);
    fireEvent.changeText(await screen.findByPlaceholderText(/^Enter price/i), price);
    await pressText(t('confirm'));
  };
  await enterPrice('60', '55');
  await screen.findByText('¥575');
  await enterPrice(/55~60/, '50');
  await screen.findByText('¥500');
});

// The entered price makes 5 × 55 = 275, which must survive a cancelled question. The other bill
// has 2 pieces at 60, so ¥120 proves that it has taken the place of the first.
test('another bill replaces one with entered prices only after a question, however it is opened', async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const { url } = sellShirts(service);
  const other = sellShirts(service, [], [{ ...shirts, num: '2', total: '120' }]).url;
  const open = (params: { url: string }) =>
    act(async () => masterNavigator.navigate('ScanInStorage', params));
  await open({ url });
  fireEvent.press((await screen.findAllByRole('button', { name: '60' })).at(-1)!);
  fireEvent.changeText(await screen.findByPlaceholderText(/^Enter price/i), '55');
  await pressText(t('confirm'));
  await screen.findByText('¥275');

  // The first way is the camera, opened from the page itself. A code can only be shown once the
  // camera runs.
  fireEvent.press(screen.getByLabelText(t('_scan.title')));
  await waitFor(() => expect(camera.running.size).toBe(1));
  await act(async () => camera.show(other, 'qr'));
  await screen.findByText(t('_home.leaveUnsaved'));
  await pressText(t('cancel'));
  await screen.findByText('¥275');
  // The second way is a navigation to the page that is already open, with another url.
  await open({ url: other });
  await screen.findByText(t('_home.leaveUnsaved'));
  await pressText(t('confirm'));
  await screen.findByText('¥120');
});

test("a partner's bill shows no amounts to a user who may see purchase prices, but no amounts", async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  await act(async () => masterNavigator.navigate('ScanInStorage', { url: sampleBillCode(service.state) }));
  // Amounts have to be there first, or the empty result at the end would prove nothing.
  await screen.findAllByText(/^¥\d/);
  // The right is withdrawn while the page is open, so the page must follow the parameter without
  // being loaded again.
  act(() => container.resolve(BizParamsStore).updateRoleParam('show_money', '0'));
  expect(screen.queryAllByText(/^¥\d/)).toEqual([]);
});

test('without a code the camera opens, and a wrong code is told in words', async () => {
  await renderPage('ScanInStorage', { type: 'scanInStorage' });
  await waitFor(() => expect(currentRoute().name).toBe('Scan'));
  await waitFor(() => expect(camera.running.size).toBe(1));
  // The address has an sn, but neither the epid nor the billid that a bill's code carries.
  await act(async () => camera.show('https://example.com?sn=1', 'qr'));
  await screen.findByText(t('notABillCode'));
});
