/*
 * Opens the report pages, most of them with no params or with ids of seeded goods, customers and
 * staff. Where a report needs a special record, the sample makes or finds one first: `payByCode`
 * creates a paid sale, `stockAlert` looks up a style beyond its limits, and `lastSold` finds a
 * sale in the book. Both helpers for alerts and payments work through the local server before the
 * page opens.
 */
import { PayState } from '@client/contract/bills';
import { StockAlertType } from '@client/contract/messages';
import { saleBillOps } from '@client/contract/saleBills';
import { stockOps } from '@client/contract/stock';
import { scarves } from '../../local-server/areas/sales/testSales';
import { bookOf } from '../../local-server/book/bookOf';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { testRequester } from '../../local-server/testRequester';
import { lastSold } from './goodsSamples';
import { afterRequests, type RouteSamples, type Surroundings } from './RouteSample';

/** Sells a scarf that is paid by QR code. */
async function payByCode(service: Surroundings['service']) {
  // `aggregate_pay` is the part paid by code, here 10. `as const` keeps 'add' from widening to
  // `string`.
  const jsonparam = { action: 'add' as const, dwid: '2002', details: [scarves(1)], aggregate_pay: 10 };
  const { pk } = await testRequester(service)(saleBillOps.save, { jsonparam });
  // Saving alone does not set the payment state here, so it is marked in the book directly. This
  // must follow the save, which yields the `pk`.
  bookOf(service.state.accountSet('7001')).mark(pk, { codePayment: PayState.paid });
  // The caller gets the bill's key, which the detail page uses to find the payment.
  return pk;
}

/** The first style beyond its limits, in a company that has limits by colour and size. */
const stockAlert = (
  route: 'StockInDetail' | 'StockOutDetail',
  stockAlertType: (typeof StockAlertType)[keyof typeof StockAlertType],
) =>
  afterRequests(route, async (service) => {
    // Logs in with the account of that company; the default requester would ask on behalf of
    // another one.
    const send = testRequester(service, SEPARATE_DELIVERY_LOGIN);
    const { data } = await send(stockOps.alerts, { jsonParam: { stockAlertType } });
    // The page needs one style only. If the server reports no alert of this type, the lookup
    // throws during the preparation, before the page is opened.
    return { styleid: data!.rows[0]!.id };
  });

export const reportSamples: RouteSamples = {
  CheckProfitLossList: {},
  CollectionDetailsScreen: {},
  CurrentInventoryFlow: {
    params: { id: '500001', invid: '1', code: 'A1', name: 'Shirt', color: 'White', size: 'M' },
  },
  CurrentInventoryList: { params: { propdresStyleid: '10002', invid: '1' } },
  CurrentSpuInv: {},
  CustomerDetailByStyle: { params: { dwid: '2002' } },
  IncomeTableByOrder: {},
  InvDistribution: { params: { styleid: '10001', styleCodeName: 'Shirt/A1' } },
  InventoryFlow: {},
  InvValueByPriceList: {},
  InvValueDetailsList: { params: { payload: { styleid: '10002', invid: '1' } } },
  InvValueList: {},
  ProfitAnalysis: { params: { analysisIndex: 0, styleId: '10001', styleName: 'Shirt', styleCode: 'A1' } },
  ProfitLoss: {},
  ProfitScreen: {},
  ProviderDetailByStyle: { params: { dwid: '9001' } },
  PurchageAnalysis: {},
  PurchageBillDetailsList: {},
  PurchageSumByProviderReturn: {},
  PurchaseOrderAnalysisTable: {},
  PurchaseOrderDetail: { params: { shopid: '1' } },
  PurchaseSaleStock: {},
  RankByProfit: {},
  SaleAggregatePay: afterRequests('SaleAggregatePay', async (service) => {
    // The list finds the payment by itself, so the returned key is dropped.
    await payByCode(service);
    return undefined;
  }),
  SaleAggregatePayDetail: afterRequests('SaleAggregatePayDetail', async (service) => {
    const id = await payByCode(service);
    // The key of the sale serves both as the id and as the business order id.
    return { id, bizOrderId: id, bizType: '21', refundFlag: '0' };
  }),
  SaleAnalyseDetailsList: { params: { type: 'byStyleCode', styleid: '10001' } },
  SaleAnalysisForm: {},
  SaleBillDetailsList: {},
  SaleOrderAnalysisTable: {},
  SaleReturnTable: {},
  SaleSlowTable: {},
  SaleStaticCustScreen: { params: { staffId: '103', staffName: 'Emma' } },
  SaleSumByCustomerMarketDetail: {
    async open(surroundings) {
      // The two ids are renamed to the keys of this route: the buyer becomes `mainDwid` and the
      // style `propdresStyleid`.
      const { dwid: mainDwid, styleid: propdresStyleid } = lastSold(surroundings);
      const params = { propdresStyleid, mainDwid };
      await surroundings.client.navigate({ route: 'SaleSumByCustomerMarketDetail', params });
    },
  },
  SaleSumByMoney: {},
  SaleSumByReplenishment: {},
  SaleSumByReturnGoods: {},
  SaleSumByReturnGoodsDetail: { params: { payload: { invid: '1' } } },
  SaleSumByStyleCode: {},
  SaleSumByStyleCodeMarketDetails: { params: { styleid: '10001', title: 'A1 Shirt' } },
  SaleWellTable: {},
  ShopDetailByStyle: { params: { invid: '1' } },
  StaffDetail: { params: { sellerid: '103' } },
  StaffSumDetailScreen: { params: { staffId: '103', staffName: 'Emma' } },
  StockIn: {},
  StockInDetail: stockAlert('StockInDetail', StockAlertType.over),
  StockOut: {},
  StockOutDetail: stockAlert('StockOutDetail', StockAlertType.short),
  StyleDetailByCustomer: { params: { id: '10003' } },
  TableDetailForm: { params: { title: 'Details', items: [{ title: 'Quantity', desc: 0 }] } },
  TakeGoodsAnalysisForm: {},
};
