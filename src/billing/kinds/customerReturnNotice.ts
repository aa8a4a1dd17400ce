/*
 * Describes the notice of a customer's return as plain data: priced like a sale, with returned
 * quantities checked against earlier purchases.
 */
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SkuPriceBizType } from '@client/contract/selectMats';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';

/**
 * The empty changes list means that saving a notice affects neither stock nor balances.
 */
export const customerReturnNoticeKind = defineKind({
  type: BillType.SaleReturnNoti,
  serverType: ServerBillType.customerReturnNotice,
  title: 'customerReturnNotice',
  side: 'sale',
  prices: 'sale',
  lastPrices: SkuPriceBizType.sale,
  checksReturns: true,
  rights: permissionMap.returnNotice,
  printType: PrintType.SalesBackOrder,
  changes: [],
});
