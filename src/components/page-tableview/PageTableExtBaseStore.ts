import { container } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import type { DayRange, Period } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import type { DecimalValue } from '@client/base/math/decimalMath';
import { sortParamsOf } from '@client/vek-component/list/sortItems';
import { columnSortParams, pressColumn } from '@client/vek-component/table/columnSort';
import type { TableViewColumn } from '@client/vek-component/table/TableView';
import { action, computed, makeObservable, observable, override } from 'mobx';
import type { RangeValue } from '@/components/list-filter/FilterRowsStore';
import { type FilterRules, PAGE_TABLE_EXT_RULES } from '@/components/list-filter/FilterRules';
import type { FilterDefaults, FilterParams, FilterValue } from '@/components/list-filter/filterRow';
import type { CellIconSource } from '@/components/table-list-cell/CellIcon';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type ListQuestion, PageTableBaseStore } from './PageTableBaseStore';

export type ListMode = 'list' | 'table';

/** The handle of a `PageTableExtView`. */
export interface PageTableHandle {
  getMode(): ListMode;
  /** Reloads the list if the other mode has another sort. */
  setMode(mode: ListMode): void;
  clearSearch(): void;
}

export type PageTableColumn<Row extends object = object> = TableViewColumn<TableListCellItem<Row>>;

export interface PayMethodChip {
  type: string;
  title: string;
  value: string;
  icon: CellIconSource;
}

/** A paged list store with a date range of its own and a table mode with sortable columns. */
export abstract class PageTableExtBaseStore<
  Row extends object = object,
  Sums extends object = Partial<Row>,
> extends PageTableBaseStore<Row, Sums> {
  /** At first today. With `searchConfig.showDate` it is part of every request's filter. */
  protected readonly period = new ChosenPeriod();
  @observable mode: ListMode = 'list';
  /** The list has no cards to switch to. */
  @observable isTableOnly = false;
  /** Without columns there is no table mode. */
  @observable.ref columns: readonly PageTableColumn<Row>[] = [];
  @observable sortHidden = false;
  /** Set by the view while it is mounted. */
  @observable.ref tableInstance?: PageTableHandle;

  /** Titles of the pay methods by their field in a record. */
  payType: Record<string, string> = {
    weixinpay: i18n.t('wechat'),
    alipay: i18n.t('alipay'),
    cash: i18n.t('cash'),
    card: i18n.t('cardPay'),
    remit: i18n.t('remittance'),
    distribretsum: i18n.t('agencyPay'),
  };

  /** The search bar's dates are sent under this name followed by "1" and "2". */
  protected dateKey = 'prodate';
  protected readonly filterRules: FilterRules = PAGE_TABLE_EXT_RULES;

  constructor() {
    super();
    makeObservable(this);
  }

  /** "YYYY-MM-DD", or empty for an open start. */
  get startDate(): string {
    return this.period.start;
  }
  /** "YYYY-MM-DD", or empty for an open end. */
  get endDate(): string {
    return this.period.end;
  }

  @computed get DateItem(): DayRange {
    return { start: this.startDate, end: this.endDate };
  }

  get isTableMode(): boolean {
    return (this.isTableOnly || this.mode === 'table') && this.columns.length > 0;
  }

  /** The sort of the current mode. */
  get sortParams(): ListQuestion['sort'] {
    return this.isTableMode ? columnSortParams(this.columns) : sortParamsOf(this.sortItems);
  }

  protected getQuestion(): ListQuestion & { dates: Period } {
    const question = super.getQuestion();
    const filter = { ...question.filter, ...(this.searchConfig.showDate && this.dateParams(this.dateKey)) };
    // `dates` keeps old rows from staying under new dates, also in a store that sends the dates itself.
    return { ...question, sort: this.sortParams, filter, dates: this.DateItem };
  }

  /** With `splitDate` the store's dates are added, even if they are empty. */
  getFilterParam({ dateKey = 'prodate', splitDate = false } = {}): FilterParams {
    return { ...super.getFilterParam(), ...(splitDate && this.dateParams(dateKey)) };
  }

  /** Whether an open end of the period is sent as an empty text. Otherwise it is left out. */
  protected get sendsOpenDates(): boolean {
    return true;
  }

  private dateParams(key: string): FilterParams {
    const { startDate, endDate, sendsOpenDates } = this;
    return {
      ...((startDate || sendsOpenDates) && { [`${key}1`]: startDate }),
      ...((endDate || sendsOpenDates) && { [`${key}2`]: endDate }),
    };
  }

  /** Restores the saved filters and loads the first page. */
  async prepareFilter(): Promise<Row[]> {
    await this.loadLastFilter();
    return this.load(true);
  }

  saveFilterToLocal(params?: FilterParams): void {
    super.saveFilterToLocal(params);
    const { prodate1, prodate2 } = params ?? {};
    const savesDates = this.filterKeysShouldSaved().some((key) => key === 'prodate1' || key === 'prodate2');
    if (savesDates && prodate1 && prodate2) this.setDate(String(prodate1), String(prodate2));
  }

  @override defaultFilterUpdate(values: FilterDefaults): void {
    const dates = values['prodate'] ?? values['proDate'];
    if (dates) this.setDate(dates.start ?? '', dates.end ?? '');
    super.defaultFilterUpdate(values);
  }

  /** An empty `value` keeps the row's label. */
  changeFilterParam(key: string, paramValue: FilterValue | RangeValue | undefined, value?: string): void {
    super.changeFilterParam(key, paramValue, value || undefined);
  }

  /** The caller must reload the list. */
  @action setDate(start: string, end: string): void {
    this.period.choose({ start, end });
  }

  moveDatesOn(): boolean {
    const hasMoved = this.period.moveOn();
    return super.moveDatesOn() || hasMoved;
  }

  /** The caller must reload the list. */
  @action onColSortItemClick(column: Pick<PageTableColumn, 'dataIndex' | 'key'>): void {
    this.columns = pressColumn(this.columns, column);
  }

  @action setMode(mode: ListMode): void {
    this.mode = mode;
  }

  @action setTableInstance(handle: PageTableHandle | undefined): void {
    this.tableInstance = handle;
  }

  /** One chip for each pay method with a positive amount. */
  getPayMethods(record: object): PayMethodChip[] {
    const amounts = record as Record<string, unknown>;
    return Object.entries(this.payType)
      .filter(([type]) => Number(amounts[type]) > 0)
      .map(([type, title]) => ({
        type,
        title,
        value: container.resolve(BizParamsStore).moneyText(amounts[type] as DecimalValue),
        icon: 'money',
      }));
  }
}
