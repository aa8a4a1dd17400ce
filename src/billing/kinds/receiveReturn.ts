import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';
import { purchaseKind } from './purchase';

/** An order for goods that a customer sends back to a warehouse. */
export const receiveReturnKind = defineKind({
  type: BillType.ReceiveReturn_WMS,
  serverType: ServerBillType.customerReturnOrder,
  title: 'customerReturn',
  side: 'sale',
  prices: 'purchase',
  isPricedByService: true,
  moneyRight: purchaseKind.moneyRight,
  rights: { add: permissionMap.warehouse.receiveReturn },
  printType: PrintType.ReceiveBack_WMS,
  changes: [],
});
