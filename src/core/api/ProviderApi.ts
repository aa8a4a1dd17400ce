/*
 * Binds the provider operations: list, form, state, classes and purchase figures. Batch editing is
 * the exception, as it borrows the customers' operation and marks the request as one for
 * providers.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { providerOps } from '@client/contract/providers';

@singleton()
export class ProviderApi {
  getProviderListData = sender(providerOps.list);
  disableProvider = sender(providerOps.disable);
  enableProvider = sender(providerOps.enable);
  getProviderMessage = sender(providerOps.load);
  editProviderMessage = sender(providerOps.save);
  batchEditProviders(fields: { pks: string; [field: string]: unknown }) {
    // type stands after the spread, so a type among the fields cannot replace it: { pks: '1',
    // type: 1 } is sent with type 2.
    return send(customerOps.batchEdit, { jsonparam: { ...fields, type: 2 } });
  }

  fetchPurchaseBillByOrderList = sender(providerOps.ordersToReceive);
  getProviderClassData = sender(providerOps.classes);
  getProviderGoodsSpread = sender(providerOps.goodsSpread);
  fetchDwxxPurchaseAnalysis = sender(providerOps.purchaseFigures);
  fetchDwxxPurchaseDetailList = sender(providerOps.purchaseDetails);
  fetchStylePurchases = sender(providerOps.stylePurchases);
}
