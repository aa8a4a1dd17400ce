/*
 * Tests what becomes of a sale when the server has stored it but the response to its save was
 * lost. `openUnanswered` brings a form into that state and notes how many bills the book held
 * before, so that `saved` returns those added since; a test that uses `saved` or `customers` must
 * call it first. The tests then save again, change goods or customer, or let a colleague edit or
 * void the bill, and compare the form with the book. Depending on the change, the stored bill is
 * finished, edited, or left alone while another one is added.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState, CHANGED_MEANWHILE, RESUBMITTED } from '@client/contract/bills';
import { saleBillOps } from '@client/contract/saleBills';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { VoidedAttempt } from '@/components/save-failure/VoidedAttempt';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { skus } from '../../../local-server/seed/goods';
import { sameValue } from '../items/billFormItem';
import { testLine } from '../lines/testLines';
import { offerDraft } from '../screen/useBillDataCache';
import { billSession, chooseCustomer, payments, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { changedBillChoices } from './changedBillChoices';
import { settlementParamsOf } from './settlementParams';

const session = billSession();

/** A line of one of the first styles of the sample data. */
function lineOf(index: number, num: number) {
  // Picks by distinct style, so two indexes cannot give the same SKU. The totals expected below
  // come to 10 a piece: three coats make 30, and with a shirt 40.
  const all = session.set.table(skus).all();
  const styleIds = [...new Set(all.map(({ styleid }) => styleid))];
  const { styleid, colorid, sizeid } = all.find((sku) => sku.styleid === styleIds[index])!;
  return testLine({ sku: `${styleid}_${colorid}_${sizeid}`, num });
}
const coat = () => lineOf(0, 3);
const shirt = () => lineOf(1, 1);
/**
 * The index is fixed, so the coats must be the first line of the form.
 */
const changeCoats = (store: TestBillStore, num: number) =>
  store.skuDidChnagedAtIndex({ num }, 0, coat().mat_propdres_styleid);

const salesBills = () =>
  bookOf(session.set)
    .validBills(saleKind)
    .map(({ id, total, partnerId }) => ({ id, total, partnerId }));

let customers: string[];
let stored: number;

/** A form with three coats, whose save has had no response. */
async function openUnanswered(extra = {}, prepare?: (store: TestBillStore) => unknown) {
  const store = await session.open();
  customers = (await store.customerDao.getCustomerItems({}, 2)).map(({ id }) => String(id));
  await chooseCustomer(store, customers[0]!);
  await store.setSkus([coat()]);
  // Has to follow `setSkus`, since it carries the total of the goods over to the payment.
  // `prepare` runs afterwards and can replace that payment or clear it, which leaves the bill
  // unpaid.
  store.handleTotalSumToPayway();
  await prepare?.(store);
  // Counted right before the save whose response is lost, so that the bill which the server stores
  // in spite of the rejection is the first one in `saved()`.
  stored = salesBills().length;
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save(extra)).rejects.toThrow(/network|connect/i);
  return store;
}

/** The same for a held bill that was opened to be sold. */
async function sellHeldUnanswered() {
  const first = await openUnanswered({ invalidflag: BillState.pending });
  // The first save rejected and gave no pk. Repeating it with the same state finishes the held
  // bill and returns its pk, with which a new form can open it.
  const { pk } = await first.save({ invalidflag: BillState.pending });
  const store = session.reopen();
  store.setID(pk);
  await store.loadForm();
  store.isFromPending = true;
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow(/network|connect/i);
  return store;
}

/**
 * Relies on `validBills` listing new bills after older ones. A voided bill is no longer in that
 * list, so it does not show up here either.
 */
const saved = () => salesBills().slice(stored);

