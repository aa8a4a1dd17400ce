import { OwedGrouping } from '@client/contract/owedGoods';
import { saleOrderOps } from '@client/contract/saleOrders';
import { testRequester } from '../../local-server/testRequester';
import { BillType } from '../../src/billing/BillType';
import type { Surroundings } from '../browserTest';
import { makeDelivery } from './makeDelivery';
import { ignore, type RouteSamples } from './RouteSample';

/** Opens the page for the newest sale order of which nothing is delivered yet. */
const forOpenOrder =
  (route: 'FinishRecord' | 'SaleFinishOwe') =>
  async ({ client, service }: Surroundings) => {
    const { dataList = [] } = await testRequester(service)(saleOrderOps.list, {
      jsonparam: { flag: '1', invalidflag: '0' },
    });
    await client.navigate({ route, params: { billId: dataList[0]!.id, billType: BillType.SaleOrder } });
  };

export const deliverySamples: RouteSamples = {
  CameraDelivery: {
    async open({ client }) {
      const context = client.page.context();
      await context.grantPermissions(['camera', 'geolocation']);
      await context.setGeolocation({ latitude: 30.31, longitude: 120.19 });
      await client.navigate({
        route: 'CameraDelivery',
        params: { billNo: 'XS1', onUploadSuccess: ignore },
      });
    },
  },
  FinishRecord: { open: forOpenOrder('FinishRecord') },
  OweEditor: { params: { dwId: '2002', dwName: '-' } },
  SaleDeliver: {},
  SaleDeliverAnalyseDetailsList: { params: { tabHidden: false } },
  SaleDeliverAnalyseTable: {},
  SaleDeliverBillForm: {
    async open({ client, service }) {
      await client.navigate({ route: 'SaleDeliverBillForm', params: { pk: await makeDelivery(service) } });
    },
  },
  SaleDeliverDetail: { params: { disType: OwedGrouping.customer, dwId: '2002', dwName: '-' } },
  SaleDeliverHistory: {},
  SaleDeliverHistoryDetails: {},
  SaleDeliverNewOwe: {},
  SaleFinishOwe: { open: forOpenOrder('SaleFinishOwe') },
  SaleWaitDeliverList: {},
  SaleDeliverNewAnalyseDetailsList: { params: { tabHidden: false } },
  SaleDeliverNewAnalyseTable: {},
  SaleDeliverOweAnalyseTable: {},
};
