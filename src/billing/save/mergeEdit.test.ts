/*
 * Plays out the conflict of two people who save the same sale bill, and checks both what ends up
 * stored and what the refusal asks. Most cases start from one saved bill of three coats at ¥10
 * that `openTwice` loads into two stores. The colleague's store saves first, which makes the
 * user's loaded version out of date, so the user's own save is refused. `saveMine` answers that
 * refusal, saves again, and `stored` reads the result from the local server's book. The stores
 * share one `session`, so the order of the saves decides who is refused.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import { saleBillOps } from '@client/contract/saleBills';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { skus } from '../../../local-server/seed/goods';
import { BillType } from '../BillType';
import type { BillProfile } from '../billProfiles';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { itemText, sameValue } from '../items/billFormItem';
import { testLine } from '../lines/testLines';
import { billSession, chooseCustomer, payments } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import type { SaveExtra } from './BillSaver';
import { changedBillChoices } from './changedBillChoices';

const session = billSession();

/**
 * Each call gives one more view of the stored bill, whose base is the version stored at that
 * moment. A store loaded before somebody else's save is therefore out of date afterwards.
 */
async function load(pk: string, profile?: Partial<BillProfile>) {
  const store = session.reopen(profile);
  store.setID(pk);
  await store.loadForm();
  return store;
}

/**
 * The SKU comes from the seeded goods, so that the server knows it. Three pieces at ¥10 give the
 * total of 30 that many expectations start from.
 */
const coats = () => {
  const { styleid, colorid, sizeid } = session.set.table(skus).all()[0]!;
  return testLine({ sku: `${styleid}_${colorid}_${sizeid}`, num: 3 });
};

/** An unpaid bill of three coats that two people have open. */
async function openTwice(extra: SaveExtra = {}, profile?: Partial<BillProfile>) {
  const first = await session.open();
  const [customer] = await first.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(first, String(customer!.id));
  await first.setSkus([coats()]);
  // The pay ways are cleared after the total was handed to them, so the bill is saved without
  // money and the payments of a case are all it has.
  first.handleTotalSumToPayway();
  first.clearPayWaysMoney();
  const { pk = '' } = await first.save(extra);
  // Both load after the save and so start from the same version. Only the user's store gets the
  // `profile`; the colleague keeps the usual one.
  const [mine, colleague] = [await load(pk, profile), await load(pk)];
  // Both stores must know whether the bill was held when they opened it, so this is set here from
  // the same `extra` that saved it.
  for (const store of [mine, colleague]) store.isFromPending = extra.invalidflag === BillState.pending;
  return { pk, mine, colleague };
}

/**
 * Changes the line at index 0, so the coats must still be the first line of the store.
 */
const changeCoats = (store: TestBillStore, num: number) =>
  store.skuDidChnagedAtIndex({ num }, 0, coats().mat_propdres_styleid);
const note = (store: TestBillStore, text: string) =>
  store.updateFormItemPropsForKey('remark', sameValue(text));
const pay = (store: TestBillStore, amount: number) => store.enterPayment('finpay_cash', sameValue(amount));

/**
 * Takes the amount that the pay way shall have in the end, not a difference: 10 after a payment of
 * 30 means that 20 less was paid.
 */
const correct = (store: TestBillStore, way: string, amount: number) =>
  store.correctPayments(new Map([[`finpay_${way}`, amount]]));

/**
 * Plays the user who chooses "Save mine" and returns the question he was asked. `saveOver` only
 * puts his changes on the version named in the refusal; the second `save` stores them. If the
 * first save is not refused, there is no matching `msgId` and the helper fails, so call it only
 * after somebody else has saved.
 */
async function saveMine(store: TestBillStore) {
  const refusal = await store.save().catch((error) => error);
  expect(refusal.msgId).toBe(CHANGED_MEANWHILE);
  const { version, settledByOthers } = refusal.extErrorInfo;
  await store.saveOver(version, settledByOthers);
  await store.save();
  return refusal.message as string;
}

/**
 * The payments are joined in the order of the book, so cash 20 and card 10 read as '20,10', while
 * a sum on one pay way is a single number.
 */
const stored = (pk: string) => {
  const { total, payments: paid, remark } = bookOf(session.set).get(pk);
  return { total, paid: paid.map(({ amount }) => amount).join(), remark };
};

