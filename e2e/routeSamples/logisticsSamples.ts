/*
 * Opens the logistics pages, most of which need a bill, a waybill or a parcel to show.
 * `orderWaybill` creates a new sale with its waybill, whereas `forLastSale` and `forLastParcel`
 * use the first row that the server lists. The results feed the route params directly, so their
 * key names must match what the pages read.
 */
import { logisticsOps } from '@client/contract/logistics';
import { packageTrackingOps } from '@client/contract/packageTracking';
import { saleBillOps } from '@client/contract/saleBills';
import { scarves } from '../../local-server/areas/sales/testSales';
import { testRequester } from '../../local-server/testRequester';
import { afterDelivery } from './makeDelivery';
import { afterRequests, ignore, type RouteSamples, type Surroundings } from './RouteSample';

/**
 * Used both for the order and for the success page, so the two agree on the provider.
 */
const PROVIDER = '701';

/**
 * The contact id is the customer that `orderWaybill` sells to and that the address pages are
 * opened for.
 */
const receiver = {
  type: 1,
  name: '李华',
  mobile: '13812345678',
  province: '浙江省',
  city: '杭州市',
  area: '西湖区',
  detail: '文三路1号',
  contactId: '2003',
};

/** Sells a scarf and orders a waybill for it. */
async function orderWaybill(service: Surroundings['service']) {
  const send = testRequester(service);
  // `as const` keeps the action as the literal 'add'; in a separate variable it would otherwise
  // widen to `string`.
  const jsonparam = { action: 'add' as const, dwid: '2003', details: [scarves(1)] };
  // The sale has to be saved first, because its `pk` is the business order id of the waybill.
  const { pk: id } = await send(saleBillOps.save, { jsonparam });
  const order = { providerId: PROVIDER, bizOrderId: id, receiverName: receiver.name };
  const { data } = await send(logisticsOps.order, { jsonParam: order });
  // The bill id is returned under two names because this object is passed on unchanged as the
  // params of `LogisticsBillDetail` and `PackageTrack`.
  return { id, billId: id, logisticsBillCode: data!.logisBillCode! };
}

/** Opens the page for the last sales bill. */
const forLastSale =
  (route: 'SetLogistics' | 'SaleLogisBillEdit') =>
  async ({ client, service }: Surroundings) => {
    const { dataList = [] } = await testRequester(service)(saleBillOps.list, { pagesize: 1 });
    // The default `[]` covers only an absent list. With no sales bill at all, this line throws
    // before any navigation.
    const { id } = dataList[0]!;
    await client.navigate({ route, params: { id, pk: id, billId: id, dwid: '2003' } });
  };

const forLastParcel =
  (route: 'OperationRecord' | 'PackageTrackSaleBillDetail') =>
  async ({ client, service }: Surroundings) => {
    const { data } = await testRequester(service)(packageTrackingOps.packages, { pagesize: 1 });
    // The parcel row spells the key `billid`; it is passed on as both `id` and `billId`, so one
    // helper serves both routes.
    const { billid: id } = data!.rows[0]!;
    await client.navigate({ route, params: { id, billId: id } });
  };

export const logisticsSamples: RouteSamples = {
  LogisEdit: { params: { id: '701' } },
  LogisList: {},
  LogisticsAddressEdit: {
    params: { type: 1, tag: 'customer', dwid: '2003', originItem: receiver, callBack: ignore },
  },
  LogisticsAddressListV2: { params: { tag: 'receive', dwid: '2003' } },
  LogisticsBillDetail: afterRequests('LogisticsBillDetail', orderWaybill),
  LogisticsBillList: afterRequests('LogisticsBillList', async (service) => {
    await orderWaybill(service);
    return undefined;
  }),
  LogisticsProviderList: { params: { onItemClick: ignore } },
  LogisticsSuccess: afterRequests('LogisticsSuccess', async (service) => {
    const { id, logisticsBillCode } = await orderWaybill(service);
    return { id, logisticsBillCode, logisticsBillId: id, providerId: PROVIDER, receiveItem: receiver };
  }),
  OperationRecord: { open: forLastParcel('OperationRecord') },
  PackageList: {},
  PackageTrack: afterRequests('PackageTrack', orderWaybill),
  PackageTrackDeliveryDetail: afterDelivery('PackageTrackDeliveryDetail', ({ id }) => ({ id })),
  PackageTrackList: {},
  PackageTrackSaleBillDetail: { open: forLastParcel('PackageTrackSaleBillDetail') },
  SaleLogisBillEdit: { open: forLastSale('SaleLogisBillEdit') },
  SetLogistics: { open: forLastSale('SetLogistics') },
};
