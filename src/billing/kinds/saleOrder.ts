/*
 * Registers sale orders for the shared bill code and routes their requests to `SaleOrderFlowApi`.
 * An order moves no goods by itself, so `changes` names customers but not stock, and a page of
 * stock ignores its event. Pages of orders listen to more than that event, because `deliveredBy`
 * and `finish` both tie them to sales bills.
 */
import { container } from '@client/base/container/storeContainer';
import { OpType } from '@client/contract/billHistory';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SkuPriceBizType } from '@client/contract/selectMats';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { saleOrder } = permissionMap;
const { customer } = permissionMap.basicMessage;
/**
 * A function and not a stored instance, so the container is asked when a request is made and not
 * while the modules load.
 */
const saleOrderApi = () => container.resolve(SaleOrderFlowApi);

/**
 * `deliveredBy` is matched by server type: `BillType.Sale` leads to `ServerBillType.sale`, which
 * bills made from an order share, so their event reloads a list of orders too.
 */
export const saleOrderKind = defineKind({
  type: BillType.SaleOrder,
  serverType: ServerBillType.saleOrder,
  title: '_billing.saleOrderBilling',
  side: 'sale',
  prices: 'sale',
  lastPrices: SkuPriceBizType.saleOrder,
  hasPayments: true,
  hasAreaControl: true,
  rights: saleOrder,
  printType: PrintType.SaleOrder,
  routes: { form: 'SaleOrderBillForm' },
  event: deviceEvent('saleorderBillDidChangedSuccessEvent'),
  printEvent: deviceEvent('saleOrderBillDidPrintEvent'),
  changes: ['customers'],
  deliveredBy: BillType.Sale,
  detail: {
    load: (params) => saleOrderApi().fetchSaleOrderForm(params),
    save: (jsonparam) => saleOrderApi().saveSaleOrderForm({ jsonparam }),
    disable: (bill) => saleOrderApi().disbaleBill(bill),
    finish: {
      // Ending a part is announced by the event of sales bills, and `useBillChanges` takes
      // `finish` as the sign that this kind has to follow it.
      send: (bill) => saleOrderApi().finishBill(bill),
      question: 'confirmEndUndelivered',
      partlyParam: 'sales_order_terminal_mode',
    },
    header: ['dwid', 'billno', 'prodate', 'shopid', 'sellerid', 'addr', 'remark', 'fileid'],
    marksRepeats: true,
    hasTicket: true,
    prints: [OpType.printTicket, OpType.printBarcodes],
    actions: {
      edit: saleOrder.add,
      remark: saleOrder.add,
      fileid: saleOrder.add,
      settle: customer.collect,
      print: saleOrder.printer,
      share: saleOrder.share,
      copy: saleOrder.copy,
      copyas: saleOrder.copy,
      checkTicket: ANYONE,
      printPreView: ANYONE,
      changeHistory: saleOrder.changeHistory,
      finish: saleOrder.finish,
      partlyTerminalRecord: ANYONE,
      wmsPick: saleOrder.pick,
      refund: saleOrder.refund,
      discard: saleOrder.disable,
    },
  },
});
