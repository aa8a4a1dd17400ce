/*
 * Holds the lendings with samples still out and what the user has entered for their return, and
 * sends this to the service. load and loadAll build the same query from search, filter and sort
 * and put the rows into `bills`. From these, `groups` and `lines` are derived for `choice`, which
 * keeps the quantities. save sends those above 0, resets them and announces the change. The
 * setters fetch nothing, so a load has to follow them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { Submission } from '@client/base/request/Submission';
import { searchTermOf } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import type { LentBill, LentSku, LentStyle } from '@client/contract/sampleLendings';
import { LineChoice, type LineGroup } from '@client/vek-component/line-choice/LineChoice';
import {
  DEFAULT_SORT,
  pressSortItem,
  type SortItem,
  sortItemsOf,
} from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable } from 'mobx';
import { sampleLendingKind } from '@/billing/kinds/sampleLending';
import { SampleClothingLendingApi } from '../SampleClothingLendingApi';
import { SampleClothingReturnFilterStore } from './SampleClothingReturnFilterStore';

export interface LentLine {
  bill: LentBill;
  sku: LentSku;
}

/**
 * Builds new objects on each call. A line is therefore recognised by its detId, not by reference.
 */
const linesOf = (bill: LentBill): LentLine[] =>
  bill.spus.flatMap(({ skus }) => skus.map((sku) => ({ bill, sku })));

/** The head of a lending, or of a style on it. */
export interface LentHead {
  bill: LentBill;
  style?: LentStyle;
}

/** Registers samples that customers bring back. */
@injectable()
export class SampleClothingReturnBillStore {
  readonly bills = new PagedRows<LentBill>({
    keyOf: ({ billId }) => billId,
    keepsRows: true,
    // `choice` is declared further down, which works because this callback runs only after the
    // fields are set.
    isChosen: (bill) => linesOf(bill).some((line) => this.choice.enteredOf(line) > 0),
  });
  @observable searchText = '';
  /**
   * With observable.ref only the replacement of the whole list is noticed, which is what
   * onSortItemClick does. Changing an item in place would not update the sort bar.
   */
  @observable.ref sortItems: readonly SortItem[] = sortItemsOf([
    [DEFAULT_SORT, i18n.t('default')],
    ['billNo', i18n.t('_list._filter.byBill')],
    ['proDate', i18n.t('byDate')],
  ]);
  /** Whether the lendings list their goods. */
  @observable showOtherSpu = true;
  /**
   * Gets functions instead of lists, so it follows the rows as they change. Take a line with 5
   * lent and 2 still out: it starts at 2, accepts up to 5, and goes back to 2 when it is checked
   * while its quantity is 0.
   */
  readonly choice: LineChoice<LentLine, LentHead> = new LineChoice(() => this.groups, {
    idOf: ({ sku }) => sku.detId,
    unlisted: () => this.lines,
    startOf: ({ sku }) => numberOf(sku.restNum),
    // Intended: up to what was lent. The service refuses more than is still out.
    limitsOf: ({ sku }) => ({ highest: numberOf(sku.totalNum) }),
    // "Clear" has set the quantities of all lines to 0, with which none would be registered.
    quantityOnCheck: (line, isChecked) =>
      isChecked && !this.choice.quantityOf(line) ? numberOf(line.sku.restNum) : undefined,
  });
  /**
   * One instance serves all calls of save, so what it knows of an unanswered attempt is still
   * there for the next one.
   */
  private readonly submission = new Submission();

  constructor(
    private readonly api: SampleClothingLendingApi,
    readonly filterStore: SampleClothingReturnFilterStore,
  ) {
    // Needed for the MobX decorators of this class to take effect.
    makeObservable(this);
  }

  /**
   * While the goods are hidden, a lending has no style groups and thus no lines here, but `lines`
   * still contains them. The index in the id keeps two entries of the same style on one lending
   * apart.
   */
  @computed private get groups(): LineGroup<LentLine, LentHead>[] {
    return this.bills.rows.map((bill) => ({
      id: bill.billId,
      head: { bill },
      groups: (this.showOtherSpu ? bill.spus : []).map((style, index) => ({
        id: `${bill.billId}_${index}`,
        head: { bill, style },
        lines: style.skus.map((sku) => ({ bill, sku })),
      })),
    }));
  }

