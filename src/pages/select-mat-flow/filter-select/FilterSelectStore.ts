/*
 * Holds the state of the filter panel and turns it into goods requests. `setup` must run first, as
 * it takes the bill and builds the filters, sort items and date presets; two loaders then add the
 * option lists and the categories. Choices merely replace observable fields. A load reads those
 * fields into one query and passes a fetch function to the paged rows, from which the getters
 * report rows, page and state.
 */
import { injectable } from '@client/base/container/storeContainer';
import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { searchTermOf } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import {
  type GoodsQuery,
  type GoodsRow,
  GoodsSearchLabel,
  GoodsSearchType,
} from '@client/contract/selectMats';
import type { Id, NamedId } from '@client/contract/session';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { usesPurchasePrice } from '@/billing/goods/billKinds';
import type { BillContext } from '@/billing/goods/pickingParams';
import { ownPriceType, PURCHASE_PRICE_TYPE } from '@/billing/goods/priceTypes';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { getPriceSidByPermission } from '@/billing/money/pricing';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import type { PopoverOption } from '@/components/popover-card/PopoverCard';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { BrandDao } from '@/core/database/dao/BrandDao';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { showWithNewRecords } from '@/core/database/newRecords';
import { UserStore } from '@/core/session/UserStore';
import {
  billPriceType,
  resolveSelectMatInvId,
  shouldExcludeCombo,
  withOfferPrices,
} from '../list/goodsQuery';
import { ALL_CLASSES } from '../list/SelectMatsStore';

export type FilterItem = Omit<FilterRow, 'list'> & { list?: readonly PopoverOption[] };

export interface Choice<Value> {
  value: Value;
  title: string;
  checked?: boolean;
}

/** The panel has controls of its own for these. */
const OWN_CONTROLS = ['classid', 'marketdate'];
/**
 * Maps a filter's key to the store field with its options. The literal types let
 * `filterItemsWithList` index the store by it with type checks, so a renamed field fails to
 * compile.
 */
const OPTION_LISTS = {
  firmid: 'providerList',
  brandid: 'brandList',
  year1: 'yearList',
  invids: 'shopList',
} as const;
const hasOptionList = (key: string): key is keyof typeof OPTION_LISTS => key in OPTION_LISTS;

/**
 * Starts a filter without a value. Price gets its own input type; a key with an option list
 * becomes a chooser and loses the row's `data`, so that its options come from the store's list
 * alone.
 */
function itemOfRow(row: FilterRow): FilterItem {
  const item = { ...row, list: undefined, value: '', paramValue: '' };
  if (row.key === 'price') return { ...item, type: SearchType.SearchTypeInputPrice };
  return hasOptionList(row.key) ? { ...item, type: SearchType.SearchTypeInputChoose, data: undefined } : item;
}

/**
 * Returns a new array of copied items. The arrays are observed by reference, so a mark set in
 * place would redraw nothing.
 */
const checking = <Item extends object>(
  items: readonly Item[],
  isChecked: (item: Item, index: number) => boolean,
) => items.map((item, index) => ({ ...item, checked: isChecked(item, index) }));

/** The pad's filter panel, which has a goods list of its own. */
@injectable()
export class FilterSelectStore {
  /**
   * Not observable: it is read when a query is built, and changing it redraws nothing.
   */
  routeParam: BillContext = {};

  @observable searchText = '';
  /**
   * With `observable.ref` just the assignment of a new array is noticed. Writers must therefore
   * replace these arrays and never push to them or edit an item.
   */
  @observable.ref filterItems: FilterItem[] = [];
  @observable.ref sortItems: Choice<Id>[] = [];
  @observable.ref dateItems: Choice<TimeRangeValue>[] = [];
  @observable.ref allCategoryData: (NamedId & { checked?: boolean })[] = [];
  @observable.ref startDate?: DateValue;
  @observable.ref endDate?: DateValue;

  @observable.ref providerList: PopoverOption[] = [];
  @observable.ref brandList: PopoverOption[] = [];
  @observable.ref yearList: PopoverOption[] = [];
  @observable.ref shopList: PopoverOption[] = [];

  private readonly goods = new PagedRows<GoodsRow>({
    keyOf: ({ id }) => id,
    endsOnShortPage: true,
    keepsRows: true,
  });

  constructor(
    private readonly api: SelectMatsApi,
    private readonly goodsBaseDataApi: GoodsBaseDataApi,
    private readonly customerDao: CustomerDao,
    private readonly brandDao: BrandDao,
    private readonly userStore: UserStore,
  ) {
    // MobX needs this call for the decorators above and below to take effect.
    makeObservable(this);
  }

