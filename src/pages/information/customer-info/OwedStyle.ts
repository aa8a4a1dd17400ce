import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { OwedGroup, OwedLine } from '@client/contract/owedGoods';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';
import {
  type BillGroup,
  buildDetailPageParams,
  classificationByBill,
  hasMoreDetailRows,
  mergeDetailRows,
} from './oweDetailPaging';

/** The state of one owed style's card. It belongs to the row, because the list recycles its components. */
export class OwedStyle {
  @observable expanded = false;
  @observable loading = false;
  @observable hasMore = false;
  @observable.ref detailRows: readonly OwedLine[] = [];
  @observable.ref bills: readonly BillGroup[] = [];
  private page = 0;

  constructor(
    private readonly dwId: string,
    readonly data: OwedGroup,
    private readonly fetchLines: SaleFlowApi['fetchSaleDeliverDetail'],
  ) {
    makeObservable(this);
  }

  private get jsonParam() {
    return { dwId: this.dwId, styleId: this.data.styleId };
  }

  /** The first opening loads the lines. If that fails, the card stays closed. */
  @action async onToggleClick(): Promise<void> {
    if (this.page) this.expanded = !this.expanded;
    else await this.whileLoading(() => this.loadData());
  }

  /** The quantity of a colour and size that all bills owe, of which `detailRows` may have only some. */
  owedOf(color: string, size: string): number {
    const lines = this.bills.flatMap(({ children }) => children);
    const owed = lines.filter((line) => line.color === color && line.size === size);
    return decimalMath.plus(0, ...owed.map(({ restNum }) => restNum));
  }

  async loadMoreDetail(): Promise<void> {
    if (this.hasMore) await this.whileLoading(async () => this.append(await this.fetchNextPage()));
  }

  private async loadData(): Promise<void> {
    const rows = await this.fetchNextPage();
    const { data } = await this.fetchLines({ jsonParam: this.jsonParam });
    runInAction(() => {
      this.append(rows);
      this.bills = classificationByBill(data?.rows);
      this.expanded = true;
    });
  }

  private async fetchNextPage(): Promise<OwedLine[]> {
    const { data } = await this.fetchLines(buildDetailPageParams(this.jsonParam, this.page + 1));
    return data?.rows ?? [];
  }

  /** A line that comes again, because the server's pages have shifted, must not count twice. */
  @action private append(rows: readonly OwedLine[]): void {
    const received = new Set(rows.map(({ detId }) => detId));
    const others = this.detailRows.filter(({ detId }) => !received.has(detId));
    this.page += 1;
    this.detailRows = mergeDetailRows(others, rows);
    this.hasMore = hasMoreDetailRows(rows.length);
  }

  private async whileLoading(load: () => Promise<void>): Promise<void> {
    if (this.loading) return;
    this.setLoading(true);
    await load().catch((error?: Error) => toast.show(error?.message || i18n.t('loadingFailedTryAgain')));
    this.setLoading(false);
  }

  @action private setLoading(loading: boolean): void {
    this.loading = loading;
  }
}
