/*
 * Describes ordinary purchases: how they are priced, what a saved one affects, and how the detail
 * page loads, saves and disables them through the purchase API. Its change event is also the one
 * that batch purchases send, so a listener hears of both, while purchases by order use another.
 */
import { container } from '@client/base/container/storeContainer';
import { OpType } from '@client/contract/billHistory';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SkuPriceBizType } from '@client/contract/selectMats';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { purchase } = permissionMap;
/**
 * Resolved on each call, so that importing this kind does not yet need the API from the container.
 */
const purchaseApi = () => container.resolve(PurchaseFlowApi);

export const purchaseKind = defineKind({
  type: BillType.Purchase,
  serverType: ServerBillType.purchase,
  title: '_billing.purchaseBilling',
  side: 'purchase',
  prices: 'purchase',
  lastPrices: SkuPriceBizType.purchase,
  checksReturns: true,
  hasPayments: true,
  // Amounts depend on the right to see purchase prices.
  moneyRight: (params) => params.isSensitivePurprice(),
  rights: purchase,
  printType: PrintType.Purchase,
  routes: { form: 'PurchaseBillForm' },
  event: deviceEvent('PurchaseBillDidChangedEvent'),
  changes: ['stock', 'providers'],
  detail: {
    load: (params) => purchaseApi().fetchPurchaseBillForm(params),
    // The API expects the body wrapped in jsonparam, whereas loading and disabling pass their
    // argument on unchanged.
    save: (jsonparam) => purchaseApi().savePurchaseBillForm({ jsonparam }),
    disable: (bill) => purchaseApi().disbaleBill(bill),
    header: ['purdwid', 'billno', 'prodate', 'shopid', 'deliver', 'remark', 'fileid'],
    marksRepeats: true,
    hasTicket: true,
    prints: [OpType.printTicket, OpType.printBarcodes],
    actions: {
      edit: purchase.edit,
      remark: purchase.edit,
      fileid: purchase.edit,
      print: purchase.printer,
      share: purchase.share,
      copy: purchase.copy,
      copyas: purchase.copy,
      printPreView: ANYONE,
      printBarcode: purchase.printCode,
      printBarCode: purchase.printCode,
      changeHistory: purchase.changeHistory,
      discard: purchase.disable,
    },
  },
});
