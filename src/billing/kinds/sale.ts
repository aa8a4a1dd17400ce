import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const saleKind = defineKind({
  type: BillType.Sale,
  serverType: ServerBillType.sale,
  title: '_billing.saleBill',
  side: 'sale',
  rights: permissionMap.sale,
  printType: PrintType.Sale,
  routes: { form: 'SaleBillForm', list: 'SaleBillList' },
  event: deviceEvent('saleBillDidChangedSuccessEvent'),
  changes: ['stock', 'customers'],
  deliveredBy: BillType.SaleDeliver,
});
