import { ServerBillType } from '@client/contract/bills';
import type { Bill, BillKind, BillLine } from '../Bill';
import { advance, moveGoods, settle } from '../effects';

/** The `capability` of a line that changes what is owed. */
const OWED_GOODS = '4';

/** Returns come back into stock at once, also on a bill that is delivered later. */
export const awaitsDelivery = (bill: Bill, line: BillLine) => bill.deliversLater && Number(line.num) > 0;

/** The line ends what an earlier bill still owes. No goods move. */
export const endsOwed = ({ extra, num }: Pick<BillLine, 'extra' | 'num'>) =>
  extra['capability'] === OWED_GOODS && Number(num) < 0;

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
      bill.lines.filter((line) => !awaitsDelivery(bill, line) && !endsOwed(line)),
    ),
    progress: [
      ...advance(
        bill.lines.filter((line) => !endsOwed(line)),
        'delivered',
      ),
      ...advance(bill.lines.filter(endsOwed), 'terminated'),
    ],
    ...settle(bill, bill.total, 'in'),
  }),
};
