/*
 * Holds the records, tabs, counts and general information of one bill for the two history pages.
 * `setParam` has to come first: it sets the bill, chooses the tab and thereby the record kinds to
 * ask for. The base class then pages through the records by way of `getQuestion` and
 * `requestPage`, which turns each record into a card. The counts for the print and share tabs are
 * loaded separately, so their failure does not affect the list.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { type GeneralInfo, type SummaryRow } from '@client/contract/billHistory';
import { ServerBillType } from '@client/contract/bills';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { kindOfServerType } from '@/billing/kinds/allKinds';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { showsAmounts } from '../detail/billKinds';
import { BillHistoryApi } from './BillHistoryApi';
import type { BillHistoryParams } from './BillHistoryParams';
import { getOptypeName, opTypesMap, type RecordCard, recordCard, type TabKey } from './recordCard';

/** The fields with the creator, the time of creation, the last operator and the time of that operation. */
const PEOPLE_FIELDS: Partial<Record<string, (keyof GeneralInfo)[]>> = {
  saleOrder: ['createrName', 'createoptime', 'opstaffName', 'optime'],
  purchaseOrder: ['createrName', 'createoptime', 'opname', 'optime'],
};
/**
 * The same four positions, read in this order by `generalInfoItems`. Here `opname` is the creator,
 * while for a purchase order it is the last operator.
 */
const DEFAULT_PEOPLE_FIELDS: (keyof GeneralInfo)[] = [
  'opname',
  'optime',
  'updateopstaffName',
  'updateoptime',
];

/** A two-digit year, and the time to the minute. */
export const formatShowTime = (time = ''): string => time.slice(2, 16);

type HistoryAnswer = PageAnswer<RecordCard, object> & { generalInfo?: GeneralInfo };

/** The records of one bill, for both history pages. */
@injectable()
export class BillChangeTrackStore extends PageTableBaseStore<RecordCard, object> {
  /**
   * Observed by reference, so that a page can compare it with its own route parameters.
   */
  @observable.ref param: BillHistoryParams = { billid: '', billType: 0 };
  /** The record kinds to load, joined by ","; empty for all. */
  opTypes = '';
  /**
   * Counts within `tabItems`, which leaves out hidden tabs, so the same number can mean different
   * tabs for different bills.
   */
  @observable activeItemIndex = 0;
  @observable.ref generalInfo?: GeneralInfo;
  @observable.ref summaryData: Partial<Record<TabKey, SummaryRow[]>> = {};
  /**
   * One for each tab, so that asking for the shares does not discard an answer about prints that
   * is still on its way.
   */
  private readonly summaryRequests = { print: new LatestRequest(), share: new LatestRequest() };

  constructor(
    private readonly api: BillHistoryApi,
    readonly permissionSvc: PermissionSvc,
    readonly bizparamStore: BizParamsStore,
    private readonly appStore: AppStore,
  ) {
    super();
    this.searchConfig = { hidden: true };
    makeObservable(this);
  }

  /** Without `opTypes` the records follow the tab, which starts as that of `activeKey`. */
  @action setParam(param: BillHistoryParams, opTypes?: string) {
    // Must be set before the tab is chosen, because the tabs depend on the kind of bill.
    this.param = param;
    // An unknown, missing or hidden `activeKey` gives -1, which becomes 0, the first tab.
    this.setActiveItemIndex(
      Math.max(
        0,
        this.tabItems.findIndex(({ key }) => key === param.activeKey),
      ),
    );
    // Has to follow `setActiveItemIndex`, which overwrites `opTypes` with the kinds of the tab. An
    // empty string counts as given and asks for all kinds.
    this.opTypes = opTypes ?? this.opTypes;
  }

  private get kind() {
    return kindOfServerType(this.param.billType);
  }

  canSeeBillChange(): boolean {
    const right = this.kind?.rights?.changeHistory;
    // The permission is asked for if the kind of bill names a right for it; a kind without one
    // shows its changes to everybody.
    return this.appStore.isVavUzo || !right || this.permissionSvc.hasPermission(right.id);
  }

  /**
   * A tab with a falsy title is dropped. If the user may not see changes and the bill has no
   * deliveries, "all", "send" and "change" go, and index 0 is "ver" instead of 3.
   */
  @computed get tabItems() {
    const seesChanges = this.canSeeBillChange();
    const sendTitle = this.kind?.side === 'sale' ? 'sendGoods' : 'receiveGoods';
    const titles: [TabKey, TextKey | false | undefined][] = [
      ['all', seesChanges && 'allChanges'],
      ['send', this.kind?.deliveredBy !== undefined && sendTitle],
      ['change', seesChanges && '_detail.changes'],
      ['ver', '_billing.offset'],
      ['print', 'print'],
      ['share', '_detail.shares'],
    ];
    return titles.flatMap(([key, title]) => (title ? { key, item: { title: i18n.t(title) } } : []));
  }

