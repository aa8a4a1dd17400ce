import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { type LastPriceParams, selectMatOps } from '@client/contract/selectMats';
import type { BillType } from '../BillType';
import { isPurchaseKind } from './billKinds';

/** Goods, prices, units and stock for picking goods into a bill. */
@singleton()
export class SelectMatsApi {
  fetchGoodChooseList = sender(selectMatOps.goods);
  fetchLastPrice(billType: BillType, params: LastPriceParams) {
    const { lastPurchasePrice, lastSalePrice } = selectMatOps;
    return send(isPurchaseKind(billType) ? lastPurchasePrice : lastSalePrice, params);
  }
  fetchLastSkuPrice = sender(selectMatOps.lastSkuPrice);
  fetchSpuBatchLastPrice = sender(selectMatOps.lastPriceBatch);
  fetchSpuBatchLastPriceInSkuPriceMode = sender(selectMatOps.lastPriceRanges);
  fetchFixedSalePrice = sender(selectMatOps.fixedPrice);
  fetchComboGroups = sender(selectMatOps.comboGroups);
  fetchMultipleUnit = sender(selectMatOps.units);
  fetchGoodsInvNum = sender(selectMatOps.stock);
  fetchCheckReturnNumData = sender(selectMatOps.returnCheck);
  fetchBuyHistory = sender(selectMatOps.buyHistory);
  fetchSecondSaleData = sender(selectMatOps.secondSale);
}
