/*
 * Runs the four stores against a local test service and checks both the requests they send and
 * what the service's book then holds. Each test opens a store with one line of goods, fills in the
 * head, saves, and in some cases finishes and confirms the picking to see stock and balances move.
 * The service is shared by all tests, while the session is new for each.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { type ManualPicking, pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { waitFor } from '@testing-library/react-native';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { partnerBalances } from '../../../../local-server/book/balances';
import { bookOf } from '../../../../local-server/book/bookOf';
import { customerReturnOrderKind } from '../../../../local-server/book/kinds/customerReturnOrder';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { finishPicking } from '../../../../local-server/book/picking/pickGoods';
import { stockOf } from '../../../../local-server/book/stock';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { sumRows } from '../../../../local-server/core/sums';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import type { ManualPickingStore } from './ManualPickingStore';
import { OtherStockOutPickingStore } from './OtherStockOutPickingStore';
import { ReceiveReturnFormStore } from './ReceiveReturnFormStore';
import { ReturnFactoryPickingStore } from './ReturnFactoryPickingStore';
import { TransferOutPickingStore } from './TransferOutPickingStore';

let service: TestService;
let set: AccountSet;
const opened: ManualPickingStore[] = [];

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterEach(() => {
  // The splice empties the list as it hands the stores over, so no store is handled again after a
  // later test. A draft timer left running could fire after its test has ended.
  for (const store of opened.splice(0)) store.draft.cancelTimer();
});
afterAll(() => service.stop());

/**
 * The codes are one comma-separated string, the form in which the request carries them. Two codes
 * for three pieces is enough for these tests.
 */
const coats = (num: number) => testLine({ sku: '10003_1_1', num, price: 20, uniCodes: 'A1,A2' });

async function open<Store extends ManualPickingStore>(Store: StoreClass<Store>, num = 3) {
  const store = container.resolve(Store);
  opened.push(store);
  // Null starts a new bill. The lines come afterwards, so that they are put on that bill.
  store.setModel(null);
  await store.setSkus([coats(num)]);
  return store;
}

const lastBody = () =>
  service.callsOf(pickingBillOps.createManually).at(-1)!.params['jsonParam'] as ManualPicking;

test('a return to a provider is picked and sent, and lowers stock and debt at purchase prices', async () => {
  const { dwid, purprice } = set.table(styles).get('10003');
  const store = await open(ReturnFactoryPickingStore);
  // The line is already there, so the missing provider is the only thing that can stop this save.
  await expect(store.save()).rejects.toThrow("Supplier can't be empty");
  await store.chooseProvider({ id: dwid, name: 'Mill' });
  // Kept to show that the form moves on to a new bill after the save: lines and provider are
  // emptied, and the key differs.
  const { hashkey } = store;
  await store.save();
  expect([store.skus, store.fromItemsMap.get('receiverId')?.paramValue]).toEqual([[], '']);
  expect(store.hashkey).not.toBe(hashkey);

  const book = bookOf(set);
  const picking = book.validBills(pickingBillKind).at(-1)!;
  expect(picking).toMatchObject({ partnerId: dwid, totalNum: '3' });
  // A function, because the same two figures are read before and after the delivery.
  const figures = () => [
    Number(sumRows(stockOf(book, { shopId: picking.stockShopId }), 'num', { styleId: '10003' })),
    Number(partnerBalances(book)(dwid)),
  ];
  const [stock = 0, balance = 0] = figures();
  // Saving only creates the picking bill. The goods must be picked and the delivery confirmed
  // before stock and balance change.
  finishPicking(book, picking, { operatorId: '101' });
  await testRequester(service, ENGLISH_LOGIN)(pickingDeliveryOps.confirm, { pickingBillId: picking.id });
  // Three pieces leave the stock. The balance goes up by three times the purchase price, which
  // means less debt to the provider.
  expect(figures()).toEqual([stock - 3, balance + 3 * Number(purprice)]);
  // The string 'A1,A2' has become two separate codes on the delivered bill.
  expect(
    book
      .validBills()
      .at(-1)!
      .lines.flatMap(({ uniCodes }) => uniCodes),
  ).toEqual(['A1', 'A2']);
});

const CLERK = '13800000017';

