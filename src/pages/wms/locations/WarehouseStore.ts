import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { shouldAlertError } from '@client/base/dialogs/shouldAlertError';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { StorageLocation } from '@client/contract/locations';
import { ListFilterSaveKey, SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, computed, makeObservable, observable, override, runInAction } from 'mobx';
import { LocatApi } from '@/core/api/LocatApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { mayReturnSaleBack } from './saleBack';

export interface WarehouseArea {
  name: string;
  /** The entry that stands for all areas. */
  isAll?: true;
}

/** The areas of the warehouse and the locations of the chosen one. */
@injectable()
export class WarehouseStore extends RefreshListStore<StorageLocation> {
  override readonly pageSize = 10;
  @observable.ref areaList: readonly WarehouseArea[] = [];
  @observable.ref currentArea?: WarehouseArea;
  /** The number of locations in the warehouse. */
  @observable sum = 0;
  /** The name of the location of returned goods. Without it, its entry is hidden. */
  @observable saleBackEntryName?: string;
  @observable multiSelect = false;
  private readonly areaRequests = new LatestRequest();

  constructor(
    private readonly api: LocatApi,
    private readonly userStore: UserStore,
    private readonly bizParams: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
  }

  protected override get savedFilterKey() {
    return `${ListFilterSaveKey.WarehouseAdminList}-filter-${this.userStore.user?.invid}`;
  }

  override get filterConfigs(): FilterConfig[] {
    const options = [
      { id: '', name: i18n.t('allFilter') },
      { id: '0', name: i18n.t('locationInUse') },
      { id: '1', name: i18n.t('disableLocation') },
    ];
    return [
      {
        name: 'delFlag',
        label: i18n.t('billStatus'),
        placeholder: i18n.t('selectStatus'),
        type: 'select',
        options,
        initialValue: options[1],
        allowEmpty: false,
      },
      { name: 'showAllArea', label: i18n.t('showEmptyAreas'), type: 'switch', valueType: 'number' },
    ];
  }

  get locList(): readonly StorageLocation[] {
    return this.list;
  }

  @computed get realAreaList(): readonly WarehouseArea[] {
    return [{ name: i18n.t('allFilter'), isAll: true }, ...this.areaList];
  }

  get checkedIds() {
    return this.checked.rows.map(({ id }) => id);
  }

  /** Loads the areas, the locations of `area` or the current one, and the entry of returned goods. */
  async loadAll(area?: string): Promise<void> {
    if (area) runInAction(() => (this.currentArea = { name: area }));
    void this.loadSaleBackEntry();
    await this.getAreaList();
    await this.ensureCurrentArea();
  }

  async getAreaList(): Promise<void> {
    const isLatest = this.areaRequests.start();
    await this.restoreSavedFilter();
    const hideEmptyArea = this.filterValue['showAllArea'] ? 0 : 1;
    const { data } = await this.api.getWarehouseAreaList({
      jsonParam: { hideEmptyArea, invId: this.userStore.user?.invid },
    });
    if (!isLatest()) return;
    runInAction(() => {
      this.areaList = (data?.rows ?? []).map((name) => ({ name }));
      this.sum = data?.sum ?? 0;
    });
  }

  /** Shows the locations of the current area, or of another one if it is gone. */
  ensureCurrentArea(): Promise<void> {
    const [all, first = all] = this.realAreaList;
    const { currentArea } = this;
    const listed = this.realAreaList.find((area) => this.isCurrentArea(area));
    return this.setCurrentArea((currentArea ? (listed ?? all) : first)!);
  }

  isCurrentArea({ name, isAll }: WarehouseArea): boolean {
    return name === this.currentArea?.name && isAll === this.currentArea.isAll;
  }

  @action setCurrentArea(area: WarehouseArea): Promise<void> {
    this.currentArea = area;
    return this.reloadChanged();
  }

  /** A search starts in all areas. The user may choose one meanwhile. */
  @override override setSearchKey(text: string): void {
    if (text && !this.searchKey) this.currentArea = this.realAreaList[0];
    super.setSearchKey(text);
  }

  @override override setFilterValue(values: FormValues): void {
    const showedAll = this.filterValue['showAllArea'];
    super.setFilterValue(values);
    if (this.filterValue['showAllArea'] === showedAll) return;
    this.getAreaList()
      .then(() => this.ensureCurrentArea())
      .catch((error) => alertHelper.alert(error));
  }

  protected requestPage(pageNo: number) {
    const { showAllArea, ...filter } = this.filterParams;
    const { currentArea } = this;
    return this.api.getLocList({
      pageNo,
      pageSize: this.pageSize,
      jsonParam: {
        invId: this.userStore.user?.invid,
        showInvNum: 1,
        name: this.searchKey,
        ...(currentArea && !currentArea.isAll && { areaCode: currentArea.name }),
        ...filter,
      },
    });
  }

  /** The entry is needed only while the list itself lacks the location of returned goods. Never reports a failure. */
  async loadSaleBackEntry(): Promise<void> {
    const find = async (more: { showInvNum?: 1 } = {}) => {
      const jsonParam = { locatId: SALE_BACK_LOCAT_ID, invId: this.userStore.user?.invid, ...more };
      const answer = await this.api.getLocList({ pageNo: 1, pageSize: 1, jsonParam }).catch(() => undefined);
      return answer?.data?.rows?.[0]?.name;
    };
    const isOffered = mayReturnSaleBack(this.bizParams, this.permissionSvc);
    const name = isOffered && !(await find({ showInvNum: 1 })) ? await find() : undefined;
    runInAction(() => {
      this.saleBackEntryName = name;
    });
  }

  @action setMultiSelect(on: boolean) {
    this.multiSelect = on;
    this.checked.clear();
  }

  checkAll() {
    this.checked.set(this.locList, !this.checked.isAll);
  }

  disbaleLoc(): Promise<void> {
    return this.switchChecked(this.api.disableInvLocats);
  }

  enableLoc(): Promise<void> {
    return this.switchChecked(this.api.enableInvLocats);
  }

  private async switchChecked(send: (params: { locatIds: string }) => Promise<unknown>) {
    try {
      await send({ locatIds: this.checkedIds.join() });
    } catch (error) {
      if (shouldAlertError(error as Error)) alertHelper.alert(error as Error);
      return;
    }
    this.setMultiSelect(false);
    toast.show(i18n.t('operationDone'));
    await this.getAreaList().catch(() => {});
    await this.ensureCurrentArea();
  }
}
