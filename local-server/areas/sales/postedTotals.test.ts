/*
 * Checks that a rounding setting gives a posted bill the total that its form showed, both for
 * goods delivered from an order and for goods returned on a notice. Both tests open a counter with
 * the setting and use the same two lines of 17.40. The first goes through the operations of the
 * client, the second posts to the book directly.
 */
import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { pricedLine } from '../../book/lines';
import { returnGoods } from '../../book/returnNotices';
import { salesCounters, scarves } from './testSales';

const openCounter = salesCounters();
const author = { operatorId: '101' };

/** Two lines of 17.40 each. */
const sizes = ['1', '2'];

// Rounding the sum turns 34.8 into 35. Rounding each line first turns 17.4 into 17 twice, which
// gives 34.
test.each<[string, Record<string, string>, string]>([
  ['exact totals', {}, '34.8'],
  ['whole totals', { sales_need_roundoff: '1' }, '35'],
  ['whole line amounts', { sales_smalltotal_need_roundoff: '1' }, '34'],
  ['purchases cut down', { sales_need_roundoff: '3' }, '34.8'],
])(
  'with %s, an order becomes a bill of its total when it is delivered from the owed goods',
  async (_, params, total) => {
    const { send, dwid, book } = await openCounter(params);
    const details = sizes.map((size) => scarves(1, 17.4, { mat_propdres_sizeid: size }));
    const { pk = '' } = await send(saleOrderOps.save, {
      jsonparam: { action: 'add', clientid: dwid, details, totalsum: total },
    });
    const { rows } = (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!;
    const owed = rows[0]!.spuDetails.flatMap(({ skus }) => skus);
    // The delivery sends ids and quantities but no amounts, so the bill has to arrive at the
    // order's total by itself.
    await send(saleDeliveryOps.deliverOrders, {
      jsonParam: [
        { dwId: dwid, billList: [{ id: pk, details: owed.map(({ id }) => ({ id, deliverNum: 1 })) }] },
      ],
    });
    expect(book.bills().at(-1)).toMatchObject({ sourceId: pk, total });
  },
);

// The totals stand in the order of the kinds below, customer first. Setting 3 leaves the
// customer's -34.8 as it is and takes the provider's down to -35.
test.each<[string, Record<string, string>, string[]]>([
  ['whole totals', { sales_need_roundoff: '1' }, ['-35', '-35']],
  ['whole line amounts', { sales_smalltotal_need_roundoff: '1' }, ['-34', '-34']],
  ['purchases cut down', { sales_need_roundoff: '3' }, ['-34.8', '-35']],
])('with %s, the goods of a notice are credited as its form shows', async (_, params, totals) => {
  const { book, dwid } = await openCounter(params);
  const lines = sizes.map((sizeId) =>
    pricedLine({ styleId: '10001', colorId: '1', sizeId }, { num: '1', price: '17.4', cost: '9' }),
  );
  const returned = [customerReturnNoticeKind, providerReturnNoticeKind].map((kind) => {
    const notice = book.post(kind, { shopId: '1', partnerId: dwid, lines }, author);
    return returnGoods(book, notice, new Map(notice.lines.map(({ id }) => [id, '1'])), author);
  });
  expect(returned.map(({ total }) => total)).toEqual(totals);
});
