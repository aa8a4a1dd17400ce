import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** Purchases from several providers in one form. */
export const purchaseBatchKind = defineKind({
  type: BillType.PurchaseBatch,
  serverType: ServerBillType.purchase,
  side: 'purchase',
  prices: 'purchase',
  checksReturns: true,
  hasPayments: true,
  event: deviceEvent('PurchaseBillDidChangedEvent'),
  changes: ['stock', 'providers'],
});
