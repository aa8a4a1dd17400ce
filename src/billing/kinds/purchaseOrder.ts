/*
 * Describes purchase orders: they affect what concerns providers but not stock, since the goods
 * arrive with the purchase named in deliveredBy. The detail page loads, saves, disables and
 * finishes them through the order API. Most actions need rights of the order itself, and some
 * borrow those of purchases.
 */
import { container } from '@client/base/container/storeContainer';
import { OpType } from '@client/contract/billHistory';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SkuPriceBizType } from '@client/contract/selectMats';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { purchase, purchaseOrder } = permissionMap;
/**
 * Looked up when a handler runs, not when the module loads, so the container may be filled after
 * the import.
 */
const purchaseOrderApi = () => container.resolve(PurchaseOrderApi);

export const purchaseOrderKind = defineKind({
  type: BillType.PurchaseOrder,
  serverType: ServerBillType.purchaseOrder,
  title: '_billing.purchaseOrder',
  side: 'purchase',
  prices: 'purchase',
  lastPrices: SkuPriceBizType.purchaseOrder,
  hasPayments: true,
  // The same parameter as for purchases decides, so a user sees the amounts of both kinds or of
  // neither.
  moneyRight: (params) => params.isSensitivePurprice(),
  rights: purchaseOrder,
  printType: PrintType.purchaseOrder,
  routes: { form: 'PurchaseOrderBillForm' },
  event: deviceEvent('PurchaseOrderBillDidChangedEvent'),
  changes: ['providers'],
  deliveredBy: BillType.Purchase,
  detail: {
    load: (params) => purchaseOrderApi().fetchPurchaseOrderForm(params),
    // The form page's body goes into jsonparam here; the handlers for disabling and finishing take
    // just the bill's identification.
    save: (jsonparam) => purchaseOrderApi().savePurchaseOrderForm({ jsonparam }),
    disable: (bill) => purchaseOrderApi().disbaleBill(bill),
    finish: {
      // Ends an order that is still partly open, after the question below has been put to the
      // user. It is separate from disable, which has an action and a right of its own.
      send: (bill) => purchaseOrderApi().finishBill(bill),
      question: 'purchaseOrder.askToEnd',
      partlyParam: 'pured_order_terminal_mode',
      usagePoint: { event: 'vek-purOrder', key: 'purOrder-finish' },
    },
    header: ['purdwid', 'billno', 'prodate', 'shopid', 'respopid', 'remark', 'fileid'],
    prints: [OpType.printTicket],
    actions: {
      edit: purchaseOrder.add,
      remark: purchaseOrder.add,
      fileid: purchaseOrder.add,
      print: purchaseOrder.printer,
      // Intended: purchase orders have no rights of their own to share and to print labels.
      share: purchase.share,
      copy: purchaseOrder.copy,
      copyas: purchaseOrder.copy,
      printPreView: ANYONE,
      printBarcode: purchase.printCode,
      changeHistory: purchaseOrder.changeHistory,
      finish: purchaseOrder.finish,
      finishRecord: ANYONE,
      discard: purchaseOrder.disable,
    },
  },
});
