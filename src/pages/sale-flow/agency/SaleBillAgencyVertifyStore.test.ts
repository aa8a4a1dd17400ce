/*
 * Checks how the receipt store spreads money over the ways of paying, what it sends, and what it
 * keeps when saving fails. The tests drive the store without its screen, against a test session
 * whose service can refuse a request or lose its answer. Each one opens the session first and
 * resolves the store afterwards. Results are read from the store's payments, from the recorded
 * calls or from the local server's book.
 */
import { container } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { sameValue } from '@/billing/items/billFormItem';
import { billSession, payments } from '@/billing/testBillSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { agencyReceiptKind } from '../../../../local-server/book/kinds/agencyReceipt';
import { BILLS_KEY, SaleBillAgencyVertifyStore } from './SaleBillAgencyVertifyStore';

const session = billSession();

test('a receipt takes the sum of the bills, and a refused save keeps it', async () => {
  await session.open();
  const store = container.resolve(SaleBillAgencyVertifyStore);
  const { service } = session;
  store.setCompany('2', 'Swift');
  // A company alone is not enough to save.
  expect(store.refusal).not.toBe('');
  const bills = { finpay_verifysum: '80.50', finpay_verifybillids: '7,8' };
  // With disbaleAutoSum the bills are taken but no payment is filled in; the same call without it
  // puts their sum into remit.
  store.saveVertifyData(bills, { disbaleAutoSum: true });
  expect(payments(store)).toEqual({});
  store.saveVertifyData(bills);
  expect(payments(store)).toEqual({ remit: 80.5 });
  const freight = { id: '901', code: 'freight', name: 'Freight', value: 2.5 };
  // The charge brings 80.5 down to 78, and taking it away again must restore the full sum, so
  // nothing of the earlier deduction may linger.
  for (const [charges, received] of [
    [[freight], 78],
    [[], 80.5],
  ] as const) {
    store.setSpecialGoods(charges);
    store.handleTotalSumToPayway();
    expect(payments(store)).toEqual({ remit: received });
  }
  // Remit was filled in automatically, so it gives way to typed cash: 80.5 - 30 = 50.5.
  store.enterPayment('finpay_cash', sameValue('30'));
  expect(payments(store)).toEqual({ remit: 50.5, cash: 30 });
  store.enterPayment('finpay_cash', sameValue(''));
  // Now remit is typed as well, so cash no longer lowers it and the two add up to 110.5.
  store.enterPayment('finpay_remit', sameValue('80.5'));
  store.enterPayment('finpay_cash', sameValue('30'));
  expect(payments(store)).toEqual({ remit: 80.5, cash: 30 });
  // Choosing the bills again must not overwrite typed amounts either.
  store.saveVertifyData(bills);
  expect(payments(store)).toEqual({ remit: 80.5, cash: 30 });
  store.enterPayment('finpay_cash', sameValue(''));
  const account = store.banks[0]?.id;
  // Picking an account for the card moves the 80.5 from remit to the card, as the request further
  // down shows.
  store.onClickPayWayFormItem(store.fromItemsMap.get('finpay_card')!);
  store.selectFormItemAccountAtIndex(store.fromItemsMap.get('finpay_card')!, 0);

  // The first save is refused and the second goes through, with no entry made in between.
  service.fail(billPaymentOps.saveAgencyReceipt, { code: -1, msg: 'Try later' });
  await expect(store.save()).rejects.toThrow('Try later');
  service.change(billPaymentOps.saveAgencyReceipt, { code: 0, pk: '1' });
  await store.save();
  const [first, second] = service.callsOf(billPaymentOps.saveAgencyReceipt).map(({ params }) => params);
  // Equal parameters prove that the refused save changed nothing in the store.
  expect(second).toEqual(first);
  // Covers the company, the bills and the chosen account. totalmoney is 0 here, where the payment
  // and the bills both come to 80.5.
  expect(first?.['jsonparam']).toMatchObject({
    ...{ logis_dwid: '2', logisVerifysum: 80.5, logisVerifybillids: '7,8', totalmoney: 0, details: [] },
    ...{ finpay_card: 80.5, finpay_remit: '0', cardaccountid: account },
  });
  // A successful save empties the form for the next receipt.
  expect([store.paywayTotal, store.finpayVerifySum]).toEqual([0, 0]);
});

