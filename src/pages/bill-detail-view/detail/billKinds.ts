import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { type BillBody, type BillId, type BillLoad, ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '@/billing/BillType';
import { fromStockTakeLine } from '@/billing/lines/stockTakeLine';
import type { CopyRoute } from '@/billing/screen/copyAs';
import { InventoryApi } from '@/core/api/InventoryApi';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { TransferOutApi } from '@/core/api/TransferOutApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import type { HeaderKey } from './headerItems';
import type { SavedBill } from './SavedBill';

export type ActionKey =
  | 'changeHistory'
  | 'checkTicket'
  | 'copy'
  | 'copyas'
  | 'deleteOweReopen'
  | 'discard'
  | 'edit'
  | 'eSingture'
  | 'fileid'
  | 'finish'
  | 'finishRecord'
  | 'logistics'
  | 'oweEdit'
  | 'partlyTerminalRecord'
  | 'print'
  | 'printBarCode'
  | 'printBarcode'
  | 'printPreView'
  | 'refund'
  | 'remark'
  | 'setInvdisflag'
  | 'setShipflag'
  | 'settle'
  | 'share'
  | 'wmsPick';

/** The body of a save. `isFile`: only the attachments have changed. */
export type SaveBody = BillBody & BillId & { fileid?: string; isFile?: boolean };

/** What the detail of one kind of bill differs in. */
export interface BillKind {
  load(params: BillLoad): Promise<SavedBill>;
  save?(body: SaveBody): Promise<unknown>;
  disable?(bill: BillId): Promise<unknown>;
  finish?: {
    send(bill: BillId): Promise<unknown>;
    /** The system parameter that makes finishing a partial termination. */
    partlyParam: string;
    usagePoint?: { event: string; key: string };
  };
  event:
    | 'saleBillDidChangedSuccessEvent'
    | 'saleorderBillDidChangedSuccessEvent'
    | 'PurchaseBillDidChangedEvent'
    | 'PurchaseOrderBillDidChangedEvent'
    | 'TransferOutDidChangedSuccessEvent'
    | 'SaleDeliverBillDidChangedEvent';
  wireCode: ServerBillType;
  printType?: PrintType;
  /** The form that edits the bill, and takes a plain copy. A delivery's form takes other parameters. */
  form?: CopyRoute;
  /** Absent for bills without payments. */
  side?: 'sale' | 'purchase';
  /** Whether the user may see the amounts of this kind, beyond the general right to see money. */
  moneyRight?(params: BizParamsStore): boolean;
  header: readonly HeaderKey[];
  /** The actions that the kind offers, each with the right that it needs. */
  actions: Partial<Record<ActionKey, { id: string } | typeof ANYONE>>;
}

export const ANYONE = 'anyone';

const { sale, saleOrder, purchase, purchaseOrder, transferOut, inventory, sendGoods } = permissionMap;
const { customer } = permissionMap.basicMessage;

const saleApi = () => container.resolve(SaleFlowApi);
const saleOrderApi = () => container.resolve(SaleOrderFlowApi);
const purchaseApi = () => container.resolve(PurchaseFlowApi);
const purchaseOrderApi = () => container.resolve(PurchaseOrderApi);
const transOutApi = () => container.resolve(TransferOutApi);

const seesPurchasePrices = (params: BizParamsStore) => params.isSensitivePurprice();

async function loadStockTake(params: BillLoad): Promise<SavedBill> {
  const invid = container.resolve(UserStore).user?.invid ?? '';
  const bill = await container.resolve(InventoryApi).fetchInventoryDetails({ ...params, invid });
  return { ...bill, details: bill.details?.map(fromStockTakeLine) };
}

async function saveDelivery(body: SaveBody) {
  if (!body.isFile) return saleApi().updateSaleDeliverBillForm({ jsonParam: body });
  await saleApi().updateSaleDeliverBillImage({ pk: body.pk, fileid: body.fileid ?? '', typeid: 1 });
  return undefined;
}

/** Any other kind is read like a sales bill, and has no actions. */
const otherKind: BillKind = {
  load: (params) => saleApi().fetchSalesBillForm(params),
  event: EventTypes.saleBillDidChangedSuccessEvent,
  wireCode: ServerBillType.sale,
  header: ['dwid', 'billno', 'prodate', 'shopid', 'deliver', 'logis_billno', 'addr', 'remark', 'fileid'],
  actions: {},
};

const kinds: Partial<Record<BillType, BillKind>> = {
  [BillType.Sale]: {
    ...otherKind,
    save: (jsonparam) => saleApi().saveSalesBillForm({ jsonparam }),
    disable: (bill) => saleApi().disbaleBill(bill),
    finish: {
      send: (bill) => saleApi().finishBill(bill),
      partlyParam: 'sales_bill_terminal_mode',
      usagePoint: { event: 'vek-sales', key: 'sales-finish' },
    },
    printType: PrintType.Sale,
    form: 'SaleBillForm',
    side: 'sale',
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
  [BillType.SaleOrder]: {
    load: (params) => saleOrderApi().fetchSaleOrderForm(params),
    save: (jsonparam) => saleOrderApi().saveSaleOrderForm({ jsonparam }),
    disable: (bill) => saleOrderApi().disbaleBill(bill),
    finish: { send: (bill) => saleOrderApi().finishBill(bill), partlyParam: 'sales_order_terminal_mode' },
    event: EventTypes.saleorderBillDidChangedSuccessEvent,
    wireCode: ServerBillType.saleOrder,
    printType: PrintType.SaleOrder,
    form: 'SaleOrderBillForm',
    side: 'sale',
    header: ['dwid', 'billno', 'prodate', 'shopid', 'sellerid', 'addr', 'remark', 'fileid'],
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
  [BillType.Purchase]: {
    load: (params) => purchaseApi().fetchPurchaseBillForm(params),
    save: (jsonparam) => purchaseApi().savePurchaseBillForm({ jsonparam }),
    disable: (bill) => purchaseApi().disbaleBill(bill),
    event: EventTypes.PurchaseBillDidChangedEvent,
    wireCode: ServerBillType.purchase,
    printType: PrintType.Purchase,
    form: 'PurchaseBillForm',
    side: 'purchase',
    moneyRight: seesPurchasePrices,
    header: ['purdwid', 'billno', 'prodate', 'shopid', 'deliver', 'remark', 'fileid'],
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
  [BillType.PurchaseOrder]: {
    load: (params) => purchaseOrderApi().fetchPurchaseOrderForm(params),
    save: (jsonparam) => purchaseOrderApi().savePurchaseOrderForm({ jsonparam }),
    disable: (bill) => purchaseOrderApi().disbaleBill(bill),
    finish: {
      send: (bill) => purchaseOrderApi().finishBill(bill),
      partlyParam: 'pured_order_terminal_mode',
      usagePoint: { event: 'vek-purOrder', key: 'purOrder-finish' },
    },
    event: EventTypes.PurchaseOrderBillDidChangedEvent,
    wireCode: ServerBillType.purchaseOrder,
    printType: PrintType.purchaseOrder,
    form: 'PurchaseOrderBillForm',
    side: 'purchase',
    moneyRight: seesPurchasePrices,
    header: ['purdwid', 'billno', 'prodate', 'shopid', 'respopid', 'remark', 'fileid'],
    actions: {
      edit: purchaseOrder.add,
      remark: purchaseOrder.add,
      fileid: purchaseOrder.add,
      print: purchaseOrder.printer,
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
  [BillType.check]: {
    ...otherKind,
    load: loadStockTake,
    form: 'InventoryFormScreen',
    header: ['billno', 'optime', 'shopid', 'deliver', 'remark'],
    actions: { edit: inventory.edit, copy: inventory.add, copyas: ANYONE },
  },
  [BillType.transferOut]: {
    load: (params) => transOutApi().fetchTransferOutForm(params),
    disable: (bill) => transOutApi().disbaleBill(bill),
    event: EventTypes.TransferOutDidChangedSuccessEvent,
    wireCode: ServerBillType.transferOut,
    printType: PrintType.transferOut,
    form: 'TransferOutForm',
    moneyRight: (params) => params.hasSensitiveFieldsPermission('movepricemoney').val === '1',
    header: ['billno', 'prodate', 'outShop', 'invidref', 'deliver', 'remark'],
    actions: {
      edit: transferOut.add,
      print: transferOut.printer,
      share: transferOut.printer,
      copy: transferOut.add,
      copyas: ANYONE,
      changeHistory: ANYONE,
      discard: transferOut.disable,
    },
  },
  [BillType.SaleDeliver]: {
    ...otherKind,
    load: (params) => saleApi().fetchSaleDeliverBillForm(params),
    save: saveDelivery,
    disable: (bill) => saleApi().disbaleBill(bill),
    event: EventTypes.SaleDeliverBillDidChangedEvent,
    wireCode: ServerBillType.saleDelivery,
    printType: PrintType.SaleDeliver,
    actions: {
      edit: sendGoods.bill.edit,
      remark: sendGoods.bill.edit,
      fileid: sendGoods.bill.edit,
      // Either of two rights allows it; the action checks them.
      print: ANYONE,
      share: ANYONE,
      changeHistory: ANYONE,
      discard: sendGoods.bill.edit,
    },
  },
};

export const kindOf = (billType: BillType): BillKind => kinds[billType] ?? otherKind;

/** Whether the user may see the amounts of a bill with this wire code. */
export function showsAmounts(wireCode: number | string | undefined, params: BizParamsStore): boolean {
  const kind = Object.values(kinds).find((candidate) => candidate.wireCode === String(wireCode));
  return params.isShowMoney() && (kind?.moneyRight?.(params) ?? true);
}

/** Tells the lists of the kind that one of their bills has changed. */
export function emitBillChanged({ event }: BillKind, pk: string): void {
  if (event === EventTypes.SaleDeliverBillDidChangedEvent) emitOnBoth(event, { pk });
  else DeviceEventEmitter.emit(event, { pk });
}

const named = (key: string) => ({
  get name() {
    return i18n.t(key);
  },
});

/** The display names of the bill kinds, in the current language. */
export const BillTypeMap: Partial<Record<BillType, { readonly name: string }>> = {
  [BillType.Sale]: named('_billing.saleBill'),
  [BillType.SaleOrder]: named('_billing.saleOrderBilling'),
  [BillType.Purchase]: named('_billing.purchaseBilling'),
  [BillType.PurchaseOrder]: named('_billing.purchaseOrder'),
  [BillType.check]: named('_billing.InventoryBill'),
  [BillType.transferOut]: named('_billing.transferOut'),
  [BillType.SaleByOrder]: named('_billing.saleByOrderBill'),
  [BillType.PurchaseByOrder]: named('_billing.purchaseByOrderBill'),
  [BillType.SaleDeliver]: named('_table.deliverList'),
};
