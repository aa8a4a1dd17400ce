import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const locationCountKind: BillKind = {
  type: ServerBillType.locationCount,
  name: ['库位盘点单', 'Location count'],
  amounts: 'purprice',
  prefix: 'KP',
  effects: () => ({}),
};
