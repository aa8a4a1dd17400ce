import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { type LastPriceParams, selectMatOps } from '@client/contract/selectMats';
import { singleFlight } from '@/core/database/singleFlight';
import type { BillType } from '../BillType';
import { isPurchaseKind, lastPriceSourceOf } from './billKinds';

/** Lines that are priced at the same time, like those of an RFID read, share one request per style. */
const sharing =
  <Params, Result>(name: string, request: (params: Params) => Promise<Result>) =>
  (params: Params) =>
    singleFlight(`${name} ${JSON.stringify(params)}`, () => request(params));

const lastSalePrice = sharing('lastSalePrice', sender(selectMatOps.lastSalePrice));
const lastPurchasePrice = sharing('lastPurchasePrice', sender(selectMatOps.lastPurchasePrice));

/** Goods, prices, units and stock for picking goods into a bill. */
@singleton()
export class SelectMatsApi {
  fetchGoodChooseList = sender(selectMatOps.goods);
  /** An order takes the price of the last order, as in the goods list. */
  fetchLastPrice(billType: BillType, params: LastPriceParams) {
    const request = { ...params, ...lastPriceSourceOf(billType) };
    return isPurchaseKind(billType) ? lastPurchasePrice(request) : lastSalePrice(request);
  }
  fetchLastSkuPrice = sharing('lastSkuPrice', sender(selectMatOps.lastSkuPrice));
  fetchSpuBatchLastPrice = sender(selectMatOps.lastPriceBatch);
  fetchSpuBatchLastPriceInSkuPriceMode = sender(selectMatOps.lastPriceRanges);
  fetchFixedSalePrice = sender(selectMatOps.fixedPrice);
  fetchFixedSalePriceBatch = sharing('fixedPriceBatch', sender(selectMatOps.fixedPriceBatch));
  fetchComboGroups = sender(selectMatOps.comboGroups);
  fetchMultipleUnit = sender(selectMatOps.units);
  fetchGoodsInvNum = sender(selectMatOps.stock);
  fetchCheckReturnNumData = sender(selectMatOps.returnCheck);
  fetchBuyHistory = sender(selectMatOps.buyHistory);
  fetchSecondSaleData = sender(selectMatOps.secondSale);
}
