/*
 * Creates, lists, loads and cancels the count bills of storage locations, each through its
 * operation in locationCountOps.
 */
import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { locationCountOps } from '@client/contract/locations';

/** Stock counts of storage locations. */
@injectable()
export class LocatCheckBillApi {
  locatCheckBillList = sender(locationCountOps.list);
  createInvLocatCheckBill = sender(locationCountOps.create);
  locatCheckBillfullDetail = sender(locationCountOps.detail);
  cancelCheckBill = sender(locationCountOps.cancel);
}
