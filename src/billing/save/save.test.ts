import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BILL_DISABLED, BillState, CHANGED_MEANWHILE, RESUBMITTED } from '@client/contract/bills';
import { saleBillOps } from '@client/contract/saleBills';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { bookOf } from '../../../local-server/book/bookOf';
import { collectionKind } from '../../../local-server/book/kinds/collection';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { skus } from '../../../local-server/seed/goods';
import { accounts, cashAccount } from '../../../local-server/seed/settlementAccounts';
import { reservedStyles } from '../../../local-server/seed/styleRules';
import { type BillProfile, purchaseProfile, salesProfile } from '../billProfiles';
import { BLACK, S } from '../goods/testGoods';
import { sameValue } from '../items/billFormItem';
import type { BillLine } from '../lines/billLine';
import { withCodes } from '../lines/lineCodes';
import { testLine } from '../lines/testLines';
import { PayKey } from '../money/payWays';
import { billSession, chooseCustomer, payments, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import type { BillSuccessConfig } from './BillSuccessConfig';
import { billBody } from './billBody';
import { changedBillChoices } from './changedBillChoices';
import { checkGoodsRules } from './goodsRules';
import { settlementParamsOf } from './settlementParams';

/**
 * Calling open again, with other settings or another profile, keeps the bills stored so far. The
 * tests that save under one setting and load under another depend on that.
 */
const session = billSession();

/**
 * The request bodies in the order of the calls. After lost answers the tests read the last entry
 * instead of a fixed index.
 */
const sent = () =>
  session.service.callsOf(saleBillOps.save).map(({ params }) => params.jsonparam as Record<string, unknown>);

/**
 * Leaves a form ready to save: customer, one line and the payment. The default for fields is
 * replaced as a whole, so a caller that passes a price has to pass num as well.
 */
async function fill(store: TestBillStore, fields: Partial<BillLine> = { num: 3 }) {
  const { styleid, colorid, sizeid } = session.set.table(skus).all()[0]!;
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  store.updateFormItemPropsForKey('dwid', { value: customer!.name, paramValue: customer!.id });
  await store.setSkus([testLine({ sku: `${styleid}_${colorid}_${sizeid}`, ...fields })]);
  // Puts the total into the payment, so it has to come after the goods: 3 × 10 gives 30 in cash.
  // Tests that need an unpaid bill call clearPayWaysMoney afterwards.
  store.handleTotalSumToPayway();
  return customer!;
}

/**
 * Without a store argument the bill opens in a second form, which knows nothing but what was
 * stored. The id has to be set before loadForm, which loads the bill by it.
 */
async function load(pk: string | undefined, store = session.reopen()) {
  store.setID(pk);
  await store.loadForm();
  return store;
}

test('a new bill is sent once, described as it was, and the form is ready for the next one', async () => {
  const emitChanged = jest.fn();
  const store = await session.open({}, { emitChanged });
  const customer = await fill(store);
  const { hashkey } = store;
  store.setGoodsWanted(false);
  // Both calls start before either has finished, like a double tap. The check of the sent bodies
  // below also fixes their number at one.
  const saves = [store.save(), store.save()];
  expect(store.isSaving).toBe(true);
  const [config] = await Promise.all(saves);

  expect(sent()).toMatchObject([
    { action: 'add', hashkey, dwid: customer.id, totalsum: 30, finpay_cash: 30 },
  ]);
  expect(config?.subTitles?.map(({ value }) => value)).toEqual(['¥30', '¥30']);
  expect(config?.items?.slice(1, 4).map(({ value }) => value)).toEqual([
    customer.name,
    'Cash: ¥30',
    'Sale: 3',
  ]);
  expect(config?.bottomItems?.map(({ type }) => type)).toEqual(['print', 'backRoot', 'billAgain']);
  // A new bill had no id when it was sent, so the event carries none.
  expect(emitChanged.mock.calls).toEqual([[{ pk: undefined }]]);
  expect([store.skus, store.customerItemValue, store.paywayTotal, store.isSaving]).toEqual([
    [],
    '',
    0,
    false,
  ]);
  expect(store.goodsWanted).toBe(true);
  // The key identifies one attempt to store a bill. With the old one, the next bill would be taken
  // for a repetition of this one.
  expect(store.hashkey).not.toBe(hashkey);
  expect(await store.loadCacheFormData()).toBeUndefined();
});

test('the success page has no customer row for a sale without a customer', async () => {
  const store = await session.open();
  await fill(store);
  store.updateFormItemPropsForKey('dwid', { value: '', paramValue: '' });
  const config = await store.save();
  expect(config?.items?.map(({ title }) => title)).not.toContain('Customer');
  expect(config?.items?.every(({ value }) => value)).toBe(true);
});

// Three boxes of 12 are sent as 36 pieces at 10, which makes 360. With freight of 5 the bill comes
// to 365, of which 100 is paid.
test('a saved bill loads with its units, charges and payments, and an edit renews version and key', async () => {
  const first = await session.open();
  const customer = await fill(first, {
    num: 3,
    conversionCoefficient: 12,
    conversionUnit: '2',
    show_conversionUnit: 'Box',
  });
  first.setSpecialGoods([
    { id: (await first.api.fetchSpecialGoods({})).dataList![0]!.id, name: 'Freight', value: 5 },
  ]);
  // The trailing point is what the field holds while somebody is still typing. The body has to
  // carry the number 100.
  first.updateFormItemPropsForKey('finpay_cash', sameValue('100.'));
  const { pk } = await first.save();
  expect(sent()[0]).toMatchObject({ finpay_cash: 100, details: [{ num: 36, total: 360 }, { flag: '2' }] });

  const store = await load(pk);
  // The helper has loaded the form once already. A second load has to replace the lines, charges
  // and payments; if it added them, the total below would exceed 365.
  await store.loadForm();
  expect(store.skus).toMatchObject([{ num: 3, show_conversionUnit: 'Box', total: 360 }]);
  expect(store.customer).toMatchObject({ id: customer.id, pricetype: customer.pricetype });
  store.handleTotalSumToPayway();
  expect([store.totalsum, payments(store), store.historyPayTotal]).toEqual([365, { cash: 100 }, 100]);
  expect(store.getAutoBackEnable().canBack).toBe(true);

  // Another form's draft must survive this save.
  await fill(first);
  first.cacheFormData();
  // One box is 12 pieces, so the goods fall to 120 and the bill to 125 with its freight. The 100
  // already paid stays as it is.
  store.skuDidChnagedAtIndex({ num: 1 }, 0, store.skus[0]!.mat_propdres_styleid);
  expect(store.getAutoBackEnable().canBack).toBe(false);
  // Taken before the save, because the form stays on the edited bill and gets a new key and
  // version for its next save.
  const before = { hashkey: store.hashkey, version: store.getModel().version };
  const config = await store.save();
  expect(sent()[1]).toMatchObject({
    action: 'edit',
    pk,
    version: before.version,
    totalsum: 125,
    finpay_cash: 100,
  });
  expect(config.bottomItems).toHaveLength(2);
  expect([store.hashkey, store.getModel().version]).not.toContain(before.hashkey);
  expect(store.getModel().version).not.toBe(before.version);
  expect(store.getAutoBackEnable().canBack).toBe(true);
  expect(await first.loadCacheFormData()).toBeDefined();
});

// In the first case the total rises from 30 to 50, so the cash follows to 50 and the user is told
// of 20. A part payment of 20 stays, with nothing to tell. A payment corrected to 25 stays too,
// but the 20 added to the goods is still asked about.
test.each<[string, number, number | undefined, number, number | undefined]>([
  ['paid in full follows its total', 30, undefined, 50, 20],
  ['paid in part keeps its payment', 20, undefined, 20, undefined],
  ['whose payment was corrected asks about what is added', 30, 25, 25, 20],
])('an edited bill %s', async (_, received, corrected, expected, asked) => {
  const first = await session.open();
  await fill(first);
  first.updateFormItemPropsForKey('finpay_cash', sameValue(received));
  const store = await load((await first.save()).pk);
  store.handleTotalSumToPayway();
  if (corrected) {
    store.correctPayments(new Map([['finpay_cash', corrected]]));
  }
  // Two steps, from 3 to 4 and then to 5 pieces, show that the amount is counted from the stored
  // bill: 20, and not the 10 of the last step.
  for (const num of [4, 5]) {
    store.skuDidChnagedAtIndex({ num }, 0, store.skus[0]!.mat_propdres_styleid);
  }
  expect([payments(store), store.payment.unseenMoney?.amount]).toEqual([{ cash: expected }, asked]);
});

test('a saved return keeps the money that it has paid out, also once something is due', async () => {
  const first = await session.open();
  await fill(first, { num: -3 });
  first.updateFormItemPropsForKey('finpay_cash', sameValue(-30));
  const { pk } = await first.save();

  const untouched = await load(pk);
  untouched.handleTotalSumToPayway();
  expect(payments(untouched)).toEqual({ cash: -30 });
  const edited = await load(pk);
  // Two pieces sold instead of three returned make 20 due. The 30 was already handed out, so the
  // payment must not turn into a receipt.
  edited.skuDidChnagedAtIndex({ num: 2 }, 0, edited.skus[0]!.mat_propdres_styleid);
  expect(payments(edited)).toEqual({ cash: -30 });
});

// With prices cut to two decimals, 3 × 10.55 is 31.65; with four it is 31.66. Depending on the
// rounding setting that becomes 32 or 31. The expected total is that of the settings at the time
// of the save, and the balance stays 0 whatever the loading form is set to.
test.each<[Record<string, string>, Record<string, string>, number, BillProfile]>([
  [{ sales_need_roundoff: '1' }, { sales_need_roundoff: '1' }, 32, salesProfile],
  [{ sales_smalltotal_need_roundoff: '1' }, { sales_smalltotal_need_roundoff: '1' }, 32, salesProfile],
  [{ sc_price_digits: '4' }, { sales_need_roundoff: '1' }, 31.66, salesProfile],
  [{ sales_need_roundoff: '1' }, {}, 32, salesProfile],
  [{ sales_need_roundoff: '3' }, {}, 31, purchaseProfile],
  [{}, { sales_need_roundoff: '3' }, 31.65, purchaseProfile],
])('a bill saved with %j and loaded with %j keeps its total', async (before, after, total, profile) => {
  const first = await session.open(before, profile);
  await fill(first, { num: 3, price: 10.5541 });
  const { pk } = await first.save();
  const store = await load(pk, await session.open(after, profile));
  expect([store.totalsum, store.finpayBalance]).toEqual([total, 0]);
});

// The rounded 12 survives an edit of the remark, so no balance of 0.45 appears on a settled bill.
// A further line of 1 makes the total be computed again under the present settings: 12.45 + 1 =
// 13.45.
test('a bill that former settings have rounded follows the present ones once its goods change', async () => {
  const first = await session.open({ sales_need_roundoff: '1' });
  await fill(first, { num: 1, price: 12.45 });
  const store = await load((await first.save()).pk, await session.open());
  store.updateFormItemPropsForKey('remark', sameValue('Call first'));
  await store.save();
  expect(sent().at(-1)).toMatchObject({ totalsum: 12, finpay_balance: 0 });
  await store.setSkus([...store.skus, testLine({ price: 1 })]);
  expect(store.totalsum).toBe(13.45);
});

/**
 * Goes through the handler of the settlement page, since making room for a second kind of payment
 * by lowering the cash is what is under test here.
 */
const typeTransfer = (store: TestBillStore, text: string) =>
  settlementParamsOf(store).completeHandler(PayKey.remit, sameValue(text));

// Cash that the form filled in by itself gives way to a typed transfer: 30 − 20 leaves 10. Cash
// stored with a bill saved for good was really received, so it stays at 30 beside the transfer of
// 20.
test.each<[string, (first: TestBillStore) => Promise<TestBillStore>, object]>([
  [
    'comes back as a draft lowers',
    async (first) => {
      // An earlier transfer of 5 has already lowered the cash to 25. After the draft is restored,
      // 20 replaces the 5, so the cash has to end at 10 and not at 5.
      typeTransfer(first, '5');
      const store = session.reopen();
      store.restoreDraft(first.buildDraft());
      return store;
    },
    { cash: 10, remit: 20 },
  ],
  [
    'was held lowers',
    async (first) => {
      const store = await load((await first.save({ invalidflag: '9' })).pk);
      store.isFromPending = true;
      return store;
    },
    { cash: 10, remit: 20 },
  ],
  ['was saved keeps', async (first) => load((await first.save()).pk), { cash: 30, remit: 20 }],
  [
    'was saved unpaid lowers',
    async (first) => {
      // Nothing was stored as paid, so the 30 that the tap on the cash title fills in is new money
      // and may be lowered.
      first.clearPayWaysMoney();
      const store = await load((await first.save()).pk);
      settlementParamsOf(store).onFormItemTitleClick(store.fromItemsMap.get(PayKey.cash)!);
      return store;
    },
    { cash: 10, remit: 20 },
  ],
  [
    'was saved, and has got goods for 10 more since, lowers only the new part of',
    async (first) => {
      // A fourth piece raises the bill to 40, which is 10 beyond the stored cash. The transfer of
      // 20 can take that 10 and no more, so the cash stops at 30.
      const store = await load((await first.save()).pk);
      store.skuDidChnagedAtIndex({ num: 4 }, 0, store.skus[0]!.mat_propdres_styleid);
      return store;
    },
    { cash: 30, remit: 20 },
  ],
  [
    'has an offset, which gave a rounded amount due, lowers',
    async (first) => {
      // The negative offset raises the amount due to 30.45, which is rounded to 30. The cash is
      // lowered from that rounded amount; counting from 30.45 would leave 10.45.
      first.updateSysSetting({ totalMoneyRound: '1' });
      first.saveVertifyData({ finpay_verifysum: -0.45, finpay_verifybillids: '1' });
      return first;
    },
    { cash: 10, remit: 20 },
  ],
])('a transfer typed on a bill that %s the cash', async (_, open, expected) => {
  const first = await session.open();
  await fill(first);
  const store = await open(first);
  typeTransfer(store, '20');
  expect(payments(store)).toEqual(expected);
});

// 19.95 × 0.85 is 16.9575, rounded to 16.96 before it is multiplied: 3 × 16.96 = 50.88. Rounding
// after the multiplication would give 50.87.
test('a new discount on a saved bill gives the prices that it gives on a new one', async () => {
  const first = await session.open();
  await fill(first, { num: 3, price: 19.95 });
  const store = await load((await first.save()).pk);
  store.updateFormItemPropsForKey('maindiscount', sameValue('0.85'));
  store.prices.applyDiscount();
  expect([store.skus[0]?.realprice, store.skus[0]?.total, store.totalsum]).toEqual([16.96, 50.88, 50.88]);
});

test('a loaded bill keeps its verification', async () => {
  const first = await session.open();
  await fill(first);
  first.clearPayWaysMoney();
  const owing = await first.save();
  await fill(first);
  // The form has emptied itself after the first save, so this is a second bill. It settles the 30
  // owed on the first along with its own 30, hence the payment of 60.
  first.saveVertifyData({ finpay_verifysum: -30, finpay_verifybillids: owing.pk });
  const store = await load((await first.save()).pk);
  expect([store.paywayTotal, store.finpayVerifySum, store.finpayBalance]).toEqual([60, -30, 0]);
});

describe('goods that came into the bill without their customer', () => {
  // Sets the goods before the customer, so checks that need a customer have to be caught up on
  // before the save. The customer bought five pieces 31 days ago, one day beyond the limit of 30
  // used for returns.
  async function billFor(params: Record<string, string>, num: number) {
    const store = await session.open(params);
    const styleId = session.goods.addStyle();
    const id = session.goods.addPartner({ name: 'Zoe' });
    session.goods.post(id, styleId, [{ num: 5 }], { daysAgo: 31 });
    await session.goods.sync();
    await store.setSkus([testLine({ sku: `${styleId}_${BLACK}_${S}`, num })]);
    await chooseCustomer(store, id);
    const questions = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, yes) => yes?.());
    const refusals = [
      jest.spyOn(alertHelper, 'alert').mockImplementation(() => {}),
      jest.spyOn(alertHelper, 'alertWithTitle').mockImplementation((_title, _message, onOk) => onOk?.()),
    ];
    // The calls of the question, the plain refusal and the refusal with a title, in this order.
    // The question is answered with yes by its mock.
    const counts = () => [questions, ...refusals].map((dialog) => dialog.mock.calls.length);
    return { store, styleId, counts };
  }

  test('are refused before the save if they are reserved for another one', async () => {
    const { store, styleId, counts } = await billFor({ sc_area_control: '1' }, 1);
    expect(await checkGoodsRules(store)).toBe(true);
    const saved = await load((await store.save()).pk);
    session.set.table(reservedStyles).add({ id: styleId, dwid: 'another' });
    // What the customer has already taken does not stop a correction.
    expect([await checkGoodsRules(saved), counts()]).toEqual([true, [0, 0, 0]]);
    // One piece was taken before the style was reserved for somebody else. A second one goes
    // beyond that, so the same check now refuses.
    saved.changeLine(saved.skus[0]!, { num: 2 });
    expect([await checkGoodsRules(saved), counts()]).toEqual([false, [0, 1, 0]]);
  });

  test.each([
    ['asked about', '1', [true, [1, 0, 0]]],
    ['refused', '0', [false, [0, 0, 1]]],
  ])('are %s if they are returned too late', async (_, sales_backmat_expiredays_allowinput, expected) => {
    const params = { sales_backmat_expiredays: '30', sales_backmat_expiredays_allowinput };
    const { store, counts } = await billFor(params, -1);
    expect([await checkGoodsRules(store), counts()]).toEqual(expected);
    // Once the user has agreed, another check of the same goods passes without a second question:
    // the count stays at one.
    if (expected[0]) expect([await checkGoodsRules(store), counts()]).toEqual(expected);
  });
});

