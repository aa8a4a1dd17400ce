/*
 * Checks what a bill contains after two people, or a person and an incoming payment, have changed
 * it at the same time and the user chooses "Save mine". The forms are stores without screens, on a
 * local service that a shared session starts. The usual path opens the bill in two forms, saves
 * the colleague's, has the user's save refused, calls saveOver with the details of that error and
 * saves again. The result is then read from the service's book, not from the form. Changes are
 * written as Step functions, so that tables can combine them freely.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState, RESUBMITTED } from '@client/contract/bills';
import { saleBillOps } from '@client/contract/saleBills';
import { discountBill, offset } from '@/app/random-days/testTrade';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { checkMoneyNow, checkRefund } from '@/billing/save/checkPayment';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { samplePayCodes } from '../../../../local-server/areas/sales/codePayments';
import { bookOf } from '../../../../local-server/book/bookOf';
import { salesSession } from '../testSalesSession';
import { SaleBillFormStore } from './SaleBillFormStore';

const session = salesSession();
/**
 * What the session starts with, plus Bob and the key of a return by Ann, which offsetReturn sets
 * against a sale.
 */
type Shop = Awaited<ReturnType<typeof session.start>> & {
  bob: { id: string; name: string };
  returned: string;
};
/**
 * One change that a person makes on an open form. It may be asynchronous, so callers that depend
 * on its result have to await it.
 */
type Step = (form: SaleBillFormStore, shop: Shop) => unknown;

/** Saves a bill of Ann. */
async function sell(
  { ann, line }: Pick<Shop, 'ann' | 'line'>,
  num: number,
  extra = {},
  settle = (form: SaleBillFormStore): unknown => form.handleTotalSumToPayway(),
) {
  const form = await session.open(SaleBillFormStore);
  await form.chooseCustomer(ann);
  await form.setSkus([line({ num })]);
  // Payment comes after the goods, because the amount to pay follows from them. Callers pass
  // another function to leave the bill unpaid or to have it paid in another way.
  await settle(form);
  return (await form.save(extra)).pk!;
}

async function openShop(params?: Record<string, string>): Promise<Shop> {
  const started = await session.start(params);
  const bob = { id: started.goods.addPartner({ name: 'Bob' }), name: 'Bob' };
  await started.goods.sync();
  // A bill of minus one piece is worth 200 to Ann, the amount that an offset takes from a later
  // bill.
  return { ...started, bob, returned: await sell(started, -1) };
}

async function saveMine(form: SaleBillFormStore): Promise<string> {
  // This save is expected to be refused, so catch turns the error into a value. Its message is the
  // question that the user sees, and its details are what saveOver needs.
  const { message, extErrorInfo } = await form.save().catch((error) => error);
  // saveOver brings the form up to the stored version; the save after it is what writes the merged
  // bill.
  await form.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  await form.save();
  return message;
}

/** Two people open the bill. The colleague saves first, and then the user presses "Save mine". */
async function saveOverColleague(shop: Shop, pk: string, theirs: Step, own: Step): Promise<void> {
  // Both forms open before either one saves. Otherwise the second would start from the newer
  // version, and there would be nothing to merge.
  const mine = await session.open(SaleBillFormStore, pk);
  const colleague = await session.open(SaleBillFormStore, pk);
  await theirs(colleague, shop);
  await colleague.save();
  await own(mine, shop);
  await saveMine(mine);
}

/**
 * Reads the price of the first line only. Payments are joined, not added up, so a bill that is
 * paid in two ways shows two amounts.
 */
const stored = ({ goods, ann }: Shop, pk: string) => {
  const { partnerId, extra, lines, total, payments, verifications } = bookOf(goods.set).get(pk);
  return {
    isAnns: partnerId === ann.id,
    priceType: extra['pricetype'],
    discount: extra['maindiscount'],
    price: lines[0]!.price,
    total,
    paid: payments.map(({ amount }) => amount).join(),
    offset: verifications.map(({ amount }) => amount).join(),
    address: extra['addr'],
  };
};