  /** `rows` are those that the list's filter drawer would show. */
  @action setup(routeParam: BillContext, rows: readonly FilterRow[]) {
    const { t } = i18n;
    this.routeParam = routeParam;
    this.filterItems = rows.filter(({ key }) => !OWN_CONTROLS.includes(key)).map(itemOfRow);
    const byPrice = [
      { value: GoodsSearchType.priceDescending, title: t('priceHighToLow') },
      { value: GoodsSearchType.priceAscending, title: t('priceLowToHigh') },
    ];
    // The default order must stay first, because `resetFilters` checks index 0. The price orders
    // are offered only if the rows include a price filter.
    this.sortItems = [
      { value: '', title: t('defaultSortOrder'), checked: true },
      { value: GoodsSearchType.hot, title: t('hotGoods') },
      { value: GoodsSearchType.byStock, title: t('stockHighToLow') },
      ...(rows.some(({ key }) => key === 'price') ? byPrice : []),
    ];
    this.dateItems = [
      { value: TimeRangeValue.TODAY, title: t('_filter.today') },
      { value: TimeRangeValue.YESTERDAY, title: t('_filter.yesterday') },
      { value: TimeRangeValue.LAST_7_DAYS, title: t('_filter.inSevenDays') },
      { value: TimeRangeValue.LAST_30_DAYS, title: t('_filter.inThirtyDays') },
    ];
    // Takes the first of `sid`, `id` and `name` that is not null or undefined: { id: '7', name:
    // '2026' } and { sid: '7', name: '2026' } both give the id '7', and a year with neither is
    // sent by its name.
    this.yearList = (this.userStore.basicDictModel.sql_year ?? []).map(({ sid, id, name }) => ({
      id: sid ?? id ?? name,
      name,
    }));
    this.shopList = this.userStore.showShopData.map(({ id, name }) => ({ id, name }));
  }

  /** Never rejects. */
  async loadOptionLists(): Promise<void> {
    try {
      await showWithNewRecords(['partners', 'brands'], async () => {
        // Both lists are read together and set together; if either read fails, neither list
        // changes.
        const [providers, brands] = await Promise.all([
          this.customerDao.getProviderItems(),
          this.brandDao.getBrandItems(),
        ]);
        // Code after an `await` no longer runs inside a MobX action, so the writes need one of
        // their own.
        runInAction(() => {
          this.providerList = providers.map(({ id, name }) => ({ id, name }));
          this.brandList = brands.map(({ sid, name }) => ({ id: sid, name }));
        });
      });
    } catch (error) {
      kwlog(`filter options: ${error}`);
    }
  }

  /** Never rejects. */
  async loadCategoryData(): Promise<void> {
    try {
      const { usedmatcls = [] } = await this.goodsBaseDataApi.getUsedMatClass();
      runInAction(() => {
        // The entry for all classes must stay first, as a reset checks index 0. Calling this again
        // moves the mark back to it.
        this.allCategoryData = [{ name: i18n.t('allClass'), id: ALL_CLASSES, checked: true }, ...usedmatcls];
      });
    } catch (error) {
      kwlog(`loadCategoryData: ${error}`);
    }
  }

  /**
   * Joins the lists at read time, so options that arrive after `setup` show up without rebuilding
   * the filters. A filter without a store list gets an empty one, and its editor falls back to the
   * row's `data`.
   */
  @computed get filterItemsWithList(): FilterItem[] {
    return this.filterItems.map((item) => ({
      ...item,
      list: hasOptionList(item.key) ? this[OPTION_LISTS[item.key]] : [],
    }));
  }

  // Choices. None of them loads.

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  /**
   * `value` is the text shown, `paramValue` the id sent. Typed text must come with an empty
   * `paramValue`, otherwise the id of an earlier choice would still be sent under the new text. An
   * unknown key changes nothing.
   */
  @action updateParamValueWithKey(
    value: FilterItem['value'],
    paramValue: FilterItem['paramValue'],
    key: string,
  ) {
    this.filterItems = this.filterItems.map((item) =>
      item.key === key ? { ...item, value, paramValue } : item,
    );
  }

  @action chooseCategory(id: Id) {
    this.allCategoryData = checking(this.allCategoryData, (item) => sameId(item.id, id));
  }

  @action chooseSortItem({ value }: Choice<Id>) {
    this.sortItems = checking(this.sortItems, (item) => item.value === value);
  }

  /**
   * Overwrites both dates, so a caller with exact bounds sets them afterwards. A value that
   * matches no preset leaves none checked.
   */
  @action chooseDateItem({ value }: Pick<Choice<TimeRangeValue>, 'value'>) {
    this.dateItems = checking(this.dateItems, (item) => item.value === value);
    const { start, end } = convertRangeToDate(value, { start: this.startDate, end: this.endDate });
    this.updateStartDate(start);
    this.updateEndDate(end);
  }

  @action updateStartDate(date?: DateValue) {
    this.startDate = date;
  }

  @action updateEndDate(date?: DateValue) {
    this.endDate = date;
  }