  get activeKey(): TabKey | undefined {
    return this.tabItems[this.activeItemIndex]?.key;
  }

  /** Drops the records of the tab before. The caller loads the new ones. */
  @action setActiveItemIndex(index: number) {
    this.activeItemIndex = index;
    // `activeKey` follows the index set just above, so the order of these lines matters. With no
    // tab at that index, the kinds of "all" apply.
    this.opTypes = opTypesMap[this.activeKey ?? 'all'];
    this.clearList();
  }

  /** The deliveries of this bill are bills of their own. */
  get showNewSend(): boolean {
    // `billType` is a number in the parameters and is turned into text for the comparison.
    return this.bizparamStore.getUseSaleSeparate() && String(this.param.billType) === ServerBillType.sale;
  }

  protected override getQuestion(): ListQuestion {
    return { sort: {}, searchText: '', filter: this.opTypes ? { opTypes: this.opTypes } : {} };
  }

  protected async requestPage({ filter }: ListQuestion): Promise<HistoryAnswer> {
    // Kept from before the request, so that the amounts are judged by the bill that was asked
    // about, even if `setParam` is called meanwhile.
    const { param } = this;
    const paging = { curpageno: this.pageNo, pagesize: this.pageSize };
    // Later spreads win, so the filter and the paging take precedence over fields of the same name
    // in `param`.
    const answer = await this.api.fetchSalesBillChangeHistory({ ...param, ...filter, ...paging });
    const withAmounts = showsAmounts(param.billType, this.bizparamStore);
    const dataList = (answer.dataList ?? []).map((record) => recordCard(record, withAmounts));
    return { dataList, count: answer.count, generalInfo: answer.generalInfo };
  }

  protected override onPageLoaded({ generalInfo }: HistoryAnswer) {
    // Each loaded page replaces the information; an answer without any clears it.
    this.generalInfo = generalInfo;
  }

  getItemFormModel(card: RecordCard) {
    return { key: card.id, originData: card };
  }

  /** Loads the counts of the print or the share tab, if it is active. A failure keeps the counts from before. */
  async loadSummaryData(): Promise<void> {
    // Read once, so that the answer is stored under the tab it was asked for, even if the user has
    // moved on.
    const key = this.activeKey;
    if (key !== 'print' && key !== 'share') return;
    const isNewest = this.summaryRequests[key].start();
    try {
      // The function is called without its object, so neither of the two may depend on `this`.
      const fetchCounts = key === 'print' ? this.api.fetchPrintCount : this.api.fetchShareCount;
      const { data } = await fetchCounts({ billid: this.param.billid });
      runInAction(() => {
        if (isNewest())
          this.summaryData = { ...this.summaryData, [key]: this.filterPrintSummary(data?.rows ?? []) };
      });
    } catch (error) {
      kwlog(`loadSummaryData: ${error}`);
    }
  }

  /** Leaves out the kinds of print that the bill's kind does not have. */
  filterPrintSummary(rows: SummaryRow[]): SummaryRow[] {
    const kinds = this.kind?.detail?.prints;
    // Rows that are not prints pass, so share counts can go through the same filter. A kind
    // without a `prints` list keeps all its rows, while an empty list removes every print.
    return rows.filter(
      ({ opType }) => getOptypeName(String(opType)) !== 'print' || !kinds || kinds.includes(String(opType)),
    );
  }

  get generalInfoItems(): { title: string; titleValue: string }[] {
    const {
      generalInfo: info,
      param: { type = '' },
    } = this;
    if (!info || type === 'goods' || type === 'customer') return [];
    const [creator, created, operator, operated] = (PEOPLE_FIELDS[type] ?? DEFAULT_PEOPLE_FIELDS).map(
      (field) => String(info[field] ?? ''),
    );
    // A time such as "2024-03-05 14:07:09" becomes "24-03-05 14:07". A count of 0 becomes the text
    // "0", which is truthy and keeps its row; missing values end up empty and lose theirs below.
    const rows: [TextKey, string | undefined][] = [
      ['recordCreatedBy', creator],
      ['recordCreatedAt', formatShowTime(created)],
      ['billHistoryOperator', operator],
      ['billHistoryOperationTime', formatShowTime(operated)],
      ['timesChanged', info.modifyCount === undefined ? undefined : String(info.modifyCount)],
      ['printedAt', formatShowTime(info.printtime)],
    ];
    return rows.flatMap(([title, titleValue]) => (titleValue ? { title: i18n.t(title), titleValue } : []));
  }
}
