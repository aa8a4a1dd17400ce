import { assumed } from './assumed';
import type { BillId, Figure } from './bills';
import type { DeliverType } from './DeliverType';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListResult,
  type PageParams,
  type PageResult,
  type RecordResult,
  type ServerResult,
} from './operation';
import type { DeliveryResult, DeliverySubmission } from './saleDeliveries';
import type { Id } from './session';

/** A line of a sales bill or an order that is not delivered whole. */
export interface OwedLine {
  billId: string;
  billNo: string;
  proDate?: string;
  /** The line's id. */
  detId: string;
  shopId: string;
  dwId: string;
  dwName: string;
  /** The bill's clerk. */
  relatedDeliverId: string;
  styleId: string;
  styleCode: string;
  styleName: string;
  styleFileId: string;
  colorId: string;
  color: string;
  sizeId: string;
  size: string;
  totalNum: string;
  deliverNum: string;
  restNum: string;
  restSum: string;
  /** The stock of the shop that delivers. */
  invNum: string;
  salesBillRemark: string;
  salesDetailRemark: string;
  /** "1": the bill has been printed. */
  printFlag: string;
}

/** Values of `disType`: what owed goods are grouped by. */
export enum OwedGrouping {
  bill = 1,
  customer = 2,
  style = 3,
  sku = 5,
}

/** The fields of the group's oldest line, with the quantities and the amount of the whole group. */
export type OwedGroup = OwedLine & {
  /** Days since the oldest line's bill, under either name. */
  owingDays?: string;
  restDays?: string;
  earliestOwingTime: string;
  /** Of goods: ordered from providers and not received yet. */
  puredNum?: string;
  /** Negative when the customer owes money. Only on request. */
  dwBalance?: string;
};

export interface OwedSums {
  restNum: string;
  restSum: string;
  /** The number of styles. */
  restSpuNum: string;
}

export interface OwedFilter extends DateFilter {
  billId: Id;
  /** The customer; both spellings are in use. */
  dwId: Id;
  dwid: Id;
  shopId: Id;
  styleId: Id;
  relatedDeliverId: Id;
  /** Search texts. */
  styleName: string;
  dwname: string;
}

export interface OwedGroupFilter extends OwedFilter {
  disType: OwedGrouping;
  shopid: Id;
  /** Sent by the analysis of owed goods. */
  allFlag: 1;
  /** 1 asks for `dwBalance`. */
  showDwxxBalance: 1;
}

type OwedGroupParams = PageParams<OwedGroupFilter>;

/** A line of an order as the termination page reads it. */
export interface OrderLineProgress {
  id: string;
  styleid: string;
  styleCode: string;
  styleName: string;
  fileid: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  num: string;
  restnum: string;
  flag: string;
}

export interface Termination {
  mainId: Id;
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
  detIds?: Id[] | string;
  jsonparam: { partlyTerminalDetails: { detId: Id; cancelNum: number }[] };
}

export interface TerminationRow {
  id: string;
  salesOrderId: string;
  stylename: string;
  stylecode: string;
  fileid: string;
  colorid: string;
  colorname: string;
  sizeid: string;
  sizename: string;
  cancelnum: string;
  opName: string;
  prodate: string;
  /** "1": revoked. */
  flag: string;
}

/** An owed line of an `OwedBill`. */
export interface OwedSku {
  /** The line's id. */
  id: string;
  /** The SKU. */
  matId: string;
  colorId: string;
  colorName: string;
  sizeId: string;
  sizeName: string;
  totalNum: string;
  salesNum: string;
  deliverNum: string;
  owingNum: string;
  /** The quantity on the wait-deliver list. */
  disNum: string;
  invNum: string;
  price: string;
  realPrice: string;
  remark: string;
  replenishFlag: number;
}

export interface OwedStyle {
  id: string;
  code: string;
  name: string;
  fileId: string;
  fileUrl?: string;
  fileOriginUrl?: string;
  locationName?: string;
  invNum: string;
  salesNum: string;
  deliverNum: string;
  owingNum: string;
  /** 1: an other charge. */
  special: number;
  skus: OwedSku[];
}

