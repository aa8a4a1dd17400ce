/*
 * Reads and maintains the base data that describes goods. Most members are plain senders; the two
 * tree methods put defaults in front of the caller's parameters and can be called with no argument
 * at all.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';

/** Dictionaries, classes, units, price types and brand discounts of the goods. */
@singleton()
export class GoodsBaseDataApi {
  saveDictFull = sender(goodsBaseDataOps.saveDict);
  queryDictList = sender(goodsBaseDataOps.dictList);
  /**
   * The default stands before the spread, so the caller wins: no argument sends { includeSubs:
   * true }, while { includeSubs: false } sends false. An explicit undefined also replaces the
   * default.
   */
  getCenterStyleClassTree(params: ParamsOf<typeof goodsBaseDataOps.stdClassTree> = {}) {
    return send(goodsBaseDataOps.stdClassTree, { includeSubs: true, ...params });
  }
  copyStdClass = sender(goodsBaseDataOps.copyStdClass);
  saveStdClass = sender(goodsBaseDataOps.saveStdClass);
  getPriceType = sender(userDataOps.priceTypes);
  getGoodsUnit = sender(goodsBaseDataOps.units);
  editUnit = sender(goodsBaseDataOps.saveUnit);
  enableUnit = sender(goodsBaseDataOps.enableUnit);
  disableUnit = sender(goodsBaseDataOps.disableUnit);
  batchSaveExtPrices = sender(goodsBaseDataOps.saveExtPrices);
  fetchBrandDiscount = sender(goodsBaseDataOps.brandDiscounts);
  saveBrandDiscount = sender(goodsBaseDataOps.saveBrandDiscount);
  fetchBrandDiscountDetail = sender(goodsBaseDataOps.loadBrandDiscount);
  /**
   * The operation gets an empty parameter object, so callers have nothing to pass.
   */
  getUsedMatClass() {
    return send(goodsBaseDataOps.usedClasses, {});
  }
  /**
   * As with the class tree, code is just a default: a code among the params replaces 'areacode',
   * and other fields are added beside it.
   */
  fetchGoodsCategoryTreeList(params: ParamsOf<typeof goodsBaseDataOps.categoryTree> = {}) {
    return send(goodsBaseDataOps.categoryTree, { code: 'areacode', ...params });
  }
}