// The bodies are compared as a whole, so the retry has to carry the same key and content and
// differ in skipMsgIds alone.
test('a refusal keeps content and key for the retry', async () => {
  const store = await session.open();
  await fill(store);
  session.service.fail(saleBillOps.save, { code: -1, msg: 'No stock' });
  await expect(store.save()).rejects.toThrow('No stock');
  await store.save({ skipMsgIds: 'stock' });
  expect(sent()[1]).toEqual({ ...sent()[0], skipMsgIds: 'stock' });
});

test('a bill whose response was lost is not stored twice, even from its restored draft', async () => {
  const emitChanged = jest.fn();
  const killed = await session.open();
  await fill(killed);
  // The service stores the bill but the form gets no answer, so it cannot tell a stored bill from
  // a lost one.
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(killed.save()).rejects.toThrow();

  const store = session.reopen({ emitChanged });
  // The draft carries the key of the failed attempt. This lets the service recognise the bill
  // although the form is another one and the remark has changed.
  store.restoreDraft((await store.loadCacheFormData())!);
  store.updateFormItemPropsForKey('remark', sameValue('Call first'));
  await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
  expect(store.totalsum).toBe(30);
  // The bill exists in spite of the rejection, so lists have to hear of it, and just once.
  expect(emitChanged).toHaveBeenCalledTimes(1);
  // Neither an explicit write nor the one on stopping the timer may leave a draft now. Restored
  // later, it would offer a stored bill as a new one.
  store.cacheFormData();
  store.stopTimer();
  expect(await store.loadCacheFormData()).toBeUndefined();
});

