import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';

@singleton()
export class CustomerApi {
  constructor(private readonly buryingPointSvc: BuryingPointSvc) {}

  /** Records a usage event for the customer pages once the response has arrived. */
  private async counted<Answer>(key: string, answer: Promise<Answer>): Promise<Answer> {
    const result = await answer;
    this.buryingPointSvc.sendBuyingPointMessage({ event: 'vek-customer', key });
    return result;
  }

  editCustomerMessage(params: ParamsOf<typeof customerOps.save>) {
    return this.counted('customer-new', send(customerOps.save, params));
  }
  batchEditGoodsProperty = sender(customerOps.batchEdit);
  disableCustomer = sender(customerOps.disable);
  enableCustomer = sender(customerOps.enable);
  getCustomerMessage(params: ParamsOf<typeof customerOps.load>) {
    return this.counted('customer-detail', send(customerOps.load, params));
  }
  getCustomerListData(params: ParamsOf<typeof customerOps.list>) {
    return this.counted('customer-list', send(customerOps.list, params));
  }
  saveCustomerCate = sender(customerOps.saveCategory);
  fetchCustomerCate = sender(customerOps.categories);
  getBillAddress(jsonParam: ParamsOf<typeof customerOps.billAddress>['jsonParam']) {
    return send(customerOps.billAddress, { jsonParam });
  }
  saveBillAddress(jsonParam: ParamsOf<typeof customerOps.saveBillAddress>['jsonParam']) {
    return send(customerOps.saveBillAddress, { jsonParam });
  }
  removeBillAddress(jsonParam: ParamsOf<typeof customerOps.removeBillAddress>['jsonParam']) {
    return send(customerOps.removeBillAddress, { jsonParam });
  }
  getCustomerProps() {
    return send(userDataOps.customProps, { pagesize: 0 });
  }
  getCustomerPropOptions() {
    return send(userDataOps.customPropOptions, { pagesize: 0 });
  }

  fetchCustomerProfileChartList(params: ParamsOf<typeof customerOps.chartList>) {
    return this.counted('customer-portrait', send(customerOps.chartList, params));
  }
  fetchCustomerProfileClassPreferenceChart = sender(customerOps.classPreference);
  fetchCustomerProfileCondumeTredencyByMoney = sender(customerOps.monthlyMoney);
  fetchCustomerProfileCondumeTredencyByNum = sender(customerOps.monthlyCount);
  fetchCustomerSumTags = sender(customerOps.tags);
  getCustomerSumData = sender(customerOps.figures);

  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchGoodsSaleCustomerBuyData = sender(customerOps.goodsTaken);
  customerProceedsList = sender(customerOps.collections);
  getCustomerTicketInfo = sender(customerOps.ticketInfo);
  clientDetailAnalysis = sender(customerOps.owedGoods);
  fetchCustomerSaleFlow = sender(customerOps.saleFlow);
  customerAccountData = sender(customerOps.accountMovements);
}
