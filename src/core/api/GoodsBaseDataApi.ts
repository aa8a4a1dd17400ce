import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';

/** Dictionaries, classes, units, price types and brand discounts of the goods. */
@singleton()
export class GoodsBaseDataApi {
  saveDictFull(params: ParamsOf<typeof goodsBaseDataOps.saveDict>) {
    return send(goodsBaseDataOps.saveDict, params);
  }
  queryDictList(params: ParamsOf<typeof goodsBaseDataOps.dictList>) {
    return send(goodsBaseDataOps.dictList, params);
  }
  getCenterStyleClassTree(params: ParamsOf<typeof goodsBaseDataOps.stdClassTree> = {}) {
    return send(goodsBaseDataOps.stdClassTree, { includeSubs: true, ...params });
  }
  copyStdClass(params: ParamsOf<typeof goodsBaseDataOps.copyStdClass>) {
    return send(goodsBaseDataOps.copyStdClass, params);
  }
  saveStdClass(params: ParamsOf<typeof goodsBaseDataOps.saveStdClass>) {
    return send(goodsBaseDataOps.saveStdClass, params);
  }
  getPriceType(params: ParamsOf<typeof userDataOps.priceTypes> = {}) {
    return send(userDataOps.priceTypes, params);
  }
  getGoodsUnit(params: ParamsOf<typeof goodsBaseDataOps.units> = {}) {
    return send(goodsBaseDataOps.units, params);
  }
  editUnit(params: ParamsOf<typeof goodsBaseDataOps.saveUnit>) {
    return send(goodsBaseDataOps.saveUnit, params);
  }
  enableUnit(params: ParamsOf<typeof goodsBaseDataOps.enableUnit>) {
    return send(goodsBaseDataOps.enableUnit, params);
  }
  disableUnit(params: ParamsOf<typeof goodsBaseDataOps.disableUnit>) {
    return send(goodsBaseDataOps.disableUnit, params);
  }
  batchSaveExtPrices(params: ParamsOf<typeof goodsBaseDataOps.saveExtPrices>) {
    return send(goodsBaseDataOps.saveExtPrices, params);
  }
  fetchBrandDiscount(params: ParamsOf<typeof goodsBaseDataOps.brandDiscounts> = {}) {
    return send(goodsBaseDataOps.brandDiscounts, params);
  }
  saveBrandDiscount(params: ParamsOf<typeof goodsBaseDataOps.saveBrandDiscount>) {
    return send(goodsBaseDataOps.saveBrandDiscount, params);
  }
  fetchBrandDiscountDetail(params: ParamsOf<typeof goodsBaseDataOps.loadBrandDiscount>) {
    return send(goodsBaseDataOps.loadBrandDiscount, params);
  }
  getUsedMatClass() {
    return send(goodsBaseDataOps.usedClasses, {});
  }
  fetchGoodsCategoryTreeList(params: ParamsOf<typeof goodsBaseDataOps.categoryTree> = {}) {
    return send(goodsBaseDataOps.categoryTree, { code: 'areacode', ...params });
  }
}
