/*
 * Runs return notices and return orders through their operations and checks what they do to stock,
 * balances and linked bills. Each test opens its own counter, so the figures start afresh. The
 * flows covered are a full return to a provider, a partial return by a customer, an order edited
 * after it was received, and a chain shop's notice. Line ids are read back from a loaded or posted
 * bill, because stock-out matches lines by them.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { printOps } from '@client/contract/printing';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { CHAIN_SHOP, customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { saleBillOps } from '@client/contract/saleBills';
import { partnerBalances } from '../../book/balances';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { pricedLine } from '../../book/lines';
import { styles } from '../../seed/goods';
import { documentsByOperation } from '../printing/documents';
import { salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();

/** Scarves as the forms of notices send them. */
const announced = (num: number, price: number) => ({
  ...scarves(num, price),
  styleid: 10001,
  colorid: 1,
  sizeid: 1,
});

test('goods go back to their provider, and the debt falls by what they cost', async () => {
  const { send, set, book, figures } = await openCounter();
  const { dwid: provider } = set.table(styles).get('10001');
  const balance = () => Number(partnerBalances(book)(provider));
  const before = balance();
  const { key: id } = await send(providerReturnNoticeOps.save, {
    jsonparam: { action: 'add', actid: 28, invid: 1, dwId: provider, details: [announced(5, 20)] },
  });
  const row = async () => (await send(providerReturnNoticeOps.list, { jsonparam: { id } })).dataList?.[0];
  // Flag '1' is an open notice, with all 5 scarves still to go back.
  expect(await row()).toMatchObject({ flag: '1', totalNum: '5', backNum: '0', diffNum: '5', styleNum: '1' });

  const { details } = await send(providerReturnNoticeOps.load, { jsonparam: { pk: id } });
  // Kept as a function because the same request is sent twice: the first must succeed and the
  // second must be refused.
  const stockOut = () =>
    send(providerReturnNoticeOps.stockOut, {
      jsonparam: { id, totalnum: 5, details: [{ ...announced(5, 20), pk: details![0]!.pk }] },
    });
  await stockOut();
  // Five scarves at 20 leave the stock, and the provider's balance rises by 5 × 20 = 100.
  expect([await row(), (await figures()).stock, balance() - before]).toMatchObject([
    { flag: '2', backNum: '5', diffNum: '0' },
    -5,
    100,
  ]);
  await expect(stockOut()).rejects.toThrow('has been completed with bill');
  await expect(send(providerReturnNoticeOps.cancel, { pk: id })).rejects.toThrow('has been completed');

  // The newest valid bill is the one that stock-out has just posted. It is an ordinary purchase
  // bill, so the purchase operations can void it.
  const { id: billId } = book.validBills().at(-1)!;
  await send(purchaseBillOps.disable, { pk: billId });
  // With that bill voided, the notice is open again and the balance is back where it began. Only
  // now can the notice be cancelled.
  expect([await row(), balance()]).toMatchObject([{ flag: '1', backNum: '0' }, before]);
  await send(providerReturnNoticeOps.cancel, { pk: id });
  expect(await row()).toMatchObject({ flag: '-1', flagName: 'Voided' });
});

