import { byApiKey, type PageParams, type PageResult, type ServerResult } from './operation';
import type { Id } from './session';

/** The counts that the tiles of the warehouse home show. Each is the length of the list that the tile opens. */
export const WAREHOUSE_COUNTS = [
  'waitPickingNum',
  'pickingTaskNum',
  'requireGoodsPickingNum',
  'sendGoodsNum',
  'transferInNum',
  'receiveReturnNum',
] as const;

export type WarehouseCount = (typeof WAREHOUSE_COUNTS)[number];

/** What the home shows: the counts, and the user's arrangement of the tiles as JSON text. */
export type WarehouseHomeData = { [Count in WarehouseCount]?: Id } & {
  wmsHomePageConfig?: { tds?: string };
};

/** A step of the warehouse's work, such as packing. */
export interface WorkStage {
  labelId: string;
  labelName: string;
}

export const WORK_TRACE_RESULT = { CREATED: 'CREATED', DUPLICATED: 'DUPLICATED' } as const;
export const WORK_STAGE_WARN = { NO_STAGE: 'NO_STAGE', STAGE_DISABLED: 'STAGE_DISABLED' } as const;

export type WorkStageWarning = keyof typeof WORK_STAGE_WARN;

/** What was recorded of a scanned picking bill, in the user's work stage. */
export interface WorkTrace extends Partial<WorkStage> {
  result?: keyof typeof WORK_TRACE_RESULT;
  warn?: WorkStageWarning;
}

export const warehouseHomeOps = {
  data: byApiKey<object, ServerResult<WarehouseHomeData>>('qv-vek-wms-getAppHomePageData'),
  /** Without `tds`, nothing has been saved yet. */
  config: byApiKey<object, ServerResult<{ tds?: string }>>('qv-vek-wms-getAppHomePageConfig'),
  saveConfig: byApiKey<{ jsonParam: { tds: string } }>('qv-vek-wms-saveAppHomePageConfig'),

  /** `flag` 0: in use, 1: disabled. */
  workStages: byApiKey<PageParams<{ flag: 0 | 1 }>, PageResult<WorkStage>>('qv-vek-wms-workStageLabelList'),
  myWorkStage: byApiKey<{ jsonParam: object }, ServerResult<WorkStage | undefined>>(
    'qv-vek-wms-getMyWorkStage',
  ),
  setMyWorkStage: byApiKey<{ jsonParam: { labelId: string } }>('qv-vek-wms-setMyWorkStage'),
  recordWorkTrace: byApiKey<{ jsonParam: { pickingBillId: number } }, ServerResult<WorkTrace>>(
    'qv-vek-wms-recordWorkTrace',
  ),
};
