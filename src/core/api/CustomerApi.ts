/*
 * Binds customer operations of the contract to callable members, so that callers need not know the
 * request layer. Members built by sender or countedSender leave the parameters to the caller,
 * while the methods wrap or fix them and call send themselves. The class holds no state of its
 * own, so its members depend on no order of calls.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';
import { countedSender } from '@/core/usage/countedSender';

/**
 * Shared by the four counted members below. Their keys tell them apart, so another counted member
 * needs a key of its own.
 */
const event = 'vek-customer';

@singleton()
export class CustomerApi {
  editCustomerMessage = countedSender(customerOps.save, { event, key: 'customer-new' });
  batchEditGoodsProperty = sender(customerOps.batchEdit);
  disableCustomer = sender(customerOps.disable);
  enableCustomer = sender(customerOps.enable);
  getCustomerMessage = countedSender(customerOps.load, { event, key: 'customer-detail' });
  getCustomerListData = countedSender(customerOps.list, { event, key: 'customer-list' });
  saveCustomerCate = sender(customerOps.saveCategory);
  fetchCustomerCate = sender(customerOps.categories);
  /**
   * Takes the bare content and wraps it as { jsonParam }, so a caller must not wrap it again. The
   * spelling matters: the address operations use a capital P, whereas batchEditProviders in
   * ProviderApi sends jsonparam.
   */
  getBillAddress(jsonParam: ParamsOf<typeof customerOps.billAddress>['jsonParam']) {
    return send(customerOps.billAddress, { jsonParam });
  }
  saveBillAddress(jsonParam: ParamsOf<typeof customerOps.saveBillAddress>['jsonParam']) {
    return send(customerOps.saveBillAddress, { jsonParam });
  }
  removeBillAddress(jsonParam: ParamsOf<typeof customerOps.removeBillAddress>['jsonParam']) {
    return send(customerOps.removeBillAddress, { jsonParam });
  }
  /**
   * Takes no arguments and sends a fixed pagesize of 0. GoodsPropsApi.fetchCustomPropList sends
   * the same operation with parameters that the caller chooses.
   */
  getCustomerProps() {
    return send(userDataOps.customProps, { pagesize: 0 });
  }
  getCustomerPropOptions() {
    return send(userDataOps.customPropOptions, { pagesize: 0 });
  }

  fetchCustomerProfileChartList = countedSender(customerOps.chartList, { event, key: 'customer-portrait' });
  fetchCustomerProfileClassPreferenceChart = sender(customerOps.classPreference);
  fetchCustomerProfileCondumeTredencyByMoney = sender(customerOps.monthlyMoney);
  fetchCustomerProfileCondumeTredencyByNum = sender(customerOps.monthlyCount);
  fetchCustomerSumTags = sender(customerOps.tags);
  getCustomerSumData = sender(customerOps.figures);

  /**
   * CollectionApi, PurchaseFlowApi, PurchaseOrderApi and SaleFlowApi bind this same operation, so
   * a change to its contract reaches them too.
   */
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchGoodsSaleCustomerBuyData = sender(customerOps.goodsTaken);
  customerProceedsList = sender(customerOps.collections);
  getCustomerTicketInfo = sender(customerOps.ticketInfo);
  clientDetailAnalysis = sender(customerOps.owedGoods);
  fetchCustomerSaleFlow = sender(customerOps.saleFlow);
  customerAccountData = sender(customerOps.accountMovements);
}
