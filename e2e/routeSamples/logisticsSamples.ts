import { packageTrackingOps } from '@client/contract/packageTracking';
import { saleBillOps } from '@client/contract/saleBills';
import { testRequester } from '../../local-server/testRequester';
import type { Surroundings } from '../browserTest';
import { makeDelivery } from './makeDelivery';
import { ignore, type RouteSamples } from './RouteSample';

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

/** Opens the page for the last sales bill. */
const forLastSale =
  (route: 'SetLogistics' | 'LogisticsBillDetail' | 'SaleLogisBillEdit') =>
  async ({ client, service }: Surroundings) => {
    const { dataList = [] } = await testRequester(service)(saleBillOps.list, { pagesize: 1 });
    const { id } = dataList[0]!;
    await client.navigate({ route, params: { id, pk: id, billId: id, dwid: '2003' } });
  };

const forLastParcel =
  (route: 'OperationRecord' | 'PackageTrack' | 'PackageTrackSaleBillDetail') =>
  async ({ client, service }: Surroundings) => {
    const { data } = await testRequester(service)(packageTrackingOps.packages, { pagesize: 1 });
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
  LogisticsBillDetail: { open: forLastSale('LogisticsBillDetail') },
  LogisticsBillList: {},
  LogisticsProviderList: { params: { onItemClick: ignore } },
  LogisticsSuccess: {
    params: { logisticsBillCode: 'TD1', logisticsBillId: '1', providerId: '701', receiveItem: receiver },
  },
  OperationRecord: { open: forLastParcel('OperationRecord') },
  PackageList: {},
  PackageTrack: { open: forLastParcel('PackageTrack') },
  PackageTrackDeliveryDetail: {
    async open({ client, service }) {
      const id = await makeDelivery(service);
      await client.navigate({ route: 'PackageTrackDeliveryDetail', params: { id } });
    },
  },
  PackageTrackList: {},
  PackageTrackSaleBillDetail: { open: forLastParcel('PackageTrackSaleBillDetail') },
  SaleLogisBillEdit: { open: forLastSale('SaleLogisBillEdit') },
  SetLogistics: { open: forLastSale('SetLogistics') },
};
