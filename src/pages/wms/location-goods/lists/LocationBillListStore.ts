import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { UserStore } from '@/core/session/UserStore';

const DAYS_SHOWN = 30;

/** A list of the last weeks' bills of the warehouse, newest first. */
export abstract class LocationBillListStore<Row> extends RefreshListStore<Row> {
  constructor() {
    super();
    this.date = { start: daysAgo(DAYS_SHOWN), end: new Date() };
    const items = sortItemsOf([
      ['optime', i18n.t('date')],
      ['totalNum', i18n.t('totalNum')],
    ]);
    this.sortOptions = items.map((item) => (item.selected ? { ...item, sortMode: 1 } : item));
  }

  protected override get query() {
    return { ...super.query, invId: container.resolve(UserStore).user?.invid };
  }
}

function daysAgo(days: number): Date {
  const day = new Date();
  day.setDate(day.getDate() - days);
  return day;
}

export const staffFilter = (placeholder: string): FilterConfig => ({
  name: 'opStaffId',
  label: i18n.t('lqO7Ag'),
  type: 'staff',
  placeholder: i18n.t(placeholder),
  searchPlaceholder: i18n.t('g4+NIQ'),
});

/** A filter by locations, which `LocationBillList` opens the picker for. */
export const locationFilter = (name: string, label: string, placeholder: string): FilterConfig => ({
  name,
  label: i18n.t(label),
  type: 'custom',
  isMulti: true,
  placeholder: i18n.t(placeholder),
});
