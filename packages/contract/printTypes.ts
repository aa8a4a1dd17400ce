import { ConfigScene } from './printerConfig';

/** The kind of print job. The numbers are shared with the print server. */
export enum PrintType {
  Sale,
  SaleDeliver,
  SaleWaitDeliver,
  SaleOrder,
  proAccountCheckByDetail,
  proAccountCheckByBill,
  accountCheckByDetail,
  accountCheckByBill,
  Purchase,
  transferOut,
  transferWaiting,
  purchaseOrder,
  dayBusinessForm,
  SaleOrderAndSaleDeliver,
  LogisticsBill,
  CustomerTotalCredit,
  CustomerShopCredit,
  SalesFlow,
  RequireGoods,
  PrintTest,
  SaleOrderOwingBill,
  ePickingBill_WMS,
  Loginstic_WMS,
  Wave_WMS,
  PickingBillByWave_WMS,
  BatchPrintPickingBill_WMS,
  PrintWarehouseBarcode_WMS,
  PickingBillByReverse_WMS,
  SalesBackOrder,
  ReceiveBack_WMS,
}

/** The scenes that warehouse prints list in `scenes`. */
export const PrintScene = {
  eTicket: ConfigScene.ticket,
  express: ConfigScene.express,
  boxLabel: ConfigScene.packageSticker,
} as const;
