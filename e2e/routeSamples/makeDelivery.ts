import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { scarves } from '../../local-server/areas/sales/testSales';
import { testRequester } from '../../local-server/testRequester';
import type { Surroundings } from '../browserTest';

/** Sells and delivers a scarf as a company that does these separately. Resolves with the id of the delivery. */
export async function makeDelivery(service: Surroundings['service']): Promise<string> {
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
  return saved.data!.rows[0]!;
}
