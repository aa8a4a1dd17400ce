/*
 * Follows one sales bill through its check: it is listed as unchecked, opened, saved with counted
 * quantities and then found among the checked ones.
 */
import { checkGoodsOps } from '@client/contract/checkGoods';
import { charge, salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

test('a sales bill is listed for its check until its goods have been counted', async () => {
  const { send, sell, dwid } = await openCounter();
  // The charge is billed but is no piece of goods, so the list expects 5 pieces. The cash settles
  // the bill, which is what flag "1" shows.
  const { pk } = await sell({ details: [scarves(5), charge('901', 1, 8)], finpay_cash: 58 });
  const list = (invdisflag?: string) =>
    send(checkGoodsOps.orderModeList, {
      type: '21',
      sortField: 'totalnum',
      jsonparam: { billNoOrDwName: 'Test Boutique', invalidflag: '0', invdisflag, returnDresCountFlag: 1 },
    });
  expect((await list('0')).dataList).toMatchObject([{ id: pk, flag: '1', outnum: '5', recvNum: '0' }]);

  const bill = await send(checkGoodsOps.orderModeDelivery, { jsonparam: { pk } });
  expect(bill).toMatchObject({ dwid, invdisflag: '0', details: [{ num: '5', recvnum: '0' }] });
  // Counting 4 of 5 pieces tells the counted quantity apart from the billed one in the sums below.
  const details = bill.details.map((line) => ({ ...line, recvnum: 4 }));
  const jsonparam = { action: 'edit' as const, pk, shopid: 1, enableSkip: 0 as const, details };
  expect(await send(checkGoodsOps.saveOrderMode, { jsonparam })).toMatchObject({ val: pk });

  expect((await list('0')).dataList).toEqual([]);
  expect(await list('1')).toMatchObject({
    dataList: [{ id: pk, invdisopid: '101', invdisoptime: expect.stringMatching(/^\d{4}-/) }],
    sumrow: { outnum: '5', recvNum: '4' },
  });
  expect(await send(checkGoodsOps.orderModeDelivery, { jsonparam: { pk } })).toMatchObject({
    invdisflag: '1',
    details: [{ recvnum: '4' }],
  });
});