test('a customer brings back part of what was announced, and the sales bill stays linked when it is edited', async () => {
  const { send, owner, dwid, figures, loadSale } = await openCounter();
  const { key: id } = await send(customerReturnNoticeOps.save, {
    action: 'add',
    jsonparam: { action: 'add', dwId: dwid, invId: 1, details: [announced(10, 50)] },
  });
  const { details } = await send(customerReturnNoticeOps.load, { jsonparam: { pk: id } });
  expect(details).toMatchObject([{ styleid: '10001', num: '10', backNum: '0' }]);
  // Only 4 of the 10 announced scarves come back.
  await send(customerReturnNoticeOps.stockOut, {
    jsonparam: { id, totalnum: 4, details: [{ ...announced(4, 50), pk: details![0]!.pk }] },
  });
  // The balance moves by what was received, 4 × 50 = 200, and not by the 500 announced.
  expect(await figures()).toEqual({ stock: 4, balance: '200' });

  const row = async () => (await send(customerReturnNoticeOps.list, { jsonparam: { id } })).dataList?.[0];
  const { backBillId = '', ...listed } = (await row())!;
  // The notice is completed although 6 scarves never came, and its own totals stay as announced.
  expect(listed).toMatchObject({ flag: '2', totalNum: '10', backNum: '4', totalSum: '500' });
  const sale = await loadSale(backBillId);
  // The return is kept as a sale with a negative total.
  expect([sale.billno, sale.totalsum]).toEqual([listed.backBillNo, '-200']);
  await send(saleBillOps.save, { jsonparam: { ...sale, action: 'edit', remark: 'Two are stained' } });
  // Saving the sale again must not cut its lines off from the notice, or backNum would fall to 0
  // and the bill's id would vanish.
  expect(await row()).toMatchObject({ backNum: '4', backBillId });

  const [, printed] = documentsByOperation.find(([operation]) => operation === printOps.saleReturnNotice)!;
  // The printed notice totals what was announced, 10 pieces for 500, even after the partial
  // return.
  expect(printed(owner, { pk: id })).toMatchObject([
    { sums: [['Total', '10', '', '500'], expect.anything()] },
  ]);
});

test('a return that has been received meanwhile is refused for good, without an offer to save all the same', async () => {
  const { send, dwid } = await openCounter();
  // Without fields this adds an order. The fields are spread last, so the same helper can also
  // send an edit.
  const save = async (fields: object = {}) =>
    (
      await send(returnOrderOps.save, {
        jsonParam: { dwid, invid: 1, details: [announced(2, 50)], ...fields },
      })
    ).data!;
  const { pk, version } = await save();
  const { data: order } = await send(returnOrderOps.load, { pk });
  await send(returnOrderOps.confirm, { jsonparam: { pk, details: order!.details } });
  // The version sent dates from before the goods were received, and confirming has edited the
  // order since. Catching the error turns it into a value whose properties can be examined.
  const refusal = await save({ action: 'edit', pk, version }).catch((error) => error);
  expect(refusal.message).toMatch('has been completed with bill');
  // A version on the refusal would let the form offer to save anyway, which must not happen for a
  // received order.
  expect(refusal).not.toHaveProperty('version');
});

test('the goods of a chain shop’s notice can be returned, but not changed', async () => {
  const { send, book, dwid } = await openCounter();
  const line = pricedLine(
    { styleId: '10001', colorId: '1', sizeId: '1' },
    { num: '2', price: '50', cost: '20' },
  );
  // Posted straight to the book, so that the notice carries the chain shop as its source.
  const { id, lines } = book.post(
    customerReturnNoticeKind,
    { shopId: '1', partnerId: dwid, lines: [line], extra: { source: CHAIN_SHOP } },
    { operatorId: '101' },
  );
  const details = [{ ...announced(1, 50), pk: lines[0]!.id }];
  const jsonparam = { action: 'edit' as const, pk: id, dwId: dwid, details };
  await expect(send(customerReturnNoticeOps.save, { action: 'edit', jsonparam })).rejects.toThrow(
    "can't be changed",
  );
  const stockOut = (version: string) =>
    send(customerReturnNoticeOps.stockOut, { jsonparam: { id, version, totalnum: 1, details } });
  // Ending the notice would drop what the shop has announced since.
  book.edit(id, { remark: 'One more' }, { operatorId: '101' });
  // Posting gave version 1 and the edit made it 2, so a form that still holds 1 is refused.
  await expect(stockOut('1')).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  await stockOut('2');
  const { dataList } = await send(customerReturnNoticeOps.lineList, {
    jsonparam: { styleCodeOrName: 'S8001' },
  });
  // Of the 2 pieces announced, 1 came back and 1 is left over.
  expect(dataList?.[0]).toMatchObject({ source: CHAIN_SHOP, num: '2', backNum: '1', diffNum: '1' });
});
