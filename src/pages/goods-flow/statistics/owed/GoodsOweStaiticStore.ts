/*
 * Loads what is owed of one style page by page, either grouped by customer or as sales bills, and
 * keeps the counts, the total and the opened cards beside the rows. `getQuestion` turns the
 * current choices into a question, `requestPage` picks the endpoint by its segment, and
 * `onPageLoaded` takes the counts from a first page. Bill rows are shaped by the store of the
 * sales list, customer rows pass through as they are. `propdresStyleid` and `shopId` must be set
 * before a load, because the request is built from them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { type OwedGroup, OwedGrouping } from '@client/contract/owedGoods';
import type { SaleBillRow } from '@client/contract/saleBills';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { TableColumn } from '@/components/color-size-table/ColorSizeTable';
import type { ColorGroup } from '@/components/color-size-table/colorGroups';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { type LineTable, lineColumns, lineTable } from '@/pages/sale-flow/lineTable';
import { SaleBillListStore } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { classification } from '../classification';

const { t } = i18n;

const ONLY_SELF_KEY = 'showSelfCache';
export const BY_CUSTOMER = 0;

export type OwedRow = OwedGroup | SaleBillRow;
/**
 * Judges a row by its own shape, not by `activeIndex`, so the answer stays right for a row at hand
 * after the tab has changed.
 */
export const isCustomerRow = (row: OwedRow): row is OwedGroup => 'dwId' in row;

interface OwedQuestion extends ListQuestion {
  scope: { segment: number; shopId?: string; relatedDeliverId?: string };
}

/** What is still owed of one style, by customer or by sales bill. */
@injectable()
export class GoodsOweStaiticStore extends PageTableBaseStore<OwedRow, { restNum?: string }> {
  propdresStyleid = '';
  /** Anything but a number above 0 means all shops. */
  shopId = '';
  @observable activeIndex = BY_CUSTOMER;
  @observable customerCount = 0;
  @observable orderCount = 0;
  @observable oweSumTotal = '0';
  /** Only the user's own customers. It does not apply to the bills. */
  @observable onlySelf = false;
  /** The cards whose rows have loaded, by customer. Replaced with each first page. */
  @observable.ref cards = observable.map<string, { isExpand: boolean; colorGroups: ColorGroup<OwedGroup>[] }>(
    [],
    { deep: false },
  );

  /**
   * The segment of the latest request. `onPageLoaded` goes by this and not by `activeIndex`, which
   * may have changed while the answer was on its way.
   */
  private askedSegment = BY_CUSTOMER;

  constructor(
    readonly billStore: SaleBillListStore,
    private readonly api: GoodsStatisticApi,
    private readonly colorSizeDao: ColorSizeDao,
  ) {
    super();
    makeObservable(this);
    this.useArray = true;
    // Neither item starts as selected. Until the user picks one, `getQuestion` falls back to the
    // first, `restNum`.
    this.sortItems = sortItemsOf([
      ['restNum', t('oweNum')],
      ['earliestOwingTime', t('oweTime')],
    ]).map((item) => ({ ...item, selected: false }));
  }

  get tabData(): TableColumn[] {
    const { bizParamsStore } = this.billStore;
    return [
      { key: 'propdresColorName', title: bizParamsStore.getColorName() },
      { key: 'size', title: bizParamsStore.getSizeName() },
      { key: 'invNum', title: t('stock') },
      { key: 'restNum', title: t('_list._tag.owe') },
      { key: 'owingDays', title: t('oweTime'), unit: t('day') },
    ];
  }

  segmentData(): string[] {
    // A count of 0 adds no brackets, so a tab whose segment has not loaded yet shows its bare
    // name; a count of 3 adds （3）.
    const title = (text: string, count: number) => (count > 0 ? punctuate`${text}（${count}）` : text);
    return [title(t('byCustomer'), this.customerCount), title(t('bySalesBill'), this.orderCount)];
  }

  @action changeSegment(index: number): void {
    this.activeIndex = index;
  }

  @action saveSelfSwitch(): void {
    this.onlySelf = !this.onlySelf;
    localStorage.save({ key: ONLY_SELF_KEY, data: this.onlySelf });
  }

