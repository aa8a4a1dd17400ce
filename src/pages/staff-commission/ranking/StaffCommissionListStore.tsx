/*
 * Holds the state of the staff commission ranking: the chosen shop and period, the enabled rule,
 * and the table's columns, requests and sum bar. The base class drives the paging and calls the
 * protected methods here to describe the question, fetch a page, detect the end and build the
 * sums. Shop and period go into the question's scope, from which the request is made, so a change
 * to either has an effect only once the list is reloaded. The rule is fetched separately and
 * guards against overlapping requests by itself. The screen should restore the stored shop before
 * the first load.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, type Period, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isId } from '@client/base/storage/shapes';
import type { CommissionFigures, CommissionScope, RankingRow, RuleRecord } from '@client/contract/commission';
import type { Id, NamedId } from '@client/contract/session';
import { Rank } from '@client/vek-commission/ranking/Rank';
import { SUMMARY_FIGURES } from '@client/vek-commission/summaryFigures';
import type { PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import {
  type PageTableColumn,
  PageTableExtBaseStore,
} from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { UserStore } from '@/core/session/UserStore';
import { StaffCommissionApi } from '../StaffCommissionApi';

const SHOP_KEY = 'StaffCommissionListCurrentInvCacheKey';
/**
 * Marks the entry for all shops in the menu and in storage. It is not sent to the service:
 * `shopId` turns it into undefined.
 */
const ALL_SHOPS_ID = -1;

export const initialPeriod = () => convertRangeToDate(TimeRangeValue.LAST_30_DAYS);

const allShops = (): NamedId => ({ id: ALL_SHOPS_ID, name: i18n.t('allShops') });

/**
 * A function rather than a constant, so the titles are translated when a store is created and not
 * when the module is loaded. Each `dataIndex` has a matching key in `tableData` of
 * `getItemFormModel`; keep the two in step when adding a column.
 */
const columns = (): PageTableColumn<RankingRow>[] => [
  {
    dataIndex: 'rank',
    title: i18n.t('rank'),
    width: 62,
    disableSort: true,
    render: ({ originData }) => <Rank rank={originData.rank} />,
  },
  { dataIndex: 'deliverName', title: i18n.t('salesperson'), width: 100, disableSort: true },
  { dataIndex: 'actualSalesNum', title: i18n.t('num'), width: 100, isFigure: true },
  { dataIndex: 'actualSalesSum', title: i18n.t('realSaleSum'), width: 100, isFigure: true },
  { dataIndex: 'collectionMoney', title: i18n.t('amountReceived'), width: 100, isFigure: true },
  {
    dataIndex: 'performance',
    title: i18n.t('staffCommission.commission'),
    width: 106,
    isFigure: true,
    fixed: 'right',
  },
];

type RankingQuestion = ListQuestion & { dates: object; scope: CommissionScope };

@injectable()
export class StaffCommissionListStore extends PageTableExtBaseStore<RankingRow, Partial<CommissionFigures>> {
  /** The screen restores the shop first. */
  autoLoadEnable = false;
  emptyText = i18n.t('staffCommission.noSales');

  @observable.ref currentInv = allShops();
  /** Empty if no rule is enabled. */
  @observable.ref currentRuleConfigInfo: Partial<RuleRecord> = {};
  /** False while it is unknown whether a rule is enabled. */
  @observable isRuleLoaded = false;

  /**
   * Numbers the rule requests apart from the list's, so that reloading one does not cancel the
   * other.
   */
  private readonly ruleRequests = new LatestRequest();

  constructor(
    private readonly api: StaffCommissionApi,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
    this.setPeriod(initialPeriod());
    // Automatic loading is off, so the list is marked as refreshing from the start, which covers
    // the time in which the stored shop is read.
    this.setRefreshState(RefreshState.HeaderRefreshing);
    this.updateSearchConfig({ hidden: true });
    runInAction(() => {
      this.columns = columns();
      this.isTableOnly = true;
    });
  }

  get date(): Period {
    return this.DateItem;
  }

