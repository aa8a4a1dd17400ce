import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { PickingBillRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, ReservePickedBill } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { type Entity, normalizeStyleValue } from '@client/vek-component/form/fieldValues';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { MergeOptions, REVERSE_OPTIONS } from '../billTypes';
import { loadParams } from '../loadParams';
import { WmsApi } from '../WmsApi';
import { announceSent } from './announceSent';
import { newestFirst, SendListStore } from './SendListStore';

export enum SendListTab {
  pending = 'pending',
  completed = 'completed',
  all = 'all',
}

const { Picked, Delivered } = PickingBillFlag;

const TABS = [
  { key: SendListTab.pending, titleKey: 'pending', flagList: [Picked] },
  { key: SendListTab.completed, titleKey: 'pickingCompleted', flagList: [Delivered] },
  { key: SendListTab.all, titleKey: 'allFilter', flagList: [Picked, Delivered] },
] as const;

/** Whether a shop is to be chosen at the start: one that the user may deliver for, and that is not chosen yet. */
export const shouldPreselectShop = (
  isIsolated: boolean,
  shopId: Id | undefined,
  shops: readonly { id: Id }[],
  currentShopId: Id | undefined,
): boolean =>
  isIsolated &&
  isIdSet(shopId) &&
  shops.some(({ id }) => sameId(id, shopId)) &&
  !sameId(shopId, currentShopId);

/** Picking bills whose goods are picked and can be sent, and those that were sent. */
@injectable()
export class PendingSendStore extends SendListStore<PickingBillRow> {
  @observable selecteKey = SendListTab.pending;
  /** Users deliver for their own shop only. */
  @observable shopIsolateEnabled = false;
  /** After a delivery the user goes on to the logistics. */
  @observable needLogisByDliver = false;

  constructor() {
    super();
    makeObservable(this);
    this.sortOptions = newestFirst([
      ['billNo', i18n.t('pickingList')],
      ['createoptime', i18n.t('createTime')],
      ['optime', i18n.t('updatedTime')],
      ['shopId', i18n.t('shopField')],
      ['assignStaffId', i18n.t('pickingStaff')],
    ]);
  }

  get options() {
    return TABS.map(({ key, titleKey }) => ({
      key,
      title: i18n.t(titleKey),
      isSelected: key === this.selecteKey,
    }));
  }

  @action setSelecteKey(key: SendListTab) {
    this.selecteKey = key;
    void this.reloadChanged();
  }

  override get filterConfigs(): FilterConfig[] {
    const isReserving = this.params.systemParams?.reservePickedBill !== ReservePickedBill.close;
    return [
      this.targetFilter,
      {
        name: 'mergeNewFlag',
        label: i18n.t('mergedFilter'),
        placeholder: i18n.t('selectIfMerged'),
        type: 'select',
        options: MergeOptions,
      },
      ...(isReserving
        ? [
            {
              name: 'reserveFlag',
              label: i18n.t('reservedFilter'),
              placeholder: i18n.t('selectIfReserved'),
              type: 'select' as const,
              options: REVERSE_OPTIONS,
            },
          ]
        : []),
      ...this.commonFilters(),
    ];
  }

  protected requestPage(pageNo: number) {
    const flagList = TABS.find(({ key }) => key === this.selecteKey)?.flagList;
    return WmsApi.pickingBillList({
      pageNo,
      pageSize: this.pageSize,
      jsonParam: { flagList: flagList && [...flagList], ...this.query },
    });
  }

  @computed get selectedShops(): Entity[] {
    return normalizeStyleValue(this.filterValue['shopIds'] as Entity | Entity[] | undefined);
  }

  get selectedShopIds(): string {
    return this.selectedShops.map(({ id }) => id).join(',');
  }

  setSelectedShop(shop: Entity | undefined) {
    this.setFilterValue({ shopIds: shop && [shop] });
  }

  /** A failure leaves the switch as it was. */
  async loadShopParams(shopId: Id | undefined): Promise<void> {
    const params = await loadParams(['wms_after_deliver_jump_express'], shopId).catch(() => undefined);
    if (!params) return;
    runInAction(() => {
      this.needLogisByDliver = params.wms_after_deliver_jump_express === '1';
    });
  }

  async loadShopIsolateEnabled(): Promise<void> {
    const params = await loadParams(['wms_deliver_shop_isolate']).catch(() => undefined);
    runInAction(() => {
      this.shopIsolateEnabled = params?.wms_deliver_shop_isolate === '1';
    });
  }

  /** Chooses the user's own shop if users deliver for their own shop only. */
  async preselectShop(shopId: Id | undefined): Promise<void> {
    await Promise.all([this.loadAccessShops(), this.loadShopIsolateEnabled()]);
    const { shopIsolateEnabled, accessShops, selectedShopIds } = this;
    if (shouldPreselectShop(shopIsolateEnabled, shopId, accessShops, selectedShopIds))
      this.setSelectedShop(accessShops.find(({ id }) => sameId(id, shopId)));
  }

  /** Sends the goods of a picking bill. Resolves to the id of the new bill; empty after a failure. */
  async pickingBillConfirmDeliver({ id, billType }: PickingBillRow): Promise<string> {
    const { value } = await runWithLoading(
      () => this.checked.uncheckAfter(WmsApi.pickingBillConfirmDeliver({ pickingBillId: id }), [id]),
      { success: i18n.t('deliverySucceeded') },
    );
    // Also after a failure, since the goods may have been sent although the response was lost.
    announceSent(billType);
    return value?.data?.val ?? '';
  }

  /** The picking bills that are to be merged. */
  @computed get checkedRows(): readonly PickingBillRow[] {
    return this.checked.rows.filter(({ flag }) => flag === Picked);
  }

  /** Makes one picking bill of the checked ones. */
  async mergePickingBillBatch(): Promise<void> {
    const pickBillIdsList = this.checkedRows.map(({ id }) => id);
    if (pickBillIdsList.length < 2) return toast.show(i18n.t('chooseTwoBillsToMerge'));
    const { ok } = await runWithLoading(
      () => this.checked.uncheckAfter(WmsApi.mergePickingBillBatch({ jsonParam: { pickBillIdsList } })),
      { success: i18n.t('mergeSucceeded') },
    );
    if (ok) await this.reload();
  }
}
