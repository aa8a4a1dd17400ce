import { useGlobalData } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { permissionMap } from '@client/contract/permissions';
import { useEffect, useRef } from 'react';
import { BillType } from '@/billing/BillType';
import type { StyleLinesHandler } from '@/billing/goods/pickingParams';
import { chosenUnitsOf } from '@/billing/lines/units';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { HomeStore, HotGoods } from './HomeStore';

/** Picks best sellers into a sales bill, and keeps the picks in step with that bill. */
export function useHomePicking(store: HomeStore, onSearchCleared: () => void) {
  const permissionSvc = useGlobalData(PermissionSvc);
  const navigation = useNavigation();
  // True from opening the bill until the user is back, so that saving another bill leaves the picks alone.
  const isInBill = useRef(false);
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        isInBill.current = false;
      }),
    [navigation],
  );

  useEvent(EventBus, EventTypes.BillFormDidRemoveGoodsEvent, (change) => store.followBill(change));
  useEvent(DeviceEventEmitter, EventTypes.saleBillDidChangedSuccessEvent, () => {
    if (isInBill.current) store.onRestSelectedData();
    isInBill.current = false;
  });

  function pickerParams({ id }: HotGoods) {
    const completeHanlder: StyleLinesHandler = (lines, isDisableMerge, options) => {
      store.addDetailsForSpu(id, lines, { ...options, isDisableMerge });
      if (!store.searchText) return;
      store.setSearchText('');
      onSearchCleared();
    };
    const unitItemMap = chosenUnitsOf(store.checkedSkus);
    return { billType: BillType.Sale, styleid: id, unitItemMap, completeHanlder };
  }

  return {
    open: useLatestCallback((row: HotGoods) => {
      if (store.goodsCanAdd) master_navigate('SelectMatDetail', pickerParams(row));
      else if (permissionSvc.hasPermission(permissionMap.goodsManage.statistics.id)) {
        master_navigate('GoodsStatisticsScreen', { param: { id: row.id } });
      }
    }),
    add: useLatestCallback((row: HotGoods) =>
      master_navigate('SelectMatDetail', { ...pickerParams(row), originModel: row, isFromHome: true }),
    ),
    goToBill() {
      isInBill.current = true;
      master_navigate('SaleBillForm', {
        skus: store.checkedSkus.map((line) => ({ ...line, isFormHome: true })),
        isPicked: true,
      });
    },
  };
}