const count =
  (num: number): Step =>
  (form, { styleId }) =>
    form.skuDidChnagedAtIndex({ num }, 0, styleId);
/**
 * Adds 2 × 150 = 300 and pays the new total in full. On the usual bill of 3 × 200 this gives 900.
 */
const addTwo: Step = async (form, { line }) => {
  await form.setSkus([...form.skus, line({ num: 2, price: 150 }, M)]);
  form.handleTotalSumToPayway();
};
const halvePrices: Step = (form) => discountBill(form, 0.5);
const correctPrice: Step = (form, { styleId }) => form.updateSPUPriceForID(styleId, 220);
/**
 * A change that touches neither goods nor money, for cases in which the other person's step is
 * what counts.
 */
const note: Step = (form) => form.updateFormItemPropsForKey('remark', sameValue('Call'));
const offsetReturn: Step = (form, { returned }) => offset(form, [returned]);
const sellToBob: Step = (form, { bob }) => form.chooseCustomer(bob);
const leaveUnpaid: Step = (form) => form.clearPayWaysMoney();
/**
 * An empty map leaves no payment on the bill, as a correction of what was already received.
 * leaveUnpaid clears the amounts entered in the form instead.
 */
const takeOff: Step = (form) => form.correctPayments(new Map());
const sendTo: Step = (form) => form.updateFormItemPropsForKey('addr', sameValue('1 Harbour Road'));
/**
 * Three boxes of twelve are 36 pieces, which at 200 each make the 7200 that the table expects.
 */
const sellBoxes: Step = (form, { styleId }) =>
  form.skuDidChnagedAtIndex(
    { num: 3, conversionCoefficient: 12, conversionUnit: '2', show_conversionUnit: 'Box' },
    0,
    styleId,
  );
/**
 * The handler takes a position in the list of options, not the id of a price type, so the position
 * is looked up first.
 */
const takeThirdPrices: Step = (form) =>
  form.handelPriceTypeChg(form.priceTypeItemOptions.findIndex(({ sid }) => String(sid) === '3'));

test('a corrected price is rounded like the goods that a colleague has added', async () => {
  const shop = await openShop({ sales_discounted_price_mode: '1' });
  // Saved before the company rounded discounted prices.
  const old = shop.line({ num: 2, price: 121, discount: 0.68, realprice: 82.28, total: 164.56 });
  // Goes straight to the API, so the line is stored with its unrounded 82.28 and no form can
  // adjust it first.
  const { pk } = await container
    .resolve(SaleFlowApi)
    .saveSalesBillForm({ jsonparam: { action: 'add', dwid: shop.ann.id, details: [old] } });
  await saveOverColleague(shop, pk, addTwo, (form) => form.updateSPUPriceForID(shop.styleId, 122));
  // 122 × 0.68 = 82.96, rounded to 83. Two pieces make 166, and the colleague's 300 bring the
  // total to 466. Without rounding it would be 465.92.
  expect(stored(shop, pk)).toMatchObject({ price: '122', total: '466' });
});

