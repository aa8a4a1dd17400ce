import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance } from '../effects';

/** Reserves goods that its source bill still owes. They stay in stock. */
export const setAsideKind: BillKind = {
  type: ServerBillType.setAside,
  name: ['留货单', 'Set-aside goods'],
  amounts: 'salesshowmoney',
  prefix: 'LH',
  followsSource: true,
  effects: ({ lines }) => ({ progress: advance(lines, 'reserved') }),
};
