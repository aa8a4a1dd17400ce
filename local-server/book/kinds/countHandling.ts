import { ServerBillType } from '@client/contract/bills';
import type { Bill, BillKind } from '../Bill';
import { moveGoods } from '../effects';

const idsIn = (ids: unknown) =>
  String(ids ?? '')
    .split(',')
    .filter(Boolean);

/** The stock counts that a handling brings the stock to. */
export const handledCountIds = ({ extra }: Bill) => idsIn(extra['countIds']);

/** Its lines hold the difference between the counted and the booked quantity. */
export const countHandlingKind: BillKind = {
  type: ServerBillType.countHandling,
  name: ['盘点处理单', 'Count handling'],
  amounts: 'purprice',
  prefix: 'PC',
  refersTo: (bill) => [...handledCountIds(bill), ...idsIn(bill.extra['earlierIds'])],
  effects: (bill) => ({ stock: moveGoods(bill, 'in') }),
};