/**
 * The result is `unknown` so that steps with and without a promise both fit; a table that has
 * asynchronous steps must await them.
 */
type Step = (store: TestBillStore) => unknown;

// Each row has the colleague's step, the user's step and the bill expected in the book. Money is
// added up and not replaced: cash 10 and cash 20 are stored as 30. A new quantity leaves the
// colleague's money alone, so five coats make a total of 50 with 30 paid.
test.each<[string, Step, Step, object]>([
  [
    'a payment, and a note',
    (s) => pay(s, 30),
    (s) => note(s, 'Call'),
    { total: '30', paid: '30', remark: 'Call' },
  ],
  [
    'a note, and a payment',
    (s) => note(s, 'Call'),
    (s) => pay(s, 20),
    { total: '30', paid: '20', remark: 'Call' },
  ],
  [
    'two payments by the same pay way, which have both been received',
    (s) => pay(s, 10),
    (s) => pay(s, 20),
    { total: '30', paid: '30', remark: '' },
  ],
  [
    'payments by two pay ways',
    (s) => s.enterPayment('finpay_card', sameValue(10)),
    (s) => pay(s, 20),
    { total: '30', paid: '20,10', remark: '' },
  ],
  [
    'a payment, and another quantity',
    (s) => pay(s, 30),
    (s) => changeCoats(s, 5),
    { total: '50', paid: '30', remark: '' },
  ],
])('"Save mine" keeps what a colleague has saved: %s', async (_, theirs, own, expected) => {
  const { pk, mine, colleague } = await openTwice();
  theirs(colleague);
  await colleague.save();
  own(mine);
  // Taken before the merge because the last check is for the same object, not for an equal one.
  const cash = mine.fromItemsMap.get('finpay_cash');
  await saveMine(mine);
  expect(stored(pk)).toEqual(expected);
  // An open settlement page holds the form's items.
  expect(mine.fromItemsMap.get('finpay_cash')).toBe(cash);
});

test("the form names its own other charges after they were put on a colleague's version", async () => {
  const { mine, colleague } = await openTwice();
  note(colleague, 'Wait');
  await colleague.save();
  // The colleague's version has no freight, so the text of the item has to be made again from the
  // merged lines.
  mine.setSpecialGoods([{ id: '901', name: 'Freight', value: 5 }]);
  await saveMine(mine);
  expect(itemText(mine.fromItemsMap.get('specialSKUs'))).toBe('Freight: ¥5');
});

test('"Save mine" adds the new payment to one that a colleague has corrected', async () => {
  const { pk, mine: first } = await openTwice();
  pay(first, 30);
  await first.save();
  const [mine, colleague] = [await load(pk), await load(pk)];
  correct(colleague, 'cash', 10);
  await colleague.save();
  changeCoats(mine, 5);
  // The cash has followed the total from 30 to 50, so ¥20 of it is new. The merge puts these 20 on
  // the colleague's corrected 10, which gives the 30 expected below, and not 50.
  expect(payments(mine)).toEqual({ cash: 50 });
  await saveMine(mine);
  expect(stored(pk)).toMatchObject({ total: '50', paid: '30' });
});

// In the first row the colleague's five coats raise the cash from 30 to 50. The user's correction
// moves only the earlier 30 to the card, so the other 20 stays as cash. In the second row both
// have moved the same 30, which must be stored once and not twice.
test.each<[string, Step, { paid: string }]>([
  ['the money that a colleague has received', (s) => changeCoats(s, 5), { paid: '20,30' }],
  ['the correction of a colleague in place of his own', (s) => correct(s, 'remit', 30), { paid: '30' }],
])('"Save mine" of a corrected pay way keeps %s', async (_, theirs, expected) => {
  const { mine: first } = await openTwice();
  pay(first, 30);
  const { pk = '' } = await first.save();
  const [mine, colleague] = [await load(pk), await load(pk)];
  await theirs(colleague);
  await colleague.save();
  correct(mine, 'card', 30);
  // A correction touches two pay ways, the one that gets the money and the one that loses it, and
  // both are named.
  expect(mine.droppedOnReopen).toBe('Card, Cash');
  const question = await saveMine(mine);
  // Only the second row expects '30', so this comparison tells whether the colleague has corrected
  // the payment too.
  expect(question.includes('The earlier payment was corrected meanwhile')).toBe(expected.paid === '30');
  expect(stored(pk)).toMatchObject(expected);
});