  /** The lines of all lendings that are listed, or were when the user has entered something on them. */
  @computed private get lines(): LentLine[] {
    return [...this.bills.rows, ...this.bills.unlisted].flatMap(linesOf);
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  @action toggleOtherSpu(): void {
    this.showOtherSpu = !this.showOtherSpu;
  }

  @action onSortItemClick(item: SortItem): void {
    this.sortItems = pressSortItem(this.sortItems, item);
  }

  /** Loads the first page or the next. */
  load(refresh = true): Promise<unknown> {
    // Read once, so the request and `bills` work with the same query even if the user changes the
    // search meanwhile.
    const params = this.query;
    const fetchPage = async (page: PageRequest) => ({ rows: await this.request({ ...page, ...params }) });
    return this.bills.load(refresh, fetchPage, params);
  }

  /** Loads all lendings and checks their lines. */
  async loadAll(): Promise<void> {
    const params = this.query;
    // One request brings all rows, and isLast says that no page follows.
    const fetchAll = async () => ({
      rows: await this.request({ pageNo: 1, pageSize: 0, ...params }),
      isLast: true,
    });
    await this.bills.load(true, fetchAll, params);
    // Has to wait for the load, since the lines of the choice derive from the loaded rows.
    this.choice.check(this.choice.lines, true, 'all');
  }

  /**
   * Leaves out what is not set. With the term A12, no filter and a sort by billNo in sortMode 1,
   * the result is jsonParam { search: 'A12' }, orderBy 'billNo' and orderByDesc 1. The default
   * sort sends no orderBy at all.
   */
  private get query() {
    const search = searchTermOf(this.searchText);
    const sort = this.sortItems.find(({ key, selected }) => selected && key !== DEFAULT_SORT);
    return {
      jsonParam: { ...this.filterStore.getFilterParam(), ...(search && { search }) },
      ...(sort && { orderBy: sort.key, ...(sort.sortMode === 1 && { orderByDesc: 1 as const }) }),
    };
  }

  private async request(params: PageRequest & { jsonParam: object }): Promise<LentBill[]> {
    const { data } = await this.api.findRentalSumByGroup({ doc_sign: 1, ...params });
    const { rows = [] } = data ?? {};
    // Fills in missing lists of styles and goods, because linesOf and `groups` go through them
    // without a check.
    return rows.map(({ spus = [], ...bill }) => ({
      ...bill,
      spus: spus.map(({ skus = [], ...style }) => ({ ...style, skus })),
    }));
  }

  /** The quantities to register, by lending. */
  @computed get checkGroupData() {
    // Lines that were cleared to 0 may still be chosen, but must not be registered. If 2 and 3
    // pieces remain on two lines of one lending, the result is a single entry with two details.
    const returned = this.choice.chosen.filter(({ quantity }) => quantity > 0);
    return [...groupBy(returned, ({ line }) => line.bill.billId)].map(([billId, lines]) => ({
      billId,
      details: lines.map(({ line, quantity }) => ({ detId: line.sku.detId, num: quantity })),
    }));
  }

  get hasChanges(): boolean {
    return this.lines.some((line) => this.choice.enteredOf(line) > 0);
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  @action clearCount(): void {
    // Writes 0 instead of resetting, and also reaches lendings that are no longer listed but still
    // hold entries.
    for (const line of this.lines) this.choice.setQuantity(line, 0);
  }

  /** Also resolves if an earlier attempt was stored, whose response was lost. The user has been told so. */
  async save(): Promise<void> {
    // Kept from before the request, so that the reset below covers the lines of this attempt.
    const { chosen } = this.choice;
    // The billId has served only for grouping. What is sent names the lines by detId alone.
    const bills = this.checkGroupData.map(({ details }) => ({ details }));
    await this.submission.send({ bills }, (jsonParam) => this.api.createRentalBillBatch({ jsonParam }), {
      marks: chosen.map(({ line }) => line.sku.detId),
    });
    // Reached only when the submission resolves. After a rejection the entries stay, and the user
    // can try again.
    this.choice.reset(chosen.map(({ line }) => line));
    // Carries no pk, since one registration can touch several lendings.
    sampleLendingKind.event.emit();
  }
}
