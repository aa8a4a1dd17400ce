/** The kinds of goods bill. The numbers are stored in keys and sent in parameters: never reorder. */
export enum BillType {
  Sale,
  SaleOrder,
  Purchase,
  PurchaseOrder,
  /** Stock count. */
  check,
  transferOut,
  transterIn,
  /** A transfer that waits to be received. */
  transferWaiting,
  SaleDeliver,
  SaleByOrder,
  PurchaseByOrder,
  /** A purchase order made from sale orders. */
  PurchaseOrderByPurchase,
  PurchaseBatch,
  RequireGoods,
  FactoryReturnNoti,
  SampleClothingLending,
  checkGoods,
  /** Positive quantities are the goods that come back. */
  SaleReturnNoti,
  Inventory_WMS,
  ReturnFactoryPicking_WMS,
  TransferOutPicking_WMS,
  OtherStockOutPicking_WMS,
  ReceiveReturn_WMS,
}
