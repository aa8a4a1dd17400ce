import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { scanOps } from '@client/contract/scan';

@singleton()
export class ScanApi {
  parseUniCode(params: ParamsOf<typeof scanOps.goodsOfUniCode>) {
    return send(scanOps.goodsOfUniCode, params);
  }
  getUniCodeBill(params: ParamsOf<typeof scanOps.billsOfUniCode>) {
    return send(scanOps.billsOfUniCode, params);
  }
  getUniCodeBills(params: ParamsOf<typeof scanOps.billsOfUniCode>) {
    return send(scanOps.billsOfUniCode, params);
  }
  fetchDataByQRCode(params: ParamsOf<typeof scanOps.qrCodeData>) {
    return send(scanOps.qrCodeData, params);
  }
  fetchTouchStickerDetail(params: ParamsOf<typeof scanOps.touchSticker>) {
    return send(scanOps.touchSticker, params);
  }
  getDresStyleByBarcode(params: ParamsOf<typeof scanOps.goodsOfBarcode>) {
    return send(scanOps.goodsOfBarcode, params);
  }
}
