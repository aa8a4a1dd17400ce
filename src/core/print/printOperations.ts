/*
 * Decides which print operation serves a print type. A table gives each supported type its usual
 * operation and, for some, replacements that depend on the printer's scene or connection.
 * `printOperationOf` looks up the type first and then lets the printer's parameters pick among its
 * entries.
 */
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { type PrintOperation, type PrintParams, printOps } from '@client/contract/printing';
import { PrintType } from '@client/contract/printTypes';

interface Operations {
  /**
   * Used whenever no replacement fits, so an entry can not do without it.
   */
  usual: PrintOperation;
  /** Replace `usual` for a printer of that scene, or for a cloud printer. */
  express?: PrintOperation;
  sticker?: PrintOperation;
  cloud?: PrintOperation;
}

/** No page prints the types that are missing here. */
const operations: Partial<Record<PrintType, Operations>> = {
  [PrintType.Sale]: { usual: printOps.sale, sticker: printOps.packageSticker },
  [PrintType.SaleDeliver]: { usual: printOps.deliveries, sticker: printOps.packageSticker },
  [PrintType.SaleWaitDeliver]: { usual: printOps.waitingDelivery },
  [PrintType.SaleOrder]: { usual: printOps.saleOrder },
  [PrintType.proAccountCheckByDetail]: { usual: printOps.providerStatement },
  [PrintType.proAccountCheckByBill]: { usual: printOps.providerStatement },
  [PrintType.accountCheckByDetail]: { usual: printOps.customerStatement },
  [PrintType.accountCheckByBill]: { usual: printOps.customerStatement },
  [PrintType.Purchase]: { usual: printOps.purchase },
  [PrintType.transferOut]: { usual: printOps.transfer },
  [PrintType.transferWaiting]: { usual: printOps.transfer },
  [PrintType.purchaseOrder]: { usual: printOps.purchaseOrder },
  [PrintType.SaleOrderAndSaleDeliver]: { usual: printOps.saleOrderWithDeliveries },
  [PrintType.LogisticsBill]: { usual: printOps.waybill, cloud: printOps.cloudWaybill },
  [PrintType.CustomerTotalCredit]: { usual: printOps.cloudReport },
  [PrintType.CustomerShopCredit]: { usual: printOps.cloudReport },
  [PrintType.RequireGoods]: { usual: printOps.requireGoods },
  [PrintType.PrintTest]: { usual: printOps.test },
  [PrintType.SaleOrderOwingBill]: { usual: printOps.owingOrders },
  [PrintType.ePickingBill_WMS]: {
    usual: printOps.pickingTicket,
    express: printOps.pickingWaybill,
    sticker: printOps.pickingSticker,
  },
  [PrintType.Loginstic_WMS]: { usual: printOps.pickingWaybill },
  [PrintType.Wave_WMS]: {
    usual: printOps.waveTicket,
    express: printOps.waveWaybill,
    sticker: printOps.waveSticker,
  },
  [PrintType.PickingBillByWave_WMS]: { usual: printOps.wave },
  [PrintType.BatchPrintPickingBill_WMS]: { usual: printOps.picking },
  [PrintType.PrintWarehouseBarcode_WMS]: { usual: printOps.locations },
  [PrintType.PickingBillByReverse_WMS]: { usual: printOps.reversePicking },
  [PrintType.SalesBackOrder]: { usual: printOps.saleReturnNotice },
  [PrintType.ReceiveBack_WMS]: { usual: printOps.receivedReturn },
};

/**
 * A replacement needs both an entry in the table and a matching printer. A sale on an express
 * printer has no `express` entry and gets `printOps.sale`; on a package sticker printer it gets
 * `printOps.packageSticker`.
 */
export function printOperationOf(
  printType: PrintType,
  { scene, connectTypeIds }: PrintParams,
): PrintOperation {
  const found = operations[printType];
  // The enum's reverse lookup puts the type's name in the message instead of its number.
  if (!found) throw new Error(`No print operation for ${PrintType[printType]}`);
  const { usual, express, sticker, cloud } = found;
  // The scene is checked before the connection, so a scene's replacement would win over `cloud` in
  // an entry that had both.
  if (express && scene === ConfigScene.express) return express;
  if (sticker && scene === ConfigScene.packageSticker) return sticker;
  // A cloud printer gets the usual operation too unless the type has a `cloud` entry, as
  // `LogisticsBill` does.
  return cloud && connectTypeIds === ConnectType.cloud ? cloud : usual;
}
