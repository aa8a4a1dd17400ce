import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { billPaymentOps } from '@client/contract/billPayments';

@injectable()
export class DwxxApi {
  /** A customer's earlier bills that a new one can verify. */
  fetchVertiferBills = sender(billPaymentOps.verifiableBills);
}
