import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { PickingTaskRow } from '@client/contract/pickingTasks';
import type { Id } from '@client/contract/session';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import type { Targets, TargetType } from '@client/vek-wms-modules/target-selector/TagSelectStore';
import { action, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { PickingApi } from './PickingApi';
import { type PickingTabKey, tabOf } from './pickingTabs';
import { taskFilters } from './taskFilters';

const { picking, receiveReturn } = permissionMap.warehouse;

/** The bills that can be entered from the list. */
const NEW_BILLS = [
  { titleKey: 'returnToSupplier', right: picking.addReturn, route: 'VAVUzo_ReturnFactoryPicking' },
  { titleKey: 'transferOutPicking', right: picking.addTransfer, route: 'VAVUzo_TransferOutPicking' },
  { titleKey: 'otherStockOut', right: picking.addOther, route: 'VAVUzo_OtherStockOutPicking' },
  { titleKey: 'customerReturn', right: receiveReturn, route: 'VAVUzo_RecevieReturnOrderForm' },
] as const;

const TARGET_PARAMS: Record<TargetType, string> = {
  customer: 'dwIds',
  shop: 'receiveShopIds',
  provider: 'providerIds',
};

const joinedIds = (entries: readonly Entity[]) => entries.map(({ id }) => id).join(',');

/** The picking tasks of the user's warehouse. */
@injectable()
export class PickingTaskListStore extends RefreshListStore<PickingTaskRow> {
  @observable selecteKey: PickingTabKey = 'pending';

  constructor(
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
    this.sortOptions = this.sortOptionsOf('pending');
  }

  private sortOptionsOf(key: PickingTabKey) {
    const { t } = i18n;
    const items = sortItemsOf([
      ['createoptime', t('recordedAt')],
      ['pickingBillNos', t('pickingListNoSort')],
      ['billNo', t('taskNo')],
      ['shopIds', t('shopField')],
      ['assignStaffName', t('pickingStaff')],
      ['optime', t('processedAt')],
    ]);
    const sortMode = tabOf(key).isNewestFirst ? (1 as const) : (0 as const);
    return items.map((item) => (item.selected ? { ...item, sortMode } : item));
  }

  get styleFilterEnabled(): boolean {
    return this.bizParamsStore.hasSystemParamPermission('wms_picking_task_style_filter').val === '1';
  }

  override get filterConfigs() {
    return taskFilters({ hasStyle: this.styleFilterEnabled });
  }

  protected override get filterParams(): FormValues {
    const { target, ...params } = super.filterParams;
    if (!target) return params;
    const { type, value } = target as Targets;
    return { ...params, [TARGET_PARAMS[type]]: joinedIds(value) };
  }

  /** The new bills that the user may enter. */
  get bottomMenus() {
    return NEW_BILLS.filter(({ right }) => this.permissionSvc.hasPermission(right.id)).map(
      ({ titleKey, route }) => ({ title: i18n.t(titleKey), route }),
    );
  }

  get canMerge(): boolean {
    return this.selecteKey === 'pending' && this.permissionSvc.hasPermission(picking.merge.id);
  }

  protected override get query() {
    const { user } = this.userStore;
    const { flag, isOwn } = tabOf(this.selecteKey);
    return {
      invIds: user?.invid,
      ...super.query,
      ...(isOwn && { assignStaffId: user?.id }),
      ...(flag !== undefined && { flags: flag }),
    };
  }

  protected requestPage(pageNo: number) {
    return PickingApi.fetchPickingGoodsList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }

  /** Searches for a scanned bill number if the list has a task with it. Resolves to whether it has. */
  async searchNumber(keyWord: string): Promise<boolean> {
    const { data } = await PickingApi.fetchPickingGoodsList({
      jsonParam: { ...this.query, keyWord },
      pageNo: 1,
      pageSize: 1,
    });
    if (!data?.rows?.length) return false;
    this.setSearchKey(keyWord);
    await this.load(1);
    return true;
  }

  @action setSelecteKey(key: PickingTabKey) {
    this.selecteKey = key;
    this.sortOptions = this.sortOptionsOf(key);
    void this.reloadChanged();
  }

  /** `pickingBillId` has the ids of all bills of the task. Their goods then wait to be picked again. */
  async onCancelBill(pickingBillId: string) {
    const { ok } = await runWithLoading(
      () => PickingApi.cancelPickingBill({ jsonParam: { pickingBillId } }),
      { success: i18n.t('pickingCancelled') },
    );
    if (!ok) return;
    EventBus.emit(EventTypes.RELOAD_WAITING_PICKING_LIST, undefined);
    await this.reload();
  }

  /** The task that holds a picking bill. */
  async getScanPickingListData(pickingBillId: Id): Promise<PickingTaskRow | undefined> {
    const { data } = await PickingApi.fetchPickingGoodsList({
      jsonParam: { pickingBillId },
      pageNo: 1,
      pageSize: 1,
    });
    return data?.rows?.[0];
  }
}
