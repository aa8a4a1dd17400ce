import { providerOps } from '@client/contract/providers';
import { testRequester } from '../../local-server/testRequester';
import { ignore, type RouteSamples } from './RouteSample';

export const purchaseSamples: RouteSamples = {
  PurchaseBatchBillForm: {},
  PurchaseBatchTempList: { params: { onLoad: ignore } },
  PurchaseBillByOrderForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(providerOps.ordersToReceive, {});
      await client.navigate({ route: 'PurchaseBillByOrderForm', params: { id: dataList[0]!.id } });
    },
  },
  PurchaseBillByOrderList: {},
  PurchaseBillForm: {},
  PurchaseBillList: {},
  PurchaseOrderBillForm: {},
  PurchaseOrderBillList: {},
  PurchasePendingBillList: {},
  ReplenishList: {},
  SmartReplenishList: {},
};
