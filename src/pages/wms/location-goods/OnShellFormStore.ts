import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { DEFAULT_LOCAT_ID } from '@client/contract/warehouse';
import { action, computed, makeObservable, observable, override, runInAction } from 'mobx';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { LocatOnApi } from '@/core/api/LocatOnApi';
import { BizParamsStore, isLocatOnNeedConfirm } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { LocationDraft, OnShellMode } from './LocationDraft';
import { hasQuantity, LocationGoodsStore } from './LocationGoodsStore';
import { getAvailableNum, isAuditingOnlyRow, type LocationRow, type NamedLocation } from './locationRow';

/** Puts goods that have arrived in the warehouse on shelves. */
@injectable()
export class OnShellFormStore extends LocationGoodsStore {
  @observable onShellMode: OnShellMode = 'singleLoc';
  @observable.ref onLocat?: NamedLocation;
  /** Leaves out goods that wait for the approval of a put-away. */
  @observable filterAuditing = false;

  constructor(
    bizParams: BizParamsStore,
    userStore: UserStore,
    scanDataSvc: ScanDataSvc,
    invLocatApi: InvLocatApi,
    private readonly locatOnApi: LocatOnApi,
  ) {
    super(
      {
        jobType: 'ONSHELF',
        typedExcess: 'overQuantityAllowed',
        scannedExcess: 'overQuantityAllowed',
        checkTakesAll: true,
      },
      bizParams,
      userStore,
      scanDataSvc,
      invLocatApi,
    );
    makeObservable(this);
  }

  override get goodsLocationId() {
    return DEFAULT_LOCAT_ID;
  }

  protected override get pageSize() {
    return this.isMulti ? 50 : 20;
  }

  protected override get goodsFilter() {
    return {
      needRecommendLocat: this.isMulti ? 1 : 0,
      needOtherLocatNum: 1,
      hasStock: 1,
      ...(!this.filterAuditing && { includeAuditing: 1 }),
    };
  }

  /** Chosen goods whose last pieces others have put away since can still be taken out. */
  override isLocked(row: LocationRow) {
    return isAuditingOnlyRow(row) && !row.__isChecked;
  }

  protected override mayCheckAll(row: LocationRow) {
    return getAvailableNum(row) > 0;
  }

  get isMulti(): boolean {
    return this.onShellMode === 'multiLoc';
  }

  /** Whether a new put-away waits for an approval. */
  @computed get needAudit(): boolean {
    return isLocatOnNeedConfirm(this.bizParams.hasSystemParamPermission('wms_locat_on_need_confirm'));
  }

  protected override toDraft(): LocationDraft {
    const { onLocat, onShellMode } = this;
    return { ...super.toDraft(), onLocat, onShellMode };
  }

  @override restore(draft: LocationDraft): void {
    super.restore(draft);
    this.onLocat = draft.onLocat;
    this.onShellMode = draft.onShellMode ?? 'singleLoc';
  }

  /** Drops all choices. */
  @action setOnShellMode(mode: OnShellMode): Promise<void> {
    this.onShellMode = mode;
    return this.clearData();
  }

  @action setOnLocat([location]: readonly NamedLocation[]) {
    this.onLocat = location;
    this.showFields();
    this.autoSave();
  }

  @action setFilterAuditing(on: boolean): Promise<void> {
    this.filterAuditing = on;
    return this.getGoodsByLoc({ page: 1 });
  }

  /** Chooses the row, too, with all that is free if it has no quantity yet. */
  setGoodsOnLoc(row: LocationRow, [location]: readonly NamedLocation[]) {
    if (this.isLocked(row)) return;
    this.change(row, {
      onShellLoc: location,
      __isChecked: true,
      __opNum: row.__opNum || row.__realInvNum,
    });
  }

  @action clearData(): Promise<void> {
    this.onLocat = undefined;
    this.clearGoods();
    return this.getGoodsByLoc({ page: 1 });
  }

  createInvLocatMoveBill() {
    const rows = this.checkedRows.filter(hasQuantity);
    const fields = {
      invId: this.invId,
      ...(!this.isMulti && { locatId: this.onLocat?.id }),
      details: rows.map(({ matId = '', __opNum = 0, onShellLoc }) => ({
        matId,
        actualNum: __opNum,
        ...(this.isMulti && { locatId: onShellLoc?.id }),
      })),
    };
    return this.submit(fields, (jsonParam) => this.locatOnApi.onShell({ jsonParam }));
  }

  /** Shows a saved put-away. */
  async locatMoveBillfullDetail(id: Id): Promise<void> {
    const { data } = await this.locatOnApi.getLocatOnBillFullDetail({ id });
    if (!data) return;
    runInAction(() => {
      this.onLocat = isIdSet(data.onLocatId) ? { id: data.onLocatId, name: data.onLocatName } : undefined;
      this.showSaved(
        data.details.map(({ actualNum, onLocatId, onLocatName, ...goods }) => ({
          ...goods,
          __opNum: actualNum,
          onShellLoc: { id: onLocatId, name: onLocatName },
        })),
      );
    });
  }
}
