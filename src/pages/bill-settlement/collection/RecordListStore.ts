import { alertHelper } from '@client/base/dialogs/alertHelper';
import { permissionMap } from '@client/contract/permissions';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable } from 'mobx';
import type { CollectionApi } from '@/core/api/CollectionApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

/** The page size of a request for all rows. */
export const ALL_ROWS = 10_000;

/** A list about collections that is loaded at once, and the right to disable them. */
export abstract class RecordListStore<Row extends object> {
  /** By id, in the service's order. */
  readonly itemsMap = observable.map<string, Row>(undefined, { deep: false });
  @observable refreshState = RefreshState.Idle;
  @observable hasLoaded = false;

  constructor(
    protected readonly api: CollectionApi,
    readonly bizParmsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  abstract load(): Promise<void>;

  @computed get items(): Row[] {
    return [...this.itemsMap.values()];
  }

  @action setRefreshState(state: RefreshState) {
    this.refreshState = state;
  }

  @action protected showRows(rows: readonly (readonly [id: string, row: Row])[]) {
    this.itemsMap.replace(rows);
    this.hasLoaded = true;
  }

  /** Loads, and reports a failure. The rows then stay. */
  async refresh(): Promise<void> {
    this.setRefreshState(RefreshState.HeaderRefreshing);
    try {
      await this.load();
      this.setRefreshState(RefreshState.Idle);
    } catch (error) {
      this.setRefreshState(this.hasLoaded ? RefreshState.Idle : RefreshState.Failure);
      alertHelper.alert(error as Error);
    }
  }

  hasInvaidPermission(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.billCenter.collection.disable.id);
  }

  async disable(pk: string): Promise<void> {
    await this.api.disableCollectBill({ pk });
  }

  /** An amount as the user may see it; the service leaves out hidden ones. */
  money(amount: number | string | undefined): string {
    return amount === undefined ? '' : this.bizParmsStore.transformSensitiveFieldSalesShowMoney(amount);
  }
}