test.each([
  ['Cancel', true],
  ['the back key', true],
  ['Cancel', false],
])(
  'the question about a draft, and %s there, say whether its save had no response: %s',
  async (answer, isSent) => {
    // Without a lost save the form only gets goods, which leaves an ordinary draft to compare
    // with.
    const store = isSent ? await openUnanswered() : await session.open();
    if (!isSent) await store.setSkus([coat()]);
    store.stopTimer();
    // The second form reads the stored draft, so it must be written before the question is asked.
    await store.draft.written;
    const asked = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation();
    const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
    await offerDraft(session.reopen(), { question: 'Restore your unsaved transfer?' }).asked;
    const [question, , onCancel, options] = asked.mock.lastCall!;
    // A sent draft replaces the question that the caller passes with one about the missing
    // response. An unsent draft keeps the caller's question and adds its contents, 3 pieces for
    // ¥30.
    expect(question).toMatch(
      isSent
        ? /^The last save had no response.*\n.+, 3 pcs/
        : /^Restore your unsaved transfer\?\n3 pcs, ¥30$/,
    );
    if (answer === 'Cancel') onCancel?.();
    else options?.onBackKey?.();
    // Declining a sent draft repeats the warning, whether by Cancel or by the back key, since the
    // bill may be stored already. An unsent draft closes without an alert.
    expect(alert.mock.calls).toEqual(isSent ? [[expect.stringMatching(/last save had no response/)]] : []);
  },
);

describe('a bill that is saved again without a change', () => {
  test.each(['the form', 'its draft'])('is finished with its number: %s', async (place) => {
    let store = await openUnanswered();
    const [bill] = saved();
    if (place === 'its draft') {
      store.draft.cancelTimer();
      store = session.reopen();
      store.restoreDraft((await store.loadCacheFormData())!);
    }
    const { pk, billNo } = await store.save();
    // The lost save returned nothing, so the expected id comes from the book. The same id and a
    // single bill show that the second save found the stored bill and did not add another.
    expect([pk, billNo]).toEqual([bill!.id, bookOf(session.set).get(pk).billno]);
    expect([store.skus, await store.loadCacheFormData(), saved().length]).toEqual([[], undefined, 1]);
  });

  test.each(['a new bill', 'an edited bill'])(
    'shows the bill as a colleague has changed it since, and names the change: %s',
    async (kind) => {
      const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
      let store = await openUnanswered();
      const { id } = saved()[0]!;
      // Here the lost response is that of an edit: the bill is finished first, then a fresh form
      // changes three coats to two. For a new bill it is the response to the first save.
      if (kind === 'an edited bill') {
        await store.save();
        store = session.reopen();
        store.setID(id);
        await store.loadForm();
        changeCoats(store, 2);
        session.service.loseAnswer(saleBillOps.save, 3);
        await expect(store.save()).rejects.toThrow(/network|connect/i);
      }
      const colleague = session.reopen();
      colleague.setID(id);
      await colleague.loadForm();
      changeCoats(colleague, 5);
      await colleague.save();
      // The form still holds its own 30 or 20, but the result shows the colleague's five coats,
      // ¥50. Saving unchanged input again must not write the older content over that change.
      const { pk, subTitles } = await store.save();
      expect([pk, subTitles]).toMatchObject([id, [{ value: '¥50' }, { value: '¥50' }]]);
      expect(alert).toHaveBeenCalledWith(expect.stringMatching(/changed it since/));
      // The form of a new bill is emptied for the next one, while the form of an edited bill stays
      // on it and takes over the stored total.
      expect([store.id, store.totalsum]).toEqual(kind === 'a new bill' ? ['', 0] : [id, 50]);
      expect(saved()).toMatchObject([{ total: '50' }]);
    },
  );

  test('is finished if it was an edit, and further changes edit it', async () => {
    const first = await openUnanswered();
    const { pk } = await first.save();
    const store = session.reopen();
    store.setID(pk);
    await store.loadForm();
    changeCoats(store, 5);
    session.service.loseAnswer(saleBillOps.save, 3);
    await expect(store.save()).rejects.toThrow();
    expect((await store.save()).pk).toBe(pk);
    changeCoats(store, 6);
    await store.save();
    // Three coats became five in the lost edit and six in the last one. A single bill of 60 shows
    // that both saves edited the same bill.
    expect(saved()).toMatchObject([{ id: pk, total: '60' }]);
  });

  // None of these changes touches the goods: the first adds an offset, the second only alters the
  // state that is sent, and the third switches the account of the card payment. Comparing lines
  // alone would therefore finish the bill wrongly.
  test.each<[string, (store: TestBillStore) => unknown, object]>([
    ['an offset', (store) => store.saveVertifyData({ finpay_verifysum: 10 }, { disbaleAutoSum: true }), {}],
    ['a hold in place of a sale', () => {}, { invalidflag: BillState.pending }],
    [
      'another account',
      (store) => store.updateFormItemPropsForKey('finpay_card', { account: { id: '7', name: 'Savings' } }),
      {},
    ],
  ])('is not finished after a change: %s', async (_, change, extra) => {
    const store = await openUnanswered({}, (form) => form.enterPayment('finpay_card', sameValue(30)));
    await change(store);
    await expect(store.save(extra)).rejects.toMatchObject({ msgId: RESUBMITTED });
  });

  test('is not finished if nobody knows which of two contents is stored', async () => {
    const store = await openUnanswered();
    changeCoats(store, 5);
    session.service.loseAnswer(saleBillOps.save, 3);
    await expect(store.save()).rejects.toThrow();
    // Nothing has changed since the last attempt, yet this save is refused: both three and five
    // coats were sent without a response, so matching the latest attempt proves nothing. The
    // refusal settles it, and the following save stores 50.
    await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
    await store.save();
    expect(saved()).toMatchObject([{ total: '50' }]);
  });
});