/** The bill has three pieces for 200 each, which are paid. */
test.each<[string, Step, Step, object]>([
  ['a price type', note, takeThirdPrices, { priceType: '3', price: '300', total: '900' }],
  [
    'the discount of the whole bill that a colleague has given, with more goods',
    halvePrices,
    count(4),
    { discount: '0.5', total: '400' },
  ],
  [
    'a payment in full of goods that each of them has seen only in part',
    addTwo,
    count(5),
    { total: '1300', paid: '1300' },
  ],
  [
    'goods that a colleague has added, with a discount',
    addTwo,
    halvePrices,
    { discount: '0.5', total: '450' },
  ],
  ['a price that a colleague has corrected, with more goods', correctPrice, count(4), { total: '880' }],
  ['goods that a colleague has added at the new price type', addTwo, takeThirdPrices, { total: '1500' }],
  [
    'goods at the prices of the customer that a colleague has chosen',
    sellToBob,
    addTwo,
    { isAnns: false, total: '1000' },
  ],
  [
    'another customer, who has no part in the offset of a colleague',
    offsetReturn,
    sellToBob,
    { isAnns: false, total: '600', offset: '' },
  ],
  [
    'no offset for the customer of a colleague, but what was paid back for it',
    sellToBob,
    offsetReturn,
    { isAnns: false, total: '600', paid: '400', offset: '' },
  ],
  [
    'the prices of the customer that the user has chosen, not those of a new price type of the former one',
    takeThirdPrices,
    sellToBob,
    { isAnns: false, price: '200', total: '600', paid: '600' },
  ],
  ['no address of the former customer', sellToBob, sendTo, { address: undefined }],
  ['boxes in place of pieces', note, sellBoxes, { total: '7200', paid: '7200' }],
  [
    'an offset, and the money of a colleague',
    count(4),
    offsetReturn,
    { total: '800', paid: '600', offset: '200' },
  ],
])('"Save mine" saves %s', async (_, theirs, own, expected) => {
  // Some totals traced: a colleague's two extra pieces and the user's count of 5 give 5 × 200 + 2
  // × 150 = 1300. Half price on the colleague's goods gives 900 × 0.5 = 450. For Bob the added
  // goods cost 200 and not 150, hence 5 × 200 = 1000.
  const shop = await openShop();
  const pk = await sell(shop, 3);
  await saveOverColleague(shop, pk, theirs, own);
  // Compares just the fields that a row names, so each row states what its conflict is about.
  expect(stored(shop, pk)).toMatchObject(expected);
});

/**
 * Leaves 600, the price of three pieces, to be collected by the given company. The amount is fixed
 * here, so a change of the goods has to be followed up by the form.
 */
const collectBy =
  (company: string): Step =>
  (form) =>
    form.setAgencyPayData({ finpay_agency: '600', logis_dwid: company, show_logis_dwid: company });

// In the first row the colleague enters 600 for company 2 while the user raises the count to 4.
// The merged bill has to let that company collect 4 × 200 = 800.
test.each<[string, Step, Step, object]>([
  [
    'the company that a colleague has chosen, with more goods',
    collectBy('2'),
    count(4),
    { total: '800', paid: '800' },
  ],
  [
    'another company than a colleague, who has written a note',
    note,
    collectBy('2'),
    { total: '600', paid: '600' },
  ],
])('"Save mine" lets a logistics company collect: %s', async (_, theirs, own, expected) => {
  const shop = await openShop({ sales_agency_mode: '2' });
  const first = await session.open(SaleBillFormStore);
  await first.chooseCustomer(shop.ann);
  await first.setSkus([shop.line({ num: 3 })]);
  // The bill starts with company 1, so the 2 that is expected at the end must come from one of the
  // two changes.
  collectBy('1')(first, shop);
  const { pk = '' } = await first.save();
  await saveOverColleague(shop, pk, theirs, own);
  expect(stored(shop, pk)).toMatchObject(expected);
  expect(bookOf(shop.goods.set).get(pk).extra['logis_dwid']).toBe('2');
});