  /** The caller must reload the list. */
  setPeriod({ start, end }: Period): void {
    this.setDate(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
  }

  @computed get shopSelectItems(): NamedId[] {
    return [allShops(), ...this.userStore.showShopData.map(({ id, name }) => ({ id, name }))];
  }

  /** Undefined for all shops. */
  get shopId(): Id | undefined {
    // The strict comparison works after a restore too, because `restoreCurrentInv` picks an entry
    // of `shopSelectItems`, whose id is the number -1, and not the stored value itself.
    return this.currentInv.id === ALL_SHOPS_ID ? undefined : this.currentInv.id;
  }

  /** The caller must reload the list. */
  @action setCurrentInv(shop: NamedId): void {
    this.currentInv = shop;
    // A failed save is ignored: the choice still holds for this screen and is merely not
    // remembered.
    localStorage.save({ key: SHOP_KEY, data: shop.id }).catch(() => {});
  }

  /** The stored shop may be that of another user of the device, so it counts only if this user may see it. */
  async restoreCurrentInv(): Promise<void> {
    // Both sides are compared as strings, so a stored '2' finds a shop with the id 2. If no entry
    // matches, `currentInv` stays as it was, which is all shops on a new store.
    const storedId = String(await loadStored(SHOP_KEY, isId));
    runInAction(() => {
      this.currentInv = this.shopSelectItems.find(({ id }) => String(id) === storedId) ?? this.currentInv;
    });
  }

  async refreshUnDeletePerfRuleInfo(): Promise<void> {
    const isNewest = this.ruleRequests.start();
    const { data } = await this.api.getUnDeletePerfRuleInfo();
    // If two requests overlap, only the answer to the one started last is used, even if the
    // earlier one arrives later. A failure rejects to the caller and leaves the rule and
    // `isRuleLoaded` unchanged.
    if (!isNewest()) return;
    runInAction(() => {
      this.currentRuleConfigInfo = data || {};
      this.isRuleLoaded = true;
    });
  }

  setUpFilterSearchData(): void {}

  /**
   * Adds the shop and the dates to the base question, so that one object captures what is being
   * asked. `requestPage` takes its scope and sort from there, but the page number and size from
   * the store.
   */
  protected getQuestion(): RankingQuestion {
    return {
      ...super.getQuestion(),
      scope: { shopid: this.shopId, prodate1: this.startDate, prodate2: this.endDate },
    };
  }

  protected requestPage({ scope, sort }: RankingQuestion) {
    const { pageNo, pageSize } = this;
    return this.api.findPerfsList({
      ...scope,
      pageNo,
      pageSize,
      isNew: 1,
      orderBy: sort.sortField,
      orderByDesc: sort.sortfieldOrder,
    });
  }

  /**
   * A first page that is not full ends the list at once; after that only an empty page does. With
   * a page size of 20, 19 rows on page 1 are the end, while 5 rows on page 2 still lead to a
   * request for page 3.
   */
  protected isLastPage(rows: readonly RankingRow[], { pageNo, pageSize }: PageRequest): boolean {
    return rows.length < (pageNo === 1 ? pageSize : 1);
  }

  getItemFormModel(row: RankingRow): RankingRow & TableListCellItem<RankingRow> {
    const { rank, deliverName, actualSalesNum, actualSalesSum, collectionMoney, performance } = row;
    return {
      ...row,
      key: row.deliver,
      originData: row,
      tableData: { rank, deliverName, actualSalesNum, actualSalesSum, collectionMoney, performance },
    };
  }

  /**
   * Moves the last figure to the front: [a, b, c] becomes [c, a, b]. `pop` changes only the array
   * newly made by `map`. Figures missing from the answer are dropped, but a sum of 0 stays.
   */
  protected getBottomItems(sums: Partial<CommissionFigures>) {
    const items = SUMMARY_FIGURES.map(([field, title]) => ({
      title: i18n.t(title),
      titleValue: sums[field],
    }));
    // The commission goes first, because the folded sum bar shows only two items.
    return [items.pop()!, ...items].filter(({ titleValue }) => titleValue !== undefined);
  }
}
