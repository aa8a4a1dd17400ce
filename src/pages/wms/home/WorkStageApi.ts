/*
 * Wraps the server operations for work stages, each sending its arguments as `jsonParam`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { warehouseHomeOps } from '@client/contract/warehouseHome';

/** The stages of the warehouse's work, and the picking bills recorded in them. */
@injectable()
export class WorkStageApi {
  /**
   * Without a filter `flag` is 0. The filters are spread after the default, so a given `flag` of 1
   * replaces it.
   */
  workStageLabelList(filters: { flag?: 0 | 1 } = {}) {
    return send(warehouseHomeOps.workStages, { jsonParam: { flag: 0, ...filters } });
  }

  getMyWorkStage() {
    return send(warehouseHomeOps.myWorkStage, { jsonParam: {} });
  }

  setMyWorkStage(labelId: string) {
    return send(warehouseHomeOps.setMyWorkStage, { jsonParam: { labelId } });
  }

  recordWorkTrace(pickingBillId: number) {
    return send(warehouseHomeOps.recordWorkTrace, { jsonParam: { pickingBillId } });
  }
}