test("a payment in full goes on following the total after it was put on a colleague's version", async () => {
  const { mine, colleague } = await openTwice();
  note(colleague, 'Wait');
  await colleague.save();
  changeCoats(mine, 5);
  // The amount equals the total of five coats. After the merge it must still count as payment in
  // full, so that four coats bring it down to 40.
  pay(mine, 50);
  await saveMine(mine);
  changeCoats(mine, 4);
  expect(payments(mine)).toEqual({ cash: 40 });
});

test('the question names the money, and a further change asks again', async () => {
  const { pk, mine, colleague } = await openTwice();
  pay(colleague, 30);
  await colleague.save();
  note(mine, 'Call');
  const refusal = await mine.save().catch((error) => error);
  expect(refusal.message).toMatch(/\nChanged meanwhile:\nReceived: ¥30\n“Save mine” keeps these changes$/);
  // The colleague saves again while the user still has the first question before him, so the
  // version in `refusal` is out of date when he answers it.
  note(colleague, 'Wait');
  await colleague.save();
  await mine.saveOver(refusal.extErrorInfo.version, refusal.extErrorInfo.settledByOthers);
  // Expects another refusal, which shows that answering the first question does not let the user
  // overwrite a change he was not told of.
  await saveMine(mine);
  expect(stored(pk)).toEqual({ total: '30', paid: '30', remark: 'Call' });

  // With both switched off `saveOver` fails. The form must then keep the user's note, as nothing
  // may be half merged.
  session.service.switchOff('vek1');
  session.service.switchOff('vek2');
  const { version } = bookOf(session.set).get(pk);
  await expect(mine.saveOver(String(version), '0')).rejects.toThrow();
  // The session is shared with the tests below, so both are switched on again.
  session.service.switchOn('vek1');
  session.service.switchOn('vek2');
  expect(itemText(mine.fromItemsMap.get('remark'))).toBe('Call');
});

// Each row has the user's bill type, the amount that the colleague corrects the payment to, the
// expected line and the pay way, which is cash if left out. All start from 30 paid: 40 is 10 more,
// 10 is 20 less, and 30 by card is the same sum by another way.
test.each<[string, BillType, number, string, string?]>([
  ['received on a sale', BillType.Sale, 40, 'Received: ¥10'],
  ['paid back on a sale', BillType.Sale, 10, 'Paid back or corrected: ¥20'],
  ['corrected to another pay way', BillType.Sale, 30, 'Earlier payments: Cash ¥30 → Card ¥30', 'card'],
  ['paid on a purchase', BillType.Purchase, 40, 'Paid: ¥10'],
  ['got back on a purchase', BillType.Purchase, 10, 'Got back or corrected: ¥20'],
])('the question names what a colleague has %s', async (_, billType, paid, expected, way = 'cash') => {
  const { pk, mine: first } = await openTwice();
  pay(first, 30);
  await first.save();
  // Loaded again after the payment, so that the 30 belongs to what both have seen. The bill type
  // is changed only in the user's profile, and the words of the question follow it.
  const [mine, colleague] = [await load(pk, { billType }), await load(pk)];
  correct(colleague, way, paid);
  await colleague.save();
  const { message } = await mine.save().catch((error) => error);
  expect(message.split('\n')).toContain(expected);
});

const HELD = { invalidflag: BillState.pending };
/**
 * `setSkus` takes the whole list of lines, so the present ones are passed along; otherwise the
 * shirt would replace the coats.
 */
const addShirt = (store: TestBillStore) => store.setSkus([...store.skus, testLine({ sku: '10004_1_1' })]);
const raisePrice = (store: TestBillStore) => store.updateSPUPriceForID(coats().mat_propdres_styleid, 12);
/** The bills of `openTwice` have the customer with index 0. */
const sellTo = async (store: TestBillStore, index: number) => {
  const customers = await store.customerDao.getCustomerItems({}, 3);
  return chooseCustomer(store, String(customers[index]!.id));
};
const giveDiscount = (store: TestBillStore, discount: string) =>
  store.updateFormItemPropsForKey(DISCOUNT_KEY, sameValue(discount));

