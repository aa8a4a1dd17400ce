/** The counts that the tiles of the warehouse home show. Each is the length of the list that the tile opens. */
export const WAREHOUSE_COUNTS = [
  'waitPickingNum',
  'pickingTaskNum',
  'requireGoodsPickingNum',
  'sendGoodsNum',
  'transferInNum',
  'returnNoticeNum',
  'receiveReturnNum',
  'auditingOnShelfNum',
] as const;

export type WarehouseCount = (typeof WAREHOUSE_COUNTS)[number];