test('what is changed after a save without a response becomes an edit of the stored bill', async () => {
  const store = await session.open();
  await fill(store);
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  store.skuDidChnagedAtIndex({ num: 5 }, 0, store.skus[0]!.mat_propdres_styleid);
  // The first save after the loss finds out that the bill is stored and asks the user, on a second
  // line of the message, to save again. The save after that goes out as an edit with the stored
  // pk.
  await expect(store.save()).rejects.toThrow(/\n.*save again/);
  const { pk } = await store.save();
  expect(sent().at(-1)).toMatchObject({ action: 'edit', pk, totalsum: 50, finpay_cash: 50 });
  expect(store.skus).toEqual([]);
  expect((await load(pk)).totalsum).toBe(50);
  await fill(store);
  expect((await store.save()).pk).not.toBe(pk);
});

test.each(['overwritten', 'opened again'])(
  'a bill that was stored without a response, and changed by a colleague since, can be %s',
  async (choice) => {
    const store = await session.open();
    await fill(store);
    session.service.loseAnswer(saleBillOps.save, 3);
    await expect(store.save()).rejects.toThrow();
    // The waiting form has no id to offer, so the stored bill is looked up as the latest valid
    // one.
    const { id } = bookOf(session.set).validBills().at(-1)!;
    const colleague = await load(id);
    colleague.skuDidChnagedAtIndex({ num: 7 }, 0, colleague.skus[0]!.mat_propdres_styleid);
    await colleague.save();
    store.updateFormItemPropsForKey('remark', sameValue('Call first'));
    await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });

    // The rejection before this one told the form which bill it has stored. Now that it can
    // compare versions, it notices the colleague's change to 70.
    const refusal = await store.save().catch((error) => error);
    expect(refusal.msgId).toBe('bill_changed_meanwhile');
    if (choice === 'overwritten') {
      // Taking over the version from the refusal makes the next save replace the colleague's bill,
      // so the total returns from 70 to 30.
      store.overwriteVersion(refusal.extErrorInfo.version);
      expect((await load((await store.save()).pk)).totalsum).toBe(30);
    } else {
      await store.reopen();
      expect([store.isEdit, store.totalsum]).toEqual([true, 70]);
      await store.save();
      expect(sent().at(-1)).toMatchObject({ action: 'edit', pk: colleague.id });
    }
  },
);

