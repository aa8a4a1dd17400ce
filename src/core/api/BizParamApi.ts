import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { paramOps } from '@client/contract/params';
import { type BatchEntry, userDataOps } from '@client/contract/userData';

/** Parameters, rights and base dictionaries of the account set. */
@singleton()
export class BizParamApi {
  fetchUserBasicParam = sender(userDataOps.basicParams);
  fetchPostBaseData() {
    return send(userDataOps.posts, { curpageno: 1, pagesize: 999 });
  }
  fetchDictData = sender(userDataOps.dictionary);
  fetchDepDataByepid = sender(userDataOps.departmentsOf);
  fetchRoleDataByepid = sender(userDataOps.postsOf);
  fetchMiniprogramShareConfigData = sender(userDataOps.shareConfig);

  fetchSystemParams = sender(paramOps.system);
  /** One system parameter; `dataList` is a record by code. */
  fetcSystemParams = sender(paramOps.systemByCode);
  /** A system parameter with the values it may take. */
  fecthSysParamDetail = sender(paramOps.detail);
  editSystemParams = sender(paramOps.save);
  fetchSaveParamEditBatch = sender(paramOps.saveBatch);
  fetchRolesParams = sender(paramOps.role);
  fetchSensitiveFieldsPatch = sender(paramOps.sensitiveFields);

  fetchPriceTypeData = sender(userDataOps.priceTypes);
  savePriceTypeData = sender(paramOps.savePriceTypes);

  /** Sends several operations in one request. The responses are rows in the order of `entries`. */
  batchRequestApi(batchName: string, entries: BatchEntry[]) {
    return send(userDataOps.batch, { batchName, jsonParam: entries });
  }

  /** Whether the customer of a bill gets electronic tickets. */
  fetchBillETicketData = sender(paramOps.billTicket);
  cancleBillETicketBindState = sender(paramOps.unbindTicket);
}
