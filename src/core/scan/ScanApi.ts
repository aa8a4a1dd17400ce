/*
 * Offers the lookups behind scanned codes as function fields, each tied to an operation of the
 * contract.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { scanOps } from '@client/contract/scan';

@singleton()
export class ScanApi {
  parseUniCode = sender(scanOps.goodsOfUniCode);
  /**
   * Sends the same operation as `getUniCodeBills`; the two differ in name only.
   */
  getUniCodeBill = sender(scanOps.billsOfUniCode);
  getUniCodeBills = sender(scanOps.billsOfUniCode);
  fetchDataByQRCode = sender(scanOps.qrCodeData);
  fetchTouchStickerDetail = sender(scanOps.touchSticker);
  getDresStyleByBarcode = sender(scanOps.goodsOfBarcode);
}
