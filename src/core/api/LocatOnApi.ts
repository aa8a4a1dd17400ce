/*
 * Puts goods on locations, either directly as a batch or through a bill, and finds the styles,
 * stock and earlier bills needed for it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { onShelfOps } from '@client/contract/locations';
import { stockOps } from '@client/contract/stock';

/** Putting goods on storage locations. */
@injectable()
export class LocatOnApi {
  locationBatchPutOn = sender(onShelfOps.putOn);
  getOnShellList = sender(onShelfOps.bills);
  findDresStyleList = sender(onShelfOps.styles);
  onShell = sender(onShelfOps.createBill);
  getLocatOnBillFullDetail = sender(onShelfOps.bill);
  fetchSkuInvList = sender(stockOps.current);
}