describe('a held bill with a payment that was not received yet, which a colleague has sold', () => {
  // The columns are title, colleague's step, user's step, expected payment, and whether the app is
  // killed. With the empty step the colleague sells the held bill with its 600 as it stands.
  test.each<[string, Step, Step, string, boolean]>([
    ['keeps the money, though it was to stay unpaid here', () => {}, leaveUnpaid, '600', false],
    ['keeps the money after the app was killed', () => {}, leaveUnpaid, '600', true],
    ['stays unpaid if nobody has entered a payment', leaveUnpaid, note, '', false],
    ['stays unpaid after the app was killed', leaveUnpaid, note, '', true],
  ])('%s', async (_, theirs, own, paid, isKilled) => {
    const shop = await openShop();
    const pk = await sell(shop, 3, { invalidflag: BillState.pending });
    let mine = await session.open(SaleBillFormStore, pk);
    // Set by hand, because session.open is given no more than the key of the bill.
    mine.isFromPending = true;
    await own(mine, shop);
    if (isKilled) {
      note(mine, shop);
      mine.cacheFormData();
      // The draft has to be written before another form reads it. The timer of the old form is
      // stopped, as a killed app would not write again either.
      await mine.draft.written;
      mine.draft.cancelTimer();
      // Opened without a key, as a new bill. The draft alone has to bring back which held bill it
      // belongs to.
      mine = await session.open(SaleBillFormStore);
      mine.restoreDraft((await mine.loadCacheFormData())!);
    }
    const colleague = await session.open(SaleBillFormStore, pk);
    await theirs(colleague, shop);
    await colleague.save();
    const question = await saveMine(mine);
    // The page of a new bill goes on with the next one.
    expect(mine.isEdit).toBe(!isKilled);
    // The question must name the 600 exactly when the bill ends up paid, and must not mention it
    // when nobody received anything.
    expect(question.includes('\nReceived: ¥600\n')).toBe(paid === '600');
    expect(stored(shop, pk)).toMatchObject({ total: '600', paid });
  });
});

// In the first row the merged bill comes to 4 × 200 × 0.9 = 720. Neither form showed that total,
// as they had 800 and 540, so the money has to be asked about. In the second, 600 + 50 + 150
// already cover 4 × 200.
test.each<[string, Step, Step, string, boolean]>([
  [
    'names what a colleague has received, and asks about the money of the merged bill',
    count(4),
    (form) => discountBill(form, 0.9),
    '\nReceived: ¥200\n',
    true,
  ],
  [
    'does not ask again about money that was entered',
    (form) => form.enterPayment('finpay_cash', sameValue(50)),
    async (form, shop) => {
      await count(4)(form, shop);
      form.enterPayment('finpay_cash', sameValue(150));
    },
    '\nReceived: ¥50\n',
    false,
  ],
  [
    'says that a colleague has taken the payment off',
    takeOff,
    note,
    '\nPaid back or corrected: ¥600\n',
    false,
  ],
])('"Save mine" %s', async (_, theirs, own, text, isAsked) => {
  const shop = await openShop();
  const pk = await sell(shop, 3);
  const mine = await session.open(SaleBillFormStore, pk);
  const colleague = await session.open(SaleBillFormStore, pk);
  await theirs(colleague, shop);
  await colleague.save();
  await own(mine, shop);
  const { unseenMoney } = mine.payment;
  // Settles the question that the user's own change has raised, so that an open question after
  // saveOver can only come from the merge.
  if (unseenMoney) mine.payment.decideUnseen(unseenMoney, true);
  // Does not use saveMine, because the state between saveOver and the second save is what has to
  // be checked.
  const { message, extErrorInfo } = await mine.save().catch((error) => error);
  expect(message).toContain(text);
  await mine.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  expect(mine.payment.unseenMoney !== undefined).toBe(isAsked);
});

test('what a logistics company will collect for a colleague is not called received', async () => {
  const shop = await openShop({ sales_agency_mode: '2' });
  const pk = await sell(shop, 3, { invalidflag: BillState.pending });
  const mine = await session.open(SaleBillFormStore, pk);
  const colleague = await session.open(SaleBillFormStore, pk);
  collectBy('1')(colleague, shop);
  await colleague.save();
  // The colleague's 600 are still with the logistics company, so the message must not count them
  // as received money.
  note(mine, shop);
  expect(await saveMine(mine)).not.toContain('Received');
});

const pay =
  (way: string, amount: number): Step =>
  (form) =>
    form.enterPayment(`finpay_${way}`, sameValue(amount));
/**
 * Stands for a press on a pay way in the form. The item has to exist, so the shop must offer that
 * way.
 */
const tap =
  (way: string): Step =>
  (form) =>
    form.onClickPayWayFormItem(form.fromItemsMap.get(`finpay_${way}`)!);
/**
 * Keyed by pay way: if the book had two payments of the same way, only the last amount would show.
 */
const paidBy = ({ goods }: Shop, pk: string) =>
  Object.fromEntries(
    bookOf(goods.set)
      .get(pk)
      .payments.map(({ way, amount }) => [way, amount]),
  );

