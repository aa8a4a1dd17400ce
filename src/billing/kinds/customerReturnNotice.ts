import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';

export const customerReturnNoticeKind = defineKind({
  type: BillType.SaleReturnNoti,
  serverType: ServerBillType.customerReturnNotice,
  side: 'sale',
  rights: permissionMap.returnNotice,
  changes: [],
});
