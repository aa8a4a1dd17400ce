/*
 * Keeps the state of a target picker: the current kind, the chosen rows and, through
 * `RefreshListStore`, the searched and paged list. `open` sets the starting choice, and later
 * calls toggle rows or switch the kind. The kind selects the request and its code name in `lists`,
 * so one store serves all three kinds.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { PartnerName } from '@client/contract/pickingBills';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, computed, makeObservable, observable } from 'mobx';
import { WmsApi } from '../WmsApi';

/** How the targets of each kind are listed. */
const lists = {
  customer: { fetch: WmsApi.getCustomerList, codeName: 'dwxxCustomCode' },
  shop: { fetch: WmsApi.getShopList, codeName: 'invcode' },
  provider: { fetch: WmsApi.getProviderList, codeName: 'dwxxcode1' },
} as const;

export type TargetType = keyof typeof lists;

/** Who gets the goods: customers, shops or providers. */
export interface Targets {
  type: TargetType;
  value: PartnerName[];
}

/**
 * The tabs appear in the order in which `lists` declares its keys.
 */
const TYPES = Object.keys(lists) as TargetType[];

@injectable()
export class TagSelectStore extends RefreshListStore<PartnerName> {
  override readonly pageSize = 10;
  @observable currentTabKey: TargetType = 'customer';
  /** In the order of choice. It keeps rows that the current search does not list. */
  @observable.ref selectedItems: readonly PartnerName[] = [];

  constructor() {
    super();
    makeObservable(this);
  }

  /**
   * Only sets the kind and the choice. Loading is left to the list that shows the rows, so this
   * has to run before its first request.
   */
  @action open(targets?: Targets) {
    this.currentTabKey = targets?.type ?? 'customer';
    this.selectedItems = targets?.value ?? [];
  }

  get tabs() {
    return TYPES.map((key) => ({ key, title: i18n.t(key), isSelected: key === this.currentTabKey }));
  }

  /**
   * Ids are turned into text, so lookups must do the same: a set with "5" does not contain the
   * number 5.
   */
  @computed get selectedIds(): ReadonlySet<string> {
    return new Set(this.selectedItems.map(({ id }) => String(id)));
  }

  /** The targets are of one kind, so another tab starts without any. */
  @action setCurrentTabKey(key: TargetType) {
    // The kind must change before the reload, because `requestPage` reads it. Emptying the list
    // keeps rows of the former kind from being shown, and chosen, under the new tab.
    this.currentTabKey = key;
    this.selectedItems = [];
    this.list = [];
    void this.reloadChanged();
  }

  @action setSelectedItems(rows: readonly PartnerName[]) {
    this.selectedItems = rows;
  }

  @action handleChecked(row: PartnerName) {
    // Removes the row if it was chosen. If nothing got shorter, the row was not among them and is
    // appended, so one method serves both directions. Rows are compared by id, since a reloaded
    // list holds new objects for the same target.
    const others = this.selectedItems.filter(({ id }) => !sameId(id, row.id));
    this.selectedItems = others.length < this.selectedItems.length ? others : [...others, row];
  }

  protected requestPage(pageNo: number) {
    const { fetch, codeName } = lists[this.currentTabKey];
    return fetch({ pageNo, pageSize: this.pageSize, jsonParam: { codeName, text: this.searchKey } });
  }
}
