import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance } from '../effects';

/** Closes open quantities of another bill without moving goods or money. */
export const terminationKind: BillKind = {
  type: ServerBillType.termination,
  name: ['终结记录', 'Termination'],
  amounts: 'salesshowmoney',
  prefix: 'ZJ',
  followsSource: true,
  effects: ({ lines }) => ({ progress: advance(lines, 'terminated') }),
};
