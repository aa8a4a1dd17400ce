import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const locationMoveKind: BillKind = {
  type: ServerBillType.locationMove,
  name: ['移位单', 'Location move'],
  amounts: 'purprice',
  prefix: 'YW',
  effects: () => ({}),
};
