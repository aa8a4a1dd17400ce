/*
 * Holds the form in three observable pieces, the dates, the orders and the templates, and derives
 * the rows, the check for a complete form and the request from them. The view writes back through
 * `setDate` and `choose`, which find the piece by the key of the row. Each change replaces a whole
 * object or array, because these fields are observed by reference.
 */
import { injectable } from '@client/base/container/storeContainer';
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

interface ExportDates {
  startDate?: string;
  endDate?: string;
}

/**
 * Links the key of a date row, which is also its request parameter, to the field that keeps the
 * date.
 */
const dateFields: Record<string, keyof ExportDates> = { prodate1: 'startDate', prodate2: 'endDate' };

/** The export of a customer's statement in one shop, which needs an order. */
@injectable()
export class CustomerShopCreditDetailsPdfExportStore implements ExportForm {
  @observable title = i18n.t('exportAccount');
  @observable.ref orderItems: readonly ExportOption[] = [];
  @observable.ref exportItems: readonly ExportOption[] = [];
  @observable.ref dateData: ExportDates = {};

  constructor() {
    makeObservable(this);
    // Fills the option lists, which start empty; without this the form would have nothing to
    // choose from.
    this.reset(false);
  }

  /** Nothing is chosen. With `clear` the dates are empty, otherwise they are today. */
  @action reset(clear: boolean): void {
    const today = dateUtil.currentDate();
    this.orderItems = orderOptions();
    this.exportItems = targetOptions();
    this.dateData = clear ? {} : { startDate: today, endDate: today };
  }

  @computed get rows(): ExportRow[] {
    const dateRow = (key: string, title: string, value = '') =>
      getItem({ key, title, type: 'date', value, paramValue: value, isRequired: true });
    const choiceRow = (
      key: string,
      title: string,
      type: 'dropdown' | 'checked',
      dataSource: readonly ExportOption[],
    ) => getItem({ key, title, type, isRequired: true, dataSource });
    // The start date must stay before the end date, because the view takes the first date row as
    // the start.
    return [
      dateRow('prodate1', i18n.t('startDate'), this.dateData.startDate),
      dateRow('prodate2', i18n.t('endDate'), this.dateData.endDate),
      choiceRow('orderby', i18n.t('accountSortBy'), 'dropdown', this.orderItems),
      choiceRow('target', i18n.t('exportWay'), 'checked', this.exportItems),
    ];
  }

  /**
   * All four values are needed, so a template without an order is not enough.
   */
  @computed get canExport(): boolean {
    const { startDate, endDate } = this.dateData;
    const order = checkedOption(this.orderItems)?.key;
    const target = checkedOption(this.exportItems)?.key;
    return Boolean(startDate && endDate && order && target);
  }

  @action updateData(dates: ExportDates = {}): void {
    this.dateData = { ...this.dateData, ...dates };
  }

  /**
   * An index without an option leaves nothing checked: with three orders, index 3 clears the
   * choice and blocks the export.
   */
  @action checkOrderItemAtIndex(index: number): void {
    this.orderItems = withChecked(this.orderItems, this.orderItems[index]?.key ?? '');
  }

  @action checkExportItemForKey(key: string): void {
    this.exportItems = withChecked(this.exportItems, key);
  }

  /**
   * A key that is not in `dateFields` changes nothing.
   */
  setDate(key: string, date: string): void {
    const field = dateFields[key];
    if (field) this.updateData({ [field]: date });
  }

  /**
   * Every key but `target` is taken as the order. An unknown order gives index -1, which clears
   * the choice.
   */
  choose(key: string, option: string): void {
    if (key === 'target') this.checkExportItemForKey(option);
    else this.checkOrderItemAtIndex(this.orderItems.findIndex((item) => item.key === option));
  }

  /** The request parameters. */
  getParam(): Record<string, unknown> {
    const { startDate: prodate1, endDate: prodate2 } = this.dateData;
    // Both keys are part of the result even when nothing is checked; their value is then
    // undefined.
    const [orderby, target] = [this.orderItems, this.exportItems].map((items) => checkedOption(items)?.key);
    return { exportPdf: 1, prodate1, prodate2, orderby, target };
  }
}
