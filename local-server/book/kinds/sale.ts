import { ServerBillType } from '@client/contract/bills';
import type { Bill, BillKind, BillLine } from '../Bill';
import { advance, moveGoods, settle } from '../effects';

/** Returns come back into stock at once, also on a bill that is delivered later. */
export const awaitsDelivery = (bill: Bill, line: BillLine) => bill.deliversLater && Number(line.num) > 0;

export const saleKind: BillKind = {
  type: ServerBillType.sale,
  name: ['销售单', 'Sales bill'],
  amounts: 'salesshowmoney',
  prefix: 'XS',
  tracks: awaitsDelivery,
  takesReturns: true,
  effects: (bill) => ({
    stock: moveGoods(
      bill,
      'out',
      bill.lines.filter((line) => !awaitsDelivery(bill, line)),
    ),
    progress: advance(bill.lines, 'delivered'),
    ...settle(bill, bill.total, 'in'),
  }),
};
