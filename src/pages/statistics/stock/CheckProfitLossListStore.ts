/*
 * Defines the report on differences found by stock counts and adjustments: its request, filters,
 * columns, sums, details and export. The definition is handed to the base class, which runs the
 * report; the class itself only adjusts the request parameters. Helpers above it decide how a
 * difference is written and coloured, and they are shared by the quantity and the amount where
 * both need them.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { type CountDifference, StockTarget } from '@client/contract/stock';
import { shopRow, styleRow, todayRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { ReportStore } from '@/components/report/ReportStore';
import {
  bySign,
  cost,
  type FieldValue,
  quantity,
  type ReportField,
  styleNo,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { buildProfitLossFilterRow, mapProfitLossParam, PROFIT_LOSS_TYPE_KEY } from './profitLossType';

const { t } = i18n;

/** Without the zeros that the service adds: "2.00" is shown as 2. */
const plainNumber = (value: FieldValue) => String(numberUtil.isNumber(value) ? Number(value) : value || 0);

/** Surpluses in red, shortages in green, and 0 in the normal colour. */
function difference(field: ReportField): ReportField {
  // The signed field is kept, because its colours are still needed for values other than 0.
  const signed = bySign(field);
  return {
    ...signed,
    // The value may be text, so it is converted first: '0.00' becomes 0 and gets the normal
    // colour, as does an empty value or one that is no number. '-2.00' becomes -2 and is left to
    // the colours by sign.
    colorOf: (value, colors) => (Number(value) ? signed.colorOf!(value, colors) : colors.primaryInfoColor),
  };
}

/** What stock counts and adjustments found, line by line. */
@injectable()
export class CheckProfitLossListStore extends ReportStore<CountDifference> {
  constructor(api: InventoryApi) {
    // A local constant, because `this` can't be used before super. The colour and size titles are
    // functions that ask it for the current names when they are called.
    const params = container.resolve(BizParamsStore);
    const profitLossRowTitles = () => ({
      title: t('_stock.differenceType'),
      options: [t('all'), t('_stock.surplus'), t('_stock.missing'), t('_stock.noDifference')],
    });
    // Quantity and amount treat a zero differently: a null quantity is written as 0, while an
    // amount that is 0 or no number is left out. The filter keys set here are listed again under
    // remembers, so a renamed key has to be changed in both places.
    super({
      title: '_table.CheckProfitLossList',
      request: api.fetchCheckProfitLossList,
      // A function, so the rows and their translated titles are made when the report asks for them
      // and not when the store is built.
      filters: () => [
        todayRow(),
        styleRow('propdresStyleid'),
        shopRow('mainInvid'),
        buildProfitLossFilterRow('', profitLossRowTitles()),
      ],
      head: goods('propdresStyleCode', 'propdresStyleName', 'fileid'),
      fields: {
        propdresStyleCode: styleNo(),
        propdresStyleName: text('name'),
        propdresColorid: text(() => params.getColorName()),
        propdresSizeid: text(() => params.getSizeName()),
        mainInventoryName: text('shop'),
        mainBillno: text('billNoField'),
        optime: { ...text('date'), show: (value) => (value ? dateUtil.formatDateCommon(value) : '') },
        num: difference({ ...quantity('_list._inv.countDifference'), show: plainNumber }),
        total: { ...difference(cost('_list._inv.differenceAmount')), isLeftOut: (value) => !Number(value) },
        checkprenum: text('quantityBeforeCount'),
        recvnum: text('quantityCounted'),
      },
      sort: [{ field: 'mainBillno', title: 'billNo' }, 'propdresStyleCode', 'num', 'total'],
      row: ['propdresColorid', 'propdresSizeid', 'mainInventoryName', 'mainBillno', 'optime', 'num', 'total'],
      sums: ['num', 'total'],
      details: [
        'propdresStyleCode',
        'propdresStyleName',
        { field: 'mainBillno', title: 'billNo' },
        'propdresColorid',
        'propdresSizeid',
        'mainInventoryName',
        { field: 'num', title: 'differenceQuantity' },
        'total',
        'checkprenum',
        'recvnum',
        {
          field: 'optime',
          title: 'opDate',
          // The details use the format with seconds, unlike the row, which uses the shorter one.
          // Without a value the text stays empty and nothing is formatted.
          show: (value) => (value ? dateUtil.formatDateCommonSeconds(value) : ''),
        },
      ],
      opens: 'details',
      remembers: {
        page: 'CheckProfitLossList',
        filters: ['prodate1', 'prodate2', 'propdresStyleid', 'mainInvid', PROFIT_LOSS_TYPE_KEY],
      },
      exports: [{ format: 'excel', target: StockTarget.differences }],
    });
  }

  /**
   * The base class has to build the parameters first, because the mapping works on the finished
   * set, including the difference type chosen in the filter row.
   */
  protected paramsOf(question: ListQuestion): Record<string, unknown> {
    return mapProfitLossParam(super.paramsOf(question));
  }
}

/**
 * The base of the page is shared by all reports; only the store makes this one differ.
 */
export const CheckProfitLossListScreen = reportScreen(CheckProfitLossListStore);
