import { assumed } from './assumed';
import type { Figure } from './bills';
import {
  byApiKey,
  type PageOrder,
  type PageResult,
  type PassedWarning,
  type ServerResult,
} from './operation';
import type { Id } from './session';
import type { PickingBillType, PickingWaveFlag, ReserveFlagEnum, SendFlag } from './warehouse';

/** A picking task, which the service calls a wave: the picking bills that one picker works on together. */
export interface PickingTaskRow {
  id: string;
  billNo: string;
  flag: PickingWaveFlag;
  flagName: string;
  /** The task's picking bills: ids, and numbers, joined by ",". */
  billIds: string;
  pickingBillNos: string;
  billType: PickingBillType;
  /** Who gets the goods, joined by ",". */
  customerName: string;
  shopNames: string;
  /** The sellers of the orders, joined by ",". */
  orderSellers: string;
  planNum: number;
  actualNum: number;
  sendFlag?: SendFlag;
  /** 1: a picking bill of the task was made by merging others. */
  mergedFlag?: 0 | 1;
  assignStaffId: string;
  assignStaffName: string;
  createStaffName: string;
  createoptime: string;
  optime: string;
  /** The remarks of the picking bills. */
  billRemark: string;
  /** The remark of the task. */
  remark: string;
}

/** One SKU of one picking bill at one location. */
export interface PickingWaveRow {
  id: string;
  /** The SKU. */
  matId: string;
  styleid: string;
  colorid: string;
  sizeid: string;
  styleCode: string;
  styleName: string;
  color: string;
  size: string;
  fileid: string;
  imgUrls: string[];
  locatId: string;
  /** With `matId` and `locatId`, these identify the row. */
  locatNumOpBillId: string;
  locatNumOpDetId?: string;
  pickingBillId: string;
  pickingBillNo: string;
  /** Picking, or Completed once the row is confirmed. */
  flag: PickingWaveFlag;
  flagName: string;
  planNum: number;
  actualNum: number;
  reserveFlag: ReserveFlagEnum;
  /** What is at the location, and what of it is not reserved. */
  locatInvNum: number;
  locatAvailableNum: number;
  waveSeqId: string;
  /** The SKU before it was changed; empty if it was not. */
  origMatId: string;
  origColorAndSize: string;
  /** Joined by ",". */
  uniCode: string;
}

interface PickingProgress {
  planNum: number;
  actualNum: number;
  remainNum: number;
  /** In percent, with two decimals. */
  progress: string;
}

export interface PickingWaveLocat extends PickingProgress {
  id: string;
  name: string;
  flag: PickingWaveFlag;
  details: PickingWaveRow[];
}

export interface PickingWaveDetail
  extends Omit<PickingTaskRow, 'orderSellers' | 'createStaffName' | 'createoptime' | 'optime' | 'sendFlag'>,
    PickingProgress {
  sendFlag: SendFlag;
  /** The number of orders. */
  billCount: number;
  /** A hint for the picker; may be empty. */
  tips: string;
  /** In the order of picking. */
  locats: PickingWaveLocat[];
}

/** Ids are joined by ",". */
export interface PickingTaskFilter {
  /** The warehouses. */
  invIds: Id;
  keyWord: string;
  orderBy: string;
  orderByDesc: boolean;
  timeStart: string;
  timeEnd: string;
  assignStaffId: Id;
  flags: Id;
  dwIds: string;
  receiveShopIds: string;
  providerIds: string;
  labelId: string;
  billType: string;
  shopIds: string;
  sendFlag: Id;
  /** 1: printed, 0: not printed. */
  printFlag: Id;
  brandIds: Id;
  /** Providers of the goods. */
  styleDwIds: Id;
  styleId: Id;
  /** The task that holds this picking bill. */
  pickingBillId: Id;
}

/** What was picked of a line of a picking bill. */
export interface PickedLine {
  pickingDetId: Id;
  actualNum?: Figure;
  /** Joined by ",". */
  uniCodes?: string;
}

/** Names a `PickingWaveRow`. */
interface RowIds {
  locatNumOpBillId?: Id;
  locatNumOpDetId?: Id;
}

interface PickedRow extends RowIds {
  actualNum: Figure;
  /** Joined by ",". */
  uniCodes?: string;
}

export const ORDERS_CLOSED = 'picked_orders_closed';

