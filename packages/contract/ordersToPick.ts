import { assumed } from './assumed';
import type { Figure } from './bills';
import { byApiKey, type PageParams, type PageResult, type ServerResult } from './operation';
import type { Id } from './session';
import type { PickingBillFlag, PickingBillType, PickingOrderType } from './warehouse';

/** A line of an order or a requisition of which something is still to be picked. */
export interface LineToPick {
  /** Assumed field of a requisition's line, like `colorId` and `sizeId`. */
  orderId?: string;
  /** Unique in its order. */
  orderDetId: string;
  styleId: string;
  styleCode: string;
  styleName: string;
  fileIds: string;
  imgUrls: string[];
  colorId?: string;
  color: string;
  sizeId?: string;
  size: string;
  /** The stock of the warehouse. */
  invNum: number;
  /** What is open and not being picked. */
  planNum: number;
  /** How much of it the free stock allows. */
  pickableNum: number;
  /** The free stock, which several lines may ask for. */
  freeNum?: number;
  replenishFlag: 0 | 1;
  remark: string;
}

/** An order or a requisition, or several of one customer or shop. */
export interface OrderToPick<Line extends LineToPick = LineToPick> {
  /** Joined by ",", like `orderNos`. */
  id: string;
  orderNos: string;
  dwName: string;
  /** 0: unpaid, 1: paid, 2: partly paid. Absent for a requisition. */
  payStatus?: number;
  /** The shop that sold the goods, or that asks for them. */
  shopId: string;
  shopName: string;
  /** The warehouse that sends them. */
  invId: string;
  sellerName: string;
  firstOrderTime: string;
  remark: string;
  items: Line[];
}

export interface LineWithIds extends LineToPick {
  orderId: string;
  colorId: string;
  sizeId: string;
}

/** A line of a sales order, or of a sales bill that owes goods. */
export interface WaitingLine extends LineWithIds {
  orderType: PickingOrderType;
  /** The line replaces pieces of another colour or size. */
  changeSku: boolean;
  /** The lowest quantity that can be set in steps; 0 by default. */
  changeNum?: number;
  locatNames: string[];
}

export interface WaitingOrder extends OrderToPick<WaitingLine> {
  wholePickable: PickingBillFlag.Partial | PickingBillFlag.All;
  /** 1: its goods were sent, and the delivery was cancelled. */
  deliverCancelTag: 0 | 1;
}

/** Ids are joined by ",". */
interface OrdersFilter {
  /** 1: the orders of one customer or shop form one row. */
  combine: 0 | 1;
  /** 1: only goods that can be picked now. */
  hasStock: 0 | 1;
  /** "1": the search text is a whole number or style code. */
  stylePreciseSearch: '1';
  styleIds: Id;
  shopIds: string;
  billNo: string;
  remark: string;
  orderBy: string;
  orderByDesc: boolean;
}

export interface WaitingOrdersFilter extends OrdersFilter {
  /** The warehouse that picks. */
  targetInvId: Id;
  /** The warehouse that the orders name. */
  invId: Id;
  orderType: PickingOrderType;
  keyWord: string;
  timeStart: string;
  timeEnd: string;
  /** A customer. */
  dwid: Id;
  dwPhone: string;
  dwTypeIds: string;
  sellerIds: string;
  barcode: string;
  colorIds: string;
  sizeIds: string;
  /** One higher than the `payStatus` of an order. */
  payStatus: Id;
  /** Where lines need an approval: 0 lists those without, 1 those with. */
  auditTabValue: 0 | 1;
  /** Only goods at these locations can be picked. */
  specifiedLocatIds: Id[];
}

interface OrderLineIds {
  orderType: Id;
  orderDetIds: Id[];
}

/** What a changed line replaced. */
export interface SkuChange {
  styleId: string;
  styleCode: string;
  styleName: string;
  fileid: string;
  color: string;
  size: string;
  /** The colour and size before the change. */
  __preColorName: string;
  chgNum: number;
}