/** As `saveMine`. Answers all questions with the main button, and returns them. */
async function saveMineAsked(form: SaleBillFormStore) {
  const { extErrorInfo } = await form.save().catch((error) => error);
  await form.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  // Answers at once with the main button, so the checks below run through without a dialog.
  const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_question, yes) => yes?.());
  // The two checks run between saveOver and the last save, when the form holds the merged bill but
  // nothing of it has been stored yet.
  await checkMoneyNow(form, false);
  await checkRefund(form);
  // Read before mockRestore, which also clears the recorded calls.
  const asked = ask.mock.calls.map(([question]) => question);
  ask.mockRestore();
  await form.save();
  return asked;
}

/** The bill has three pieces for 200 each. */
test.each<[string, Step, Step, Step, string[], object]>([
  [
    'asks about a debt that both have collected',
    leaveUnpaid,
    tap('cash'),
    tap('card'),
    ['To pay back now, besides what you have entered (Received: ¥600): ¥600 by card'],
    { finpay_cash: '600' },
  ],
  [
    'asks about returned goods that a colleague has been paid for',
    leaveUnpaid,
    tap('cash'),
    count(2),
    ['To pay back now: ¥200 by cash'],
    { finpay_cash: '400' },
  ],
  [
    'lets a logistics company collect what is left after a part payment',
    collectBy('1'),
    count(4),
    pay('cash', 250),
    [],
    { finpay_cash: '250', finpay_agency: '550' },
  ],
])('"Save mine" %s', async (_, start, theirs, own, questions, expected) => {
  // In the first row both collect 600 for a bill of 600, so the card payment goes back and the
  // cash stays. In the second, two pieces cost 400, so 200 of the 600 go back. In the third, 800
  // less 250 in cash leave 550 to the company.
  const shop = await openShop({ sales_agency_mode: '2' });
  const pk = await sell(shop, 3, {}, (form) => start(form, shop));
  const mine = await session.open(SaleBillFormStore, pk);
  const colleague = await session.open(SaleBillFormStore, pk);
  await theirs(colleague, shop);
  await colleague.save();
  await own(mine, shop);
  // An exact list: a question too many fails the test as well as a missing one.
  expect(await saveMineAsked(mine)).toEqual(questions);
  expect(paidBy(shop, pk)).toEqual(expected);
});