test('a receipt that has only a charge yet is refused, and bills that are chosen next pay for it', async () => {
  await session.open();
  const store = container.resolve(SaleBillAgencyVertifyStore);
  store.setCompany('2', 'Swift');
  store.setSpecialGoods([{ id: '901', code: 'freight', name: 'Freight', value: 20 }]);
  store.handleTotalSumToPayway();
  // A charge of 20 with no bills leaves nothing to receive, so no payment may appear, not even a
  // negative one.
  expect([store.refusal, payments(store)]).toEqual(['Enter an amount or choose bills to offset', {}]);
  store.saveVertifyData({ finpay_verifysum: '80', finpay_verifybillids: '7' });
  // The earlier charge is deducted as soon as there are bills: 80 - 20 = 60.
  expect([store.refusal, payments(store)]).toEqual(['', { remit: 60 }]);
});

test('a user without the right to amounts does not see the sum of the chosen bills', async () => {
  await session.open();
  const store = container.resolve(SaleBillAgencyVertifyStore);
  // Has to come before the bills are saved, since the text of the bills item is checked right
  // afterwards.
  store.bizParamStore.updateRoleParam('show_money', '0');
  store.saveVertifyData({ finpay_verifysum: '80.50', finpay_verifybillids: '7,8' });
  // The number of bills stays visible and only their sum is masked.
  expect(store.fromItemsMap.get(BILLS_KEY)?.value).toBe('2 · ***');
  expect(store.bottomSumItems.flat().filter(({ hide }) => !hide)).toEqual([]);
  // Hiding affects the display alone; the payment still gets the full 80.5.
  expect(payments(store)).toEqual({ remit: 80.5 });
});

test("after a lost response, another company's receipt is saved as well", async () => {
  await session.open();
  const { service } = session;
  const store = container.resolve(SaleBillAgencyVertifyStore);
  // Enters a receipt with cash and no bills, and returns the promise of its save so that a test
  // can expect either outcome.
  const receive = (company: string, amount: string) => {
    store.setCompany(company, company);
    store.enterPayment('finpay_cash', sameValue(amount));
    return store.save();
  };
  // Infinity keeps the answers lost until reset, so repeating the request can't get one through
  // either.
  service.loseAnswer(billPaymentOps.saveAgencyReceipt, Number.POSITIVE_INFINITY);
  await expect(receive('1', '80')).rejects.toThrow();
  service.reset();
  await receive('2', '50');
  // The last two are enough, whatever the book held before. The first receipt is in it although
  // its save was rejected, because only the answer was lost, and the second must not be taken for
  // a repeat of it.
  const receipts = bookOf(session.set).validBills(agencyReceiptKind).slice(-2);
  expect(receipts.map(({ extra, total }) => [extra['logis_dwid'], total])).toEqual([
    ['1', '80'],
    ['2', '50'],
  ]);
});

test('typed money stays when the company and its bills are chosen, and what it lacks can stay open', async () => {
  await session.open();
  const { service } = session;
  const store = container.resolve(SaleBillAgencyVertifyStore);
  store.enterPayment('finpay_cash', sameValue('400'));
  store.setCompany('2', 'Swift');
  const bills = { finpay_verifysum: '1000', finpay_verifybillids: '7,8' };
  store.saveVertifyData(bills);
  // The 400 was typed before there were any bills, so remit is not filled up with the other 600;
  // that amount becomes the shortfall.
  expect([payments(store), store.shortfall]).toEqual([{ cash: 400 }, 600]);

  service.fail(billPaymentOps.saveAgencyReceipt, { code: -1, msg: 'Try later' });
  await expect(store.saveLeavingBillsOpen()).rejects.toThrow('Try later');
  // Saving with the bills left open must not drop them from the form when the request fails, or
  // the user would have to choose them again.
  expect(store.vertifyData).toEqual(bills);
  service.change(billPaymentOps.saveAgencyReceipt, { code: 0, pk: '1' });
  await store.saveLeavingBillsOpen();
  // The refused call is recorded too, so the last one is the receipt that went through.
  const receipt = service.callsOf(billPaymentOps.saveAgencyReceipt).at(-1)?.params['jsonparam'];
  expect(receipt).toMatchObject({ finpay_cash: '400', logisVerifysum: 0 });
  // Besides the sum of 0, the ids must be absent altogether, so that the receipt names no bill as
  // settled.
  expect(receipt).not.toHaveProperty('logisVerifybillids');
});
