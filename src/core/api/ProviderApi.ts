import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import type { ParamsOf } from '@client/contract/operation';
import { providerOps } from '@client/contract/providers';

@singleton()
export class ProviderApi {
  getProviderListData(params: ParamsOf<typeof providerOps.list>) {
    return send(providerOps.list, params);
  }
  disableProvider(params: ParamsOf<typeof providerOps.disable>) {
    return send(providerOps.disable, params);
  }
  enableProvider(params: ParamsOf<typeof providerOps.enable>) {
    return send(providerOps.enable, params);
  }
  getProviderMessage(params: ParamsOf<typeof providerOps.load>) {
    return send(providerOps.load, params);
  }
  editProviderMessage(params: ParamsOf<typeof providerOps.save>) {
    return send(providerOps.save, params);
  }
  batchEditProviders(fields: { pks: string; [field: string]: unknown }) {
    return send(customerOps.batchEdit, { jsonparam: { ...fields, type: 2 } });
  }

  fetchPurchaseBillByOrderList(params: ParamsOf<typeof providerOps.ordersToReceive>) {
    return send(providerOps.ordersToReceive, params);
  }
  getProviderClassData(params: ParamsOf<typeof providerOps.classes>) {
    return send(providerOps.classes, params);
  }
  getProviderGoodsSpread(params: ParamsOf<typeof providerOps.goodsSpread>) {
    return send(providerOps.goodsSpread, params);
  }
  fetchDwxxPurchaseAnalysis(params: ParamsOf<typeof providerOps.purchaseFigures>) {
    return send(providerOps.purchaseFigures, params);
  }
  fetchDwxxPurchaseDetailList(params: ParamsOf<typeof providerOps.purchaseDetails>) {
    return send(providerOps.purchaseDetails, params);
  }
  fetchStylePurchases(params: ParamsOf<typeof providerOps.stylePurchases>) {
    return send(providerOps.stylePurchases, params);
  }
}
