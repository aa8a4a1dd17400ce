import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { collectionOps } from '@client/contract/collections';
import { customerOps } from '@client/contract/customers';

/** The payments that customers made after their bills were saved. */
@injectable()
export class CollectionApi {
  fetchCollectFlow = sender(collectionOps.list);
  fetchCollectBill = sender(collectionOps.ofBill);
  fetchCollectBillDetail = sender(collectionOps.load);
  /** The bills that a collection settled. */
  fetchVerfiyBillDetail = sender(collectionOps.settledBills);
  disableCollectBill = sender(collectionOps.disable);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
}