  /**
   * Keeps the loaded options and categories and does not load; the caller reloads.
   */
  @action resetFilters() {
    this.searchText = '';
    this.filterItems = this.filterItems.map((item) => ({ ...item, value: '', paramValue: '' }));
    this.sortItems = checking(this.sortItems, (_, index) => index === 0);
    this.allCategoryData = checking(this.allCategoryData, (_, index) => index === 0);
    this.chooseDateItem({ value: TimeRangeValue.ALL });
  }

  // Loading

  private async priceType(): Promise<string> {
    const { billType, dwid, priceTypeSid } = this.routeParam;
    // A purchase has its own price type and returns before the customer is looked up.
    if (usesPurchasePrice(billType)) return PURCHASE_PRICE_TYPE;
    const partner = isIdSet(dwid) ? await this.customerDao.getCustomerWithID(String(dwid)) : undefined;
    // The bill's type is weighed against the customer's: '3' with a customer's '2' gives '3',
    // while '0' with '2' gives '2'. Without a customer `pricetype` is undefined.
    return getPriceSidByPermission(ownPriceType(billPriceType(priceTypeSid, partner?.pricetype)));
  }

  private async goodsQuery(): Promise<GoodsQuery> {
    const { billType, invid } = this.routeParam;
    const { startDate, endDate, userStore } = this;
    // A filter adds no, one or two entries. Price uses the shown value for both bounds, so '99'
    // becomes `priceGte` and `priceLte` '99'; an empty price still adds both keys, as empty
    // strings.
    const filters = this.filterItems.flatMap(({ key, value = '', paramValue }) => {
      if (key === 'price') return Object.entries({ priceGte: value, priceLte: value });
      // An id wins over the text; the text is used when the id is missing or blank. The numeric id
      // 0 is not blank, so it is taken and then dropped as falsy, and nothing is sent for that
      // filter.
      const sent = String(paramValue ?? '') === '' ? searchTermOf(value) : paramValue;
      return sent ? [[key, sent] as const] : [];
    });
    const category = this.allCategoryData.find(({ checked, id }) => checked && id !== ALL_CLASSES);
    // Later keys win: a filter keyed `stylename` replaces the search text, and the flags, class
    // and dates replace filters of the same key. The one `await` stands last, so the choices are
    // read before the method first pauses, and changes made while the price type is found do not
    // reach this query.
    return {
      flag: '0',
      invid: resolveSelectMatInvId(invid, userStore.user?.invid, userStore.bindInvId),
      searchType: this.sortItems.find(({ checked }) => checked)?.value ?? '',
      searchLabel: GoodsSearchLabel.styleName,
      stylename: searchTermOf(this.searchText),
      ...Object.fromEntries(filters),
      ...(usesPurchasePrice(billType) && { purchaseFlag: 1 }),
      ...(shouldExcludeCombo(billType) && { excludeCombo: 1 }),
      ...(category && { classid: String(category.id) }),
      ...(startDate && { marketdate1: dateUtil.stringFromDate(startDate) }),
      ...(endDate && { marketdate2: dateUtil.stringFromDate(endDate) }),
      stdpricetype: (await this.priceType()) || undefined,
    };
  }

  /** The last page that is listed. */
  get pageNo(): number {
    return this.goods.pageNo;
  }

  get goodsList(): readonly GoodsRow[] {
    return this.goods.rows;
  }

  get refreshState(): RefreshState {
    return this.goods.failedPage ? RefreshState.Failure : this.goods.refreshState;
  }

  /** Loads the first page if `refresh`, otherwise the next. Never rejects: a failure shows in `refreshState`. */
  async loadGoods(refresh: boolean): Promise<void> {
    // Built on the first fetch and kept with `fetchPage`, so pages fetched through the same
    // function share one query even if the choices change in between.
    let query: Promise<GoodsQuery> | undefined;
    const fetchPage = async ({ pageNo: curpageno, pageSize: pagesize }: PageRequest) => {
      query ??= this.goodsQuery();
      const jsonparam = await query;
      const params = { doc_sign: 1, curpageno, pagesize, jsonparam } as const;
      const { dataList = [] } = await this.api.fetchGoodChooseList(params);
      return { rows: await withOfferPrices(dataList, jsonparam) };
    };
    toast.loading();
    // Catching here lets the toast be dismissed after a failure too.
    await this.goods.load(refresh, fetchPage).catch((error) => kwlog(`loadGoods: ${error}`));
    toast.dismiss();
  }

  loadFirstPage(): Promise<void> {
    return this.loadGoods(true);
  }

  /** After a failure it repeats the page that failed. */
  loadNextPage(): Promise<void> {
    // If the first page failed, it is loaded anew with the current choices. Otherwise this asks
    // for the next page, which after a failed one is that page again.
    return this.loadGoods(this.goods.failedPage === 'first');
  }
}