const api = () => container.resolve(SaleFlowApi);
const payByCode = (pk: string) =>
  api().saveAggregatePay({ pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
/**
 * Records 600, the price of three pieces, as paid over for this bill. It is a document of its own,
 * and the sales bill is not saved again by a person.
 */
const payOver = (pk: string) => {
  const receipt = { action: 'add' as const, hashkey: pk, logis_dwid: '701', details: [], totalmoney: 0 };
  const jsonparam = { ...receipt, logisVerifysum: 600, logisVerifybillids: pk, finpay_cash: 600 };
  return api().saveAgencyVerfityForm({ jsonparam });
};
/**
 * The other pay ways are cleared first, so that the 600 are not entered twice.
 */
const leaveToCode: Step = (form, shop) => {
  leaveUnpaid(form, shop);
  form.enterPayment('aggregate_pay', sameValue(600));
};

/** The money arrives while the bill is open. Nobody else saves it. */
test.each<[string, Step, (pk: string) => unknown, Step, string[], object]>([
  [
    'a customer has paid by code',
    leaveToCode,
    payByCode,
    count(4),
    ['To collect now: ¥200 by cash'],
    { aggregate_pay: '600', finpay_cash: '200' },
  ],
  [
    'a customer has paid by code, which was to bring more',
    leaveToCode,
    payByCode,
    async (form, shop) => {
      await count(5)(form, shop);
      await pay('cash', 100)(form, shop);
    },
    ['To collect now, besides what you have entered (Received: ¥100): ¥300 by cash'],
    { aggregate_pay: '600', finpay_cash: '400' },
  ],
  [
    'a logistics company has paid over what it has collected',
    collectBy('701'),
    payOver,
    count(4),
    ['To collect now: ¥200 by cash'],
    { finpay_agency: '600', finpay_cash: '200' },
  ],
])('"Save mine" keeps added goods after %s', async (_, start, meanwhile, own, questions, expected) => {
  // Four pieces cost 800, so 200 are left to collect beside the 600. With five pieces and 100 in
  // cash already entered, 1000 - 600 - 100 = 300 remain, and the cash ends at 400.
  const shop = await openShop({ sales_agency_mode: '2', sales_onlinePay_method: '1' });
  const pk = await sell(shop, 3, {}, (form) => start(form, shop));
  const mine = await session.open(SaleBillFormStore, pk);
  // Happens after the form was opened, so the form does not know of the money until its save is
  // refused.
  await meanwhile(pk);
  await own(mine, shop);
  expect(await saveMineAsked(mine)).toEqual(questions);
  expect(paidBy(shop, pk)).toEqual(expected);
});

/** Saves the form, and then `change`. The service refuses the second save, because it has stored the first one. */
async function saveWithoutResponse(form: SaleBillFormStore, change: () => unknown) {
  // Three losses use up the first attempt and both retries, so the save fails although the bill is
  // stored.
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(form.save()).rejects.toThrow(/network|connect/i);
  // The change is needed: a repeat of the same content would pass as the save that was already
  // stored.
  await change();
  await expect(form.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
}

test('"Save mine" adds money once, though its first save had no response', async () => {
  const shop = await openShop();
  const first = await session.open(SaleBillFormStore);
  await first.chooseCustomer(shop.ann);
  await first.setSkus([shop.line({ num: 3 })]);
  leaveUnpaid(first, shop);
  const { pk = '' } = await first.save();
  const [mine, colleague] = [
    await session.open(SaleBillFormStore, pk),
    await session.open(SaleBillFormStore, pk),
  ];
  await pay('cash', 200)(mine, shop);
  await saveWithoutResponse(mine, () => mine.updateFormItemPropsForKey('remark', sameValue('Wait')));
  // Loads the bill again, so the colleague's form already has the 200 that were stored without a
  // response, and its own save is accepted.
  await colleague.loadForm();
  await note(colleague, shop);
  await colleague.save();
  expect(await saveMine(mine)).not.toContain('Received');
  // 200 and not 400: the amount was stored by the first save, and the merge must not add it again.
  expect(paidBy(shop, pk)).toEqual({ finpay_cash: '200' });
});

test('money that was entered after a save without a response is not asked about', async () => {
  const shop = await openShop();
  const mine = await session.open(SaleBillFormStore, await sell(shop, 3));
  await count(4)(mine, shop);
  await pay('card', 200)(mine, shop);
  await saveWithoutResponse(mine, async () => {
    await count(5)(mine, shop);
    await pay('card', 400)(mine, shop);
  });
  // The lost save had stored 200 of the 400 by card, so just the other 200 are new. Together with
  // the first 600 they cover 5 × 200 = 1000, and no question is left.
  expect(mine.payment.amountsNow).toEqual(new Map([['finpay_card', 200]]));
  expect(mine.payment.unseenMoney).toBeUndefined();
});

test('two people who correct the pay way of a new bill, whose first save had no response, correct it once', async () => {
  const shop = await openShop();
  const mine = await session.open(SaleBillFormStore);
  await mine.chooseCustomer(shop.ann);
  await mine.setSkus([shop.line({ num: 3 })]);
  mine.handleTotalSumToPayway();
  await saveWithoutResponse(mine, () => tap('card')(mine, shop));
  // The form got no response, so the key of its bill can only be taken from the stored attempt
  // that it has kept since the refusal.
  const pk = String(mine.storedAttempt?.pk);
  const colleague = await session.open(SaleBillFormStore, pk);
  await tap('card')(colleague, shop);
  await colleague.save();
  await saveMine(mine);
  // Both people move the same 600 to the card. If the correction were applied twice, the amounts
  // would no longer come to one payment of 600.
  expect(paidBy(shop, pk)).toEqual({ finpay_card: '600' });
});

test('money that two people have entered for the same bill is taken back in the pay way of the second one', async () => {
  const shop = await openShop();
  const pk = await sell(shop, 3, { invalidflag: BillState.pending });
  const [mine, colleague] = [
    await session.open(SaleBillFormStore, pk),
    await session.open(SaleBillFormStore, pk),
  ];
  await colleague.save();
  await tap('card')(mine, shop);
  const { extErrorInfo } = await mine.save().catch((error) => error);
  await mine.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  // The colleague's save received 600, and the user entered 600 by card for the same goods. The
  // surplus is taken back by card, the way that the user has just used.
  expect(mine.payment.unseenMoney).toMatchObject({ amount: -600, amounts: new Map([['finpay_card', -600]]) });
});

test('a bill whose save had no response is not taken for saved after a change of its waybill', async () => {
  const { ann, line } = await session.start({ sales_agency_mode: '2' });
  const form = await session.open(SaleBillFormStore);
  await form.chooseCustomer(ann);
  await form.setSkus([line({ num: 1 })]);
  const waybill = (logis_billno: string) =>
    form.setAgencyPayData({ finpay_agency: 200, show_logis_dwid: 'Swift', logis_billno });
  waybill('SW-1');
  // Nothing but the waybill number differs between the two saves. If it were left out of the
  // comparison, the second would pass as a repeat and SW-2 would be lost.
  await saveWithoutResponse(form, () => waybill('SW-2'));
});

test.each<[string, Step, object]>([
  ['received', tap('cash'), { finpay_cash: '600', finpay_card: '200' }],
  ['received later', leaveUnpaid, { finpay_card: '200' }],
])('a draft that is left after "Save mine" keeps apart what the bill has %s', async (_, theirs, expected) => {
  const shop = await openShop();
  const pk = await sell(shop, 3, { invalidflag: BillState.pending });
  const held = await session.open(SaleBillFormStore, pk);
  held.isFromPending = true;
  const colleague = await session.open(SaleBillFormStore, pk);
  await theirs(colleague, shop);
  await colleague.save();
  // In the second row the bill is sold unpaid and the 600 come in by a later edit. They are not
  // among the payments that paidBy lists, but the form still has to count them.
  if (theirs === leaveUnpaid) {
    const jsonparam = { action: 'edit' as const, pk, details: [], cash: 600 };
    await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  }
  await count(4)(held, shop);
  const { extErrorInfo } = await held.save().catch((error) => error);
  await held.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  // Four pieces cost 800, of which 600 have been received, so the card is to bring 200.
  await tap('card')(held, shop);
  held.cacheFormData();
  await held.draft.written;
  held.draft.cancelTimer();

  const restored = await session.open(SaleBillFormStore);
  restored.restoreDraft((await restored.loadCacheFormData())!);
  // Works out the payment afresh from the restored draft. If the draft had lost what was received
  // before, this would give 800 in place of 200.
  restored.handleTotalSumToPayway();
  expect(restored.payment.amountsNow).toEqual(new Map([['finpay_card', 200]]));
  await restored.save();
  expect(paidBy(shop, pk)).toEqual(expected);
});

test("the user's own money is not named as a colleague's after a save that leaves the bill on its form", async () => {
  const shop = await openShop();
  const pk = await sell(shop, 3);
  const mine = await session.open(SaleBillFormStore, pk);
  await count(4)(mine, shop);
  await tap('card')(mine, shop);
  // The form stays open on the bill after this save, so its 200 by card now belong to the stored
  // state from which it goes on.
  await mine.save();
  const colleague = await session.open(SaleBillFormStore, pk);
  await note(colleague, shop);
  await colleague.save();
  await count(5)(mine, shop);
  // The colleague only wrote a note. The money that was added since the bill was first opened is
  // the user's own, so the question must not present it as received by somebody else.
  expect(await saveMine(mine)).not.toContain('Received');
});