describe("the next customer's bill is not saved over one without a response", () => {
  test('when none of its goods are left', async () => {
    const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
    const store = await openUnanswered();
    // None of the sent goods remain, so the form turns to another bill at this point, before any
    // save. The alert points the user to the list of bills, as the form no longer follows the sent
    // one.
    await store.setSkus([shirt()]);
    expect(alert).toHaveBeenCalledWith(expect.stringMatching(/list of bills shows/));
    store.handleTotalSumToPayway();
    await chooseCustomer(store, customers[1]!);
    await store.save();
    expect(saved()).toMatchObject([
      { total: '30', partnerId: customers[0] },
      { total: '10', partnerId: customers[1] },
    ]);
  });

  test('and takes neither the payment nor the offset of that bill', async () => {
    jest.spyOn(alertHelper, 'alert').mockImplementation();
    const store = await openUnanswered({}, (form) => {
      form.saveVertifyData({ finpay_verifysum: -50, finpay_verifybillids: '1' }, {});
      form.enterPayment('finpay_cash', sameValue(5));
      form.enterPayment('finpay_card', sameValue(60));
    });
    await store.setSkus([shirt()]);
    store.handleTotalSumToPayway();
    // The offset and both entered amounts belong to the sent bill. Only the shirt's own price is
    // left to pay, as cash.
    expect([store.vertifyData, store.paywayTotalDesc]).toEqual([{}, 'Cash: ¥10']);
  });

  // The columns are the goods sent, the customer chosen after the lost save, and the customer
  // expected once the goods are replaced. The goods are functions so that the lines are built when
  // the test runs, not when the table is.
  test.each([
    ['without its customer', [coat, shirt], undefined, ''],
    ['with the customer if the only piece was replaced', [coat], undefined, 'first'],
    ['with what was entered for it before', [coat, shirt], 'second', 'second'],
  ])('and starts empty: %s', async (_, sent, next, expected) => {
    jest.spyOn(alertHelper, 'alert').mockImplementation();
    const store = await openUnanswered({}, async (form) => {
      // Gives a value other than the default to each field that the next bill must not inherit.
      await form.setSkus(sent.map((line) => line()));
      form.setSpecialGoods([{ id: '901', name: 'Freight', value: 5 }]);
      form.updateFormItemPropsForKey('remark', sameValue('Call first'));
      form.updateFormItemPropsForKey('maindiscount', sameValue('0.8'));
      form.updatePriceSid('2');
      form.setGoodsWanted(false);
    });
    // This input comes after the lost save and so belongs to the next bill. It has to survive the
    // reset that the new goods trigger.
    if (next) {
      await chooseCustomer(store, customers[1]!);
      store.updateFormItemPropsForKey('remark', sameValue('Gift'));
    }
    // The third style is in neither list of sent goods, so nothing of the sent bill is left.
    await store.setSkus([lineOf(2, 1)]);
    store.handleTotalSumToPayway();
    const shown = (key: string) => store.fromItemsMap.get(key)?.paramValue;
    // With a second customer the note 'Gift' stays, while the discount of 0.8 from the sent bill
    // still goes back to 1.
    expect({
      customer: store.customerItemValue,
      known: String(store.customer?.id ?? ''),
      remark: shown('remark'),
      discount: store.maindiscountValue,
      priceType: store.priceTypeSid,
      charges: store.specialSKUs,
      lines: quantities(store.skus),
      takes: store.goodsWanted,
      paid: store.paywayTotalDesc,
    }).toEqual({
      customer: { first: customers[0], second: customers[1] }[expected] ?? '',
      known: { first: customers[0], second: customers[1] }[expected] ?? '',
      remark: next ? 'Gift' : '',
      discount: '1',
      priceType: '',
      charges: [],
      lines: [1],
      takes: true,
      paid: 'Cash: ¥10',
    });
  });

  test('when the stored one has another customer', async () => {
    const store = await openUnanswered();
    await store.setSkus([coat(), shirt()]);
    store.handleTotalSumToPayway();
    await chooseCustomer(store, customers[1]!);
    const { billno } = bookOf(session.set).validBills(saleKind).at(-1)!;
    // The coats are still there, so changing the goods did not start another bill. The different
    // customer is noticed by the save, which names the stored bill and stops once. The next save
    // then adds a second bill instead of giving the first one to the new customer.
    await expect(store.save()).rejects.toThrow(`${billno} is saved. This bill is not saved yet`);
    expect(store.shownTitle).not.toContain(billno);
    await store.save();
    expect(saved()).toMatchObject([
      { total: '30', partnerId: customers[0] },
      { total: '40', partnerId: customers[1] },
    ]);
  });

  // A stored bill without a customer cannot be told apart by customer, so the goods decide. With
  // fewer coats and no shirt it counts as another bill; with the same goods and a customer added
  // it is the same bill, and is edited.
  test.each([
    { since: 'one of its pieces was taken off', lines: () => [lineOf(0, 1), lineOf(2, 1)], isOther: true },
    { since: 'only the customer was added', lines: () => [coat(), shirt()], isOther: false },
  ])('when the stored one has no customer: $since', async ({ lines, isOther }) => {
    // Undoes the customer and goods that `openUnanswered` has just entered, then carries the new
    // total of 40 over to the payment.
    const store = await openUnanswered({}, async (form) => {
      await chooseCustomer(form, '');
      await form.setSkus([coat(), shirt()]);
      form.handleTotalSumToPayway();
    });
    await store.setSkus(lines());
    store.handleTotalSumToPayway();
    await chooseCustomer(store, customers[1]!);
    await expect(store.save()).rejects.toThrow(isOther ? /This bill is not saved yet/ : /save again/);
    await store.save();
    // As another bill, the stored 40 stays without a customer and a bill of 20 is added. As the
    // same bill, there is still one of 40, now with the customer.
    expect(saved()).toMatchObject([
      ...(isOther ? [{ total: '40', partnerId: '' }] : []),
      { total: isOther ? '20' : '40', partnerId: customers[1] },
    ]);
  });

  test('but not if a colleague has given the stored one to another customer', async () => {
    const store = await openUnanswered();
    const colleague = session.reopen();
    colleague.setID(saved()[0]!.id);
    await colleague.loadForm();
    await chooseCustomer(colleague, customers[1]!);
    await colleague.save();
    // Makes the content differ from what was sent. Unchanged input would simply finish the bill.
    store.updateFormItemPropsForKey('remark', sameValue('Call first'));
    // The customers differ here too, but through the colleague and not through this form. The save
    // must therefore treat the bill as its own and then report the colleague's change, instead of
    // adding a second bill.
    await expect(store.save()).rejects.toThrow(/save again/);
    await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
    expect(saved()).toMatchObject([{ total: '30', partnerId: customers[1] }]);
  });

  test('but an added piece edits it, without an offset against itself', async () => {
    const store = await openUnanswered({}, (form) => form.clearPayWaysMoney());
    // Taken before the form knows the id. The check below shows that the function reads the id
    // when it is called, not when the parameters are made.
    const { getBillId } = settlementParamsOf(store);
    const { id } = saved()[0]!;
    await store.setSkus([coat(), shirt()]);
    // The offset points at the very bill that is being edited. Cash of 70 less the 30 offset
    // covers the total of 40, so without the offset the stored payment has to be 40.
    store.saveVertifyData({ finpay_verifysum: -30, finpay_verifybillids: id });
    store.enterPayment('finpay_cash', sameValue(70));
    await expect(store.save()).rejects.toThrow(/save again/);
    expect(getBillId()).toBe(id);
    await store.save();
    expect(saved()).toMatchObject([{ id, total: '40' }]);
    expect(bookOf(session.set).get(id)).toMatchObject({ verifications: [], payments: [{ amount: '40' }] });
  });

  test('but an added piece edits it, and the title has its number until its goods are gone', async () => {
    const store = await openUnanswered();
    await store.setSkus([coat(), shirt()]);
    await expect(store.save()).rejects.toThrow(/save again/);
    const { billno } = bookOf(session.set).validBills(saleKind).at(-1)!;
    expect(store.shownTitle).toContain(billno);
    // It can't offset itself.
    expect(settlementParamsOf(store).getBillId()).toBe(saved()[0]!.id);
    // The coats that were sent are gone, but the form has learned the number by now and keeps it
    // while any piece is left. Only an empty list ends the link to the stored bill.
    await store.setSkus([shirt()]);
    expect(store.shownTitle).toContain(billno);
    await store.setSkus([]);
    expect([store.shownTitle.includes(billno), store.storedAttempt]).toEqual([false, undefined]);
  });
});

