/*
 * Binds the transfer requests of the contract to functions that the stores call. They are plain
 * function values, so both transfer stores can take them off the object and hand them on.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountTransferOps } from '@client/contract/moneyBills';

/** Money that moves between settlement accounts. */
@singleton()
export class TransferBillApi {
  readonly fetchTransferBillList = sender(accountTransferOps.list);
  readonly saveTransferBill = sender(accountTransferOps.save);
  readonly fetachTransferBillDetail = sender(accountTransferOps.load);
  readonly disableTransferBill = sender(accountTransferOps.disable);
}
