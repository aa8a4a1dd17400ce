import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const pickingBillKind: BillKind = {
  type: ServerBillType.pickingBill,
  name: ['拣货单', 'Picking list'],
  amounts: 'salesshowmoney',
  prefix: 'JH',
  effects: () => ({}),
};
