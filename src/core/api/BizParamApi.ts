import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import { type BatchEntry, userDataOps } from '@client/contract/userData';

/** Parameters, rights and base dictionaries of the account set. */
@singleton()
export class BizParamApi {
  fetchUserBasicParam(params: ParamsOf<typeof userDataOps.basicParams> = {}) {
    return send(userDataOps.basicParams, params);
  }
  fetchPostBaseData() {
    return send(userDataOps.posts, { curpageno: 1, pagesize: 999 });
  }
  fetchDictData(params: ParamsOf<typeof userDataOps.dictionary>) {
    return send(userDataOps.dictionary, params);
  }
  fetchDepDataByepid(params: ParamsOf<typeof userDataOps.departmentsOf>) {
    return send(userDataOps.departmentsOf, params);
  }
  fetchRoleDataByepid(params: ParamsOf<typeof userDataOps.postsOf>) {
    return send(userDataOps.postsOf, params);
  }
  fetchMiniprogramShareConfigData(params: ParamsOf<typeof userDataOps.shareConfig>) {
    return send(userDataOps.shareConfig, params);
  }

  fetchSystemParams(params: ParamsOf<typeof paramOps.system>) {
    return send(paramOps.system, params);
  }
  /** One system parameter; `dataList` is a record by code. */
  fetcSystemParams(params: ParamsOf<typeof paramOps.systemByCode>) {
    return send(paramOps.systemByCode, params);
  }
  /** A system parameter with the values it may take. */
  fecthSysParamDetail(params: ParamsOf<typeof paramOps.detail>) {
    return send(paramOps.detail, params);
  }
  editSystemParams(params: ParamsOf<typeof paramOps.save>) {
    return send(paramOps.save, params);
  }
  fetchSaveParamEditBatch(params: ParamsOf<typeof paramOps.saveBatch>) {
    return send(paramOps.saveBatch, params);
  }
  fetchRolesParams(params: ParamsOf<typeof paramOps.role>) {
    return send(paramOps.role, params);
  }
  fetchSensitiveFieldsPatch(params: ParamsOf<typeof paramOps.sensitiveFields>) {
    return send(paramOps.sensitiveFields, params);
  }

  fetchPriceTypeData(params: ParamsOf<typeof userDataOps.priceTypes>) {
    return send(userDataOps.priceTypes, params);
  }
  savePriceTypeData(params: ParamsOf<typeof paramOps.savePriceTypes>) {
    return send(paramOps.savePriceTypes, params);
  }

  /** Sends several operations in one request. The responses are rows in the order of `entries`. */
  batchRequestApi(batchName: string, entries: BatchEntry[]) {
    return send(userDataOps.batch, { batchName, jsonParam: entries });
  }

  /** Whether the customer of a bill gets electronic tickets. */
  fetchBillETicketData(params: ParamsOf<typeof paramOps.billTicket>) {
    return send(paramOps.billTicket, params);
  }
  cancleBillETicketBindState(params: ParamsOf<typeof paramOps.unbindTicket>) {
    return send(paramOps.unbindTicket, params);
  }
}
