import { OwedGrouping } from '@client/contract/owedGoods';
import { saleOrderOps } from '@client/contract/saleOrders';
import { testRequester } from '../../local-server/testRequester';
import { BillType } from '../../src/billing/BillType';
import type { Surroundings } from '../browserTest';
import type { RouteSamples } from './RouteSample';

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
  FinishRecord: { open: forOpenOrder('FinishRecord') },
  SaleDeliver: {},
  SaleDeliverDetail: { params: { disType: OwedGrouping.customer, dwId: '2002', dwName: '-' } },
  SaleDeliverHistory: {},
  SaleDeliverHistoryDetails: {},
  SaleDeliverNewOwe: {},
  SaleFinishOwe: { open: forOpenOrder('SaleFinishOwe') },
  SaleWaitDeliverList: {},
};