/** Who has reserved the delivery of a bill. */
interface DeliveryLock {
  /** 1: locked. */
  lockFlag: number;
  lockInvDisOpId: string;
  lockInvDisCode: string;
  lockInvDisName: string;
}

/** A sales bill or an order with its owed lines by style. */
export interface OwedBill extends DeliveryLock {
  id: string;
  billNo: string;
  /** The version, which a delivery sends back. */
  ver: number;
  proDate: string;
  createoptime?: string;
  dwId: string;
  dwName: string;
  invId: string;
  /** The shop or warehouse whose stock its lines show. */
  deliverInvId?: string;
  shopName: string;
  addr: string;
  remark?: string;
  /** 0: unpaid, 1: paid, 2: partly paid. */
  payFlag: number;
  printFlag: number;
  deliverNum: string;
  owingNum: string;
  spuDetails: OwedStyle[];
}

interface OwedBillSums {
  owingNum?: string;
  /** The quantity on the wait-deliver list. */
  disNum?: string;
}

/** Values of `lockQueryType`. */
export enum LockQuery {
  unlocked = 1,
  bySelf = 2,
  byOthers = 3,
}

/** Values of the filter `deliverFlag`. */
export enum DeliveredPart {
  none = 1,
  some = 2,
}

interface OwedBillFilter {
  billIds: Id[];
  billNoGte: string;
  billNoLte: string;
  proDateGte: string;
  proDateLte: string;
  shopId: Id;
  /** The shop or warehouse whose stock is shown. */
  deliverInvId: Id;
  dwId: Id;
  relatedDeliverId: Id;
  brandId: Id;
  labelIds: Id[];
  styleIds: string;
  styleNameLike: string;
  styleMatchExact: 0 | 1;
  lockQueryType: LockQuery | '';
  deliverFlag: DeliveredPart | '';
}

export interface WaitDeliverLine extends OwedLine {
  /** The quantity that is set aside. */
  disNum: string;
  deliverInvId?: string;
  replenishFlag?: number;
  /** Of an order's line: the SKU, the orders behind it joined by ",", and the storage location. */
  matId?: string;
  mainIds?: string;
  locationName?: string;
}

/** The quantities that wait for delivery to one customer. */
export interface WaitDeliverGroup {
  dwId: string;
  dwName: string;
  shopId: string;
  shopName: string;
  proDate: string;
  deliverRemark?: string;
  /** The delivering shop and the lines, of sales bills. */
  deliverInvId?: string;
  detailList?: WaitDeliverLine[];
  /** The same, of orders. */
  invId?: string;
  spuDets?: WaitDeliverLine[];
}

interface DeliveryNote {
  /** The note for the delivery. By default that of the bill, or the one that the line was set aside with before. */
  deliverRemark?: string;
}

type WaitDeliverList = PageParams<Pick<OwedFilter, 'dwId' | 'shopId' | 'styleId'>>;

type LockResult = ServerResult<{ lockedMsg?: string }>;

