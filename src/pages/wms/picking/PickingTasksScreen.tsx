import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { i18n } from '@client/base/i18n/i18n';
import { LabelTypeEnum } from '@client/contract/colorTags';
import type { PickingTaskRow } from '@client/contract/pickingTasks';
import { ListFilterSaveKey, PickingWaveFlag } from '@client/contract/warehouse';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { Radio } from '@client/vek-component/controls/Radio';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { ListControls } from '@client/vek-component/refresh-list/ListControls';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { type PDAScan, usePDAScan } from '@client/vek-component/scan/usePDAScan';
import { showCombinePickingBeforePickModal } from '@client/vek-wms-modules/combine/showCombinePickingBeforePickModal';
import { useHostPages } from '@client/vek-wms-modules/host/useHostPages';
import { showBillTypeSelector } from '@client/vek-wms-modules/showBillTypeSelector';
import { showTargetSelector } from '@client/vek-wms-modules/target-selector/showTargetSelector';
import type { Targets } from '@client/vek-wms-modules/target-selector/TagSelectStore';
import { observer } from 'mobx-react-lite';
import { Keyboard } from 'react-native';
import { showColorTag } from '@/components/color-tag/showColorTag';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { useTheme } from '@/theme/useTheme';
import { refuseScan } from '../picking-goods/refuseScan';
import { PickingGoodsListCell } from './PickingGoodsListCell';
import { PickingTaskListStore } from './PickingTaskListStore';
import { tabOptions } from './pickingTabs';

const PICKING_CODES = ['pickingOrder', 'packageCode_pickingOrder'];

/** The picking tasks of the user's warehouse. */
export const PickingGoods = withLocalStore(
  observer(function PickingGoods({ navigation }: ScreenProps<'VAVUzo_PickingTasks'>) {
    const { t } = i18n;
    const store = useLocalStore<PickingTaskListStore>();
    const scanDataSvc = useGlobalData(ScanDataSvc);
    const isWmsMode = useGlobalData(BizParamsStore).isWmsMode();
    const { user } = useGlobalData(UserStore);
    const { colors } = useTheme();
    const host = useHostPages();
    const [form] = useCustomForm<FormValues>();
    const { bottomMenus, selecteKey } = store;
    const refresh = () => void store.reload();

    function gotoDetail({ id: waveId, flag, billIds }: PickingTaskRow, isAutoStartPicking: boolean) {
      if (isWmsMode) {
        navigation.navigate('VAVUzo_PickingGoodsDetail', { waveId, flag, isAutoStartPicking, refresh });
        return;
      }
      // Without locations a pending task starts by itself, whoever opens it.
      const autoStartPicking = flag === PickingWaveFlag.Pending;
      navigation.navigate('VAVUzo_PickingNoLoc', {
        pickingbillIds: billIds,
        waveId,
        flag,
        autoStartPicking,
        refresh,
      });
    }

    async function openScanned({ code }: PDAScan) {
      const { type, info } = await scanDataSvc.parseCode({ code });
      const { pickingOrderId } = info;
      const isPickingCode = PICKING_CODES.includes(type) && pickingOrderId;
      const task = isPickingCode && (await store.getScanPickingListData(pickingOrderId));
      if (task) return gotoDetail(task, true);
      // The barcode on a printed list may be its plain number.
      const isFound = !isPickingCode && code && (await store.searchNumber(code));
      if (isFound) Keyboard.dismiss();
      else refuseScan(t('noPickingTaskForBill'));
    }

    usePDAScan((scan) => void openScanned(scan).catch(alertHelper.alert));
    useEvent(DeviceEventEmitter, EventTypes.SaleDeliverBillDidChangedEvent, refresh);
    useUnclearChanges(() => store.load(1));

    const newBill = () =>
      showBottomModalMenus(
        { topTitle: t('newBill'), options: bottomMenus.map(({ title }) => title) },
        (index) => {
          const route = bottomMenus[index]?.route;
          if (route) navigation.navigate(route, { refresh: () => store.setSelecteKey('pending') });
        },
      );

    const merge = () =>
      showCombinePickingBeforePickModal({
        ...host,
        invId: user?.invid ?? '',
        timeStart: store.date?.start,
        timeEnd: store.date?.end,
        onSuccess: refresh,
      });

    function openPicker(name: string, setValue: (value: unknown) => void) {
      const value = form.getFieldValue(name);
      if (name === 'target') {
        showTargetSelector({
          value: value as Targets | undefined,
          onChange: (targets) => setValue(targets.value.length ? targets : undefined),
        });
      } else if (name === 'labelId') {
        const labelType = LabelTypeEnum.saleOrder;
        showColorTag({
          labelType,
          isInFilter: true,
          value: value as Entity[] | undefined,
          onChange: setValue,
        });
      } else showBillTypeSelector({ value: value as Entity[] | undefined, onChange: setValue });
    }

    return (
      <HeaderPage
        titleItem={t('pickingTasks')}
        rightItem={bottomMenus.length ? t('newBill') : undefined}
        onRightItemClick={newBill}
      >
        <ListControls
          store={store}
          form={form}
          saveKey={ListFilterSaveKey.PickingTaskList}
          searchBar={{
            placeholder: t('searchWarehouseBillNo'),
            codesLeaveField: true,
            insertAfterDate: store.canMerge && (
              <HeaderIcon
                name="hebing-wmspro"
                label={t('merge_only')}
                color={colors.primaryThemeColor}
                testID="picking_merge_entry_btn"
                onPress={merge}
              />
            ),
          }}
          openPicker={openPicker}
        >
          <Radio datas={tabOptions(selecteKey)} onSelectChanged={({ key }) => store.setSelecteKey(key)} />
        </ListControls>
        <RefreshList
          initFetch
          data={store.list}
          extraData={selecteKey}
          pagination={store.pagination}
          keyExtractor={({ id }) => id}
          ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
          renderItem={({ item }) => (
            <PickingGoodsListCell
              item={item}
              tab={selecteKey}
              onCancelBill={(pickingBillId) => store.onCancelBill(pickingBillId)}
              gotoDetail={(isAutoStart) => gotoDetail(item, isAutoStart)}
              refresh={refresh}
            />
          )}
        />
      </HeaderPage>
    );
  }),
  PickingTaskListStore,
);
