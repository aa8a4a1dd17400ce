/*
 * Turns the list, load, save and disable operations for top-ups into callable requests, kept on
 * one instance shared through the store container.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { topUpOps } from '@client/contract/moneyBills';

/** Money that customers pay in advance. */
@singleton()
export class RechargeBillApi {
  readonly fetchRechargeBillList = sender(topUpOps.list);
  readonly getRechargeBillDetail = sender(topUpOps.load);
  readonly saveRechargeBill = sender(topUpOps.save);
  readonly disableRechargeBill = sender(topUpOps.disable);
}
