import { container } from '@client/base/container/storeContainer';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import type { Entity } from '@client/vek-component/form/fieldValues';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { UserStore } from '@/core/session/UserStore';

/** A list of the last weeks' bills of the warehouse, newest first. */
export abstract class LocationBillListStore<Row> extends RefreshListStore<Row> {
  constructor() {
    super();
    this.date = convertRangeToDate(TimeRangeValue.LAST_30_DAYS);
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

export const staffFilter = (placeholder: TextKey): FilterConfig => ({
  name: 'opStaffId',
  label: i18n.t('operator'),
  type: 'staff',
  placeholder: i18n.t(placeholder),
  searchPlaceholder: i18n.t('searchOperator'),
});

/** A filter by locations, which `LocationBillList` opens the picker for. */
export const locationFilter = (name: string, label: TextKey, placeholder: TextKey): FilterConfig => ({
  name,
  label: i18n.t(label),
  type: 'custom',
  isMulti: true,
  placeholder: i18n.t(placeholder),
  showValue: (value) => (value as Entity[] | undefined)?.map((location) => location.name).join(','),
});
