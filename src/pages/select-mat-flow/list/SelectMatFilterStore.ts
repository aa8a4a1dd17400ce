import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import { describeFilters } from '@/components/list-filter/describeFilters';
import { filterParamsOf } from '@/components/list-filter/filterParams';
import type { FilterParams, FilterRow } from '@/components/list-filter/filterRow';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { goodsFilterRows, isInGoodsView } from './goodsFilterRows';

/** The filter for picking a bill's goods. */
@injectable()
export class SelectMatFilterStore extends SlideFilterStore {
  /** Codes of the account's own goods properties that the user filters by. */
  filterCustomProps: string[] = [];
  isPriceHidden = false;
  /** The confirmed filters, each as "title: value". */
  @observable.ref appliedFilters: string[] = [];

  constructor(bizParamsStore: BizParamsStore, userStore: UserStore) {
    super(bizParamsStore, userStore, undefined);
    makeObservable(this);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows(goodsFilterRows(this.userStore, this.bizParamsStore, this.filterCustomProps));
  }

  @action setFilterRows(rows: FilterRow[]): void {
    super.setFilterRows(rows);
    this.appliedFilters = describeFilters(rows, this.initFilterRowMap, this.filterRules);
  }

  /** Rows that are still offered keep their values. */
  setCustomProps(codes: string[]): void {
    const confirmed = new Map(this.filterRows.map((row) => [row.key, row]));
    this.filterCustomProps = codes;
    this.setUpFilterSearchData();
    // Shown once without values, so that a reset of the drawer empties the new rows.
    this.handleFilterSearchData();
    this.resetFilter(this.filterRows.map((row) => confirmed.get(row.key) ?? row));
  }

  clearClass(): void {
    this.changeFilterParam('classid', '', '');
  }

  isRowShown(key: string): boolean {
    return key === 'price' ? !this.isPriceHidden : isInGoodsView(key, this.activedFilterKeys);
  }

  /** Of the confirmed rows: edits in a drawer that was closed without confirming do not count. */
  getFilterParam(): FilterParams {
    const { price1, price2, ...others } = filterParamsOf(this.filterRows, this.filterRules);
    return { ...others, ...(price1 && { priceGte: price1 }), ...(price2 && { priceLte: price2 }) };
  }
}
