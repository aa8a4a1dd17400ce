/*
 * Base for paged lists of styles that are searched by one chosen field. A subclass supplies the
 * fields and the request; this class turns each answer into rows with location names and reloads
 * when the field changes.
 */
import type { LocatedStockSums, LocatedStyle } from '@client/contract/goodsPositions';
import type { PageResult } from '@client/contract/operation';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, makeObservable, observable } from 'mobx';
import { locationNamesOf } from '../storage-distribution/locationNames';
import type { SearchField } from './searchFields';

/** A found style with the distinct names of the locations that hold it. */
export interface LocatedGoods extends LocatedStyle {
  showLocations: string[];
}

type GoodsResult = PageResult<LocatedStyle, LocatedStockSums>;

/** Styles with the places where they lie, found by one of several fields. */
export abstract class LocatedGoodsStore extends RefreshListStore<
  LocatedGoods,
  PageResult<LocatedGoods, LocatedStockSums>
> {
  /** The chosen one of `searchFields`. */
  @observable activeItemIndex = 0;

  constructor() {
    super();
    // Registers the decorated members of this class; a subclass with its own must call it again.
    makeObservable(this);
  }

  abstract get searchFields(): SearchField[];
  protected abstract requestGoods(pageNo: number): Promise<GoodsResult>;

  get dropDownMenus(): string[] {
    return this.searchFields.map(({ title }) => title);
  }
  get searchField(): SearchField {
    // An index outside the list, such as -1 from a failed lookup, falls back to the first field,
    // so searchFields must not be empty.
    return this.searchFields[this.activeItemIndex] ?? this.searchFields[0]!;
  }
  get searchPlaceholder(): string {
    return this.searchField.placeholder;
  }

  /** What the search field shows. */
  get searchText(): string {
    return this.searchKey;
  }

  setSearchText(text: string) {
    this.setSearchKey(text);
  }

  @action setActiveItemIndex(index: number) {
    // Set before the reload, whose request may read searchField.
    this.activeItemIndex = index;
    void this.reloadChanged();
  }

  protected override keyOf({ styleId }: LocatedGoods) {
    return styleId;
  }

  protected async requestPage(pageNo: number) {
    // An answer without data gives an empty list, and a style without details gets no location
    // names.
    const { data, ...result } = await this.requestGoods(pageNo);
    const rows = (data?.rows ?? []).map(({ details = [], ...row }) => ({
      ...row,
      details,
      showLocations: locationNamesOf(details.map(({ locationNames }) => locationNames)),
    }));
    return { ...result, data: { ...data, rows } };
  }
}