test.each([
  ['a transfer', TransferOutPickingStore, { billType: '2', receiverId: '2', remark: '' }],
  ['another stock-out', OtherStockOutPickingStore, { billType: '4', action: 'add', shopid: '1', remark: '' }],
])('%s sends amounts only for users who may see purchase prices', async (_, Store, fields) => {
  // The sum is 3 pieces at 20, so 60.
  const amounts = { totalnum: 3, totalsum: 60, finpay_paysum: 0 };
  for (const [mobile, money] of [
    [ENGLISH_LOGIN, amounts],
    [CLERK, {}],
  ] as const) {
    // Replaces the session from beforeEach, as the rights depend on who is logged in.
    set = await startLoadedTestSession(service, { mobile });
    const store = await open<ManualPickingStore>(Store);
    // Matters to the transfer only; the expected fields of the other stock-out name no receiver.
    store.updateFormItemPropsForKey('receiverId', sameValue('2'));
    // Only the body that was sent is checked, so a failing save is ignored.
    await store.save().catch(() => {});
    const { items, ...body } = lastBody();
    expect(body).toMatchObject({ ...fields, ...money });
    // toMatchObject lets extra keys pass, so amounts that reach the clerk's body would go
    // unnoticed without this check.
    expect(Object.keys(body).filter((key) => /total|finpay/.test(key)).length > 0).toBe('totalsum' in money);
    expect(items).toEqual([{ planNum: 3, styleId: '10003', colorId: '1', sizeId: '1', uniCodes: 'A1,A2' }]);
  }
});

test('a transfer is sent at the price of all transfers', async () => {
  set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params: { movesumprice: '1' } });
  const store = await open(TransferOutPickingStore);
  store.updateFormItemPropsForKey('receiverId', sameValue('2'));
  await store.save();
  const book = bookOf(set);
  const picking = book.validBills(pickingBillKind).at(-1)!;
  finishPicking(book, picking, { operatorId: '101' });
  await testRequester(service, ENGLISH_LOGIN)(pickingDeliveryOps.confirm, { pickingBillId: picking.id });
  // The expected total uses stdprice1, which the movesumprice setting selects, and not the 20 on
  // the line.
  const price = Number(set.table(styles).get('10003').stdprice1);
  expect(book.validBills(transferOutKind).at(-1)).toMatchObject({ totalNum: '3', total: String(price * 3) });
});

test('a transfer to the own warehouse is saved only if the user confirms it', async () => {
  // Answers each dialog with no, by calling the third argument.
  const confirm = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, _yes, no) => no?.());
  const store = await open(TransferOutPickingStore);
  const mayGoTo = async (shopId: string) => {
    store.updateFormItemPropsForKey('receiverId', sameValue(shopId));
    return store.confirmSave();
  };
  // Shop 2 passes without a dialog and shop 1 is refused in one, which is why exactly one call is
  // expected.
  expect([await mayGoTo('2'), await mayGoTo('1')]).toEqual([true, false]);
  expect(confirm).toHaveBeenCalledTimes(1);
  confirm.mockRestore();
});

test('a return names a provider as soon as the user is known to see providers', async () => {
  set = await startLoadedTestSession(service, { mobile: CLERK });
  const store = await open(ReturnFactoryPickingStore);
  const keys = () => store.basicItems.map(({ key }) => key);
  expect(keys()).toEqual(['shopId', 'remark']);
  await store.save();
  expect(lastBody()).not.toHaveProperty('receiverId');
  // The right arrives while the form is open, and the same store must show the provider without
  // being reopened.
  store.bizParamStore.updateSensitiveField('styleproviderid', '1');
  expect(keys()).toEqual(['receiverId', 'shopId', 'remark']);
});

test('every new return order starts at the location for returned goods, and a chosen one stays', async () => {
  const store = await open(ReceiveReturnFormStore, 2);
  const location = () => store.fromItemsMap.get('wmsLocatId')?.paramValue;
  // The default location is requested when the form opens and arrives later, hence the wait.
  await waitFor(() => expect(location()).toBe('-2'));
  store.applyLocatToFormHead({ id: '13', name: 'A-01' });
  await store.chooseProvider({ id: '2001', name: 'Ann' });
  store.updateLines((line) => ({ ...line, rem: 'Torn' }));
  await store.save();
  expect(service.callsOf(returnOrderOps.save)[0]!.params.jsonParam).not.toHaveProperty('totalsum');
  const order = bookOf(set).validBills(customerReturnOrderKind).at(-1)!;
  expect(order).toMatchObject({ partnerId: '2001', totalNum: '2', extra: { wmsLocatId: '13' } });

  // The save has started another new order, which gets the default again. Waiting for it ensures
  // that 14 is chosen afterwards.
  await waitFor(() => expect(location()).toBe('-2'));
  store.applyLocatToFormHead({ id: '14', name: 'A-02' });
  // Loading the default once more must leave the chosen 14 alone.
  await store.loadDefalutLocId();
  expect(location()).toBe('14');

  store.setID(order.id);
  await store.loadForm();
  expect(store.skus).toMatchObject([
    { num: '2', rem: 'Torn', show_mat_propdres_colorid: expect.any(String) },
  ]);
  // The saved order shows its own location, neither the default nor the 14 of the order before.
  expect(location()).toBe('13');
});