export const pickingTaskOps = {
  list: byApiKey<PageOrder & { jsonParam: Partial<PickingTaskFilter> }, PageResult<PickingTaskRow>>(
    assumed('qv-vek-wms-fetchPickingGoodsList'),
    { numbers: { actualNum: 1, billType: 1, flag: 1, mergedFlag: 1, planNum: 1, sendFlag: 1 } },
  ),
  /** `pickingBillId` has the ids of all bills of the task, joined by ",". */
  cancel: byApiKey<{ jsonParam: { pickingBillId: string } }>(assumed('qv-vek-wms-cancelPickingBill')),
  changePicker: byApiKey<{ jsonParam: { waveId: Id; assignStaffId: Id } }>(
    assumed('qv-vek-wms-modifyWavePicker'),
  ),
  /** With `onlyProgress` 1, the same locations and rows, of which only states and quantities are up to date. */
  detail: byApiKey<
    { jsonParam: { waveId: Id; onlyProgress: 0 | 1; fromPicking?: '0' | '1' } },
    ServerResult<PickingWaveDetail>
  >(assumed('qv-vek-wms-getPickingTaskDetail'), {
    numbers: {
      actualNum: 1,
      billCount: 1,
      billType: 1,
      flag: 1,
      locatAvailableNum: 1,
      locatInvNum: 1,
      mergedFlag: 1,
      planNum: 1,
      remainNum: 1,
      reserveFlag: 1,
      sendFlag: 1,
    },
  }),
  start: byApiKey<{ waveId: Id }>(assumed('qv-vek-wms-startPicking')),

  confirmLine: byApiKey<{ jsonParam: PickedLine & { pickingBillId: Id } }>(
    assumed('qv-vek-wms-confirmPickedDetSimple'),
  ),
  revertLine: byApiKey<{ jsonParam: { pickingBillId: Id; pickingDetId: Id } }>(
    assumed('qv-vek-wms-revertPickedDetSimple'),
  ),
  /** Ends the picking of a bill. */
  finish: byApiKey<{
    jsonParam: {
      pickingBillId: Id;
      /** 1: sends the goods at once. */
      deliverDirect: 0 | 1;
      details: PickedLine[];
      /** 1: the user decides afterwards whether the goods are reserved. */
      skipAutoReserve?: 1;
    };
  }>(assumed('qv-vek-wms-confirmPickedSimple')),

  /** Confirms rows of a task. The goods stay at their locations until they are sent. */
  confirmRows: byApiKey<{ jsonParam: { details: PickedRow[] } }>(assumed('qv-vek-wms-confirmLocatOffDets')),
  revertRow: byApiKey<{ jsonParam: RowIds }>(assumed('qv-vek-wms-revertLocatOffDet')),
  /** Looks for other locations that have the goods of a row. */
  replanRow: byApiKey<{ jsonParam: RowIds }>(assumed('qv-vek-wms-regenLocatOffDet')),

  reserveWave: byApiKey<{ waveId: Id }>(assumed('qv-vek-wms-confirmReservePickingWave')),
  reserveBill: byApiKey<{ pickingBillId: Id }>(assumed('qv-vek-wms-confirmReservePickingBill')),
  /** A new picking bill for what was not picked. `autoReserved` 1: the picked goods were reserved as well. */
  createRemainder: byApiKey<
    { pickingBillId: Id },
    ServerResult<{ pickingBillId: string; billNo: string; autoReserved: 0 | 1 }>
  >(assumed('qv-vek-wms-createRemainPickingBill'), { numbers: { autoReserved: 1 } }),
  /**
   * A task with orders that were sent otherwise or finished is refused with `ORDERS_CLOSED`. Once `skipMsgIds` names it,
   * and `enableSkip` is 1, their picking bills are cancelled, and the others sent.
   */
  sendWave: byApiKey<{ billId?: Id; waveId: Id } & PassedWarning>(
    assumed('qv-vek-wms-confirmStockOutByWave'),
  ),
  /** Checks the goods of a picking bill before they are sent. */
  verify: byApiKey<{
    jsonParam: PassedWarning & {
      pickingBillId: Id;
      items: { pickingDetId: Id; verifyNum: Figure; uniCodes?: string }[];
    };
  }>(assumed('qv-vek-wms-verifyPickingBill')),
};
