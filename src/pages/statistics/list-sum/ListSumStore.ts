import type { ListResult } from '@client/contract/operation';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, makeObservable, observable } from 'mobx';
import type { ReactElement } from 'react';
import type { Figure } from '@/components/figure-band/FigureBand';
import { FigureStore } from '@/components/shop-period/FigureStore';
import type { ListTableCell, ListTableHead } from '@/components/sort-bar/ListTableView';
import type { UserStore } from '@/core/session/UserStore';

/** A ranking or list under the totals of a shop and a period. */
export abstract class ListSumStore<Row = object, Sums = Partial<Row>> extends FigureStore {
  abstract readonly title: string;
  /** The rows are ranked. Their first column, with a head of its own, is then the rank. */
  readonly isRanking: boolean = true;
  abstract readonly tableHead: readonly ListTableHead[];
  /** The least width of each column. */
  abstract readonly widthArr: readonly number[];

  readonly list = new PagedRows<Row>({ keyOf: (row) => this.keyOf(row) });
  @observable.ref headerFigures: readonly Figure[] = [];
  /** Shown beside the title, for example a link to another page. */
  @observable.ref rightItem?: ReactElement;

  constructor(userStore: UserStore) {
    super(userStore);
    makeObservable(this);
  }

  /** Disables the link in `rightItem`. */
  get disablePress(): boolean {
    return false;
  }

  protected abstract keyOf(row: Row): string;
  protected abstract requestPage(page: PageRequest): Promise<ListResult<Row, Sums>>;
  protected abstract headerFiguresOf(sums: Partial<Sums>): Figure[];
  /** The cells of a row, after its rank if it has one. */
  protected abstract cellsOf(row: Row): ListTableCell[];

  @action setRightItem(rightItem?: ReactElement): void {
    this.rightItem = rightItem;
  }

  /** Loads the totals and the pages that are shown if `refresh`, otherwise the next page. */
  async load(refresh = true): Promise<void> {
    const { list } = this;
    const fetchPage = async (page: PageRequest) => {
      const response = await this.requestPage(page);
      const show = (isFirst: boolean) => this.saveResponseData(response, isFirst);
      return { rows: response.dataList, show };
    };
    if (!refresh) {
      await list.load(false, fetchPage);
      return;
    }
    // A failed reload keeps the rows, since those of another shop or period have been removed.
    const reload = () => (list.pageNo ? list.reloadShown() : list.load(true, fetchPage));
    await this.showFigures(reload, () => {});
  }

  /** Takes the totals of the first page. */
  saveResponseData({ sumrow }: ListResult<Row, Sums>, refresh: boolean): void {
    if (refresh) this.headerFigures = this.headerFiguresOf(sumrow ?? {});
  }

  get tableRows(): ListTableCell[][] {
    return this.list.rows.map((row) => [...(this.isRanking ? [''] : []), ...this.cellsOf(row)]);
  }

  protected clear(): void {
    this.list.clear();
    this.headerFigures = this.headerFigures.map((figure) => ({ ...figure, value: '-' }));
  }
}