test.each(['the form', 'its draft'])(
  '"Save mine" after a save without a response keeps the money that a colleague has taken: %s',
  async (place) => {
    // The bill is stored unpaid, so the card payment of 30 can only come from the colleague.
    let store = await openUnanswered({}, (form) => form.clearPayWaysMoney());
    if (place === 'its draft') {
      store.draft.cancelTimer();
      store = session.reopen();
      store.restoreDraft((await store.loadCacheFormData())!);
    }
    const { id } = saved()[0]!;
    const colleague = session.reopen();
    colleague.setID(id);
    await colleague.loadForm();
    colleague.enterPayment('finpay_card', sameValue(30));
    await colleague.save();

    store.updateFormItemPropsForKey('remark', sameValue('Call first'));
    await expect(store.save()).rejects.toThrow(/save again/);
    // The first refusal only told the user that the bill is stored. This one reports the
    // colleague's change and carries the version and the payments that `saveOver` needs.
    const { msgId, extErrorInfo } = await store.save().catch((error) => error);
    expect(msgId).toBe(CHANGED_MEANWHILE);
    await store.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
    await store.save();
    colleague.setID(id);
    const bill = await colleague.loadForm();
    // The note is the user's and the payment the colleague's, both on the one stored bill.
    expect([bill.remark, payments(colleague), saved().length]).toEqual(['Call first', { card: 30 }, 1]);
    expect([store.id, store.skus]).toEqual(['', []]);
  },
);

