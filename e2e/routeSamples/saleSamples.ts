/*
 * Opens the sales pages: bills, orders, agency payments and the choice of goods. Most start
 * without input or with fixed params. The form for a bill made from an order asks the server for a
 * real order, and the goods detail page waits for the client's local data.
 */
import { saleOrderOps } from '@client/contract/saleOrders';
import { testRequester } from '../../local-server/testRequester';
import { BillType } from '../../src/billing/BillType';
import { ignore, type RouteSamples } from './RouteSample';

export const saleSamples: RouteSamples = {
  AgencyRecieveMoneyList: {},
  SaleBillAgencyEdit: { params: { data: { finpay_agency: 60, totalsum: 60 }, completeHandler: ignore } },
  SaleBillAgencyVerfitySelectList: { params: { completeHanlder: ignore } },
  SaleBillAgencyVertify: {},
  SaleBillByOrderForm: {
    async open({ client, service }) {
      const send = testRequester(service);
      // The filter narrows the list before the first row is taken, so changing it can change which
      // order the form opens with.
      const { dataList = [] } = await send(saleOrderOps.list, {
        jsonparam: { flag: '1,2', invalidflag: '0' },
      });
      // An empty list leaves `dataList[0]` undefined, and the sample fails here instead of opening
      // an empty form.
      await client.navigate({ route: 'SaleBillByOrderForm', params: { id: dataList[0]!.id } });
    },
  },
  SaleBillByOrderList: {},
  SaleBillForm: {},
  SaleBillList: {},
  SaleByOrderScreen: {},
  SaleOrderBillForm: {},
  SaleOrderBillList: {},
  SaleOrderByStockoutQueryList: {},
  SaleOrderDetailsList: {},
  SaleOrderPendingBillList: {},
  SalePendingBillList: {},
  SelectMatDetail: {
    async open({ client }) {
      // The wait has to come before the navigation, so that the local data is there when the page
      // looks up style 10003.
      await client.waitForLocalData();
      await client.navigate({ route: 'SelectMatDetail', params: { styleid: '10003', billType: 0 } });
    },
  },
  SelectMats: { params: { billType: BillType.Sale, completeHanlder: ignore } },
  SkuEditView: {
    params: {
      sku: {
        mat_propdres_styleid: '1',
        mat_propdres_style_name: 'Shirt',
        mat_propdres_colorid: '1',
        show_mat_propdres_colorid: 'Red',
        mat_propdres_sizeid: '1',
        show_mat_propdres_sizeid: 'M',
        num: 3,
        price: 10,
        realprice: 10,
        total: 30,
      },
    },
  },
  SpecialGoods: { params: { specialSKUs: [], customer: { id: '1', score: 1200 } }, mayDropInput: true },
  SpecialGoodsDetailEdit: {},
  SpecialGoodsEdit: {},
};
