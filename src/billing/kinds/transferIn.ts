import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const transferInKind = defineKind({
  type: BillType.transterIn,
  serverType: ServerBillType.transferIn,
  side: 'stock',
  prices: 'transfer',
  event: deviceEvent('TransferInDidChangedSuccessEvent'),
  changes: ['stock'],
});
