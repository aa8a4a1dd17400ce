import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, computed, makeObservable, observable } from 'mobx';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { BillCenterStore } from './BillCenterStore';
import type { BillCenterTab, BillCenterTabKey } from './BillCenterTab';
import { mayOpenTab } from './mayOpenTab';

/** A list whose rows can be checked. */
export interface SelectableList {
  readonly selectItems: readonly TableListCellItem[];
  readonly isSelectAll: boolean;
  doSelectAll(checked: boolean): void;
  setSelectMode(isSelectMode: boolean): void;
}

/** What can be done with the checked bills of a kind. */
export interface BatchAction {
  title: string;
  right: { id: string };
  /** Reports its own outcome. */
  run(): unknown;
}

const titles: Record<BillCenterTabKey, () => string> = {
  byBill: () => i18n.t('_list._filter.byBill'),
  byDetails: () => i18n.t('_list._filter.byDetail'),
  byPending: () => i18n.t('batch_temp_list'),
};

/** The tabs that the user may see of one kind of bill, and the checked rows of its list by bill. */
export class BillCenterKindStore {
  readonly tabs: readonly BillCenterTab[];
  @observable tabMode?: BillCenterTabKey;
  /** The rows of the list by bill have check boxes. */
  @observable isSelectMode = false;
  /** The lists of the tabs that have been shown. */
  readonly subStores = observable.map<BillCenterTabKey, SelectableList>([], { deep: false });
  /** Set when the view is created. */
  containerStore!: BillCenterStore;

  protected readonly permissionSvc = container.resolve(PermissionSvc);

  constructor(tabs: readonly BillCenterTab[]) {
    this.tabs = tabs.filter(mayOpenTab);
    this.tabMode = this.tabs[0]?.key;
    makeObservable(this);
  }

  get tabItems() {
    return this.tabs.map(({ key, right }) => ({ key, item: { title: titles[key](), id: right.id } }));
  }

  /** -1 for a user who may not see any tab. */
  @computed get activeIndex(): number {
    return this.tabs.findIndex(({ key }) => key === this.tabMode);
  }

  /** Ignores a tab that the user may not see. */
  @action setTabMode(key: BillCenterTabKey): void {
    if (!this.tabs.some((tab) => tab.key === key)) return;
    this.changeSelectMode(false);
    this.tabMode = key;
  }

  /** Override in a kind with operations on several bills. */
  protected get allBatchActions(): readonly BatchAction[] {
    return [];
  }

  get batchActions(): readonly BatchAction[] {
    return this.allBatchActions.filter(({ right }) => this.permissionSvc.hasPermission(right.id));
  }

  /** Registers the list of a tab. Returns a function that removes it. */
  @action addList(tab: BillCenterTabKey, list: SelectableList): () => void {
    this.subStores.set(tab, list);
    return action(() => this.subStores.delete(tab));
  }

  private get list(): SelectableList | undefined {
    return this.subStores.get('byBill');
  }

  /** Unchecks all rows. */
  @action changeSelectMode(isSelectMode: boolean): void {
    this.isSelectMode = isSelectMode;
    this.list?.setSelectMode(isSelectMode);
  }

  handleSelectAll(isSelectAll: boolean): void {
    this.list?.doSelectAll(isSelectAll);
  }

  get selectItems(): readonly TableListCellItem[] {
    return this.list?.selectItems ?? [];
  }

  get selectCount(): number {
    return this.selectItems.length;
  }

  get isSelectAll(): boolean {
    return this.list?.isSelectAll ?? false;
  }
}
