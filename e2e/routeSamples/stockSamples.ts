/*
 * Opens the pages for stock checks, transfers and lending. Lists and new forms need no input,
 * while forms for an existing document first ask the server for a list and open its first row. The
 * seeded data must therefore contain at least one document of each of these kinds.
 */
import { checkGoodsOps } from '@client/contract/checkGoods';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { transferInOps } from '@client/contract/transfers';
import { testRequester } from '../../local-server/testRequester';
import { BillType } from '../../src/billing/BillType';
import type { RouteSamples } from './RouteSample';

export const stockSamples: RouteSamples = {
  CheckGoods: {},
  CheckGoodsForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(checkGoodsOps.orderModeList, { type: '21' });
      // `as const` keeps 'delivery' a literal type, since the params are built apart from the
      // `navigate` call.
      const params = { id: dataList[0]!.id, type: 'delivery' as const };
      await client.navigate({ route: 'CheckGoodsForm', params });
    },
  },
  CheckGoodsOnLogisticForm: {
    async open({ client, service }) {
      const { data } = await testRequester(service)(pickingDeliveryOps.list, {});
      // This list comes as `data.rows` and not as `dataList`, and the form is opened by the row's
      // `billId`.
      await client.navigate({ route: 'CheckGoodsOnLogisticForm', params: { id: data!.rows[0]!.billId } });
    },
  },
  InventoryDealFormScreen: { mayDropTicks: true },
  InventoryFormScreen: {},
  InventoryHandleListScreen: {},
  InventoryListScreen: {},
  RequireGoodsForm: {},
  SampleClothingLendingForm: {},
  SampleClothingLendingList: {},
  SampleClothingRecordList: {},
  SampleClothingReturnRegister: {},
  TransferDetailIn: {},
  TransferDetailOut: {},
  TransferInCheckGoods: {},
  TransferInForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(transferInOps.waitingList, {});
      // The bill type tells the form that the transfer comes from the waiting list, so it belongs
      // together with the request above.
      const params = { id: dataList[0]!.id, billType: BillType.transferWaiting };
      await client.navigate({ route: 'TransferInForm', params });
    },
  },
  TransferInList: {},
  TransferOutByRequireGoods: {},
  TransferOutCheckGoods: {},
  TransferOutForm: {},
  TransferOutFormByRequireGoods: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(requisitionTransferOps.list, {});
      // The id is that of a requisition in the list, from which the transfer form is filled; with
      // no requisition this line throws.
      const { id } = dataList[0]!;
      await client.navigate({ route: 'TransferOutFormByRequireGoods', params: { id } });
    },
  },
  TransferOutList: {},
};