/** What a colleague does to the money of a bill while it is open in a form. */
const settlements: Record<string, (pk: string) => Promise<unknown>> = {
  async 'collected the rest'(pk) {
    const { api } = session.reopen();
    // The balance is taken out of the loaded bill and goes back under another name, as what the
    // colleague saw when collecting.
    const { finpay_balance: seenBalance, ...bill } = await api.fetchSalesBillForm({ jsonparam: { pk } });
    await api.saveSalesBillForm({ jsonparam: { ...bill, action: 'edit', cash: 20, seenBalance } });
  },
  async 'offset the rest on another bill'(pk) {
    const other = await fillBlank();
    other.saveVertifyData({ finpay_verifysum: -20, finpay_verifybillids: pk });
    await other.save();
  },
  'voided a payment': async () => {
    const book = bookOf(session.set);
    book.disable(book.validBills(collectionKind).at(-1)!.id);
  },
};

async function fillBlank() {
  const store = session.reopen();
  await fill(store);
  return store;
}

/** The id of a bill of 30, of which 10 were collected later. */
async function billWithCollection(): Promise<string> {
  const store = await session.open();
  await fill(store);
  // The bill has to be stored unpaid. The 10 that follows is then kept as a collection of its own,
  // and the list of payments on the bill stays empty.
  store.clearPayWaysMoney();
  const { pk = '' } = await store.save();
  await store.api.saveSalesBillForm({
    jsonparam: { ...(await store.api.fetchSalesBillForm({ jsonparam: { pk } })), action: 'edit', cash: 10 },
  });
  return pk;
}

