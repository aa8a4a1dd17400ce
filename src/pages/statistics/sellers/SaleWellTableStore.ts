/*
 * Defines the page of best sellers and loads the colours and sizes of a row when it is unfolded.
 * The list itself comes from the inherited store, with a filter that decides whether a style has
 * one row in total or one for each shop. Unfolding sends a second request, made of the query of
 * the list and the ids of the row. Both levels format amounts with the same field definition.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SaleWellRow } from '@client/contract/saleSums';
import {
  choiceRow,
  option,
  providerRow,
  seasonRow,
  shopRow,
  styleRow,
} from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { goodsDetailsLink } from './goodsDetailsLink';

const { t } = i18n;

/**
 * Shared by the rows and by the unfolded lines, which take the format of their amounts from total.
 */
const fields = {
  invname: optionalText('shop'),
  code: styleNo(),
  name: text('name'),
  marketdate: text('launchDate'),
  num: quantity('saleNum'),
  total: salesMoney('saleSum'),
  invnum: quantity('stock'),
  totalSaleNum: quantity('totalSold'),
};

/** The styles that sell best in a period. A row unfolds to its colours and sizes. */
@injectable()
export class SaleWellTableStore extends ReportStore<SaleWellRow> {
  constructor(api: SaleSumApi, params: BizParamsStore) {
    super({
      title: '_table.saleWellTable',
      request: api.fetchSaleWellData,
      search: 'styleName',
      hasPeriodInSearchBar: true,
      // Separation by shop is selected at the start, so groupByShop is sent as '1' until the user
      // changes it.
      filters: () => [
        shopRow('invid'),
        styleRow('styleid'),
        providerRow('providerId'),
        seasonRow('season'),
        choiceRow('groupByShop', t('differentShop'), option(t('Yes'), '1', true), option(t('No'), '0')),
      ],
      head: goods('code', 'name', 'fileid'),
      // A style can occur once per shop, so its id alone would not be unique. File 5, shop 2 and
      // style 7 give 5_2_7; without file and shop the key is __7.
      keyOf: ({ fileid, invid, styleid }) => [fileid, invid, styleid].join('_'),
      fields,
      sort: ['invname', 'code', 'name', 'num', 'total'],
      row: ['invname', 'marketdate', 'num', 'total', 'invnum', 'totalSaleNum'],
      sums: ['num', 'total'],
      opens: goodsDetailsLink,
      lines: {
        heads: [
          () => params.getColorName(),
          () => params.getSizeName(),
          'stock',
          'saleNum',
          'saleSum',
          'totalSold',
        ],
        async load({ styleid, invid, fileid }, query) {
          // A missing shop or file is left out entirely, not sent empty. A row that is not
          // separated by shop yields only { styleid }.
          const ofRow = { styleid, ...(invid && { invid }), ...(fileid && { fileid }) };
          // The paging comes after the query and replaces its values: the list may have moved on
          // to page 2, but the lines start at page 1, with at most 1000 of them. Inside jsonparam
          // the ids of the row likewise win over filters of the same name.
          const { dataList = [] } = await api.fetchSaleSumByBestSellDetailData({
            ...query,
            curpageno: 1,
            ...{ pageoffset: 0, pagesize: 1000, pagerows: 1000 },
            jsonparam: { ...query, ...ofRow, sortByColorSize: 1 },
          });
          // The cells have to keep the order of the heads above. Only the amount passes through a
          // format; the other values are shown as they arrive.
          return dataList.map(({ colorname, sizename, invnum, num, total, totalSaleNum }) => [
            { value: colorname },
            { value: sizename },
            { value: invnum },
            { value: num },
            { value: fields.total.show(total) },
            { value: totalSaleNum },
          ]);
        },
      },
    });
  }

  /** Without a period the list covers all dates. */
  setParam(prodate1 = '', prodate2 = '', shopId?: string, shopName?: string): void {
    // The dates are set here, empty ones included, and the inherited method gets only the shop.
    // Opened with no period, the list therefore sends prodate1 and prodate2 as empty strings.
    this.setDate(prodate1, prodate2);
    super.setParam(undefined, undefined, shopId, shopName);
  }
}

export const SaleWellTableScreen = reportScreen(SaleWellTableStore);
