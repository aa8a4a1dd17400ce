import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { type LastPriceParams, selectMatOps } from '@client/contract/selectMats';
import type { BillType } from '../BillType';
import { isPurchaseKind } from './billKinds';

/** Goods, prices, units and stock for picking goods into a bill. */
@singleton()
export class SelectMatsApi {
  fetchGoodChooseList(params: ParamsOf<typeof selectMatOps.goods>) {
    return send(selectMatOps.goods, params);
  }
  fetchLastPrice(billType: BillType, params: LastPriceParams) {
    const { lastPurchasePrice, lastSalePrice } = selectMatOps;
    return send(isPurchaseKind(billType) ? lastPurchasePrice : lastSalePrice, params);
  }
  fetchLastSkuPrice(params: ParamsOf<typeof selectMatOps.lastSkuPrice>) {
    return send(selectMatOps.lastSkuPrice, params);
  }
  fetchSpuBatchLastPrice(params: ParamsOf<typeof selectMatOps.lastPriceBatch>) {
    return send(selectMatOps.lastPriceBatch, params);
  }
  fetchSpuBatchLastPriceInSkuPriceMode(params: ParamsOf<typeof selectMatOps.lastPriceRanges>) {
    return send(selectMatOps.lastPriceRanges, params);
  }
  fetchFixedSalePrice(params: ParamsOf<typeof selectMatOps.fixedPrice>) {
    return send(selectMatOps.fixedPrice, params);
  }
  fetchComboGroups(params: ParamsOf<typeof selectMatOps.comboGroups>) {
    return send(selectMatOps.comboGroups, params);
  }
  fetchMultipleUnit(params: ParamsOf<typeof selectMatOps.units>) {
    return send(selectMatOps.units, params);
  }
  fetchGoodsInvNum(params: ParamsOf<typeof selectMatOps.stock>) {
    return send(selectMatOps.stock, params);
  }
  fetchCheckReturnNumData(params: ParamsOf<typeof selectMatOps.returnCheck>) {
    return send(selectMatOps.returnCheck, params);
  }
  fetchBuyHistory(params: ParamsOf<typeof selectMatOps.buyHistory>) {
    return send(selectMatOps.buyHistory, params);
  }
  fetchSecondSaleData(params: ParamsOf<typeof selectMatOps.secondSale>) {
    return send(selectMatOps.secondSale, params);
  }
}