const typeCash = (store: TestBillStore, amount: number) =>
  store.updateFormItemPropsForKey('finpay_cash', sameValue(amount));

// The user types 20 on a bill of 30 with 10 collected. If a colleague has settled the other 20 as
// well, the bill is overpaid by 20, which the page shows without a sign. If the collection was
// voided, 30 − 20 leaves 10 open.
test.each([
  ['collected the rest', '¥20'],
  ['offset the rest on another bill', '¥20'],
  ['voided a payment', '¥10'],
])('an edit is refused after a colleague has %s, unless the user insists', async (change, left) => {
  const pk = await billWithCollection();
  const store = await load(pk);
  await settlements[change]!(pk);
  typeCash(store, 20);
  const refusal = await store.save().catch((error) => error);
  expect(refusal.msgId).toBe(CHANGED_MEANWHILE);
  // The refused save must not have stored the 20.
  expect(bookOf(session.set).get(pk).payments).toEqual([]);

  let answered: unknown;
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementationOnce((_message, confirm) => {
    // The handler returns the promise of the second save. Keeping it lets the test wait for the
    // success page of that save.
    answered = confirm?.();
  });
  showSaveFailure(
    refusal,
    changedBillChoices(store, () => store.save()),
  );
  const { subTitles = [] } = (await answered) as BillSuccessConfig;
  expect(subTitles.at(-1)?.value).toBe(left);
  // Once the user has insisted, the form knows the present balance, so another save passes without
  // a question.
  await store.save();
});

