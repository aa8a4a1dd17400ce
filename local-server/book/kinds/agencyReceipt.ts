import { ServerBillType } from '@client/contract/bills';
import type { Bill, BillKind } from '../Bill';
import { settle } from '../effects';

/** The sales bills whose collected money a receipt pays over. */
export const settledBillIds = ({ extra }: Bill) =>
  String(extra['logisVerifybillids'] ?? '')
    .split(',')
    .filter(Boolean);

/** A logistics company pays over what it collected: `total`, and keeps its `charges`. The customers were credited by their own bills. */
export const agencyReceiptKind: BillKind = {
  type: ServerBillType.agencyReceipt,
  name: ['代收核销单', 'COD offset'],
  amounts: 'salesshowmoney',
  prefix: 'DS',
  refersTo: settledBillIds,
  effects: (bill) => ({ accounts: settle(bill, '0', 'in').accounts }),
};