const COATS = 'S8001 均色 均码';
// Part of a style's number is the month in which it was created.
const SHIRT = 'M####-004 均色 均码';
/**
 * The shirt is added before the coats go, so the bill has a line at each moment.
 */
const addShirtAndDropCoats: Step = async (store) => {
  await addShirt(store);
  store.deleteSPUForID(coats().mat_propdres_styleid);
};

/** What the question names as changed, and as saved by "Save mine". */
test.each<[string, Step, Step, string[], string[], SaveExtra?, Partial<BillProfile>?]>([
  ['a note that stays', (s) => note(s, 'Wait'), (s) => changeCoats(s, 5), ['Note: - → Wait'], []],
  [
    'goods that the user has not seen',
    addShirt,
    (s) => changeCoats(s, 5),
    ['Total: 3 → 4 pcs, ¥30 → ¥40', `${SHIRT}: 0 → 1 pcs`],
    ['Total: 6 pcs, ¥60'],
  ],
  [
    'a line that both have changed',
    (s) => changeCoats(s, 17),
    (s) => changeCoats(s, 12),
    ['Total: 3 → 17 pcs, ¥30 → ¥170', `${COATS}: 3 → 17 pcs`],
    ['Total: 12 pcs, ¥120', `${COATS}: 12 pcs`],
  ],
  [
    'a removed line with another price here',
    addShirtAndDropCoats,
    raisePrice,
    ['Total: 3 → 1 pcs, ¥30 → ¥10', `${COATS}: 3 → 0 pcs`, `${SHIRT}: 0 → 1 pcs`],
    ['Total: 4 pcs, ¥46', `${COATS}: 3 pcs`],
  ],
  [
    'a line with another price that is removed here',
    raisePrice,
    addShirtAndDropCoats,
    ['Total: ¥30 → ¥36', `${COATS}: ¥10 → ¥12`],
    ['Total: 1 pcs, ¥10', `${COATS}: 0 pcs`],
  ],
  [
    'no amounts for a user who may not see them',
    raisePrice,
    (s) => changeCoats(s, 5),
    [],
    [],
    {},
    { moneyRight: () => false },
  ],
  [
    'another customer',
    (s) => sellTo(s, 1),
    (s) => note(s, 'Call'),
    ['Customer: 西安-徐国平 → 成都-高晓梅'],
    [],
  ],
  [
    'what else both have changed',
    async (s) => {
      // The same three things are changed on both sides. The question then gives the colleague's
      // value and, further down, the user's, without an arrow from the old one.
      await sellTo(s, 1);
      giveDiscount(s, '0.9');
      note(s, 'Wait');
    },
    async (s) => {
      // Another index than the colleague's, as the same customer on both sides would be no
      // conflict.
      await sellTo(s, 2);
      giveDiscount(s, '0.8');
      note(s, 'Call');
    },
    ['Customer: 成都-高晓梅', 'Bill discount: 0.9', 'Note: Wait'],
    ['Customer: 石家庄-马丽华', 'Bill discount: 0.8', 'Note: Call'],
  ],
  [
    'what a held bill loses',
    (s) => changeCoats(s, 7),
    (s) => note(s, 'Call'),
    ['Total: 3 → 7 pcs, ¥30 → ¥70', `${COATS}: 3 → 7 pcs`],
    ['Total: 3 pcs, ¥30', `${COATS}: 3 pcs`],
    HELD,
  ],
])('the question names %s', async (_, theirs, own, changed, saved, extra = {}, profile = undefined) => {
  // `extra` goes into opening and into both saves, so a held bill stays held throughout. The
  // amounts after "saves" are those of the merged bill: five coats and the colleague's shirt make
  // 6 pcs and ¥60, and three coats at ¥12 with a shirt at ¥10 make ¥46.
  const { mine, colleague } = await openTwice(extra, profile);
  await theirs(colleague);
  await colleague.save(extra);
  await own(mine);
  const { message } = await mine.save(extra).catch((error) => error);
  // The first line of the message is left out, and the month in a style's number is masked so that
  // the texts do not depend on the day of the run.
  const [, ...texts] = message.replaceAll(/M\d{4}/g, 'M####').split('\n');
  const outcome = saved.length ? ['', '“Save mine” saves:', ...saved] : ['“Save mine” keeps these changes'];
  // With nothing to name, the message must end after its first line, without even the line about
  // "Save mine".
  expect(texts).toEqual(changed.length ? ['', 'Changed meanwhile:', ...changed, ...outcome] : []);
});