test("a user's own payments never stop the next save, also after a lost response", async () => {
  const pk = await billWithCollection();
  const store = await load(pk);
  // The second round saves from the same form. The balance has moved by the user's own 5 in
  // between, which must not look like a colleague's payment.
  for (const amount of [5, 20]) {
    typeCash(store, amount);
    await store.save();
  }
  typeCash(store, 15);
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  typeCash(store, 10);
  await expect(store.save()).rejects.toMatchObject({ msgId: 'resubmit_bill_more' });
  await store.save();
  // One payment of 10 is left: later amounts replace the earlier ones, including the 15 whose
  // answer was lost.
  expect(bookOf(session.set).get(pk).payments).toMatchObject([{ amount: '10' }]);
});

test('a payment that a colleague takes after a lost response stops the next save', async () => {
  const store = await session.open();
  await fill(store);
  store.clearPayWaysMoney();
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  // The bill is unpaid here, so this settlement collects 20 of the 30 and leaves 10 open.
  await settlements['collected the rest']!(bookOf(session.set).validBills(saleKind).at(-1)!.id);
  typeCash(store, 30);
  await expect(store.save()).rejects.toMatchObject({ msgId: 'resubmit_bill_more' });
  // The rejection before concerns the form's own lost attempt. Knowing the stored bill, the form
  // must still notice the money that it has not taken itself.
  await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
});

// By the time these steps run, the bill is stored. If one of them made the save fail, the user
// would see an error and the goods would stay on the form to be sent again.
test('no step after the confirmation fails the save', async () => {
  const fail = () => {
    throw new Error('later');
  };
  const store = await session.open({}, { emitChanged: fail });
  Object.assign(store, { afterSaved: fail, getSuccessConfig: fail });
  await fill(store);
  expect((await store.save()).pk).toBeTruthy();
  expect(store.skus).toEqual([]);
});

test('after a held bill the next one is offered, and an even exchange names no payment', async () => {
  const first = await session.open();
  await fill(first);
  const store = await load((await first.save({ invalidflag: '9' })).pk);
  store.isFromPending = true;
  // A different piece from the one that fill uses, so the three returned ones form a line of their
  // own and the total comes to 30 − 30 = 0.
  const other = session.set.table(skus).all()[1]!;
  const sku = `${other.styleid}_${other.colorid}_${other.sizeid}`;
  await store.setSkus([...store.skus, testLine({ sku, num: -3 })]);
  store.handleTotalSumToPayway();
  const { items, bottomItems } = await store.save();
  expect(bottomItems?.at(-1)?.type).toBe('billAgain');
  expect(items?.map(({ title }) => title)).not.toContain('Payment method');
});

test('the success page of a payment without goods names no quantity', async () => {
  const store = await session.open();
  await fill(store);
  store.clearPayWaysMoney();
  const owing = await store.save();
  await fill(store);
  await store.setSkus([]);
  // Without goods the amount due is the earlier bill alone: 0 + 30. Rows that would have no value,
  // such as the quantity, have to be left out.
  store.saveVertifyData({ finpay_verifysum: -30, finpay_verifybillids: owing.pk });
  const { subTitles, items = [] } = await store.save();
  expect(subTitles?.map(({ value }) => value)).toEqual(['¥30', '¥30']);
  expect(items.filter(({ value }) => !value)).toEqual([]);
});

test('parking a bill that was taken up leaves a new, empty one', async () => {
  const first = await session.open();
  await fill(first);
  const { pk } = await first.save({ invalidflag: '9' });
  const store = await load(pk);
  await store.saveAsCancelled();
  expect(sent()[1]).toMatchObject({ action: 'edit', pk, invalidflag: '9' });
  // The taken-up bill was sent as an edit, but the form must let go of its id, or the next bill
  // would overwrite the parked one.
  expect([store.id, store.isEdit, store.skus, store.pendingBillSaves]).toEqual(['', false, [], 1]);
});

test('a pending bill leaves a draft only if it was changed, beside that of a half-written bill', async () => {
  const first = await session.open();
  await fill(first);
  const { pk } = await first.save({ invalidflag: '9' });
  await fill(first);
  first.cacheFormData();
  const store = await load(pk);
  store.isFromPending = true;
  store.initLocalCache();
  // Makes the change while the timer runs. The draft is written asynchronously after the stop, so
  // reading it before draft.written settles could miss it.
  const draftAfter = async (change = () => {}) => {
    store.startTimer();
    change();
    store.stopTimer();
    await store.draft.written;
    return store.loadCacheFormData();
  };
  expect(await draftAfter()).toBeUndefined();
  const styleId = store.skus[0]!.mat_propdres_styleid;
  expect(await draftAfter(() => store.skuDidChnagedAtIndex({ num: 7 }, 0, styleId))).toBeDefined();
  expect(await draftAfter(() => store.deleteSPUForID(styleId))).toBeDefined();
  store.forceCleanCache();
  // Clearing the draft of the pending bill must leave the half-written new bill's draft,
  // recognised by its key.
  expect(await session.reopen().loadCacheFormData()).toMatchObject({ hashkey: first.hashkey });
});