/** The stock of one SKU in a warehouse: all of it, and what can still be picked. */
export interface PickableStock {
  colorid: string;
  /** Assumed field. */
  color?: string;
  sizeid: string;
  /** Assumed field. */
  size?: string;
  realInvNum: number;
  pickableNum: number;
}

interface OrderLine {
  orderId: Id;
  orderDetId: Id;
}

/** The orders that a warehouse still has to pick, and work on their lines. */
export const waitingOrderOps = {
  list: byApiKey<PageParams<WaitingOrdersFilter>, PageResult<WaitingOrder>>(
    assumed('qv-vek-wms-findWaitPickingOrders'),
    {
      numbers: {
        changeNum: 1,
        deliverCancelTag: 1,
        freeNum: 1,
        invNum: 1,
        orderType: 1,
        payStatus: 1,
        pickableNum: 1,
        planNum: 1,
        replenishFlag: 1,
        wholePickable: 1,
      },
    },
  ),
  /** `auditEnd` 1 and `pickingRequireOrderAudit` 2: the lines need an approval before they are picked. */
  settings: byApiKey<
    /** By default the user's warehouse. */
    { jsonParam?: { targetInvId?: Id } },
    ServerResult<{ param: { auditEnd: number; pickingRequireOrderAudit: number } }>
  >('qv-vek-wms-homePageData', { numbers: { auditEnd: 1, pickingRequireOrderAudit: 1 } }),
  approve: byApiKey<{ jsonParam: OrderLineIds }>(assumed('qv-vek-wms-verifyPickingOrderDets')),
  withdrawApproval: byApiKey<{ jsonParam: OrderLineIds }>(assumed('qv-vek-wms-cancelVerifyPickingOrderDets')),
  /** Replaces pieces of a line by other colours and sizes of the style. */
  changeSku: byApiKey<{
    jsonParam: OrderLine & {
      targetInvId?: Id;
      orderType?: Id;
      details: { styleId: Id; colorId: Id; sizeId: Id; chgNum: Figure }[];
    };
  }>(assumed('qv-vek-wms-createPickingOrderChgSku')),
  /** How a changed line came about. */
  skuChanges: byApiKey<{ jsonParam: OrderLine }, ServerResult<{ rows: SkuChange[] }>>(
    assumed('qv-vek-wms-findPickingOrderChgSku'),
    { numbers: { chgNum: 1 } },
  ),
  /** All colours and sizes of a style. */
  stock: byApiKey<{ styleid: Id; invid: Id }, ServerResult<{ dataList: PickableStock[] }>>(
    'cs-getalldetinvnum-bystyleid',
    { numbers: { pickableNum: 1, realInvNum: 1 } },
  ),
  cancelSkuChange: byApiKey<{ jsonParam: OrderLine }>(assumed('qv-vek-wms-cancelPickingOrderChgSku')),
};

export interface RequireGoodsFilter extends OrdersFilter {
  invId: Id;
  proDateGte: string;
  proDateLte: string;
  sellerId: Id;
}

/** Requisitions to pick. The rows may have further fields, which the server ignores. */
export interface RequireGoodsPicking {
  billType: PickingBillType.Transfer;
  /** The picking bills of one shop form one picking task. */
  combineFlag: boolean;
  hashkey?: string;
  rows: {
    /** The requisition. */
    billId: Id;
    /** The warehouse. */
    shopId: Id;
    /** The shop that gets the goods. */
    receiverId: Id;
    /** `planNum` is what is to be picked. Without `orderId`, the lines are those of `billId`. */
    items: { orderId?: Id; orderDetId: Id; planNum: Figure }[];
  }[];
}

export const requireGoodsPickingOps = {
  list: byApiKey<PageParams<RequireGoodsFilter>, PageResult<OrderToPick>>(
    assumed('qv-vek-wms-getRequireGoodsPickingList'),
    { numbers: { freeNum: 1, invNum: 1, payStatus: 1, pickableNum: 1, planNum: 1, replenishFlag: 1 } },
  ),
  create: byApiKey<{ jsonParam: RequireGoodsPicking }, ServerResult<{ pickBillIds: string }>>(
    assumed('qv-vek-wms-batchCreateManualBuiltPickingBills'),
  ),
};
