import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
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
  batchEditGoodsProperty(params: ParamsOf<typeof customerOps.batchEdit>) {
    return send(customerOps.batchEdit, params);
  }
  disableCustomer(params: ParamsOf<typeof customerOps.disable>) {
    return send(customerOps.disable, params);
  }
  enableCustomer(params: ParamsOf<typeof customerOps.enable>) {
    return send(customerOps.enable, params);
  }
  getCustomerMessage(params: ParamsOf<typeof customerOps.load>) {
    return this.counted('customer-detail', send(customerOps.load, params));
  }
  getCustomerListData(params: ParamsOf<typeof customerOps.list>) {
    return this.counted('customer-list', send(customerOps.list, params));
  }
  saveCustomerCate(params: ParamsOf<typeof customerOps.saveCategory>) {
    return send(customerOps.saveCategory, params);
  }
  fetchCustomerCate(params: ParamsOf<typeof customerOps.categories>) {
    return send(customerOps.categories, params);
  }
  getBillAddress(jsonParam: ParamsOf<typeof customerOps.billAddress>['jsonParam']) {
    return send(customerOps.billAddress, { jsonParam });
  }
  saveBillAddress(jsonParam: ParamsOf<typeof customerOps.saveBillAddress>['jsonParam']) {
    return send(customerOps.saveBillAddress, { jsonParam });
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
  fetchCustomerProfileClassPreferenceChart(params: ParamsOf<typeof customerOps.classPreference>) {
    return send(customerOps.classPreference, params);
  }
  fetchCustomerProfileCondumeTredencyByMoney(params: ParamsOf<typeof customerOps.monthlyMoney>) {
    return send(customerOps.monthlyMoney, params);
  }
  fetchCustomerProfileCondumeTredencyByNum(params: ParamsOf<typeof customerOps.monthlyCount>) {
    return send(customerOps.monthlyCount, params);
  }
  fetchCustomerSumTags(params: ParamsOf<typeof customerOps.tags>) {
    return send(customerOps.tags, params);
  }
  getCustomerSumData(params: ParamsOf<typeof customerOps.figures>) {
    return send(customerOps.figures, params);
  }

  fetchCustomerBalanceAndScore(params: ParamsOf<typeof customerOps.balanceAndScore>) {
    return send(customerOps.balanceAndScore, params);
  }
  fetchGoodsSaleCustomerBuyData(params: ParamsOf<typeof customerOps.goodsTaken>) {
    return send(customerOps.goodsTaken, params);
  }
  customerProceedsList(params: ParamsOf<typeof customerOps.collections>) {
    return send(customerOps.collections, params);
  }
  getCustomerTicketInfo(params: ParamsOf<typeof customerOps.ticketInfo>) {
    return send(customerOps.ticketInfo, params);
  }
  clientDetailAnalysis(params: ParamsOf<typeof customerOps.owedGoods>) {
    return send(customerOps.owedGoods, params);
  }
  fetchCustomerSaleFlow(params: ParamsOf<typeof customerOps.saleFlow>) {
    return send(customerOps.saleFlow, params);
  }
  customerAccountData(params: ParamsOf<typeof customerOps.accountMovements>) {
    return send(customerOps.accountMovements, params);
  }
}
