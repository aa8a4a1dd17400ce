import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const transferOutKind = defineKind({
  type: BillType.transferOut,
  serverType: ServerBillType.transferOut,
  title: '_billing.transferOut',
  side: 'stock',
  rights: permissionMap.transferOut,
  printType: PrintType.transferOut,
  routes: { form: 'TransferOutForm' },
  event: deviceEvent('TransferOutDidChangedSuccessEvent'),
  changes: ['stock'],
});
