import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { PickingBillFlag } from '@client/contract/warehouse';
import { locations } from '../../local-server/seed/locations';
import { WAREHOUSE } from '../../local-server/seed/params';
import { samplePickingTask } from '../../local-server/seed/samplePickingTask';
import { testRequester } from '../../local-server/testRequester';
import { type RouteSamples } from './RouteSample';

export const warehouseProSamples: RouteSamples = {
  ReviceReturnGoods: {},
  VAVUzo_CheckGoodsForm: {
    async open({ client, service }) {
      const flagList = [PickingBillFlag.Picked];
      const { data } = await testRequester(service)(pickingBillOps.list, { jsonParam: { flagList } });
      await client.navigate({ route: 'VAVUzo_CheckGoodsForm', params: { id: data!.rows[0]!.id } });
    },
  },
  VAVUzo_HomePageSetting: {},
  VAVUzo_InvWaterFlow: {},
  VAVUzo_LocDetail: {
    open({ client, service }) {
      const shelves = service.state.accountSet('7001').table(locations).all();
      const { id } = shelves.find(({ invId, name }) => invId === WAREHOUSE && name === 'A-01')!;
      return client.navigate({ route: 'VAVUzo_LocDetail', params: { locId: id } });
    },
  },
  VAVUzo_LocForm: {},
  VAVUzo_OnShellForm: {},
  VAVUzo_OnShellList: {},
  VAVUzo_OtherStockOutPicking: {},
  VAVUzo_PersonalCenter: {},
  VAVUzo_PickingGoodsDetail: {
    open({ client, service }) {
      const { waveId } = samplePickingTask(service.state.accountSet('7001'), 'location');
      const params = { waveId, isAutoStartPicking: true };
      return client.navigate({ route: 'VAVUzo_PickingGoodsDetail', params });
    },
  },
  VAVUzo_PickingNoLoc: {
    open({ client, service }) {
      const { waveId, billIds } = samplePickingTask(service.state.accountSet('7001'), 'rows');
      const params = { waveId, pickingbillIds: billIds.join(), autoStartPicking: true };
      return client.navigate({ route: 'VAVUzo_PickingNoLoc', params });
    },
  },
  VAVUzo_PickingOrderDetail: {
    async open({ client, service }) {
      const flagList = [PickingBillFlag.Picked];
      const { data } = await testRequester(service)(pickingBillOps.list, { jsonParam: { flagList } });
      await client.navigate({ route: 'VAVUzo_PickingOrderDetail', params: { id: data!.rows[0]!.id } });
    },
  },
  VAVUzo_PickingTasks: {},
  VAVUzo_PrintTemplateScreen: { startsEmpty: true },
  VAVUzo_RecevieReturnOrderForm: {},
  VAVUzo_RequireGoodsPicking: {},
  VAVUzo_ReturnFactoryPicking: {},
  VAVUzo_SearchGoods: {},
  VAVUzo_SelectPrintModeScreen: { startsEmpty: true },
  VAVUzo_StockInventoryForm: { startsEmpty: true },
  VAVUzo_StockInventoryList: {},
  VAVUzo_StockTransferForm: { startsEmpty: true },
  VAVUzo_StockTransferList: {},
  VAVUzo_SendGoods: { mayDropTicks: true },
  VAVUzo_SendGoodsDetail: {
    async open({ client, service }) {
      const { data } = await testRequester(service)(pickingDeliveryOps.list, {});
      await client.navigate({ route: 'VAVUzo_SendGoodsDetail', params: { id: data!.rows[0]!.id } });
    },
  },
  VAVUzo_TrackPackage: { startsEmpty: true },
  VAVUzo_TransferOutPicking: {},
  VAVUzo_WarehouseAdmin: {},
  VAVUzo_WaitPicking: {},
  WMSSearchGoods: {},
};
