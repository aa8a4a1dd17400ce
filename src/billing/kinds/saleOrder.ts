import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const saleOrderKind = defineKind({
  type: BillType.SaleOrder,
  serverType: ServerBillType.saleOrder,
  title: '_billing.saleOrderBilling',
  side: 'sale',
  rights: permissionMap.saleOrder,
  printType: PrintType.SaleOrder,
  routes: { form: 'SaleOrderBillForm', list: 'SaleOrderBillList' },
  event: deviceEvent('saleorderBillDidChangedSuccessEvent'),
  changes: ['customers'],
  deliveredBy: BillType.Sale,
});
