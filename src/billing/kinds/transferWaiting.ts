import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';

/** A transfer that has not arrived yet. */
export const transferWaitingKind = defineKind({
  type: BillType.transferWaiting,
  serverType: ServerBillType.transferOut,
  side: 'stock',
  changes: [],
});