  async loadShowSelf(): Promise<void> {
    // Anything but a stored `true` counts as off. The code after the `await` no longer runs inside
    // an action, hence `runInAction`.
    const stored = await loadStored(ONLY_SELF_KEY, isFlag);
    runInAction(() => {
      this.onlySelf = stored === true;
    });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  /**
   * Spreading `false` adds no key. A `shopId` of '' or '0' therefore leaves the shop out of the
   * scope, while '2' yields `shopId: '2'`. The `!` relies on the two sort items that the
   * constructor sets.
   */
  protected getQuestion(): OwedQuestion {
    const { key, sortMode } = this.sortItems.find(({ selected }) => selected) ?? this.sortItems[0]!;
    return {
      ...super.getQuestion(),
      sort: { sortField: key, sortfieldOrder: sortMode },
      scope: {
        segment: this.activeIndex,
        ...(Number(this.shopId) > 0 && { shopId: this.shopId }),
        ...(this.onlySelf && { relatedDeliverId: String(this.billStore.userStore.user?.id) }),
      },
    };
  }

  protected requestPage({
    sort,
    scope: { segment, ...filter },
  }: OwedQuestion): Promise<PageAnswer<OwedRow, { restNum?: string }>> {
    const { pageNo, pageSize, propdresStyleid: styleId } = this;
    // Noted before the request goes out, so that the answer is counted under the segment it was
    // asked for.
    this.askedSegment = segment;
    if (segment === BY_CUSTOMER) {
      const order = { orderBy: sort.sortField, orderByDesc: sort.sortfieldOrder };
      return this.api.fetchSaleDeliverSumByGroup({
        ...{ pageNo, pageSize },
        search_sum: 1,
        jsonParam: { ...order, ...filter, styleId, disType: OwedGrouping.customer },
      });
    }
    // The bill request names the date field `prodate`, so a sort by `earliestOwingTime` is renamed
    // and its direction kept; `restNum` passes unchanged. Of the filter, just the shop is handed
    // on.
    const order = { ...sort, ...(sort.sortField === 'earliestOwingTime' && { sortField: 'prodate' }) };
    return this.api.fetchSalesList({
      ...this.getCommonParam(),
      type: '21',
      jsonparam: {
        ...order,
        invalidflag: 0,
        styleid: styleId,
        deliverFlag: 5,
        returnDresCountFlag: 1,
        hasRestSumOnly: 1,
        shopid: filter.shopId,
      },
    });
  }

  /**
   * Later pages leave the counts and the cards alone. A first page of bills sets `orderCount` and
   * keeps the customer count and the total of the last customer load. `||` turns an empty sum into
   * '0' as well as a missing one.
   */
  protected onPageLoaded({ count, data }: PageAnswer<OwedRow, { restNum?: string }>, isFirst: boolean): void {
    if (!isFirst) return;
    // A new map instead of an emptied one: a card request still under way holds the old map and
    // writes there, so rows fetched under the earlier filter can't appear in the new list.
    this.cards = observable.map([], { deep: false });
    if (this.askedSegment !== BY_CUSTOMER) {
      this.orderCount = count ?? 0;
      return;
    }
    this.customerCount = data?.count ?? 0;
    this.oweSumTotal = data?.sum?.restNum || '0';
  }

  getItemFormModel(row: OwedRow): TableListCellItem<OwedRow> {
    return isCustomerRow(row) ? { key: row.dwId, originData: row } : this.billRowOf(row);
  }

  /** The row of the sales list, without its actions. */
  private billRowOf(bill: SaleBillRow): TableListCellItem<SaleBillRow> {
    this.billStore.saveTheme(this.theme);
    return { ...this.billStore.getItemFormModel(bill), swipeoutItems: [], ...lineTable(this.billColumns) };
  }

  /**
   * Shared by the bill rows and by the lines that `loadBillLines` fetches, so that both use the
   * same columns.
   */
  private get billColumns() {
    return lineColumns(this.billStore.bizParamsStore);
  }

  async loadBillLines(pk: string): Promise<LineTable> {
    const { details } = await this.billStore.api.fetchSalesBillForm({ jsonparam: { pk }, pagesize: 0 });
    return lineTable(this.billColumns, details);
  }

  /** Opens or closes a customer's card. It opens only when its rows are there; a failure rejects. */
  async loadExpandDetailData({ dwId }: Pick<OwedGroup, 'dwId'>): Promise<void> {
    // The map is taken before the `await`, so the result goes to the list that the tap belonged
    // to, even if a first page has replaced `cards` meanwhile.
    const { cards } = this;
    const card = cards.get(dwId);
    // Rows fetched once are reused, so closing and reopening sends no request. Without a card,
    // `!undefined` opens it; an open one gets `false`. If `fetchCard` rejects, `set` is not
    // reached and the card stays absent.
    const colorGroups = card?.colorGroups ?? (await this.fetchCard(dwId));
    runInAction(() => cards.set(dwId, { colorGroups, isExpand: !card?.isExpand }));
  }

  /**
   * Asks with the same shop and own-customer filter as the list, so that the details match the
   * customer's figure. `segment` is taken out because it merely chooses the endpoint.
   * `classification` groups by `colorName`, which is why `color` is copied to that name.
   */
  private async fetchCard(dwId: string): Promise<ColorGroup<OwedGroup>[]> {
    const { segment: _, ...filter } = this.getQuestion().scope;
    const { data } = await this.api.fetchSaleDeliverSumByGroup({
      pageNo: 1,
      pageSize: 999999,
      search_sum: 0,
      jsonParam: { ...filter, disType: OwedGrouping.sku, styleId: this.propdresStyleid, dwId },
    });
    return classification(
      (data?.rows ?? []).map((row) => ({ ...row, colorName: row.color })),
      this.colorSizeDao,
    );
  }
}
