/*
 * Declares a report with one row per day: the money by payment method, then the sales and purchase
 * figures. The definition goes to `ReportStore`, and three overrides adapt the dates sent, the
 * request parameters and the line of totals.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { DayTakings, ReceivedByMethod } from '@client/contract/saleSums';
import { shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { cost, quantity, salesMoney, text, textOf } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { methodFields } from '../sale-analysis/receivedFields';

/**
 * Rows carry `mobilepay` under this name, but the service sorts it as `mobile_pay`, hence the
 * mapping in `sort`.
 */
const METHODS = ['cash', 'card', 'remit', 'daishou', 'weixinpay', 'alipay', 'mobilepay'] as const;
const FIGURES = ['num', 'totalmoney', 'actualnum', 'actualsalesmoney', 'purinnum', 'purinsum'] as const;

const isMethod = (field: string): field is keyof ReceivedByMethod => field in methodFields;

/** The received money of each day by payment method, beside its sales and purchases. */
@injectable()
export class SaleSumByMoneyStore extends ReportStore<DayTakings> {
  constructor(api: SaleSumApi) {
    super({
      title: '_table.SaleSumByMoney',
      request: api.fetchSaleCommonSumData,
      filtersIn: 'jsonparam',
      // Ends up inside `jsonparam`; `getCommonParam` repeats it at the top level, so change both
      // together.
      params: () => ({ groupByType: '1' }),
      hasPeriodInSearchBar: true,
      filters: () => [shopRow('shopid')],
      head: () => ({ header: { hidden: true } }),
      // There is one row per day, so the date identifies it.
      keyOf: ({ prodate }) => prodate,
      fields: {
        prodate: { ...text('date'), hasOwnLine: true },
        ...methodFields,
        num: quantity('saleNum'),
        totalmoney: salesMoney('saleSum'),
        actualnum: quantity('realSaleNum'),
        actualsalesmoney: salesMoney('realSaleSum'),
        purinnum: quantity('takeNum'),
        purinsum: cost('takeSum'),
      },
      sort: [
        'prodate',
        ...METHODS.map((field) => (field === 'mobilepay' ? { field, serverName: 'mobile_pay' } : field)),
        ...FIGURES,
      ],
      row: ['prodate', ...METHODS, ...FIGURES],
      sums: FIGURES,
    });
  }

  /**
   * With both dates cleared the request then carries no dates, and `jsonparam` holds just the
   * grouping and any other filters.
   */
  protected get sendsOpenDates(): boolean {
    return false;
  }

  /** The service also reads the grouping beside the filters. */
  getCommonParam(): Record<string, unknown> {
    return { ...super.getCommonParam(), groupByType: '1' };
  }

  /** Intended: the payment methods stand in the order of the response. */
  protected getBottomItems(sums: Partial<DayTakings>) {
    // `Object.keys` follows the order in which the response lists its fields. If that begins with
    // `mobilepay` and `card`, so does the line of totals, whatever the order in `METHODS`.
    const methods = Object.keys(sums)
      .filter(isMethod)
      .map((method) => ({
        title: textOf(methodFields[method].title),
        titleValue: this.shownText(methodFields[method], sums, method),
      }));
    // The base class adds the fields of `sums`. The methods are not among them, so none is shown
    // twice.
    return [...methods, ...super.getBottomItems(sums)];
  }
}

export const SaleSumByMoneyScreen = reportScreen(SaleSumByMoneyStore, { isSplit: false });
