import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const putAwayKind: BillKind = {
  type: ServerBillType.putAway,
  name: ['上架单', 'Put-away'],
  amounts: 'purprice',
  prefix: 'SJ',
  effects: () => ({}),
};