test('the next bill does not replace one that "Save mine" has merged, if that save had no response either', async () => {
  jest.spyOn(alertHelper, 'alert').mockImplementation();
  const store = await openUnanswered();
  const { id } = saved()[0]!;
  bookOf(session.set).edit(id, { remark: 'Checked' }, { operatorId: '102' });
  changeCoats(store, 5);
  await expect(store.save()).rejects.toThrow(/save again/);
  const { extErrorInfo } = await store.save().catch((error) => error);
  await store.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  // The merged content loses its response as well. The shirt that follows must count as the next
  // bill, so the merged five coats keep their id and their total of 50.
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow(/network|connect/i);
  await store.setSkus([shirt()]);
  store.handleTotalSumToPayway();
  await store.save();
  expect(saved()).toMatchObject([{ id, total: '50' }, { total: '10' }]);
});

describe('a bill that a colleague has voided after its save had no response', () => {
  test.each([
    { time: 'before the next save', furtherSaves: 0 },
    { time: 'after the next save', furtherSaves: 1 },
    { time: 'after another save without a response', furtherSaves: 2 },
    { time: 'before the next save of a bill that was held', furtherSaves: 0, wasHeld: true },
    { time: 'after the next save of a bill that was held', furtherSaves: 1, wasHeld: true },
  ])('is stored anew once the user confirms it: voided $time', async ({ furtherSaves, wasHeld }) => {
    const store = wasHeld ? await sellHeldUnanswered() : await openUnanswered();
    // Each further save moves the form on before the bill is voided: the first is refused because
    // the note has changed, the second is sent and loses its response.
    if (furtherSaves > 0) {
      store.updateFormItemPropsForKey('remark', sameValue('Call first'));
      await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
    }
    if (furtherSaves > 1) {
      session.service.loseAnswer(saleBillOps.save, 3);
      await expect(store.save()).rejects.toThrow(/network|connect/i);
    }
    // Read before the bill is voided, as `validBills` does not list it afterwards.
    const { id, billno } = bookOf(session.set).validBills(saleKind).at(-1)!;
    bookOf(session.set).disable(id);
    // Trying twice shows that repeating the save does not store the bill anew; that takes the
    // user's confirmation.
    for (const _ of [1, 2]) {
      const refusal = await store.save().catch((error) => error);
      expect(refusal).toBeInstanceOf(VoidedAttempt);
      expect(refusal.message).toBe(`${billno} has been voided. Your input is still here`);
    }
    store.stopTimer();
    await store.draft.written;
    // The refusals must leave the draft in place, since the message promises that the input is
    // still here.
    expect(await store.loadCacheFormData()).toBeDefined();

    const question = jest
      .spyOn(alertHelper, 'alertConfirm')
      .mockImplementationOnce((_message, confirm) => void confirm?.());
    const refusal = await store.save().catch((error) => error);
    // The save is started by the callback of the dialog, so the promise waits for that save before
    // the book is checked.
    await new Promise((resolve) => {
      showSaveFailure(
        refusal,
        changedBillChoices(store, () => resolve(store.save())),
      );
    });
    expect(question.mock.calls[0]?.[3]).toMatchObject({ confirmTitle: 'Save anyway' });
    // The voided bill has left the list, so the single entry is the new one, with the same content
    // and another id.
    expect(saved()).toMatchObject([{ total: '30', partnerId: customers[0] }]);
    expect(saved()[0]!.id).not.toBe(id);
  });
});

test('the question about a change of a colleague names no payment that nobody has changed', async () => {
  const store = await openUnanswered();
  store.draft.cancelTimer();
  // The colleague changes nothing but the note, and the user nothing but the coats. The message
  // may name such changes, but not a payment.
  bookOf(session.set).edit(saved()[0]!.id, { remark: 'Checked' }, { operatorId: '102' });
  changeCoats(store, 5);
  await expect(store.save()).rejects.toMatchObject({ msgId: RESUBMITTED });
  const refusal = await store.save().catch((error) => error);
  expect(refusal).toMatchObject({ msgId: CHANGED_MEANWHILE });
  expect(refusal.message).not.toContain('Received');
});