/** Owed goods are those of sales bills while sale and delivery are separate, and else those of orders. */
export const owedGoodsOps = {
  saleLines: byApiKey<PageParams<OwedFilter>, PageResult<OwedLine>>(
    assumed('qv-sales-findWaitDeliverDetail'),
  ),
  orderLines: byApiKey<PageParams<OwedFilter>, PageResult<OwedLine>>(
    assumed('qv-salesOrder-findWaitDeliverDetail'),
  ),
  /** Grouped by style unless `disType` says otherwise. */
  saleGroups: byApiKey<OwedGroupParams, PageResult<OwedGroup, OwedSums>>(
    'qv-sales-findWaitDeliverSumByGroup',
  ),
  orderGroups: byApiKey<OwedGroupParams, PageResult<OwedGroup, OwedSums>>(
    assumed('qv-salesOrder-findWaitDeliverSumByGroup'),
  ),
  orderProgress: byInterface<BillId, RecordResult<{ details: OrderLineProgress[] }>>(assumed('qf-14433-2')),

  terminateSale: byInterface<Termination>(assumed('cs-partlyTerminalSalesBill')),
  terminateOrder: byInterface<Termination>(assumed('cs-partlyTerminalSalesOrder')),
  terminations: byInterface<{ salesOrderId: Id; flag: 0 }, ListResult<TerminationRow>>(assumed('ql-14437')),
  /** `pk`: ids of termination records, joined by ",". */
  revokeTerminations: byInterface<{ pk: string }>(assumed('cs-revokePartlyTerminalSalesOrder')),

  /** Those of sales bills or of orders, whichever the company delivers. */
  bills: byApiKey<PageParams<OwedBillFilter>, PageResult<OwedBill, OwedBillSums>>(
    assumed('qv-vek-owing-deliver-findOwingBills'),
    {
      numbers: { lockFlag: 1, payFlag: 1, printFlag: 1, replenishFlag: 1, special: 1, ver: 1 },
    },
  ),
  /** Reserves the delivery of a bill for the user. `lockedMsg` says who else holds it. */
  lock: byApiKey<{ jsonParam: { billId: Id } }, LockResult>(assumed('qv-vek-owing-deliver-lockBill')),
  unlock: byApiKey<{ jsonParam: { billId: Id } }, LockResult>(assumed('qv-vek-owing-deliver-unlockBill')),
};

/** The wait-deliver list: quantities that are set aside for a later delivery. */
export const waitDeliverOps = {
  /** Without a type: of what the company delivers, sales bills or orders. */
  total: byApiKey<{ jsonParam: { deliverType?: DeliverType } }, ServerResult<{ disNum?: number }>>(
    assumed('qv-vek-owing-deliver-sumDisNum'),
    { numbers: { disNum: 'sum' } },
  ),
  /** `colorId` and `sizeId` are those of the pieces that go out for the line if they are not its own. */
  addSaleLines: byApiKey<{
    jsonParam: (DeliveryNote & {
      detId: Id;
      colorId?: Id;
      sizeId?: Id;
      disNum: Figure;
      deliverInvId?: Id;
    })[];
  }>(assumed('qv-sales-saveWaitDeliver')),
  addOrderLines: byApiKey<{
    jsonParam: {
      skuDets: (DeliveryNote & {
        styleId: Id;
        colorId: Id;
        sizeId: Id;
        disNum: Figure;
        detIds: Id;
        mainVer: Id;
      })[];
    };
    invId?: Id;
  }>(assumed('qv-salesOrder-saveWaitDeliver')),
  saleList: byApiKey<WaitDeliverList, PageResult<WaitDeliverGroup>>(assumed('qv-sales-findWaitDeliverList'), {
    numbers: { replenishFlag: 1 },
  }),
  orderList: byApiKey<WaitDeliverList, PageResult<WaitDeliverGroup>>(
    assumed('qv-salesOrder-findWaitDeliverList'),
    {
      numbers: { replenishFlag: 1 },
    },
  ),
  /** Makes sales bills from the chosen groups, whose lines are in `detailList`. */
  sellOrders: byApiKey<
    { jsonParam: { mainList: WaitDeliverGroup[] } } & DeliverySubmission,
    DeliveryResult<{ billId: string }>
  >(assumed('qv-salesOrder-saveDistributionToSalesBill')),
  removeSaleLines: byApiKey<{ detIds: Id[] | string }>(assumed('qv-sales-deleteWaitDeliver')),
  /** `mainIds` and `matids` are joined by ","; `pk` is the customer. */
  removeOrderLines: byApiKey<{ jsonParam: { mainIds: string; matids: string; invid: Id; pk: Id } }>(
    assumed('qv-salesOrder-deleteWaitDeliver'),
  ),
};
