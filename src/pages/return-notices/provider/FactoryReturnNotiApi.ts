/*
 * Turns the operations of the provider notice contract into request functions, shared as one
 * instance by those who resolve it from the container.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { providerReturnNoticeOps } from '@client/contract/returnNotices';

/** Notices of goods that go back to a provider. */
@singleton()
export class FactoryReturnNotiApi {
  fetchFactoryReturnNotiForm = sender(providerReturnNoticeOps.load);
  saveFactoryReturnNotiForm = sender(providerReturnNoticeOps.save);
  /**
   * Takes the bare pk of the notice, whereas the form store wraps what it loads, saves and stocks
   * out in a jsonparam.
   */
  cencelFactoryReturnNoti = sender(providerReturnNoticeOps.cancel);
  stockOut = sender(providerReturnNoticeOps.stockOut);
  fetchReturnFactoryNotiListByBill = sender(providerReturnNoticeOps.list);
  fetchReturnFactoryNotiListByDetail = sender(providerReturnNoticeOps.lineList);
}
