import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { locationOps } from '@client/contract/locations';
import { barcodeOps } from '@client/contract/printing';
import { selectMatOps } from '@client/contract/selectMats';
import { printSender } from '@/core/print/PrintApi';

/** Operations on styles. */
@injectable()
export class GoodsApi {
  fetchGoodsInvNum = sender(selectMatOps.stock);
  printMatBarCodeBatch = printSender(barcodeOps.batch);
  fetchStockList = sender(locationOps.goodsLocations);
}
