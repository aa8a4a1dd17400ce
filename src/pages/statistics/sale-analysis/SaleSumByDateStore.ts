/*
 * Describes sales per day, month or year, and turns the date text of a pressed row into the days
 * that its details cover. The store at the end does not use that view: it takes the one by shop
 * and replaces its search, filters and exports.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { type DateSales, SaleSumTarget, type ShopSales } from '@client/contract/saleSums';
import dayjs from 'dayjs';
import { clerkRow, inputRow, shopRow, todayRow } from '@/components/list-filter/rowMakers';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SortItemOptions } from './SaleAnalysisParams';
import { salesByShop } from './SaleSumByShopStore';
import { saleDetailsLink } from './saleDetailsLink';

/**
 * These keys serve as sort choices, row and sums alike, in this order. A key added here also needs
 * an entry in the fields of the view.
 */
const FIGURES = ['salenum', 'saleSum', 'backnum', 'backSum', 'num', 'mat_money'] as const;

/**
 * The label is translated at the call, so this belongs inside the filters function rather than in
 * a constant.
 */
const nameRow = (key: string, who: TextKey) => inputRow(key, i18n.t('someOneName', { name: i18n.t(who) }));

/** The first and the last day of a day, month or year such as "2026-05", as far as the list covers it. */
function periodOf(groupDate: string, { prodate1, prodate2 }: { prodate1?: string; prodate2?: string }) {
  // The length of the text tells the unit: "2026" has 4 characters, "2026-05" has 7, and any other
  // length counts as a day.
  const unit = groupDate.length === 4 ? 'year' : groupDate.length === 7 ? 'month' : 'day';
  // Missing parts are read as the first month or day, so "2024-02" starts at 2024-02-01.
  const first = dateUtil.stringFromDate(dayjs(groupDate).toDate());
  // The end follows the calendar: "2024-02" ends at 2024-02-29.
  const last = dateUtil.stringFromDate(dayjs(groupDate).endOf(unit).toDate());
  // Year-first dates of equal length compare correctly as text. For a list from 2024-02-10 to
  // 2024-12-31, "2024-02" gives 2024-02-10 to 2024-02-29. An empty bound of the list limits
  // nothing.
  return {
    prodate1: prodate1 && prodate1 > first ? prodate1 : first,
    prodate2: prodate2 && prodate2 < last ? prodate2 : last,
  };
}

/** Sales by day, month or year. This list has no search, so customers and goods are filtered by their names. */
export const salesByDate = (api: SaleSumApi): ReportView<DateSales> => ({
  request: api.fetchSaleSumByDateData,
  filters: () => [
    shopRow('shopid'),
    clerkRow('deliver'),
    nameRow('dwname', 'customer'),
    nameRow('stylename', 'goods'),
    ...(container.resolve(BizParamsStore).isSensitiveProvide() ? [nameRow('providerName', 'provider')] : []),
  ],
  head: name('groupDate'),
  keyOf: ({ groupDate }) => groupDate,
  fields: {
    salenum: quantity('saleNum'),
    saleSum: salesMoney('saleSum'),
    backnum: quantity('backNum'),
    backSum: salesMoney('backSum'),
    num: quantity('realSaleNum'),
    mat_money: salesMoney('realSaleSum'),
  },
  sort: FIGURES,
  row: FIGURES,
  figure: 'mat_money',
  marksOrder: true,
  sums: FIGURES,
  // The link gets the period of the row, not that of the whole list.
  opens: ({ groupDate }, filter) =>
    saleDetailsLink(filter, {
      type: SortItemOptions.byDate,
      title: groupDate,
      ...periodOf(groupDate, filter),
    }),
});

/** Sales by shop in a period. */
@injectable()
export class SaleSumByDateStore extends ReportStore<ShopSales> {
  constructor(api: SaleSumApi) {
    // The keys after the spread win, so their order matters: an undefined search takes away the
    // search by shop name.
    super({
      ...salesByShop(api),
      title: 'salesSummary',
      search: undefined,
      filters: () => [todayRow()],
      exports: [{ format: 'pdf', target: SaleSumTarget.byShop }],
    });
  }
}
