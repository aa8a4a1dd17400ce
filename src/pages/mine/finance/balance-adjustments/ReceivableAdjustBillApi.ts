/*
 * Turns the customer adjustment operations of the contract into sending functions. They are
 * fields, so the stores can pass them on without the object.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { receivableAdjustOps } from '@client/contract/moneyBills';

/** The corrections of what customers owe. */
@singleton()
export class ReceivableAdjustBillApi {
  readonly list = sender(receivableAdjustOps.list);
  readonly load = sender(receivableAdjustOps.load);
  readonly save = sender(receivableAdjustOps.save);
  readonly disable = sender(receivableAdjustOps.disable);
}