test('a held bill that comes back from its draft can be opened again after a colleague has changed it', async () => {
  const first = await session.open();
  await fill(first);
  const { pk } = await first.save({ invalidflag: '9' });
  const killed = await load(pk);
  killed.initLocalCache();
  killed.updateFormItemPropsForKey('remark', sameValue('Call first'));
  killed.cacheFormData();

  const store = session.reopen();
  // The draft brings back the version that was loaded before the colleague's change, so the save
  // is refused and nothing is overwritten.
  store.restoreDraft((await store.loadCacheFormData())!);
  const colleague = await load(pk);
  colleague.skuDidChnagedAtIndex({ num: 7 }, 0, colleague.skus[0]!.mat_propdres_styleid);
  await colleague.save({ invalidflag: '9' });
  await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  // Reopening gives up the remark and the draft and takes the stored 70. The form has to remember
  // that the bill is held, and the save below has to keep its pk.
  await store.reopen();
  expect([store.isFromPending, store.totalsum, await store.loadCacheFormData()]).toEqual([
    true,
    70,
    undefined,
  ]);
  expect((await store.save()).pk).toBe(pk);
});

// The first save fails because the bill is void, but the form then drops the id and keeps the
// input. The second save therefore adds a new bill with the 8 pieces and their payment of 80.
test.each(['a form', 'a draft'])(
  'a held bill in %s that a colleague has voided is saved as a new one',
  async (place) => {
    const first = await session.open();
    await fill(first);
    const { pk } = await first.save({ invalidflag: '9' });
    const held = await load(pk);
    held.isFromPending = true;
    held.skuDidChnagedAtIndex({ num: 8 }, 0, held.skus[0]!.mat_propdres_styleid);
    held.handleTotalSumToPayway();
    held.cacheFormData();
    let store = held;
    if (place === 'a draft') {
      store = session.reopen();
      store.restoreDraft((await store.loadCacheFormData())!);
    }
    const book = bookOf(session.set);
    book.disable(pk!);

    await expect(store.save()).rejects.toThrow(/\nYour input is still here/);
    expect([store.id, store.isEdit, (await store.loadCacheFormData())?.storedAttempt]).toEqual([
      '',
      false,
      undefined,
    ]);
    const saved = await store.save();
    expect(saved.pk).not.toBe(pk);
    expect(book.get(saved.pk)).toMatchObject({ total: '80', payments: [{ amount: '80' }] });
  },
);

// A bill that was just held may be saved again under another id after it was voided. For one saved
// for good the voiding stands, and further saves are refused with the same message.
test.each([
  ['held', true],
  ['saved for good', false],
] as const)(
  'a bill that was %s without a response, and voided by a colleague since: saved as a new one: %s',
  async (state, isReplaced) => {
    const store = await session.open();
    await fill(store);
    session.service.loseAnswer(saleBillOps.save, 3);
    const save = () => store.save(state === 'held' ? { invalidflag: BillState.pending } : {});
    await expect(save()).rejects.toThrow();
    store.updateFormItemPropsForKey('remark', sameValue('Call first'));
    // This answer ties the form to the stored bill. The voiding that follows is then reported as
    // that of a known bill.
    await expect(save()).rejects.toMatchObject({ msgId: RESUBMITTED });
    const book = bookOf(session.set);
    const { id } = book.bills(saleKind).at(-1)!;
    book.disable(id);
    await expect(save()).rejects.toMatchObject({ msgId: BILL_DISABLED });
    if (!isReplaced) return expect(save()).rejects.toMatchObject({ msgId: BILL_DISABLED });
    expect((await save()).pk).not.toBe(id);
  },
);

// The bill was loaded as held, but the attempt without an answer has made it final. What the form
// loaded must not decide here, so the second save is refused as well.
test('a held bill that was saved for good without a response, and voided since, does not come back', async () => {
  const first = await session.open();
  await fill(first);
  const { pk } = await first.save({ invalidflag: BillState.pending });
  const store = await load(pk);
  store.isFromPending = true;
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  store.updateFormItemPropsForKey('remark', sameValue('Call first'));
  await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
  bookOf(session.set).disable(pk!);
  for (const _ of [1, 2]) await expect(store.save()).rejects.toMatchObject({ msgId: BILL_DISABLED });
});

test('a bill that was saved for good and then voided does not come back', async () => {
  const first = await session.open();
  await fill(first);
  const { pk } = await first.save();
  const store = await load(pk);
  bookOf(session.set).disable(pk!);
  for (const _ of [1, 2]) await expect(store.save()).rejects.toMatchObject({ msgId: BILL_DISABLED });
  // The last save is still an edit. An add in its place would bring the voided bill back under
  // another id.
  expect(sent().map(({ action }) => action)).toEqual(['add', 'edit', 'edit']);
});

