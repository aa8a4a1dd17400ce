import { OwedGrouping, owedGoodsOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { scarves } from '../../local-server/areas/sales/testSales';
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

/** Sells and delivers a scarf as a company that does these separately, and opens the delivery. */
async function openNewDelivery({ client, service }: Surroundings) {
  const { params } = service.state.accountSet('7001');
  const send = testRequester(service);
  const dwId = '2002';
  params.set('sales_deliver_separate_mode', '1');
  await send(saleBillOps.save, { jsonparam: { action: 'add', dwid: dwId, details: [scarves(1)] } });
  const owed = await send(owedGoodsOps.bills, { jsonParam: { dwId } });
  const detId = owed.data!.rows[0]!.spuDetails[0]!.skus[0]!.id;
  const saved = await send(saleDeliveryOps.deliverSales, {
    jsonParam: [{ dwId, details: [{ detId, num: 1 }] }],
  });
  params.delete('sales_deliver_separate_mode');
  await client.navigate({ route: 'SaleDeliverBillForm', params: { pk: saved.data!.rows[0]! } });
}

export const deliverySamples: RouteSamples = {
  FinishRecord: { open: forOpenOrder('FinishRecord') },
  OweEditor: { params: { dwId: '2002', dwName: '-' } },
  SaleDeliver: {},
  SaleDeliverBillForm: { open: openNewDelivery },
  SaleDeliverDetail: { params: { disType: OwedGrouping.customer, dwId: '2002', dwName: '-' } },
  SaleDeliverHistory: {},
  SaleDeliverHistoryDetails: {},
  SaleDeliverNewOwe: {},
  SaleFinishOwe: { open: forOpenOrder('SaleFinishOwe') },
  SaleWaitDeliverList: {},
};
