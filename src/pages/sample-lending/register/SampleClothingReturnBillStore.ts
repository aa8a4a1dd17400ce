import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { isStoredAlready } from '@client/base/request/Submission';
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
import { newHashKey } from '@/billing/save/BillSaver';
import { UserStore } from '@/core/session/UserStore';
import { SampleClothingLendingApi } from '../SampleClothingLendingApi';
import { SampleClothingReturnFilterStore } from './SampleClothingReturnFilterStore';

export interface LentLine {
  bill: LentBill;
  sku: LentSku;
}

/** The head of a lending, or of a style on it. */
export interface LentHead {
  bill: LentBill;
  style?: LentStyle;
}

/** Registers samples that customers bring back. */
@injectable()
export class SampleClothingReturnBillStore {
  readonly bills = new PagedRows<LentBill>({ keyOf: ({ billId }) => billId, keepsRows: true });
  @observable searchText = '';
  @observable.ref sortItems: readonly SortItem[] = sortItemsOf([
    [DEFAULT_SORT, i18n.t('default')],
    ['billNo', i18n.t('_list._filter.byBill')],
    ['proDate', i18n.t('byDate')],
  ]);
  /** Whether the lendings list their goods. */
  @observable showOtherSpu = true;
  readonly choice: LineChoice<LentLine, LentHead> = new LineChoice(() => this.groups, {
    idOf: ({ sku }) => sku.detId,
    startOf: ({ sku }) => numberOf(sku.restNum),
    // Intended: up to what was lent. The service refuses more than is still out.
    limitsOf: ({ sku }) => ({ highest: numberOf(sku.totalNum) }),
  });
  /** Identifies the submission, so that a retry is not stored twice. Renewed when a save is confirmed. */
  private hashkey: string;

  constructor(
    private readonly api: SampleClothingLendingApi,
    private readonly userStore: UserStore,
    readonly filterStore: SampleClothingReturnFilterStore,
  ) {
    this.hashkey = this.newKey();
    makeObservable(this);
  }

  private newKey(): string {
    return newHashKey(this.userStore.getUserIdentifier());
  }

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
    const params = this.query;
    return this.bills.load(refresh, async (page) => ({ rows: await this.request({ ...page, ...params }) }));
  }

  /** Loads all lendings and checks their lines. */
  async loadAll(): Promise<void> {
    const params = this.query;
    await this.bills.load(true, async () => ({
      rows: await this.request({ pageNo: 1, pageSize: 0, ...params }),
      isLast: true,
    }));
    this.choice.check(this.choice.lines, true, 'all');
  }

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
    return data?.rows ?? [];
  }

  /** The quantities to register, by lending. */
  @computed get checkGroupData() {
    const returned = this.choice.chosen.filter(({ quantity }) => quantity > 0);
    return [...groupBy(returned, ({ line }) => line.bill.billId)].map(([billId, lines]) => ({
      billId,
      details: lines.map(({ line, quantity }) => ({ detId: line.sku.detId, num: quantity })),
    }));
  }

  @action clearCount(): void {
    for (const line of this.choice.lines) this.choice.setQuantity(line, 0);
  }

  async save(): Promise<void> {
    const { hashkey, checkGroupData } = this;
    const { chosen } = this.choice;
    const bills = checkGroupData.map(({ details }) => ({ details }));
    const finish = () => {
      this.hashkey = this.newKey();
      this.choice.reset(chosen.map(({ line }) => line));
      sampleLendingKind.event.emit();
    };
    try {
      await this.api.createRentalBillBatch({ jsonParam: { hashkey, bills } });
    } catch (error) {
      // An earlier try was stored, though its response was lost.
      if (isStoredAlready(error)) finish();
      throw error;
    }
    finish();
  }
}
