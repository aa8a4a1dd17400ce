import { checkGoodsOps } from '@client/contract/checkGoods';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { testRequester } from '../../local-server/testRequester';
import type { RouteSamples } from './RouteSample';

export const stockSamples: RouteSamples = {
  CheckGoods: {},
  CheckGoodsForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(checkGoodsOps.orderModeList, { type: '21' });
      const params = { id: dataList[0]!.id, type: 'delivery' as const };
      await client.navigate({ route: 'CheckGoodsForm', params });
    },
  },
  RequireGoodsForm: {},
  TransferInCheckGoods: {},
  TransferOutByRequireGoods: {},
  TransferOutCheckGoods: {},
  TransferOutForm: {},
  TransferOutFormByRequireGoods: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(requisitionTransferOps.list, {});
      const { id, billno } = dataList[0]!;
      await client.navigate({ route: 'TransferOutFormByRequireGoods', params: { id, billno } });
    },
  },
};
