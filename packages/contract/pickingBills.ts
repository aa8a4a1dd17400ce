import { assumed } from './assumed';
import type { Figure } from './bills';
import {
  byApiKey,
  byInterface,
  type PageOrder,
  type PassedWarning,
  type RecordResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';
import type {
  MergeNewFlag,
  PickingBillFlag,
  PickingBillType,
  ReserveFlagEnum,
  VerifyFlag,
} from './warehouse';

type Rows<Row> = ServerResult<{ rows: Row[]; count?: number }>;

/** Goods of a picking bill or of what was sent for it. Quantities are numbers here. */
export interface PickingGoods {
  detId: string;
  /** The SKU. */
  matId: string;
  styleid: string;
  styleCode: string;
  styleName: string;
  fileid: string;
  imgUrls: string[];
  colorid: string;
  color: string;
  sizeid: string;
  size: string;
  remark: string;
  actualNum: number;
  /** How many were counted in the check. */
  verifyNum?: number;
  /** The SKU that was ordered, and its colour and size; empty if that one was picked. */
  origMatId: string;
  origColorAndSize: string;
}

export interface PickingLine extends PickingGoods {
  /** The line of the order or of the sales bill that is picked. */
  orderDetId: string;
  planNum: number;
  /** Whether the picker has finished the line. Its bill may still be open. */
  simpleConfirmed: boolean;
  locatId: string;
  locatNames: string;
  /** The stock in the whole warehouse. */
  invNum: number;
  /** Joined by ",". */
  uniCode: string;
  /** The codes of the pieces that were counted in the check. */
  verifyUniCodes?: string[];
}

export interface PickingBillRow {
  id: string;
  billNo: string;
  billType: PickingBillType;
  flag: PickingBillFlag;
  flagName: string;
  waveId: string;
  waveBillNo: string;
  waveRemark: string;
  remark: string;
  /** Who gets the goods: a customer, a provider or a shop. */
  bizOwnerId: string;
  bizOwnerName: string;
  address: string;
  shopId: string;
  shopName: string;
  /** The warehouse. */
  invId: string;
  invName: string;
  assignStaffId: string;
  assignStaffName: string;
  totalPlanNum: number;
  totalActualNum: number;
  /** Whether the picked goods are kept for their order. Assumed field of the list of picking bills. */
  reserveFlag?: ReserveFlagEnum;
  /** 1: made by merging other picking bills, or merged into such a bill. Assumed field of the list of picking bills. */
  mergedFlag?: 0 | 1;
  /** The bill that the goods were sent with; empty before. */
  finalOutBillId: string;
  createoptime: string;
  optime: string;
}

export interface PickingBillRecord extends PickingBillRow {
  details: PickingLine[];
}

/** A bill that sent picked goods. */
export interface SentBillRow {
  id: string;
  billId: string;
  billNo: string;
  pickingBillId: string;
  pickingBillNo: string;
  billType: PickingBillType;
  bizOwnerId: string;
  bizOwnerName: string;
  address: string;
  shopId: string;
  shopName: string;
  assignStaffNames: string;
  remark: string;
  totalNum: string;
  optime: string;
  invalidFlag: number;
  hasLogisFlag: number;
  verifyFlag?: VerifyFlag;
  /** When and by whom the goods were checked; empty before. */
  invdisoptime: string;
  invdisopStaffName: string;
}

/** The names of the RFID key fields are those of a bill line. */
export interface SentGoods extends PickingGoods {
  num: number;
  mat_propdres_styleid: string;
  show_mat_propdres_styleid: string;
  mat_propdres_colorid: string;
  show_mat_propdres_colorid: string;
  mat_propdres_sizeid: string;
  show_mat_propdres_sizeid: string;
}

export interface SentBillRecord extends SentBillRow {
  details: SentGoods[];
}

export interface PickingFilter {
  /** The warehouse. */
  targetInvId: Id;
  keyWord: string;
  orderBy: string;
  orderByDesc: boolean;
  timeStart: string;
  timeEnd: string;
  /** Ids joined by ",". */
  customerIds: string;
  receiveShopIds: string;
  providerIds: string;
  shopIds: string;
  assignStaffId: string;
  /** Numbers joined by ",". */
  pickingBillNos: string;
  billType: Id;
  styleid: Id;
}

export interface ToSendFilter extends PickingFilter {
  flagList: PickingBillFlag[];
  mergeNewFlag: MergeNewFlag;
  reserveFlag: ReserveFlagEnum;
}

export interface SentFilter extends PickingFilter {
  invalidFlag: Id;
  verifyFlag: Id;
}

type Page<Filter> = PageOrder & { jsonParam?: Partial<Filter> };

/** Open goods to pick. The rows may have further fields, which the server ignores. */
export interface PickingRequest {
  /** `invId` is the warehouse if there is no `targetInvId`. By default it is the one that the order names. */
  rows: { invId?: Id; items: { orderId: Id; orderDetId: Id; planNum: Figure }[] }[];
  targetInvId?: Id;
  assignStaffId?: Id;
  /** The picking bills of one customer form one picking task. */
  combineFlag?: boolean;
  specifiedLocatIds?: Id[];
  /** 1: the picking starts at once. */
  pickingSmartMode?: 0 | 1;
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
}

/** One kind of picking that was entered by hand. The totals and payments that the form sends are ignored. */
export interface ManualPicking {
  [formItem: string]: unknown;
  /** With "edit", `pk` is the picking bill to change. */
  action?: 'add' | 'edit';
  pk?: Id;
  billType: Id;
  /** The provider or the receiving shop. */
  receiverId?: Id;
  /** The warehouse, under either name. Defaults to the user's. */
  shopId?: Id;
  shopid?: Id;
  assignStaffId?: Id;
  remark?: string;
  hashkey?: string;
  items: { styleId: Id; colorId: Id; sizeId: Id; planNum: Figure; uniCodes?: string | string[] }[];
}

/**
 * The picking bills to merge: ids joined by ",", or a list of them. In a list of joined ids, and with `allowSingle`,
 * each entry is merged by itself.
 */
type MergeIds = string | Id[];

export interface CombineGroup {
  bizOwnerId: string;
  bizOwnerName: string;
  shopId: string;
  shopName: string;
  addressId: string;
  address: string;
  billCount: number;
  totalPlanNum: number;
  totalActualNum: number;
  combineDetails: {
    pickingBillId: string;
    pickingBillNo: string;
    reserveFlag?: ReserveFlagEnum;
    /** Assumed field. */
    assignStaffId?: string;
    assignStaffName: string;
    /** Assumed field. */
    flag?: PickingBillFlag;
    totalPlanNum: number;
    totalActualNum: number;
    pickFinishTime: string;
  }[];
}

/** An order, or a sales bill that owes goods, with picking bills that can be combined. */
export interface PickingOrderRow {
  id: string;
  billNo: string;
  prodate: string;
  dwId: string;
  dwName: string;
  shopId: string;
  shopName: string;
  remark: string;
  /** How many picking bills can be combined, and their pieces. */
  billCount: number;
  totalPlanNum: number;
  totalActualNum: number;
  /** The pieces that are still to be sent, including those. */
  restNum: number;
}

/** One SKU of a picking bill, `mainId`. */
export type PickedGoodsRow = Pick<
  PickingLine,
  'matId' | 'styleCode' | 'color' | 'size' | 'planNum' | 'actualNum'
> & { mainId: string };

/** How far one SKU of an order is. */
export interface OrderSkuRow {
  styleCode: string;
  colorId: string;
  color: string;
  sizeId: string;
  size: string;
  pendingNum: number;
  deliveredNum: number;
  pickedNum: number;
}

export interface PartnerName {
  id: string;
  name: string;
}

/** `val` is the id of the new bill, or several joined by ",". */
type NewIds = ServerResult<{ val: string }>;

export const MORE_THAN_STOCK = 'deliver_more_than_stock';

const billNumbers = {
  billType: 1,
  flag: 1,
  mergedFlag: 1,
  reserveFlag: 1,
  totalActualNum: 1,
  totalPlanNum: 1,
} as const;

export const pickingBillOps = {
  list: byApiKey<Page<ToSendFilter>, Rows<PickingBillRow>>(assumed('qv-vek-wms-findPickingBillList'), {
    numbers: billNumbers,
  }),
  detail: byApiKey<
    {
      id: Id;
      /** "1": the picking task was still pending when its page was opened. */
      fromPicking?: '0' | '1';
      /** "1": the lines in the order of their locations. */
      sortByLocat?: '1';
    },
    ServerResult<PickingBillRecord>
  >(assumed('qv-vek-wms-pickingBillDetail'), {
    numbers: {
      actualNum: 1,
      billType: 1,
      flag: 1,
      invNum: 1,
      mergedFlag: 1,
      planNum: 1,
      reserveFlag: 1,
      totalActualNum: 1,
      totalPlanNum: 1,
      verifyNum: 1,
    },
  }),
  ofOrder: byApiKey<{ jsonParam: { orderId: Id; flag?: PickingBillFlag } }, Rows<PickingBillRow>>(
    assumed('qv-vek-wms-findPickingBillsByOrder'),
    { numbers: billNumbers },
  ),
  /** The picking bills that one was made of by merging. */
  parts: byApiKey<{ pickingBillId: Id }, Rows<PickingBillRow>>(assumed('qv-vek-wms-findSubPickingBills'), {
    numbers: billNumbers,
  }),
  /** Both ids are joined by ",". */
  create: byApiKey<{ jsonParam: PickingRequest }, ServerResult<{ pickBillIds: string; pickWaveIds: string }>>(
    assumed('qv-vek-wms-createOrderPickingBills'),
  ),
  /** Sends the goods without picking. */
  deliverDirectly: byApiKey<
    { jsonParam: PickingRequest },
    ServerResult<{ pickBillIds: string; outBillIds: string[] }>
  >(assumed('qv-vek-wms-orderDirectDeliver')),
  createManually: byApiKey<
    { jsonParam: ManualPicking },
    ServerResult<{ pickBillIds: string; version: string }>
  >('qv-vek-wms-createManualBuiltPickingBill'),

  /** The orders whose picking bills can be combined. */
  orders: byApiKey<
    PageOrder & {
      jsonParam: {
        invId: Id;
        /** 1: orders with picked goods. */
        hasPickedNum?: 1;
        /** 1: orders with several picking bills to pick. */
        prePickMerge?: 1;
        orderTypeValue?: Id;
        shopIds?: string;
        keyWord?: string;
        /** The days on which the picking bills were made. */
        timeStart?: string;
        timeEnd?: string;
      };
    },
    Rows<PickingOrderRow>
  >('qv-vek-wms-findSimplePickingOrders', {
    numbers: { billCount: 1, restNum: 1, totalActualNum: 1, totalPlanNum: 1 },
  }),
  /** The picking bills that can be merged, by customer, shop and address. */
  combinable: byApiKey<
    PageOrder & {
      jsonParam: {
        invId: Id;
        /** 1: also customers with a single picking bill. */
        includeSingle?: 0 | 1;
        /** 1: bills to pick, otherwise picked ones. */
        prePickMerge?: 0 | 1;
        orderTypeValue?: Id;
        shopIds?: string;
        keyWord?: string;
        orderBy?: string;
        orderByDesc?: 'true' | 'false';
      };
    },
    Rows<CombineGroup>
  >(assumed('qv-vek-wms-findPickingDeliveryCombineList'), {
    numbers: { billCount: 1, flag: 1, reserveFlag: 1, totalActualNum: 1, totalPlanNum: 1 },
  }),
  merge: byApiKey<{ jsonParam: { pickBillIdsList: MergeIds; targetInvId?: Id; allowSingle?: 1 } }, NewIds>(
    assumed('qv-vek-wms-mergePickingBillBatch'),
  ),
  /** More than is in stock is refused with `MORE_THAN_STOCK`, until `skipMsgIds` names it. */
  mergeAndDeliver: byApiKey<
    { jsonParam: { pickBillIdsList: MergeIds } } & PassedWarning,
    ServerResult<{ mergeBillIds: string[]; outBillIds: string[] }>
  >(assumed('qv-vek-wms-mergeAndDirectDeliver')),
  /** `pickingBillIds` are joined by ",". */
  goods: byApiKey<{ pickingBillIds: string }, Rows<PickedGoodsRow>>(
    assumed('qv-vek-wms-findMergedByMatDetList'),
    {
      numbers: { actualNum: 1, planNum: 1 },
    },
  ),

  orderSkus: byApiKey<{ orderId: Id }, Rows<OrderSkuRow>>(assumed('qv-vek-wms-findOrderDetailSkuList'), {
    numbers: { deliveredNum: 1, pendingNum: 1, pickedNum: 1 },
  }),
  orderSkusOfPicking: byApiKey<{ pickingBillId: Id }, Rows<OrderSkuRow>>(
    assumed('qv-vek-wms-findOrderDetailSkuByPickingBill'),
    { numbers: { deliveredNum: 1, pendingNum: 1, pickedNum: 1 } },
  ),
};

/** Sending picked goods, and the bills that sent them. */
export const pickingDeliveryOps = {
  confirm: byApiKey<{ pickingBillId: Id; targetInvId?: Id; remark?: string } & PassedWarning, NewIds>(
    assumed('qv-vek-wms-pickingBillConfirmDeliver'),
  ),
  /** `pickingBillIds` are joined by ",". */
  confirmBatch: byApiKey<{ pickingBillIds: string }, NewIds>('qv-vek-wms-confirmDeliverBatch'),
  /** The ids of merged picking bills, joined by ",". */
  cancelMerge: byApiKey<{ jsonParam: { pickingBillId: Id } }>('qv-vek-wms-cancelMergePickingBill'),
  list: byApiKey<Page<SentFilter>, Rows<SentBillRow>>('qv-vek-wms-findPickingDeliveredList', {
    numbers: { billType: 1, hasLogisFlag: 1, invalidFlag: 1, verifyFlag: 1 },
  }),
  detail: byApiKey<{ billId: Id }, ServerResult<SentBillRecord>>('qv-vek-wms-pickingDeliveredDetail', {
    numbers: {
      actualNum: 1,
      billType: 1,
      hasLogisFlag: 1,
      invalidFlag: 1,
      num: 1,
      verifyFlag: 1,
      verifyNum: 1,
    },
  }),
  /** Compares what was sent with the picking bill. */
  verify: byApiKey<{
    jsonParam: PassedWarning & {
      pickingBillId: Id;
      billId: Id;
      details: { detId: Id; verifyNum: Figure; uniCodes?: string }[];
    };
  }>('qv-vek-wms-verifyDeliverBill'),
  cancel: byApiKey<{ pk: Id }>('cs-cancel-deliverBill-bill'),
  shops: byApiKey<object, ServerResult<{ rows?: PartnerName[]; dataList?: PartnerName[] }>>(
    'qv-vek-wms-getDeliverAccessShopList',
  ),
  /** The bill that sent a merged picking bill, once it was sent. */
  scanMergeBox: byInterface<{ mId: Id }, RecordResult<{ billId?: Id }>>('cs-scanMergeBoxQrcode'),
};