test('money goes to the default account of the moment, unless one was chosen or the stored bill has its own', async () => {
  const store = await session.open();
  const { usertStore } = store;
  const list = session.set.table(accounts);
  const [first, second, third] = ['First', 'Second', 'Third'].map(
    (name) => list.add({ ...cashAccount(session.set, String(usertStore.user?.invid)), name, typeid: '1' }).id,
  );
  // Marks the listed accounts as usable and the others of this type as deleted, then reloads them.
  // The first one left becomes the default.
  const offer = async (...ids: (string | undefined)[]) => {
    for (const { id, typeid } of list.all())
      if (typeid === '1') list.change(id, { delflag: ids.includes(id) ? '0' : '1' });
    await usertStore.loadAccounts();
  };
  const cardOf = (form: TestBillStore) => form.fromItemsMap.get(PayKey.card)!;
  const payByCard = async () => {
    await fill(store);
    // The fill has put the money into cash; this tap moves it to the card, and with it comes an
    // account.
    store.onClickPayWayFormItem(cardOf(store));
  };
  const usedAccount = () => sent().at(-1)?.['finpay_cardaccountid'];

  await offer(first, second, third);
  await payByCard();
  const { pk } = await store.save();
  expect(usedAccount()).toBe(first);

  // The form has made its next bill already.
  await offer(second, third);
  // The edited bill was stored with the first account, which is no longer offered. It keeps that
  // account, while the new bill beside it takes the second, now the default.
  const edited = await load(pk);
  await payByCard();
  const later = await store.save();
  expect(usedAccount()).toBe(second);
  await edited.save();
  expect([usedAccount(), cardOf(edited).subTitle]).toEqual([first, 'First']);

  await payByCard();
  // Index 1 among the offered second and third accounts is the third. The choice has to survive a
  // draft that went through JSON, and also the removal of the account from the offer.
  store.selectFormItemAccountAtIndex(cardOf(store), 1);
  const draft = JSON.parse(JSON.stringify(store.buildDraft()));
  await offer(second);
  store.setModel(null);
  store.restoreDraft(draft);
  await store.save();
  expect(usedAccount()).toBe(third);

  const unpaid = await load(later.pk);
  unpaid.onClickPayWayFormItem(unpaid.fromItemsMap.get(PayKey.cash)!);
  await unpaid.save();
  // The bill goes from card to cash and back, with a save after each step. The last of these
  // stores the second account, so the third as a new default must not replace it.
  unpaid.onClickPayWayFormItem(cardOf(unpaid));
  await unpaid.save();
  await offer(third);
  await unpaid.save();
  expect(usedAccount()).toBe(second);
});

test('the options of billBody', async () => {
  const store = await session.open({}, purchaseProfile);
  store.updateFormItemPropsForKey('finpay_card', { account: { id: '7', name: 'Shop card' } });
  expect(billBody(store)).toMatchObject({ finpay_cardaccountid: '7', remark: '' });
  // An empty customer is left out unless sendEmptyItems asks for it. The card's account goes along
  // even without an amount, which accountsAtZero turns off.
  expect(billBody(store)).not.toHaveProperty('dwid');
  expect(billBody(store, { sendEmptyItems: true })).toHaveProperty('dwid', '');
  expect(billBody(store, { accountsAtZero: false })).not.toHaveProperty('finpay_cardaccountid');

  store.updateFormItemPropsForKey('dwid', { isRequired: true });
  expect(() => billBody(store, { requiredText: 'emptyFillInSuffix' })).toThrow(
    'Customer is empty, please fill it in',
  );

  // Without the right to see purchase prices, the body must not contain payments or totals at all.
  store.bizParamStore.updateSensitiveField('purprice', '0');
  expect(Object.keys(billBody(store)).filter((key) => /^finpay|^total/.test(key))).toEqual([]);
  // The codes in _fromUniCode take precedence over uniCodes, so the first line sends both of its
  // codes. The pieces add up to 2 + 1 + 1 = 4.
  await store.setSkus([
    testLine({ num: 2, uniCodes: 'a', _fromUniCode: 'a,b' }),
    testLine({ sku: '1_1_2', uniCodes: 'c' }),
    testLine({ sku: '1_1_3' }),
  ]);
  const stockBody = billBody(store, { totals: ['totalnum'], mapLine: withCodes });
  expect(stockBody).toMatchObject({ totalnum: 4, details: [{ uniCodes: 'a,b' }, { uniCodes: 'c' }, {}] });
  expect(stockBody.details[2]).not.toHaveProperty('uniCodes');
  expect(Object.keys(stockBody).filter((key) => /^finpay|^total/.test(key))).toEqual(['totalnum']);

  jest.spyOn(store, 'getModel').mockReturnValue({ pk: '4' });
  // The loaded id goes out as billid and the action stays add, so the loaded bill is named as a
  // source and not edited.
  expect(billBody(store, { loadedAs: 'billid' })).toMatchObject({ action: 'add', billid: '4' });
});

// Reloading fetches the bill a second time and leaves its 3 pieces on the form. Emptying needs no
// further load beyond the one that opened the bill.
test.each([
  ['reload', [3], 2],
  ['empty', [], 1],
] as const)('a form may %s an edited bill once it is saved', async (afterEdit, left, loads) => {
  const first = await session.open();
  await fill(first);
  const store = await load((await first.save()).pk, session.reopen({ afterEdit }));
  await store.save();
  expect([quantities(store.skus), session.service.callsOf(saleBillOps.load).length]).toEqual([left, loads]);
});