test('"Open it again" says that it drops what the user has entered, if there is anything', async () => {
  const { mine, colleague } = await openTwice();
  note(colleague, 'Wait');
  await colleague.save();
  // The dialog is replaced by one that does nothing, so no choice is made and the same store can
  // be refused a second time.
  const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation(() => {});
  for (const isChanged of [false, true]) {
    if (isChanged) note(mine, 'Call');
    const refusal = await mine.save().catch((error) => error);
    showSaveFailure(
      refusal,
      changedBillChoices(mine, () => {}),
    );
  }
  const dropsInput = ask.mock.calls.map(([question]) =>
    /“Open it again” drops your input/.test(String(question)),
  );
  // Also shows that each refusal has asked exactly once.
  expect(dropsInput).toEqual([false, true]);
});

describe('a held bill that a colleague has sold', () => {
  async function openSold() {
    const opened = await openTwice({ invalidflag: BillState.pending });
    pay(opened.colleague, 30);
    // Saved without the pending flag, which turns the held bill into a sale, while the user's
    // store still takes it for held.
    await opened.colleague.save();
    // The last change is a later one.
    const { id } = bookOf(session.set).get(opened.pk);
    const again = await load(id);
    note(again, 'Call');
    await again.save();
    return opened;
  }

  test('stays one sale with its money', async () => {
    const { pk, mine } = await openSold();
    // The user brings no money of his own, so the 30 in the book can only be the colleague's.
    mine.clearPayWaysMoney();
    expect(await saveMine(mine)).toMatch(/^挂单XS\d+已销售\n/);
    expect(stored(pk)).toEqual({ total: '30', paid: '30', remark: 'Call' });
    // The last valid sale is still the same bill, so saving has not made a second one.
    expect(bookOf(session.set).validBills(saleKind).at(-1)!.id).toBe(pk);
  });

  test("can't be held again", async () => {
    const { mine } = await openSold();
    const refusal = await mine.save({ invalidflag: BillState.pending }).catch((error) => error);
    // Without a version in the refusal there is nothing to pass to `saveOver`, so this conflict
    // can't be answered with "Save mine".
    expect([refusal.msgId, refusal.extErrorInfo.version]).toEqual([CHANGED_MEANWHILE, undefined]);
  });
});

test('a draft of an earlier version, which does not know the loaded lines, is saved with its own', async () => {
  const { pk, mine, colleague } = await openTwice(HELD);
  note(mine, 'Call');
  const { loadedParts, ...draft } = mine.buildDraft();
  // Takes out `content`, which such a draft lacks. `mergeEdit` then uses the stored lines as the
  // loaded ones, so the draft's three coats count as the user's change against the colleague's
  // five, and the total is 30.
  const { content: _, ...parts } = loadedParts!;
  changeCoats(colleague, 5);
  await colleague.save();
  const restored = session.reopen();
  restored.restoreDraft({ ...draft, loadedParts: Object.assign(parts, { goods: '["lines"]' }) });
  await saveMine(restored);
  expect(stored(pk)).toMatchObject({ total: '30', remark: 'Call' });
});

test('a bill that is still held becomes what the user sees', async () => {
  const { pk, mine, colleague } = await openTwice({ invalidflag: BillState.pending });
  changeCoats(colleague, 7);
  await colleague.save({ invalidflag: BillState.pending });
  note(mine, 'Call');
  // The lines of a held bill are not merged: the colleague's seven coats give way to the three
  // that the user sees, although he has changed only the note.
  await saveMine(mine);
  expect(stored(pk)).toMatchObject({ total: '30', remark: 'Call' });
  // The last call must carry the key of the held bill, so that this bill is saved and no other is
  // created.
  expect(session.service.callsOf(saleBillOps.save).at(-1)!.params.jsonparam).toMatchObject({ pk });
});
