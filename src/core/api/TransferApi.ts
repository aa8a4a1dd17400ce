/*
 * Serves the pages that count or receive goods. Apart from the first field, the calls form groups
 * that follow one path: fetch a list, load one entry, save the result.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { deliveryAheadOps } from '@client/contract/deliveriesAhead';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { transferCountOps, transferInOps, transferOutOps } from '@client/contract/transfers';

/** Counting and receiving transferred goods. `TransferOutApi` and `TransferInApi` have the bills themselves. */
@singleton()
export class TransferApi {
  checkGoodsDetailOrderMode = sender(checkGoodsOps.orderModeDelivery);

  transferOutList = sender(transferCountOps.list);
  /**
   * Loads the transfer-out bill itself, while the list above and the save below use the counting
   * operations.
   */
  getTransferOutDetail = sender(transferOutOps.load);
  transferCheckGoods = sender(transferCountOps.save);

  fetchUnPurList = sender(transferCountOps.waitingList);
  /**
   * `TransferInApi` sends this operation and the save below as well, but records usage events for
   * them. Calls made here are not counted.
   */
  fetchUnPurInForm = sender(transferInOps.loadWaiting);
  saveTransferInForm = sender(transferInOps.save);

  fetchTransterListByRequireGoods = sender(requisitionTransferOps.list);
  fetchTransterByRequireGoodsDetail = sender(requisitionTransferOps.load);
  saveTranferOutFormByRequireGoods = sender(requisitionTransferOps.save);

  getWaitPurchaseList = sender(deliveryAheadOps.list);
  getWaitPurchaseDetail = sender(deliveryAheadOps.load);
  saveWaitPurchaseList = sender(deliveryAheadOps.save);
}
