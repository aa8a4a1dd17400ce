/*
 * Gives callers one place for requests about styles: their forms, prices, barcodes, stock, media
 * and listing on the cloud bill. Plain members hand the caller's parameters to the operation,
 * whereas the methods add fixed fields or request options. Barcode printing goes through
 * printSender instead of sender. Nothing is stored between calls.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { cloudBillOps, goodsOps } from '@client/contract/goods';
import { goodsPositionOps } from '@client/contract/goodsPositions';
import { locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';
import { barcodeOps } from '@client/contract/printing';
import { selectMatOps } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { printSender } from '@/core/print/PrintApi';

/** The `billType` under which the service records changes to styles. */
const STYLE_RECORD_TYPE = 88;

/** Operations on styles and their SKUs. */
@singleton()
export class GoodsApi {
  fetchGoodsList = sender(goodsOps.list);
  /** Pass the response through `readGoodsRecord`: it may hold a refusal. */
  fetchGoodsForm = sender(goodsOps.load);
  /**
   * Sends the same operation as createStyle, but without its repeatTimes option. A form that
   * creates a style therefore belongs in createStyle, which keeps a lost response from leading to
   * a second style.
   */
  saveGoodsForm = sender(goodsOps.save);
  /** Sent only once: if just the response was lost, a repeated request would create the style twice. */
  createStyle(jsonparam: ParamsOf<typeof goodsOps.save>['jsonparam']) {
    return send(goodsOps.save, { jsonparam }, { repeatTimes: 0 });
  }
  saveMultiGoodsForm = sender(goodsOps.saveSeveral);
  fetchPropertyEditHistory = sender(goodsOps.propertyEdits);
  revokePropertyEdit = sender(goodsOps.revokePropertyEdit);
  enableGoods = sender(goodsOps.enable);
  disableGoods = sender(goodsOps.disable);
  createSubStyle = sender(goodsOps.createSubStyle);
  goodsSyncToMicroMall = sender(goodsOps.syncToMicroMall);

  saveBatchAdjustPriceDiscount = sender(goodsOps.adjust);
  fetchBatchAdjustHistory = sender(goodsOps.adjustments);
  fetchGoodsAnalysis = sender(goodsOps.analysis);

  getShopCloudBillOpenStatus = sender(cloudBillOps.status);
  marketGoodsToCloudBill = sender(cloudBillOps.list);
  unmarketGoodsToCloudBill = sender(cloudBillOps.unlist);
  fetchCloudBillMyErpid = sender(cloudBillOps.myErpId);
  getCouldBillOriginalId = sender(cloudBillOps.originalId);

  fetchGoodsBarCodes = sender(goodsOps.barcodes);
  updateGoodsBarCodes = sender(goodsOps.saveBarcodes);
  /**
   * A different operation from the one in resetBarcode below, which handles a single style.
   */
  batchResetBarcode = sender(goodsOps.resetBarcodes);
  printMatBarCodeBatch = printSender(barcodeOps.batch);

  fetchGoodsInvNum = sender(selectMatOps.stock);
  /**
   * Members called fetchSkuInvList are not interchangeable: this one sends goodsOps.skuStock, the
   * one in LocatOnApi sends stockOps.current.
   */
  fetchSkuInvList = sender(goodsOps.skuStock);
  fetchGoodsSKUInvRemind = sender(goodsOps.stockLimits);
  saveGoodsSKUInvRemind = sender(goodsOps.saveStockLimits);
  fetchPurchaseSaleData = sender(goodsOps.purchaseSaleStock);
  fetchStockList = sender(locationOps.goodsLocations);
  fetchGoodsShelfInfo = sender(goodsPositionOps.shelf);

  syncVideoSign = sender(goodsOps.videoSign);
  fetchAigcPickerUrl = sender(goodsOps.aigcPicker);
  updateVideo = sender(goodsOps.updateMedia);

  /**
   * Picks styleid out of the argument, so other fields of a passed object are not sent. The
   * service name is fixed here and callers need not know it.
   */
  resetBarcode({ styleid }: { styleid: Id }) {
    return send(goodsOps.resetBarcode, { styleid, service: 'DresStyleSvc.oneGenBarcode' });
  }

  /** `billid` is the style's id. */
  fetchVendorChangeHistory({ billid }: { billid: Id }) {
    // Just the style's id varies. For a billid of 7 the request is { billid: 7, fieldName: 'dwid',
    // billType: 88, pagesize: 50 }; there is no parameter for a further page or another size.
    return send(goodsOps.fieldHistory, {
      billid,
      fieldName: 'dwid',
      billType: STYLE_RECORD_TYPE,
      pagesize: 50,
    });
  }
}
