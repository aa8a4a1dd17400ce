/*
 * Keeps the form as a map from request parameter to row, and derives the shown rows, the check for
 * a complete form and the request from that one map. Input from the view arrives through `setDate`
 * and `choose`, which both end in `updateItemForKey`. The partner's info is kept beside the form
 * and is not part of the request.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { action, computed, makeObservable, observable } from 'mobx';
import {
  checkedOption,
  type ExportForm,
  type ExportOption,
  type ExportRow,
  getItem,
  orderOptions,
  targetOptions,
  withChecked,
} from './ExportForm';

/**
 * A date or picked row counts by the value it sends, the others by their checked option.
 */
const isFilled = ({ type, paramValue, dataSource }: ExportRow) =>
  type === 'date' || type === 'push' ? Boolean(paramValue) : Boolean(checkedOption(dataSource));

/** The export of a partner's statement: its period, order and template. */
export class PdfExportBaseStore implements ExportForm {
  /**
   * The map is shallow, so observers notice a replaced row but not an edit inside one.
   */
  readonly rowsMap = observable.map<string, ExportRow>([], { deep: false });
  @observable title = i18n.t('exportAccount');
  /** The partner whose statement is exported. */
  @observable.ref dwxxInfo: { name?: string } = {};

  /** `orders` are the orders that the user can choose from. */
  constructor(private readonly orders: () => readonly ExportOption[] = orderOptions) {
    makeObservable(this);
    // `orders` is called during this reset, before the fields of a subclass are set, so it must
    // not read them.
    this.reset(false);
  }

  /** Restores the initial form. With `clear` the dates are empty, otherwise they are today. */
  @action reset(clear: boolean): void {
    const date = clear ? '' : dateUtil.currentDate();
    const dateRow = (key: string, title: string) =>
      getItem({ key, title, type: 'date', value: date, paramValue: date, isRequired: true });
    // The view takes the first date row as the start of the period, so the start has to come
    // first.
    const rows = [
      dateRow('prodate1', i18n.t('startDate')),
      dateRow('prodate2', i18n.t('endDate')),
      getItem({
        key: 'orderby',
        title: i18n.t('accountSortBy'),
        type: 'dropdown',
        dataSource: this.orders(),
      }),
      getItem({
        key: 'target',
        title: i18n.t('exportWay'),
        type: 'checked',
        isRequired: true,
        dataSource: targetOptions(),
      }),
    ];
    // Setting an existing key keeps its position, so a reset does not reorder the form.
    for (const row of rows) this.rowsMap.set(row.key, row);
  }

  @computed get rows(): ExportRow[] {
    return [...this.rowsMap.values()];
  }

  /** The title of the chosen template. */
  @computed get exportByTitle(): string {
    return checkedOption(this.rowsMap.get('target')?.dataSource)?.title ?? '';
  }

  /**
   * The order is not required here, so two dates and a template are enough.
   */
  @computed get canExport(): boolean {
    return this.rows.every((row) => !row.isRequired || isFilled(row));
  }

  /**
   * Ignores an unknown key, which would otherwise add an incomplete row.
   */
  @action updateItemForKey(key: string, changes?: Partial<ExportRow>): void {
    const row = this.rowsMap.get(key);
    if (row && changes) this.rowsMap.set(key, { ...row, ...changes });
  }

  setDate(key: string, date: string): void {
    this.updateItemForKey(key, { value: date, paramValue: date });
  }

  choose(key: string, option: string): void {
    this.updateItemForKey(key, { dataSource: withChecked(this.rowsMap.get(key)?.dataSource ?? [], option) });
  }

  /** The request parameters. */
  getParam(): Record<string, unknown> {
    // Dates are sent even when they are empty, while a list without a checked option leaves its
    // key out: with only template 14493 chosen, the result has both dates and `target`, but no
    // `orderby`.
    const entries = this.rows.flatMap(({ key, type, paramValue, dataSource }) => {
      if (type === 'date' || type === 'push') return [[key, paramValue]];
      const option = checkedOption(dataSource);
      return option?.key ? [[key, option.key]] : [];
    });
    return { exportPdf: 1, ...Object.fromEntries(entries) };
  }

  @action setDwxx(info: { name?: string }): void {
    this.dwxxInfo = info;
  }

  getDwxx(): { name?: string } {
    return this.dwxxInfo;
  }
}
