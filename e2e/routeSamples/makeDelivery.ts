/*
 * Makes a sale in which some goods are delivered and others are still open, then opens a page on
 * the result. `makeDelivery` sends its requests in a fixed order, since each later step needs an
 * id from an earlier one. `afterDelivery` hands the ids to `paramsOf`, which picks those that the
 * route needs.
 */
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { scarves } from '../../local-server/areas/sales/testSales';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { testRequester } from '../../local-server/testRequester';
import type { RouteName, RouteParams } from '../../src/core/navigation/RouteParamList';
import { afterRequests, type Surroundings } from './RouteSample';

interface Delivery {
  id: string;
  saleId: string;
  dwId: string;
}

/**
 * Sells five scarves as a company that delivers separately. One is delivered, one is set aside for a later delivery,
 * and one is no longer owed.
 */
async function makeDelivery(service: Surroundings['service']): Promise<Delivery> {
  const send = testRequester(service, SEPARATE_DELIVERY_LOGIN);
  const dwId = '2002';
  const jsonparam = { action: 'add' as const, dwid: dwId, details: [scarves(5)] };
  const { pk: saleId } = await send(saleBillOps.save, { jsonparam });
  const owed = await send(owedGoodsOps.bills, { jsonParam: { dwId } });
  // The customer may have other owed bills, so the new one is found by its id and not by its place
  // in the list.
  const bill = owed.data!.rows.find(({ id }) => id === saleId)!;
  // The sale has a single line, so its first sku is the scarf. The next three requests all refer
  // to this id.
  const detId = bill.spuDetails[0]!.skus[0]!.id;
  const saved = await send(saleDeliveryOps.deliverSales, {
    jsonParam: [{ dwId, details: [{ detId, num: 1 }] }],
  });
  await send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum: 1 }] });
  // Of the five scarves, one each was delivered and set aside above and one is cancelled here,
  // which leaves two untouched.
  await send(owedGoodsOps.terminateSale, {
    mainId: saleId,
    jsonparam: { partlyTerminalDetails: [{ detId, cancelNum: 1 }] },
  });
  return { id: saved.data!.rows[0]!, saleId, dwId };
}

/** Opens a page after a delivery was made. */
export const afterDelivery = <Name extends RouteName>(
  route: Name,
  paramsOf: (delivery: Delivery) => RouteParams<Name>,
) => afterRequests(route, async (service) => paramsOf(await makeDelivery(service)));
