/*
 * Registers what the shared bill code needs to know about sales bills, and sends their loading,
 * saving, disabling and finishing to `SaleFlowApi`. `useBillChanges` reads the record too:
 * `changes` makes pages of stock and customers listen to `event`, and `hasPayments` does the same
 * for accounts. `deliveredBy` works the other way round, so that a page of sales bills also
 * reloads when a delivery changes.
 */
import { container } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SkuPriceBizType } from '@client/contract/selectMats';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { sale, saleOrder } = permissionMap;
const { customer } = permissionMap.basicMessage;
/**
 * Resolved at each call and not at import, so building the kind does not need a container that is
 * already set up.
 */
const saleApi = () => container.resolve(SaleFlowApi);

export const saleKind = defineKind({
  type: BillType.Sale,
  serverType: ServerBillType.sale,
  title: '_billing.saleBill',
  side: 'sale',
  prices: 'sale',
  lastPrices: SkuPriceBizType.sale,
  checksReturns: true,
  hasPayments: true,
  hasAreaControl: true,
  rights: sale,
  printType: PrintType.Sale,
  routes: { form: 'SaleBillForm' },
  event: deviceEvent('saleBillDidChangedSuccessEvent'),
  printEvent: deviceEvent('saleBillDidPrintEvent'),
  changes: ['stock', 'customers'],
  deliveredBy: BillType.SaleDeliver,
  detail: {
    load: (params) => saleApi().fetchSalesBillForm(params),
    // The API takes the body wrapped under `jsonparam`, whereas `load` passes its parameters on as
    // they are.
    save: (jsonparam) => saleApi().saveSalesBillForm({ jsonparam }),
    disable: (bill) => saleApi().disbaleBill(bill),
    finish: {
      // The mere presence of `finish` matters to `useBillChanges`: a kind that has it also listens
      // to the event of sales bills.
      send: (bill) => saleApi().finishBill(bill),
      question: 'saleBill.askToEnd',
      partlyParam: 'sales_bill_terminal_mode',
      usagePoint: { event: 'vek-sales', key: 'sales-finish' },
    },
    header: ['dwid', 'billno', 'prodate', 'shopid', 'deliver', 'logis_billno', 'addr', 'remark', 'fileid'],
    marksRepeats: true,
    hasTicket: true,
    actions: {
      edit: sale.add,
      remark: sale.add,
      fileid: sale.add,
      logistics: sale.add,
      settle: customer.collect,
      print: sale.printer,
      share: sale.share,
      copy: sale.copy,
      copyas: sale.copy,
      checkTicket: ANYONE,
      printPreView: ANYONE,
      printBarcode: sale.printer,
      eSingture: sale.share,
      changeHistory: ANYONE,
      setInvdisflag: sale.add,
      setShipflag: ANYONE,
      finish: sale.finish,
      partlyTerminalRecord: ANYONE,
      oweEdit: customer.editOwedGoods,
      deleteOweReopen: sale.deleteOweReopen,
      wmsPick: saleOrder.pick,
      refund: sale.refund,
      discard: sale.disable,
    },
  },
});
