import { saleBillOps } from '@client/contract/saleBills';
import { testRequester } from '../../local-server/testRequester';
import type { RouteSamples } from './RouteSample';

const customer = { id: '2002', name: 'Ann' };

export const financeSamples: RouteSamples = {
  CollectionRecordDetail: {
    async open({ client, service }) {
      const jsonparam = { action: 'add' as const, dwid: customer.id, details: [], cash: 50 };
      const { pk } = await testRequester(service)(saleBillOps.save, { jsonparam });
      await client.navigate({ route: 'CollectionRecordDetail', params: { id: pk } });
    },
  },
  CollectionRecordScreen: { params: { billId: '1', billData: { totalsum: 100, finpay_paysum: 40 } } },
  CollectPayment: { params: { customer, isFromBill: false } },
};
