import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const setAsideKind: BillKind = {
  type: ServerBillType.setAside,
  name: ['留货单', 'Set-aside goods'],
  prefix: 'LH',
  followsSource: true,
  effects: () => ({}),
};
