import { injectable } from '@client/base/container/storeContainer';
import type { BuyerBillRow, BuyerRow, StyleFigureFilter } from '@client/contract/goodsStatistics';
import { columnSortParams } from '@client/vek-component/table/columnSort';
import { action, computed, makeObservable, observable } from 'mobx';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import type { BuyerColumn } from './buyerColumns';

/** A paged list about one style, shown as a table of its records. Set `scope` before the first load. */
export abstract class StyleRecordsStore<Row extends object> extends PageTableBaseStore<Row> {
  scope: Partial<StyleFigureFilter> = {};

  constructor() {
    super();
    makeObservable(this);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  getItemFormModel(originData: Row) {
    return { originData };
  }

  @computed get records(): Row[] {
    return this.rows.map(({ originData }) => originData);
  }
}

/** All customers who bought the style. */
@injectable()
export class BuyerListStore extends StyleRecordsStore<BuyerRow> {
  @observable.ref columns: readonly BuyerColumn[] = [];

  constructor(private readonly api: GoodsStatisticApi) {
    super();
    makeObservable(this);
  }

  @action setColumns(columns: readonly BuyerColumn[]): void {
    this.columns = columns;
  }

  protected getQuestion(): ListQuestion {
    return { ...super.getQuestion(), sort: columnSortParams(this.columns) };
  }

  protected requestPage({ sort }: ListQuestion) {
    return this.api.fetchGoodsSaleCustomerBuyData({
      ...this.getCommonParam(),
      ...sort,
      jsonparam: this.scope,
    });
  }
}

/** The bills on which one customer bought the style, or one colour and size of it. */
@injectable()
export class GoodsCustomerBuyFlowStore extends StyleRecordsStore<BuyerBillRow> {
  constructor(private readonly api: GoodsStatisticApi) {
    super();
  }

  protected requestPage() {
    return this.api.fetchCustomerBuyBills({ ...this.getCommonParam(), jsonparam: this.scope });
  }
}
