/*
 * Describes a report with one row for each pair of customer and style, and turns it into a tab.
 * The base store gets the whole definition at once: the request, the filters, the columns and the
 * page that a row opens. A tapped row passes its own customer and style on, together with the
 * period, shop and clerk of the current filter, so the details cover the same sales.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import { isIdSet } from '@client/base/util/isIdSet';
import type { CustomerStyleSales } from '@client/contract/saleSums';
import { clerkRow, customerRow, marketDateRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import type { CustomerMarketParams } from '../sale-lines/SaleLinesParams';

/** What each customer bought of each style. */
@injectable()
export class SaleSumBuCustomerMarketStore extends ReportStore<CustomerStyleSales> {
  constructor(api: SaleSumApi) {
    super({
      request: api.fetchSaleMarketByCustomerData,
      search: 'dwxxname',
      searched: 'customer',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      // The keys given here name the values in the filter that `opens` receives, so renaming
      // `shopid` or `deliver` means changing both places.
      filters: () => [
        marketDateRow(),
        shopRow('shopid'),
        customerRow('dwid'),
        clerkRow('deliver'),
        styleRow('styleid'),
      ],
      head: name('dwname'),
      // Neither id is unique alone, as a customer can appear with several styles and a style with
      // several customers. Customer 5 with style 9 gets the key '5_9'.
      keyOf: ({ dwid, styleid }) => `${dwid}_${styleid}`,
      fields: {
        code: styleNo(),
        name: { ...text('name'), hasOwnLine: true },
        marketdate: text('launchDate'),
        salenum: quantity('saleNum'),
        backnum: quantity('backNum'),
        num: quantity('realSaleNum'),
        mat_money: salesMoney('realSaleSum'),
      },
      sort: ['code', 'marketdate', 'salenum', 'backnum', 'num', 'mat_money'],
      row: ['code', 'name', 'salenum', 'backnum', 'num', 'mat_money', 'marketdate'],
      sums: ['salenum', 'backnum', 'num', 'mat_money'],
      isClassic: true,
      opens: ({ styleid, dwid }, filter) => {
        // Without a customer, the page would show the purchases of all.
        if (!isIdSet(dwid)) return undefined;
        // The customer and style are not taken from here, since the filter may leave them open
        // while the row names exactly one of each.
        const { prodate1, prodate2, shopid, deliver } = filter as Partial<CustomerMarketParams>;
        // Values that are not set are left out instead of being passed as empty parameters.
        return {
          screen: 'SaleSumByCustomerMarketDetail',
          payLoad: {
            ...{ propdresStyleid: styleid, mainDwid: dwid },
            ...(prodate1 && { prodate1 }),
            ...(prodate2 && { prodate2 }),
            ...(shopid && { shopid }),
            ...(deliver && { deliver }),
          },
        };
      },
    });
  }
}

export const SaleSumBuCustomerMarketScreen = reportTab(SaleSumBuCustomerMarketStore);
