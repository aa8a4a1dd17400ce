/** Values that the warehouse pages, the warehouse package and the service share. */

/** Values of the shop parameter "wms_mode": whether the shop runs in warehouse mode. */
export enum WMSMode {
  CLOSE = '0',
  OPEN = '1',
}

/** Values of the parameter "dres_location_mode": what is bound to a storage location. */
export enum LocationModel {
  /** A style, to one location only. */
  location = 0,
  style = 1,
  color = 2,
  sku = 3,
}

/** Values of the shop parameter "wms_reserve_picked_bill": whether a picked order stays reserved. */
export enum ReservePickedBill {
  close = '0',
  noti = '1',
  defaultReserve = '2',
}

export enum LocatStatusFilter {
  normal = 'normal',
  disabled = 'disabled',
  all = 'all',
}

/** Goods of a warehouse that lie on no shelf yet. Shops without locations keep everything here. */
export const DEFAULT_LOCAT_ID = -1;

/** Goods that customers have returned to a warehouse. */
export const SALE_BACK_LOCAT_ID = -2;

/** The state of a picking bill (`flag`), and whether an order can be picked whole (`wholePickable`). */
export enum PickingBillFlag {
  Cancelled = 0,
  Delivered = 1,
  Prepared = 2,
  Picking = 3,
  Picked = 4,
  // `wholePickable` has these two values only.
  // biome-ignore lint/suspicious/noDuplicateEnumValues: the server uses the numbers for two purposes.
  Partial = 0,
  All = 1,
}

export enum PickingWaveFlag {
  Cancelled = 0,
  Pending = 1,
  Picking = 2,
  Completed = 3,
  Picked = 4,
}

export enum PickingBillType {
  Order = 1,
  Transfer = 2,
  ReturnFactory = 3,
  /** Other stock-outs. */
  Other = 4,
}

/** What is picked with a picking bill of the type `Order`. */
export enum PickingOrderType {
  saleOrder = 1,
  /** Goods that sales bills still owe. */
  owedGoods = 2,
}

/** How much of an order or of a picking has been sent. */
export enum SendFlag {
  Unshipped = 0,
  Partial = 1,
  Fully = 2,
}

export enum ReserveFlagEnum {
  Unreserved = 0,
  Reserved = 1,
}

/** Values of the filter `mergeNewFlag` of picking bills. */
export enum MergeNewFlag {
  notMerge = '0',
  merge = '1',
}

/** Whether a sent bill has been checked against its picking bill. */
export enum VerifyFlag {
  notVerify = 0,
  verified = 1,
}

/** The keys under which the filters of the warehouse lists are stored. */
export enum ListFilterSaveKey {
  InventoryList = 'InventoryList',
  WaitPickingList = 'WaitPickingList',
  SendGoodsList_PendingSend = 'SendGoodsList_PendingSend',
  SendGoodsList_HasSend = 'SendGoodsList_HasSend',
  PickingTaskList = 'PickingTaskList',
  RequireGoodsPickingList = 'RequireGoodsPickingList',
  WarehouseAdminList = 'WarehouseAdminList',
  WMSInvWaterFlowList = 'WMSInvWaterFlowList',
  WMSSearchGoods = 'WMSSearchGoods',
  LostAndFoundAuditList = 'LostAndFoundAuditList',
  LostAndFoundScanList = 'LostAndFoundScanList',
}
