import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** Goods that a customer borrows as samples. It books no money, and takes list prices. */
export const sampleLendingKind = defineKind({
  type: BillType.SampleClothingLending,
  serverType: ServerBillType.sampleLending,
  title: 'sampleLoan',
  side: 'sale',
  prices: 'sale',
  rights: permissionMap.sampleLending,
  event: deviceEvent('sampleClothingLendingDidChangedSuccessEvent'),
  changes: ['stock'],
});
