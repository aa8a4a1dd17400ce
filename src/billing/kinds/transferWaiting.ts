import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** A transfer that has not arrived yet. Its form saves the receipt. */
export const transferWaitingKind = defineKind({
  type: BillType.transferWaiting,
  serverType: ServerBillType.transferOut,
  side: 'stock',
  prices: 'transfer',
  event: deviceEvent('TransferInDidChangedSuccessEvent'),
  changes: ['stock'],
});
